import { trimToNull } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { sumBy } from '@/core/values/lists';
import { readStringList } from '@/core/values/read';
import { sortNewestFirst, UNKNOWN_ACTOR } from '@/domain/following/activity/activityItem';

import { BURST_GAP_MS, FOLLOWING_ACTIVITY_FEED_SOURCE, inEnglish, type Wording } from './followingActivity';
import type { NotificationItem } from './notificationItem';

const scenesOf = ({ metadata }: NotificationItem) =>
  Math.max(1, readStringList(metadata?.grouped_activity_ids).length);

/** Merges the scenes that a member posted within a short time into one card, whatever their subjects. */
export function groupFollowingSceneNotifications(
  items: readonly NotificationItem[],
  now = currentTime(),
): NotificationItem[] {
  const bursts: {
    newest: NotificationItem;
    newestTime: number;
    members: NotificationItem[];
    clipIds: unknown[];
  }[] = [];
  const others: NotificationItem[] = [];
  for (const item of sortNewestFirst(items)) {
    const { metadata, actorUserId } = item;
    const time = parseInstant(item.createdAt);
    const clipId = trimToNull(metadata?.clip_id);
    const isScene =
      metadata?.feed_source === FOLLOWING_ACTIVITY_FEED_SOURCE &&
      metadata.activity_type === 'story' &&
      item.type === 'following_activity';
    if (!isScene || !clipId || !actorUserId || time === null || time > now || now - time >= DAY_MS) {
      others.push(item);
      continue;
    }
    const burst = bursts.find(
      ({ newest, newestTime, clipIds }) =>
        newest.actorUserId === actorUserId && newestTime - time <= BURST_GAP_MS && !clipIds.includes(clipId),
    );
    if (burst) {
      burst.members.push(item);
      burst.clipIds.push(clipId);
    } else bursts.push({ newest: item, newestTime: time, members: [item], clipIds: [clipId] });
  }

  const cards = bursts.map(({ newest, members }): NotificationItem => {
    if (members.length === 1) return newest;
    const state = members.some(({ readState }) => readState === 'unread') ? 'unread' : 'read';
    const wording: Wording = {
      key: 'notifications.activity.sceneBurst',
      values: { actor: trimToNull(newest.actorName) ?? UNKNOWN_ACTOR, count: sumBy(members, scenesOf) },
    };
    return {
      ...newest,
      title: inEnglish(wording.key, wording.values),
      body: '',
      status: state,
      readState: state,
      metadata: {
        ...newest.metadata,
        i18n_title_key: wording.key,
        i18n_params: wording.values,
        grouped_notification_ids: members.map(({ id }) => id),
      },
    };
  });
  return sortNewestFirst([...others, ...cards]);
}
