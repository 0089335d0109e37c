import { translateKnownCopy } from '@i18n/knownCopy';
import type { Translate } from '@i18n/translationKey';

import { currentTime } from '@/core/time/clock';
import { isKeyOf } from '@/core/values/read';
import { localizeMemberName } from '@/domain/profile/displayNames';
import {
  isPlaceholderSceneCaption,
  localizeSceneTitle,
  normalizeSceneCaption,
} from '@/domain/stories/sceneMedia';

import { type FollowingActivityItem, formatActivityAge } from './activityItem';

const AGE_KEYS = {
  m: 'notifications.time.minutesAgo',
  h: 'notifications.time.hoursAgo',
  d: 'notifications.time.daysAgo',
} as const;

export function localizeFollowingTimeAgo(text: string, t: Translate): string {
  const [, count, unit = ''] = /^(\d+)\s*([mhd])(?:\s*ago)?$/.exec(text.trim().toLowerCase()) ?? [];
  if (isKeyOf(AGE_KEYS, unit)) return t(AGE_KEYS[unit], { count: Number(count) });
  return /^(just now|recently)$/i.test(text.trim()) ? t('notifications.time.justNow') : text;
}

export function formatFollowingRelativeTime(
  instant: string | undefined,
  t: Translate,
  nowMs = currentTime(),
) {
  return instant ? localizeFollowingTimeAgo(formatActivityAge(instant, nowMs), t) : null;
}

function describeAction(item: FollowingActivityItem, hasCaption: boolean, t: Translate): string {
  const { action, sourceActivityType: type, groupedClipIds = [] } = item;
  if (groupedClipIds.length > 1)
    return t('following.activityActions.postedScenes', { count: groupedClipIds.length });
  if (!hasCaption && (type === 'story' || type === 'clip' || isPlaceholderSceneCaption(item.targetName)))
    return t('following.activityActions.postedScene');
  // If the item names no member, the text is about a crowd.
  if (!item.actorUserId && (action === 'going' || action === 'checked_in'))
    return t(`following.crowdActions.${action}`);
  // The event may belong to someone else, so say only that the member posted from there.
  if (action === 'posted' && item.targetType !== 'post') return t('following.activityActions.postedFrom');
  return t(`following.activityActions.${action}`);
}

/** The parts of a line such as "Ana · is going to · Jazz Night", and its age. */
export function describeFollowingActivity(item: FollowingActivityItem, t: Translate) {
  const caption = normalizeSceneCaption(item.targetName);
  return {
    // If the item names no member, `actorName` is another name, for example a venue's.
    actor: (item.actorUserId ? localizeMemberName : translateKnownCopy)(item.actorName, t),
    action: describeAction(item, caption !== null, t),
    caption: caption && localizeSceneTitle(caption, t),
    age: formatFollowingRelativeTime(item.createdAt, t) ?? localizeFollowingTimeAgo(item.timeAgo, t),
  };
}
