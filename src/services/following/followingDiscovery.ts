/*
 * Loads the events for the Following screen by joining the city's event page with events looked up
 * directly by followed subject. Follows are turned into filter terms, the terms are split over
 * several requests, and the rows go through the same stages as other event cards. A failure in
 * either half rejects the whole call, so a caller never takes an incomplete list for a full one.
 */
import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { quoteFilterValue } from '@/core/backend/filters';
import { isUuid } from '@/core/text/uuid';
import { chunk, uniqueBy } from '@/core/values/lists';
import { resolveDiscoveryCalendarDateBounds } from '@/domain/discovery/calendarBounds';
import { DISCOVERY_EVENTS_LIMIT_FOLLOWING } from '@/domain/discovery/discoveryLimits';
import { type DiscoveryFetchResult, isDiscoveryFetchError } from '@/domain/discovery/fetchResult';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { FollowSubject } from '@/domain/social/followItem';
import { fetchPublicWatchEventsForDiscovery } from '@/services/discovery/events/cityFeed';
import {
  applyCalendarBounds,
  applyDiscoveryCityKeyFilter,
  applyMainFeedTemporalQuery,
  selectListedEventCards,
} from '@/services/discovery/events/eventCardQueries';
import { runEventRowStages } from '@/services/discovery/events/rowStages';

interface FollowingDiscoveryRequest {
  cityKey: string;
  cityName: string;
  startDate?: string | null;
  endDate?: string | null;
  followedSubjects: readonly FollowSubject[];
}

const FETCH_FAILED = 'following_discovery_fetch_failed';
const TERMS_PER_REQUEST = 30;
const limit = DISCOVERY_EVENTS_LIMIT_FOLLOWING;

/**
 * Filters for the events of a followed venue, person or organizer. Events have no column for other subjects, such as
 * teams. Their events are found among the city's events.
 */
function toFilterTerms({ subjectType, subjectKey, displayName }: FollowSubject): string[] {
  // The key is placed in the filter without quotes, so a key that isn't a UUID gives no term.
  const byId = (column: string) => (isUuid(subjectKey) ? [`${column}.eq.${subjectKey}`] : []);
  if (subjectType === 'venue') return byId('watch_place_id');
  if (subjectType === 'user') return byId('created_by');
  if (subjectType === 'organizer')
    return [...byId('organizer_id'), `organizer_name.eq.${quoteFilterValue(displayName)}`];
  return [];
}

async function readFollowedEvents(
  client: BackendClient,
  request: FollowingDiscoveryRequest,
): Promise<DiscoveryEvent[]> {
  const bounds = resolveDiscoveryCalendarDateBounds(request.startDate, request.endDate);
  const pages = await Promise.all(
    chunk(request.followedSubjects.flatMap(toFilterTerms), TERMS_PER_REQUEST).map(async (terms) => {
      const upcoming = applyCalendarBounds(
        applyMainFeedTemporalQuery(selectListedEventCards(client), 'events'),
        bounds,
      );
      // The terms are alternatives to one another, but the dates and the city still apply to them.
      // The limit counts per request, so several requests together can return more events than the
      // limit.
      const { data, error } = await applyDiscoveryCityKeyFilter(upcoming, request)
        .or(terms.join(','))
        .limit(limit);
      if (error) throw new Error(FETCH_FAILED, { cause: error });
      return runEventRowStages(data, { limit, surface: 'events' });
    }),
  );
  return pages.flatMap(({ events }) => events);
}

/**
 * Reads the first page of the city's events, and separately the events of followed venues, organizers and people. In a
 * busy city, these may be far beyond the first page.
 */
export async function fetchFollowingDiscoveryWithFallback(
  request: FollowingDiscoveryRequest,
): Promise<DiscoveryFetchResult> {
  const client = getSupabaseSafe();
  // Without a client this rejects, unlike the activity read, which returns an empty list.
  if (!client) throw new Error(FETCH_FAILED);

  const { cityKey, cityName: city, startDate, endDate } = request;
  const [page, followed] = await Promise.all([
    fetchPublicWatchEventsForDiscovery({ cityKey, city, startDate, endDate, limit }),
    readFollowedEvents(client, request),
  ]);
  // The city feed can report an error in its status instead of rejecting, so the status is checked
  // as well.
  if (isDiscoveryFetchError(page.sourceStatus, page.debugReason)) throw new Error(FETCH_FAILED);
  // An event found by both reads appears once. The status and the sync figures remain those of the
  // city page.
  return { ...page, events: uniqueBy([...page.events, ...followed], ({ id }) => id) };
}
