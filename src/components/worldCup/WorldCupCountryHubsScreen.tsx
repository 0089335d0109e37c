import { useMemo, useState } from 'react';

import { WORLD_CUP_SECTION_LIST_EMPTY } from '@i18n/copy/worldCup';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen } from '@/components/lists/FilterListScreen';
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

const EMPTY_KEYS = {
  my_teams: 'country_hub_my_teams',
  nearby: 'country_hub_nearby',
  all: 'country_fan_hubs',
} as const;

/** The supporters of every country, the member's own teams first. */
export function WorldCupCountryHubsScreen() {
  const { t } = useAppTranslation();
  const state = useWorldCupFeed();
  const { hub, preferences, cityKey } = state;
  const openCard = useOpenWorldCupCard();
  const [chosenFilter, setFilter] = useState<CountryHubBrowseFilter>();
  const [query, setQuery] = useState('');
  const filter = chosenFilter ?? defaultCountryHubBrowseFilter(preferences);

  const cards = useMemo(() => {
    const events = filterNearMetroEvents(hub.events, cityKey);
    return buildCountryHubCards({ events, hubCacheRows: hub.hubCacheRows, preferences, cityKey });
  }, [hub, preferences, cityKey]);
  const listProps = useHubListProps(
    state,
    query.trim()
      ? { title: t('worldCup.noMatchesTitle'), body: t('worldCup.noMatchesBody', { query: query.trim() }) }
      : { icon: 'flag-outline', ...WORLD_CUP_SECTION_LIST_EMPTY[EMPTY_KEYS[filter]] },
  );

  return (
    <FilterListScreen
      title={t('worldCup.countryHubsTitle')}
      filters={COUNTRY_HUB_BROWSE_FILTERS.map((id) => ({ id, label: t(`worldCup.countryHubFilters.${id}`) }))}
      selectedFilter={filter}
      onFilterChange={setFilter}
      searchQuery={query}
      onSearchQueryChange={setQuery}
      items={searchCountryHubBrowseCards(filterCountryHubBrowseCards(cards, filter), query)}
      keyExtractor={({ id }) => id}
      renderItem={(card) => <CountryHubCardRow card={card} onPress={openCard} />}
      {...listProps}
      testID="world-cup-country-hubs-screen"
    />
  );
}
