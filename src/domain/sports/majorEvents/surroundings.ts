/*
 * Picks what to show around a major sports event: curated lists, nearby events, an anchor city and
 * sports bars. Lists and events pass two gates, one for year-round sports content and one for
 * relevance to the given MajorEvent. Venues are checked on their own row data alone, without the
 * event. The functions share no state and don't call each other, so a caller can use them in any
 * order.
 */
import { trimToEmpty, trimToLowerCase, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { currentDate } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';
import { isOneOf, readNumeric } from '@/core/values/read';
import type { CuratedList } from '@/domain/curated/curatedList';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { filterMainFeedEvents } from '@/domain/events/time/eventTimeStatus';

import { isArchivedWorldCupCampaignEvent, isYearRoundMatchdaySportContent } from '../matchdayEvents';
import { joinSignalText } from '../relevanceInput';
import type { MajorEvent, MajorEventExperience } from './majorEvent';
import { isMajorEventRelevantEvent, isMajorEventRelevantInput } from './majorEventFeed';

/** A verified bar that shows sports. */
export interface SportsVenueForAround {
  id: string;
  name: string;
  cityName: string | null;
  addressDisplay: string | null;
}

interface PlaceCardRow {
  id: string | null;
  name: string | null;
  city_name: string | null;
  address_display: string | null;
  venue_type: string | null;
  is_active: boolean | null;
  submission_status: string | null;
  merged_into_place_id?: string | null;
  verification: string | null;
  verification_level: number | string | null;
  lat: number | null;
  lng: number | null;
}

const AROUND_HORIZON_MS = 30 * DAY_MS;
const MAX_VENUES = 12;
/**
 * Compared with lower-cased text, so new entries must be in lower case.
 */
const VERIFIED = ['verified', 'venue_verified', 'official'];

type ListWords = Pick<CuratedList, 'title' | 'description' | 'curatorName'>;

export function filterMajorSportsCuratedLists<List extends ListWords>(
  config: MajorEvent,
  lists: readonly List[],
): List[] {
  return lists.filter(({ title, description, curatorName }) => {
    // The title carries all the words because the sport detection behind
    // isYearRoundMatchdaySportContent reads only title and tags. A sport named only in the
    // description would otherwise be missed.
    const words = {
      title: joinSignalText(title, description, curatorName),
      description: description ?? undefined,
      tags: [],
    };
    // An empty category takes that check's default branch, which accepts content without a
    // category once a sport is found.
    return (
      isYearRoundMatchdaySportContent({ ...words, category: '' }) && isMajorEventRelevantInput(config, words)
    );
  });
}

export function filterMajorSportsAroundEvents(
  config: MajorEvent,
  events: readonly DiscoveryEvent[],
  now = currentDate(),
): DiscoveryEvent[] {
  // The limit is inclusive: an event starting exactly 30 days after now stays. One whose start
  // can't be parsed counts as infinitely late and drops out.
  const latest = now.getTime() + AROUND_HORIZON_MS;
  return filterMainFeedEvents(events, now).filter(
    (event) =>
      (parseInstant(event.startTime) ?? Infinity) <= latest &&
      !isArchivedWorldCupCampaignEvent(event, now) &&
      isYearRoundMatchdaySportContent(event) &&
      isMajorEventRelevantEvent(config, event),
  );
}

/** Prefers the member's city for a season, because its games are in many cities. Otherwise, prefers the host city. */
export function resolveMajorSportsAroundAnchor(input: {
  hostCityKey?: string | null;
  userCityKey?: string | null;
  experienceShape?: MajorEventExperience['shape'];
}): string {
  // Blank keys become empty strings, so || moves on to the other city. If both are blank, the
  // result is an empty string, not null.
  const [host, user] = [trimToEmpty(input.hostCityKey), trimToEmpty(input.userCityKey)];
  return input.experienceShape === 'team' ? user || host : host || user;
}

/**
 * Either proof is enough: a numeric level above zero, or one of the accepted words in any letter
 * case.
 */
function isVerified({ verification, verification_level: level }: PlaceCardRow): boolean {
  return (readNumeric(level) ?? 0) > 0 || isOneOf(trimToLowerCase(verification), VERIFIED);
}

function isLocated({ lat, lng }: PlaceCardRow): boolean {
  // A missing coordinate becomes Infinity and so fails the range check below.
  const [latSize, lngSize] = [lat, lng].map((value) => Math.abs(readNumeric(value) ?? Infinity));
  // Both values exist at run time; the check only narrows the types after map.
  if (latSize === undefined || lngSize === undefined) return false;
  // Rejects the point 0,0, a common mark of unset coordinates, but accepts a place on the equator
  // or the prime meridian: 0 and 32.5 pass because one size is large enough.
  return latSize <= 90 && lngSize <= 180 && (latSize >= 0.0001 || lngSize >= 0.0001);
}

export function filterPublicSportsVenuesForAround(rows: readonly PlaceCardRow[]): SportsVenueForAround[] {
  const venues = rows.filter(
    (row) =>
      isUuid(trimToEmpty(row.id)) &&
      trimToEmpty(row.name) !== '' &&
      row.venue_type === 'sports_bar' &&
      row.is_active === true &&
      row.submission_status === 'active' &&
      !row.merged_into_place_id &&
      isVerified(row) &&
      isLocated(row),
  );
  // Duplicates go after the filter, so a rejected row can't displace a good one with the same id,
  // and before the slice, so they don't use up the 12 places.
  return uniqueBy(venues, (row) => trimToLowerCase(row.id))
    .slice(0, MAX_VENUES)
    .map((row) => ({
      id: trimToEmpty(row.id),
      name: trimToEmpty(row.name),
      cityName: trimToNull(row.city_name),
      addressDisplay: trimToNull(row.address_display),
    }));
}
