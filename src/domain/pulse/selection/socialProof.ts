/*
 * Turns single activities into short lines of social proof. Activities that are mere views are
 * dropped, and the rest are merged per event and action into one entry that borrows its visible
 * fields from a lead activity. The two formatters then word an entry; they also accept an activity
 * that was never merged, since the number of other people defaults to 0.
 */
import { t } from '@i18n/i18n';
import type { Translate, TranslationKey } from '@i18n/translationKey';

import { trimToEmpty, trimToNull } from '@/core/text/trim';
import { parseInstant } from '@/core/time/instants';
import { groupBy, sortByDescending, unique } from '@/core/values/lists';
import { isViewActivityAction } from '@/domain/events/time/activitySignals';

import { type PulseActionType, type PulseRsvpActivityItem, saysViewed } from '../activity/activityTypes';

export type PulseFollowingAggregate = PulseRsvpActivityItem & {
  otherActorCount: number;
  aggregatedActorIds: string[];
};

const LINE_KEYS = {
  going: 'pulse.activity.going',
  interested: 'pulse.activity.interested',
  check_in: 'pulse.activity.checkIn',
  shared: 'pulse.activity.shared',
  commented: 'pulse.activity.commented',
  reposted: 'pulse.activity.reposted',
  saved: 'pulse.activity.saved',
  cancelled: 'pulse.activity.cancelled',
  plan_joined: 'pulse.activity.planJoined',
} as const satisfies Record<PulseActionType, TranslationKey>;

/**
 * A date that can't be parsed counts as 0, so such an activity sorts as the oldest instead of
 * breaking the order.
 */
export const recency = ({ createdAt }: { createdAt: string }) => parseInstant(createdAt) ?? 0;

/**
 * A view can show up in the action, the type or just the wording, so one of the three is enough to
 * exclude the activity.
 */
export function isPublicSocialPulseActivity({
  actionType,
  activityType,
  activityText,
}: PulseRsvpActivityItem): boolean {
  return !isViewActivityAction(actionType) && activityType !== 'view' && !saysViewed(activityText);
}

export function aggregatePulseFollowingActivities(
  activities: readonly PulseRsvpActivityItem[],
): PulseFollowingAggregate[] {
  // The id is trimmed in the key, so "x" and "x " fall into one group. Blank ids are dropped
  // first, or unrelated activities would merge.
  const groups = groupBy(
    activities.filter((activity) => isPublicSocialPulseActivity(activity) && trimToNull(activity.eventId)),
    ({ eventId, actionType }) => `${eventId.trim()}::${actionType}`,
  );
  const aggregates = [...groups].flatMap(([key, group]) => {
    const newestFirst = sortByDescending(group, recency);
    const lead = newestFirst.find(({ creatorName }) => trimToNull(creatorName)) ?? newestFirst[0];
    if (!lead) return [];
    // Repeated actions of one person count once: actors a, a and b leave two ids and so one other
    // person. If no activity has an actor id, the subtraction below would give -1, hence the lower
    // bound of 0.
    const aggregatedActorIds = unique(
      newestFirst.map(({ actorUserId }) => trimToEmpty(actorUserId)).filter(Boolean),
    );
    const otherActorCount = Math.max(0, aggregatedActorIds.length - 1);
    // A merged entry gets an id made from its group key, such as `agg_x::going`, which stays the
    // same when a new lead takes over.
    return { ...lead, id: otherActorCount > 0 ? `agg_${key}` : lead.id, otherActorCount, aggregatedActorIds };
  });
  return sortByDescending(aggregates, recency);
}

export function formatFollowingAggregateActorLabel({
  creatorName,
  otherActorCount: count = 0,
}: Pick<PulseRsvpActivityItem, 'creatorName' | 'otherActorCount'>): string {
  const name = trimToNull(creatorName) ?? t('pulse.actors.someone');
  return count > 0 ? t('pulse.actors.withOthers', { name, count }) : name;
}

export function formatPulseRsvpActivityLine(activity: PulseRsvpActivityItem, translate: Translate): string {
  const { eventTitle, actionType, otherActorCount = 0, activityText } = activity;
  const title = trimToNull(eventTitle);
  // The count includes the lead, so one other person gives 2 and the text can choose its plural
  // form.
  return title ? translate(LINE_KEYS[actionType], { title, count: 1 + otherActorCount }) : activityText;
}
