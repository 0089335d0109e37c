/*
 * Lists the World Cup country hubs near the user's city, with a choice of filter and a text
 * search. Events from the feed are narrowed to the metro, built into cards, then filtered and
 * searched on each render. The result goes to useHubListProps together with a message for the
 * empty case, and the returned props drive FilterListScreen. Only the chosen filter and the query
 * are held here; the rest comes from the feed state.
 */
import { useRouter } from 'expo-router';
import { useMemo, useState } from 'react';

import { WORLD_CUP_SECTION_LIST_EMPTY } from '@i18n/copy/worldCup';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen, type ListEmptyState } from '@/components/lists/FilterListScreen';
import { filterNearMetroEvents } from '@/domain/events/categories/placePredicates';
import {
  buildCountryHubCards,
  COUNTRY_HUB_BROWSE_FILTERS,
  type CountryHubBrowseFilter,
  defaultCountryHubBrowseFilter,
  filterCountryHubBrowseCards,
  searchCountryHubBrowseCards,
} from '@/domain/worldCup/countryHubs';
import { useOpenWorldCupCard } from '@/hooks/worldCup/useOpenWorldCupCard';
import { useWorldCupFeed } from '@/hooks/worldCup/useWorldCupFeed';

import { useHubListProps } from './useHubListProps';
import { CountryHubCardRow } from './WorldCupListCard';

export function WorldCupCountryHubsScreen() {
  const { t, language } = useAppTranslation();
  const router = useRouter();
  const state = useWorldCupFeed();
  const { hub, preferences, cityKey } = state;
  const openCard = useOpenWorldCupCard();
  // Stays undefined until the user picks a filter, so the default keeps following the preferences
  // if they change after the first render.
  const [chosenFilter, setFilter] = useState<CountryHubBrowseFilter>();
  const [query, setQuery] = useState('');
  const filter = chosenFilter ?? defaultCountryHubBrowseFilter(preferences);

  const cards = useMemo(() => {
    const events = filterNearMetroEvents(hub.events, cityKey);
    return buildCountryHubCards({ events, hubCacheRows: hub.hubCacheRows, preferences, cityKey });
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- the cards contain texts in the current language
  }, [hub, preferences, cityKey, language]);
  // The search runs on the filtered cards, so a query finds nothing outside the selected filter.
  const items = searchCountryHubBrowseCards(filterCountryHubBrowseCards(cards, filter), query);

  // The order of the checks matters. A query of "  " counts as no query, and a real one is blamed
  // before the filter. Having no cards at all comes before the filter messages, as picking teams
  // would not help there.
  function resolveEmpty(): ListEmptyState {
    if (query.trim())
      return {
        title: t('worldCup.noMatchesTitle'),
        body: t('worldCup.noMatchesBody', { query: query.trim() }),
      };
    // Cities that take no part in the World Cup have no hubs.
    if (cards.length === 0) return { icon: 'flag-outline', ...WORLD_CUP_SECTION_LIST_EMPTY.country_fan_hubs };
    if (filter === 'my_teams')
      return {
        icon: 'flag-outline',
        ...WORLD_CUP_SECTION_LIST_EMPTY.country_hub_my_teams,
        actionLabel: t('worldCup.chooseTeams'),
        onAction: () => router.push('/(profile)/sports-matchday'),
      };
    return { icon: 'flag-outline', ...WORLD_CUP_SECTION_LIST_EMPTY.country_hub_nearby };
  }
  const listProps = useHubListProps(state, items, resolveEmpty());

  return (
    <FilterListScreen
      title={t('worldCup.countryHubsTitle')}
      filters={COUNTRY_HUB_BROWSE_FILTERS.map((id) => ({ id, label: t(`worldCup.countryHubFilters.${id}`) }))}
      selectedFilter={filter}
      onFilterChange={setFilter}
      searchQuery={query}
      onSearchQueryChange={setQuery}
      keyExtractor={({ id }) => id}
      renderItem={(card) => <CountryHubCardRow card={card} onPress={openCard} />}
      {...listProps}
      testID="world-cup-country-hubs-screen"
    />
  );
}
