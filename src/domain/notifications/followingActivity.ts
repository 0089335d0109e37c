import { t, translatorFor } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import { trimToLowerCase, trimToNull } from '@/core/text/trim';
import { MINUTE_MS } from '@/core/time/durations';
import { nowIso, parseInstant } from '@/core/time/instants';
import {
  type FollowingActivityItem,
  sortNewestFirst,
  UNKNOWN_ACTOR,
} from '@/domain/following/activity/activityItem';
import { resolveLiveSessionDisplayTitle } from '@/domain/live/liveMetadata';
import type { PulseLiveSession } from '@/domain/live/liveSession';
import { localizeSceneTitle, normalizeSceneCaption } from '@/domain/stories/sceneMedia';

import type { NotificationItem } from './notificationItem';

/** Marks items that the device creates from the activity of followed people. */
export const FOLLOWING_ACTIVITY_FEED_SOURCE = 'following_activity_feed';

type Activity = FollowingActivityItem;
export type Wording = { key: TranslationKey; values: Record<string, string | number> };

export const BURST_GAP_MS = 45 * MINUTE_MS;

export const inEnglish = translatorFor('en');

const SOCIAL_UPDATES = {
  badge: 'notifications.activity.badgeEarned',
  streak: 'notifications.activity.streakMilestone',
  fan_passport: 'notifications.activity.fanPassportUpdate',
} as const;

const DEEDS = {
  checked_in: 'notifications.activity.checkedIn.byActor',
  posted_update: 'notifications.activity.postedUpdate',
  posted: 'notifications.activity.posted',
  shared: 'notifications.activity.shared.byActor',
  interested: 'notifications.activity.interested',
  going: 'notifications.activity.joined',
} as const;

const isLive = ({ isLiveNow, activityKind }: Activity) => isLiveNow === true || activityKind === 'live';

/** Merges scenes that a member posted one after another about the same subject. */
export function collapseStoryBurstActivities(items: readonly Activity[]): Activity[] {
  const bursts: { key: string; members: Activity[]; oldest: number }[] = [];
  for (const item of sortNewestFirst(items)) {
    const time = parseInstant(item.createdAt) ?? 0;
    const canJoin = item.sourceActivityType === 'story' && item.actorUserId && !isLive(item) && time > 0;
    const key = canJoin ? `${item.actorUserId}::${trimToLowerCase(item.targetName)}` : `alone:${item.id}`;
    const burst = bursts.find((other) => other.key === key && other.oldest - time <= BURST_GAP_MS);
    if (burst) {
      burst.members.push(item);
      burst.oldest = time;
    } else bursts.push({ key, members: [item], oldest: time });
  }

  return bursts.flatMap(({ members }) => {
    const [newest] = members;
    if (!newest || members.length === 1) return members;
    return {
      ...newest,
      id: `story-burst:${newest.actorUserId}:${members.at(-1)?.id}`,
      groupedActivityIds: members.map(({ id }) => id),
      groupedClipIds: members.flatMap(({ clipId }) => clipId ?? []),
    };
  });
}

function describe(item: Activity): Wording {
  const { actorName: actor, targetName: target, groupedActivityIds = [], socialUpdateKind } = item;
  if (isLive(item)) return { key: 'notifications.activity.liveNow', values: { actor } };
  if (groupedActivityIds.length > 1)
    return {
      key: 'notifications.activity.postedScenes',
      values: { actor, count: groupedActivityIds.length },
    };
  return socialUpdateKind
    ? { key: SOCIAL_UPDATES[socialUpdateKind], values: { actor } }
    : { key: DEEDS[item.action], values: { actor, target } };
}

function build(id: string, { key, values }: Wording, fields: Partial<NotificationItem>): NotificationItem {
  return {
    id,
    type: 'following_activity',
    priority: 'medium',
    status: 'unread',
    readState: 'unread',
    title: inEnglish(key, values),
    body: '',
    createdAt: nowIso(),
    source: 'user',
    ...fields,
    metadata: {
      feed_source: FOLLOWING_ACTIVITY_FEED_SOURCE,
      is_personal: false,
      notification_key: id,
      actor_user_id: fields.actorUserId,
      i18n_title_key: key,
      i18n_params: values,
      ...fields.metadata,
    },
  };
}

const LIVE = { type: 'go_live_started', priority: 'high', thumbnailBadge: 'live' } as const;

const eventEntity = (id: string | null | undefined, name: string) =>
  id ? ({ type: 'event', id, name } as const) : undefined;

export function mapActivityItemToFollowingNotification(item: Activity): NotificationItem {
  return build(`following_feed:activity:${item.id}`, describe(item), {
    ...(isLive(item) && LIVE),
    // The title is enough for a scene without a caption.
    body: localizeSceneTitle(normalizeSceneCaption(item.targetName) ?? '', t),
    createdAt: item.createdAt ?? nowIso(),
    actorName: item.actorName,
    actorAvatar: item.actorAvatar,
    actorUserId: item.actorUserId,
    entity: eventEntity(item.eventId, item.targetName),
    metadata: {
      activity_type: item.sourceActivityType,
      clip_id: item.clipId,
      post_id: item.postId,
      event_id: item.eventId,
      grouped_activity_ids: item.groupedActivityIds,
    },
  });
}

export function mapFollowedLiveSessionToFollowingNotification(
  session: PulseLiveSession,
  actorName: string,
): NotificationItem {
  const title = resolveLiveSessionDisplayTitle(session) ?? t('notifications.activity.liveHighlight');
  return build(
    `following_feed:live:${session.id}`,
    { key: 'notifications.activity.liveNow', values: { actor: actorName } },
    {
      ...LIVE,
      body: title,
      createdAt: session.startedAt,
      actorName,
      actorUserId: session.createdBy,
      entity: eventEntity(session.eventId, title),
      metadata: {
        live_session_id: session.id,
        event_id: session.eventId ?? undefined,
        city_key: session.cityKey,
        deep_link: `oravine://live/${session.id}`,
      },
    },
  );
}

export function buildFollowingActivityNotificationItems(
  activities: readonly Activity[],
  liveSessions: readonly PulseLiveSession[],
  follows: readonly { subjectType: string; subjectKey: string; displayName?: string | null }[] = [],
): NotificationItem[] {
  const names = new Map(
    follows
      .filter(({ subjectType }) => subjectType === 'user')
      .map(({ subjectKey, displayName }) => [subjectKey, trimToNull(displayName) ?? UNKNOWN_ACTOR]),
  );
  const live = liveSessions.flatMap((session) => {
    const name = names.get(session.createdBy);
    return name ? mapFollowedLiveSessionToFollowingNotification(session, name) : [];
  });
  return sortNewestFirst([
    ...live,
    ...collapseStoryBurstActivities(activities).map(mapActivityItemToFollowingNotification),
  ]);
}
