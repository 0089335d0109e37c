/*
 * Turns a user's follows into sets of keys and uses them to find related events and activity. The
 * sets hold trimmed, non-empty keys, and the checks trim the card or activity value before looking
 * it up. Event ids come from two routes, the public activity of followed people and cards that
 * match a followed subject within a time window, and are merged into one set at the end.
 */
import { trimToEmpty } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { HOUR_MS, WEEK_MS } from '@/core/time/durations';
import { slugOrganizerKey } from '@/domain/events/sources/organizers';
import type { FollowSubject, FollowSubjectType } from '@/domain/social/followItem';

import type { PulseRsvpActivityItem } from '../activity/activityTypes';
import type { PulseCard } from '../cards/pulseCard';
import { startsBetween } from './cardLists';
import { type Clock, isNowOrSoon, isPulseNowEvidence } from './nowEvidence';
import {
  aggregatePulseFollowingActivities,
  isPublicSocialPulseActivity,
  type PulseFollowingAggregate,
} from './socialProof';

/**
 * A rolling span from the current moment, not a calendar evening: at 10:00 it reaches 04:00 the
 * next day.
 */
export const TONIGHT_WINDOW_MS = 18 * HOUR_MS;

export type PulseFollowingSubjects = Record<
  'userIds' | 'venueIds' | 'organizerKeys' | 'sceneIds',
  ReadonlySet<string>
>;

export function followedKeysOf(
  follows: readonly FollowSubject[],
  ...types: FollowSubjectType[]
): Set<string> {
  const followed = follows.filter(({ subjectType }) => types.includes(subjectType));
  // Blank keys must go, because the lookups turn a missing id into an empty string, which would
  // otherwise match a blank follow.
  return new Set(followed.map(({ subjectKey }) => subjectKey.trim()).filter(Boolean));
}

export function buildPulseFollowingSubjects(follows: readonly FollowSubject[]): PulseFollowingSubjects {
  // Organizer keys are kept both as followed and as slugs, so a card can match by its organizer id
  // or by the slug of its organizer name.
  const organizers = [...followedKeysOf(follows, 'organizer', 'organization', 'artist', 'event_series')];
  // A followed scene goes into both venueIds and sceneIds, so it can match a card's venue id as
  // well as its scene list.
  return {
    userIds: followedKeysOf(follows, 'user', 'person'),
    venueIds: followedKeysOf(follows, 'venue', 'scene'),
    organizerKeys: new Set([...organizers, ...organizers.map(slugOrganizerKey).filter(Boolean)]),
    sceneIds: followedKeysOf(follows, 'scene'),
  };
}

export const showsInterest = ({ actionType }: PulseRsvpActivityItem) => actionType !== 'cancelled';

function isPulseVenueFollowingEligible(card: PulseCard, nowMs: number): boolean {
  return isNowOrSoon(card, { nowMs }) || startsBetween(card, nowMs, nowMs + TONIGHT_WINDOW_MS);
}

function isPulseOrganizerFollowingEligible(card: PulseCard, nowMs: number): boolean {
  return isPulseNowEvidence(card, { nowMs }) || startsBetween(card, nowMs, nowMs + WEEK_MS);
}

export function isPulseFollowingEventCard(
  card: PulseCard,
  { userIds, venueIds, organizerKeys, sceneIds }: PulseFollowingSubjects,
  { nowMs = currentTime() }: Clock = {},
): boolean {
  const followsPlace =
    venueIds.has(trimToEmpty(card.venueId)) || card.sceneIds?.some((id) => sceneIds.has(id.trim()));
  // Failing here does not reject the card. Someone who follows both the venue and the host still
  // gets an event three days away, since the host check looks a week ahead.
  if (followsPlace && isPulseVenueFollowingEligible(card, nowMs)) return true;

  const followsHost =
    userIds.has(trimToEmpty(card.hostUserId)) ||
    organizerKeys.has(trimToEmpty(card.organizerId)) ||
    (organizerKeys.size > 0 && organizerKeys.has(slugOrganizerKey(trimToEmpty(card.organizerName))));
  // The host route asks for happening-now evidence or a start within the week, so an event that is
  // over is not kept just because its host is followed.
  return followsHost && isPulseOrganizerFollowingEligible(card, nowMs);
}

function isPulseYourPeopleActivity(activity: PulseRsvpActivityItem, userIds: ReadonlySet<string>): boolean {
  return userIds.has(trimToEmpty(activity.actorUserId)) && isPublicSocialPulseActivity(activity);
}

export function selectPulseYourPeopleActivities(
  activities: readonly PulseRsvpActivityItem[],
  userIds: ReadonlySet<string>,
): PulseRsvpActivityItem[] {
  return activities.filter((activity) => isPulseYourPeopleActivity(activity, userIds));
}

export function selectPulseFollowingAggregates(
  activities: readonly PulseRsvpActivityItem[],
  userIds: ReadonlySet<string>,
): PulseFollowingAggregate[] {
  return aggregatePulseFollowingActivities(selectPulseYourPeopleActivities(activities, userIds));
}

export function collectPulseFollowingEventIds(input: {
  activities: readonly PulseRsvpActivityItem[];
  eventCards: readonly PulseCard[];
  subjects: PulseFollowingSubjects;
  nowMs?: number;
}): Set<string> {
  // Cancelled activity is dropped here, whereas selectPulseFollowingAggregates hands it on to the
  // aggregation. A cancelled event can still enter through the card route.
  const items = [
    ...selectPulseYourPeopleActivities(input.activities, input.subjects.userIds).filter(showsInterest),
    ...input.eventCards.filter((card) => isPulseFollowingEventCard(card, input.subjects, input)),
  ];
  return new Set(items.map(({ eventId }) => eventId.trim()).filter(Boolean));
}
