/*
 * Defines the activity item and classifies raw rows: which feed an activity type belongs to, which
 * action the line reports, and whether the row is only a passive view. The action comes from an
 * ordered rule table that looks at the activity type, the metadata action and the RSVP status. The
 * grounding code builds its filtering on these answers.
 */
import { firstNonBlank, trimToLowerCase } from '@/core/text/trim';
import { isOneOf, readRecord, type UnknownRecord } from '@/core/values/read';
import type { RsvpIntent } from '@/domain/events/social/rsvp';

export const RSVP_PULSE_ACTIVITY_TYPES = ['rsvp', 'check_in', 'plan_join', 'plan_joined'] as const;
export const FOLLOWING_PULSE_ACTIVITY_TYPES = ['share', 'repost', 'comment'] as const;

export type PulseActionType =
  | 'going'
  | 'interested'
  | 'check_in'
  | 'shared'
  | 'reposted'
  | 'commented'
  | 'saved'
  | 'plan_joined'
  | 'cancelled';

export type PulseRsvpActivityItem = {
  id: string;
  /** In English. `formatPulseRsvpActivityLine` returns the translated line. */
  activityText: string;
  eventId: string;
  eventTitle?: string;
  eventSource: 'pulse_activity' | 'watch_events' | 'discovery' | 'mock';
  actionType: PulseActionType;
  activityType?: string;
  actorUserId?: string;
  creatorName?: string;
  creatorAvatarUrl?: string;
  /** Empty when unknown. */
  city: string;
  neighborhood?: string;
  /**
   * Set to true by `partitionRsvpActivitiesByTravelCity`.
   */
  isOutsideCity?: boolean;
  hereNowCount?: number;
  createdAt: string;
  rsvpStatus?: RsvpIntent;
  /**
   * Missing when no active RSVP was found for the actor and event.
   */
  rsvpRowId?: string;
  /** The number of other people whose activity was merged into this line. */
  otherActorCount?: number;
  aggregatedActorIds?: string[];
};

/** The first matching rule wins. */
const ACTION_RULES: { result: PulseActionType; types?: string[]; actions?: string[]; status?: RsvpIntent }[] =
  [
    { result: 'check_in', types: ['check_in'] },
    { result: 'shared', types: ['share'] },
    { result: 'reposted', types: ['repost'] },
    { result: 'commented', types: ['comment'] },
    { result: 'saved', types: ['save'], actions: ['saved'] },
    {
      result: 'plan_joined',
      types: ['plan_join', 'plan_joined'],
      actions: ['plan_joined', 'plan_join', 'joined_plan'],
    },
    { result: 'cancelled', actions: ['cancelled', 'canceled'] },
    { result: 'going', status: 'going', actions: ['going'] },
    { result: 'interested', status: 'maybe', actions: ['interested', 'maybe'] },
  ];

export const isRsvpPulseActivityType = (type: unknown) => isOneOf(type, RSVP_PULSE_ACTIVITY_TYPES);
export const isFollowingPulseActivityType = (type: unknown) => isOneOf(type, FOLLOWING_PULSE_ACTIVITY_TYPES);

/**
 * The word boundaries keep `reviewed` from matching.
 */
export const saysViewed = (text: string | null) => /\bviewed\b/i.test(text ?? '');

export function isPassiveViewPulseActivity(row: UnknownRecord): boolean {
  const metadata = readRecord(row.metadata);
  return (
    [row.activity_type ?? row.activityType, trimToLowerCase(metadata.action)].some((word) =>
      isOneOf(word, ['view', 'viewed']),
    ) || saysViewed(firstNonBlank(row.summary, metadata.summary))
  );
}

export function resolvePulseActivityActionType(activity: {
  activityType?: string | null;
  status?: string | null;
  metadata?: unknown;
}): PulseActionType {
  const type = trimToLowerCase(activity.activityType);
  const action = trimToLowerCase(readRecord(activity.metadata).action);
  // One matching condition is enough. A row of type `rsvp` with action `Canceled` and status
  // `going` is `cancelled`, because that rule stands before `going`. The check for an undefined
  // status matters: without it, an activity with no status would match the first rule and become a
  // check-in.
  const rule = ACTION_RULES.find(
    ({ types, actions, status }) =>
      types?.includes(type) ||
      actions?.includes(action) ||
      (status !== undefined && status === activity.status),
  );
  // An activity that matches no rule counts as `going`.
  return rule?.result ?? 'going';
}

export function isCancelledRsvpPulseAction(metadata: unknown): boolean {
  return resolvePulseActivityActionType({ metadata }) === 'cancelled';
}

/**
 * `interested` and `maybe` mean the same status. Other values give undefined, which `findFlaw`
 * reads as no claim.
 */
export function normalizeRsvpActivityStatus(status: unknown): RsvpIntent | undefined {
  if (status === 'going') return status;
  return status === 'maybe' || status === 'interested' ? 'maybe' : undefined;
}

/**
 * The actor comes first, as in `ana::salsa`. Keys made in another order would miss in
 * `activeRsvpsByKey`.
 */
export function rsvpActivityPairKey(actorId: string, eventId: string): string {
  return `${actorId}::${eventId}`;
}
