/*
 * Narrows the Following feed by tab, quick filter and search, and names the filters that are
 * active. applyFollowingFilters runs the tab test first and then the other two on what is left. A
 * second, simpler search works on a list of texts per item and is shared by the event list and the
 * activity list.
 */
import type { Translate } from '@i18n/translationKey';

import { foldText } from '@/core/text/fold';
import { escapeRegExp } from '@/core/text/words';
import { currentDate } from '@/core/time/clock';
import { matchesFollowingSearch } from '@/domain/discovery/filters/homeSearch';
import { matchesFollowingQuickFilter } from '@/domain/discovery/filters/quickFilters';
import { isIngestionSourceDisplayName } from '@/domain/events/sources/ingestionSources';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';

import type { FollowingActivityItem } from './activity/activityItem';
import type { FollowingItem } from './followingItem';
import { type FollowingFilterKey, getFollowingFilterLabel } from './followingTabs';

export interface FollowingFilters {
  filter: FollowingFilterKey;
  searchQuery?: string;
  quickFilter?: string | null;
  teamCodes?: readonly string[];
  cityTimeZone?: string | null;
}

/** Shorter codes appear in too many titles. */
const SHORTEST_TEAM_CODE = 3;

/**
 * Looks for the code as a separate word in the joined texts, ignoring case: "USA" is found in
 * "Final (USA)" but not in "Usain". Escaping keeps a code such as "A+B" literal. The space used
 * for joining stops a code from matching across two fields, and a missing context line simply adds
 * nothing.
 */
function namesTeam({ eventTitle, sourceName, venueName, contextLine }: FollowingItem, code: string): boolean {
  if (code.trim().length < SHORTEST_TEAM_CODE) return false;
  const pattern = new RegExp(`(^|[^a-z0-9])${escapeRegExp(code.trim())}($|[^a-z0-9])`, 'i');
  return pattern.test([eventTitle, sourceName, venueName, contextLine].join(' '));
}

/**
 * The Record type makes the compiler ask for a test whenever a tab is added.
 */
const TAB_TESTS: Record<FollowingFilterKey, (item: FollowingItem, teamCodes: readonly string[]) => boolean> =
  {
    all: () => true,
    live: (item) => item.isLive,
    // An event that matches no follow is listed under venues.
    venues: ({ followedTypes: types }) => types.length === 0 || types.includes('venue'),
    // Goes by the source under which the event is shown, not by all matching follows, so artists
    // are included here. Names of ingestion sources are left out even when the type fits.
    organizers: ({ sourceType, sourceName }) =>
      (sourceType === 'organizer' || sourceType === 'artist') && !isIngestionSourceDisplayName(sourceName),
    // A matching team follow is enough. The codes also catch events that merely mention the team
    // in their texts.
    teams: (item, teamCodes) =>
      item.followedTypes.includes('team') || teamCodes.some((code) => namesTeam(item, code)),
  };

export function filterFollowingItemsByTab(
  items: readonly FollowingItem[],
  tab: FollowingFilterKey,
  teamCodes: readonly string[] = [],
): FollowingItem[] {
  // Without team codes, the teams tab keeps only events that match a team follow.
  return items.filter((item) => TAB_TESTS[tab](item, teamCodes));
}

export function applyFollowingFilters(
  items: readonly FollowingItem[],
  { filter, searchQuery = '', quickFilter, teamCodes, cityTimeZone }: FollowingFilters,
  now = currentDate(),
): FollowingItem[] {
  // A blank query is skipped and lets everything through. The default for now is read once per
  // call, so all items are compared with the same moment.
  return filterFollowingItemsByTab(items, filter, teamCodes).filter(
    (item) =>
      (!searchQuery.trim() || matchesFollowingSearch(item, searchQuery)) &&
      matchesFollowingQuickFilter(item, quickFilter, now, cityTimeZone),
  );
}

export function buildFollowingActiveFilterLabels(
  { filter, quickFilter, searchQuery = '' }: FollowingFilters,
  t: Translate,
): string[] {
  const query = searchQuery.trim();
  // Inactive filters yield false and are removed at the end, which leaves the labels in a fixed
  // order: tab, time, search. A query of spaces gives no label.
  return [
    filter !== 'all' && getFollowingFilterLabel(filter, t),
    quickFilter === 'now' && t('following.filters.happeningNow'),
    quickFilter === 'today' && t('following.filters.happeningToday'),
    query !== '' && t('following.filters.searchQuery', { query }),
  ].filter((label) => label !== false);
}

export function searchByTexts<Item>(
  items: readonly Item[],
  query: string,
  textsOf: (item: Item) => string[],
): Item[] {
  // Query and texts are folded in the same way before they are compared. A blank query becomes an
  // empty string, which every text includes, so each item that has at least one text is kept.
  const wanted = foldText(query).trim();
  return items.filter((item) => textsOf(item).some((text) => foldText(text).includes(wanted)));
}

export function searchFollowingItems(items: readonly FollowingItem[], query: string): FollowingItem[] {
  // Stored and localized names are both searched, so a national team is found as "Brazil" and, in
  // Portuguese, as "Brasil".
  return searchByTexts(items, query, ({ sourceName, eventTitle, city, eventCityKey }) => [
    sourceName,
    localizeTeamName(sourceName),
    eventTitle,
    city,
    localizeStoredCityName(city, eventCityKey),
  ]);
}

export function searchActivityItems(
  items: readonly FollowingActivityItem[],
  query: string,
): FollowingActivityItem[] {
  return searchByTexts(items, query, (item) => [item.actorName, item.targetName]);
}
