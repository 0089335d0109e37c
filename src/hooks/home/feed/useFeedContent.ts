import { useMemo, useState } from 'react';

import { currentDate } from '@/core/time/clock';
import { buildHomeEventsFirstSections } from '@/domain/discovery/home/eventsFirstSections';
import { excludeHomeEvents } from '@/domain/discovery/home/sectionRules';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { selectFestivalHomeModules } from '@/domain/festivals/homeModules';
import { resolveSelectedAreaKey } from '@/domain/geography/markets/localAreas';
import { buildFeedRows } from '@/domain/home/feed/feedRows';
import { isEventDismissed } from '@/domain/home/feed/rails';
import { collapseRecurringTimeslots } from '@/domain/home/recurringTimeslots';
import type { EventsFeedResult } from '@/hooks/discovery/useEvents';
import { useSuggestionDismissals } from '@/hooks/social/useSuggestionDismissals';

import { useBecauseYouFollowEvents, useForYouEvents } from './useRails';

type Events = readonly DiscoveryEvent[];

/** With fewer events than this, the rails would take them all. So the for-you rail then takes only half of them. */
const MIN_EVENTS_FOR_RAILS = 12;
const NO_EVENTS: Events = [];

/**
 * The sections and rails are chosen from the first page, at the time it arrived. So loading a page or saving an event
 * doesn't move anything that the member has already scrolled past.
 */
function useFirstPage({ loadedEvents: events, isLoadingMore, refreshNonce }: EventsFeedResult) {
  const ids = useMemo(() => events.map(({ id }) => id).join(), [events]);
  const arrive = () => ({
    ids,
    refreshNonce,
    isPaging: false,
    known: new Set(events.map(({ id }) => id)),
    now: currentDate(),
  });
  const [held, setHeld] = useState(arrive);

  // Use the new page in this render already. Otherwise, the sections would first be chosen from the old page.
  let page = held;
  if (refreshNonce !== held.refreshNonce) page = arrive();
  else if (isLoadingMore && !held.isPaging) page = { ...held, isPaging: true };
  else if (held.isPaging ? !ids.startsWith(held.ids) : ids !== held.ids) page = arrive();
  if (page !== held) setHeld(page);
  return page;
}

export function useFeedContent(
  feed: EventsFeedResult,
  listings: Events,
  { isNarrowed, isSearch }: { isNarrowed: boolean; isSearch: boolean },
) {
  const { displayEvents, weights } = feed;
  const { location, cityKey, cityName } = feed.anchor;
  const { timezone: timeZone } = location;
  const selectedAreaKey = resolveSelectedAreaKey({ cityKey, cityName });
  const { dismissedKeys } = useSuggestionDismissals();
  const { known, now, refreshNonce } = useFirstPage(feed);

  // Hospitality listings are all loaded at once, so they count as the end of the first page.
  const { opening, listed } = useMemo(() => {
    // A search also finds events that the member has marked as "Not interested".
    const isShown = (event: DiscoveryEvent) => isSearch || !isEventDismissed(event, dismissedKeys);
    const events = collapseRecurringTimeslots(displayEvents.filter(isShown));
    const first = [...events.filter(({ id }) => known.has(id)), ...listings.filter(isShown)];
    return { opening: first, listed: [...first, ...events.filter(({ id }) => !known.has(id))] };
  }, [dismissedKeys, displayEvents, isSearch, known, listings]);
  const firstPage = isNarrowed ? NO_EVENTS : opening;
  const ranking = useMemo(
    () => ({ weights, now, selectedAreaKey, rankingSeed: `home-events|${refreshNonce}` }),
    [now, refreshNonce, selectedAreaKey, weights],
  );

  const hasRails = firstPage.length >= MIN_EVENTS_FOR_RAILS;
  const followed = useBecauseYouFollowEvents(firstPage, ranking);
  const forYou = useForYouEvents(firstPage, ranking);

  return useMemo(() => {
    const fewForYou = hasRails ? NO_EVENTS : forYou.events.slice(0, Math.ceil(firstPage.length / 2));
    const pool = excludeHomeEvents(firstPage, hasRails ? followed.events : fewForYou);
    const sections = buildHomeEventsFirstSections(pool, forYou.events, {
      ...ranking,
      timeZone,
      dismissedKeys,
    });
    const { hotRightNow, tonight, thisWeekend } = sections;
    const forYouRail = hasRails ? sections.forYou : fewForYou;
    const placed = [
      ...hotRightNow,
      ...tonight,
      ...thisWeekend,
      ...forYouRail,
      ...(hasRails ? followed.events : []),
    ];

    return {
      eventCount: listed.length,
      festivalHub: selectFestivalHomeModules(firstPage, { ...ranking, limitAroundCity: 0 }).primaryHub,
      // While the rails are loading, their space is reserved, so that the rows below don't move.
      forYouRail,
      isForYouAwaited: !forYou.hydrated,
      followRail: excludeHomeEvents(followed.events, fewForYou),
      isFollowAwaited: !followed.hydrated,
      followedEntityNameByEventId: followed.followedEntityNameByEventId,
      rows: buildFeedRows([
        { key: 'hotRightNow', events: hotRightNow },
        { key: 'tonight', events: tonight },
        { key: 'thisWeekend', events: thisWeekend },
        { key: isNarrowed ? 'matches' : 'remaining', events: excludeHomeEvents(listed, placed) },
      ]),
    };
  }, [
    dismissedKeys,
    firstPage,
    followed,
    forYou.events,
    forYou.hydrated,
    hasRails,
    isNarrowed,
    listed,
    ranking,
    timeZone,
  ]);
}
