/*
 * Picks one surprising event for tonight or for the days of a trip. Events are first narrowed to
 * those that fit the time, can be opened and were neither dismissed nor offered before. They are
 * then ranked into a short list, from which one is drawn at random. Earlier picks come in through
 * the options: nothing is remembered here, so the caller has to add each pick to `seenIds`, at the
 * end.
 */
import { firstNonBlank, trimToLowerCase } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { currentDate } from '@/core/time/clock';
import { isPresent } from '@/core/values/lists';
import { clamp } from '@/core/values/numbers';
import {
  homeEventSemanticId,
  isHomeRecommendationEligible,
  isHomeTonightSectionEvent,
} from '@/domain/discovery/home/sectionRules';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { getNavigableEventId } from '@/domain/events/eventRoutes';
import { isHospitalityEventRouteId, parseHospitalityEventRouteId } from '@/domain/hospitality/listingRoutes';
import { rankPersonalizedEvents } from '@/domain/ranking/feed/personalizedRanking';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';
import { isDateRangeOrdered } from '@/domain/travel/travelDates';
import { eventOverlapsTravelDateWindow } from '@/domain/travel/travelDiscovery';

import { collapseRecurringTimeslots, recurringTimeslotKey } from '../recurringTimeslots';
import { isEventDismissed, isOutsideInterests } from './rails';

interface SurpriseWindow {
  now?: Date;
  timeZone: string;
  /** The days of a trip, which replace tonight. */
  dateWindow?: { startDate: string; endDate: string } | null;
}

interface SurpriseOptions extends SurpriseWindow {
  dismissedKeys?: ReadonlySet<string>;
  /** The semantic ids of earlier picks, newest last. */
  seenIds?: ReadonlySet<string>;
  /**
   * The keys of recurring listings already offered. They keep such a listing out even when the
   * date that was seen is no longer among the events.
   */
  seenGroupKeys?: readonly string[];
  random?: () => number;
}

const SHORT_LIST_SIZE = 8;

/**
 * The penalties of all shared traits are added up. A shared category costs 8, as much as venue,
 * organizer and festival together (4 + 2 + 2).
 */
const REPEAT_PENALTIES: [penalty: number, traitOf: (event: DiscoveryEvent) => unknown][] = [
  [8, ({ category }) => category],
  [4, ({ venue }) => firstNonBlank(venue.id, venue.name)],
  [2, ({ organizerId }) => organizerId],
  [2, ({ parentFestivalEventId }) => parentFestivalEventId],
];

function isSurpriseEventInWindow(
  event: DiscoveryEvent,
  { now = currentDate(), dateWindow, timeZone }: SurpriseWindow,
): boolean {
  if (!dateWindow) return isHomeTonightSectionEvent(event, now, timeZone);
  // A trip whose dates are in the wrong order matches no event.
  return (
    isHomeRecommendationEligible(event, now) &&
    isDateRangeOrdered(dateWindow.startDate, dateWindow.endDate) &&
    eventOverlapsTravelDateWindow(event, dateWindow, timeZone)
  );
}

function canBeOpened(event: DiscoveryEvent): boolean {
  return isHospitalityEventRouteId(event.id)
    ? isUuid(parseHospitalityEventRouteId(event.id))
    : getNavigableEventId(event) !== null;
}

export function isSurpriseCandidate(event: DiscoveryEvent, options: SurpriseOptions): boolean {
  return (
    isSurpriseEventInWindow(event, options) &&
    canBeOpened(event) &&
    !isEventDismissed(event, options.dismissedKeys)
  );
}

/** One date for each listing that can be offered. Leaves out all dates of listings that were already offered. */
function listUnseen(events: readonly DiscoveryEvent[], options: SurpriseOptions): DiscoveryEvent[] {
  const isSeen = (event: DiscoveryEvent) => options.seenIds?.has(homeEventSemanticId(event));
  // Groups are gathered from all events, not just the candidates, so a seen date that can't be
  // offered now still blocks its other dates. Events without a group key must stay out of the set,
  // or one of them would block all others without a key.
  const seenGroups = new Set<string | undefined>([
    ...(options.seenGroupKeys ?? []),
    ...events.filter(isSeen).map(recurringTimeslotKey).filter(isPresent),
  ]);
  // Filtering comes before collapsing, so a date that can't be offered doesn't stand in for its
  // listing.
  const candidates = events.filter((event) => isSurpriseCandidate(event, options));
  return collapseRecurringTimeslots(candidates, 2).filter(
    (event) => !isSeen(event) && !seenGroups.has(recurringTimeslotKey(event)),
  );
}

function keepLeastLike(previous: DiscoveryEvent, events: readonly DiscoveryEvent[]): DiscoveryEvent[] {
  const penalties = events.map((event) =>
    REPEAT_PENALTIES.reduce((sum, [penalty, traitOf]) => {
      const trait = trimToLowerCase(traitOf(event));
      // A missing trait is no likeness: two events without an organizer get no penalty for it.
      return trait && trait === trimToLowerCase(traitOf(previous)) ? sum + penalty : sum;
    }, 0),
  );
  const lowest = Math.min(...penalties);
  // Ties are all kept, which leaves the random draw something to choose from.
  return events.filter((_, index) => penalties[index] === lowest);
}

/**
 * The first pick is outside the member's interests, if there is such an event. Each later pick differs from the
 * previous one as much as the short list allows.
 */
export function selectTonightSurpriseEvent(
  events: readonly DiscoveryEvent[],
  weights: UserDiscoveryWeights,
  options: SurpriseOptions,
): { event: DiscoveryEvent; outsideInterests: boolean } | null {
  const { now, dateWindow, seenIds = [], random = Math.random } = options;
  const previousId = [...seenIds].at(-1);
  // If the last pick is no longer among the events, there is nothing to compare with and the
  // choice is made as for a first pick.
  const previous = events.find((event) => homeEventSemanticId(event) === previousId);

  const unseen = listUnseen(events, options);
  const unusual = previous ? [] : unseen.filter((event) => isOutsideInterests(event, weights));
  // If nothing unseen lies outside the interests, any unseen event will do.
  const pool = unusual.length > 0 ? unusual : unseen;
  const { items: shortList } = rankPersonalizedEvents(pool, {
    weights,
    now,
    seed: dateWindow ? 'surprise-trip' : 'surprise-tonight',
    limit: Math.min(SHORT_LIST_SIZE, pool.length),
  });

  const finalists = previous ? keepLeastLike(previous, shortList) : shortList;
  const draw = random();
  // A draw of 1 would point past the end of the list. Clamped, it gives index 2 of three
  // finalists, as 0.999999999 × 3 is just under 3. A draw that is not a finite number counts as 0.
  const event =
    finalists[Math.floor((Number.isFinite(draw) ? clamp(draw, 0, 0.999999999) : 0) * finalists.length)];
  // Without finalists the index finds nothing, and the result is null.
  return event ? { event, outsideInterests: isOutsideInterests(event, weights) } : null;
}
