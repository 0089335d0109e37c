/*
 * Combines the where-to-watch lists with country hub cards and serves the result one tab at a
 * time. The shared lists are built once, and the returned function then only selects, merges and
 * sorts them, so a new set of input needs a new call.
 */
import { t } from '@i18n/i18n';

import { uniqueBy } from '@/core/values/lists';
import { filterNearMetroEvents } from '@/domain/events/categories/placePredicates';

import { buildCountryHubCards } from './countryHubs';
import type { GatheringItem, WorldCupGatheringTab } from './gatheringItem';
import type { WorldCupHubCacheRow } from './hubCacheRow';
import type { WhereToWatchInput } from './placesToWatch';
import { splitTeamPreferenceCodes } from './teamPreferences';
import { collectWhereToWatch, sortForYou, type WhereToWatchList } from './whereToWatch';
import type { WorldCupCard } from './worldCupCard';

type FanGatheringInput = Omit<WhereToWatchInput, 'match'> & { hubCacheRows: readonly WorldCupHubCacheRow[] };

/**
 * A card without a reason or backing becomes an unverified `global_trending` item.
 */
function toCountryItem(card: WorldCupCard): GatheringItem {
  const { title, subtitle, teamCode, cityName, rankingReason = 'global_trending', isBacked = false } = card;
  return {
    id: `country_hub_${teamCode}`,
    sourceType: 'country_hub',
    title,
    subtitle,
    teamCode,
    cityName,
    rankingReason,
    isVerified: isBacked,
    card,
  };
}

export function collectFanGatherings(
  input: FanGatheringInput,
): (tab: WorldCupGatheringTab) => WhereToWatchList {
  const { preferences, cityKey, now } = input;
  const listTab = collectWhereToWatch(input);
  // The country cards expect events that are already near the city, while `collectWhereToWatch`
  // receives the unfiltered input.
  const events = filterNearMetroEvents(input.events, cityKey);
  const countries = buildCountryHubCards({ ...input, events }).map(toCountryItem);
  const { primary, followed } = splitTeamPreferenceCodes(preferences);
  // Teams that only share the primary team's group stay out of this list, although their cards
  // appear under `countries`.
  const own = countries.filter(({ teamCode = '' }) => teamCode === primary || followed.includes(teamCode));

  return (tab) => {
    if (tab === 'countries') {
      const emptyCopy = {
        title: t('worldCup.gathering.empty.countries.title'),
        body: t('worldCup.gathering.empty.countries.body'),
      };
      return { items: countries, fallbackBanner: null, emptyCopy };
    }
    const list = listTab(tab);
    if (tab !== 'for_you' && tab !== 'my_teams') return list;
    // The user's own country hubs lead the merged list. That order stays in `my_teams`, but
    // `for_you` sorts the items again.
    const items = uniqueBy([...own, ...list.items], ({ id }) => id);
    return { ...list, items: tab === 'for_you' ? sortForYou(items, preferences, now) : items };
  };
}
