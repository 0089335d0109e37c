import { useRouter } from 'expo-router';
import { memo, useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Badge } from '@design/surfaces/Badge';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen, type ListEmptyState } from '@/components/lists/FilterListScreen';
import {
  buildCountryBarEmptyCopy,
  buildCountryBarListHeader,
  COUNTRY_BAR_FILTERS,
  type CountryBarFilterId,
  DEFAULT_WATCH_PLACE_BAR_CITY_KEY,
  formatCountryBarFilterLabel,
  matchesCountryBarSearch,
} from '@/domain/places/countryBars';
import { buildWatchPlaceLabelChips } from '@/domain/places/text/placeLabels';
import { resolveWatchSpotCardSubtitle } from '@/domain/places/text/placeText';
import type { WatchPlace } from '@/domain/places/watchPlace';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchCountryBars } from '@/services/worldCup/countryBars';

/** The bars of one metro where a country's supporters meet. */
export function WorldCupCountryBarsScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const [filterId, setFilter] = useState<CountryBarFilterId>('general_soccer');
  const [query, setQuery] = useState('');
  const { value, isLoading, hasFailed, reload } = useScopedValue(
    `country-bars:${DEFAULT_WATCH_PLACE_BAR_CITY_KEY}:${filterId}`,
    () => fetchCountryBars(DEFAULT_WATCH_PLACE_BAR_CITY_KEY, filterId),
    { isPublic: true },
  );
  const bars = value ?? [];
  const openPlace = useCallback(
    (id: string) => router.push({ pathname: '/place/[id]', params: { id } }),
    [router],
  );

  const header = buildCountryBarListHeader(filterId, bars.length);
  function resolveEmpty(): ListEmptyState {
    if (hasFailed)
      return {
        icon: 'cloud-offline-outline',
        title: t('worldCup.barsFailedTitle'),
        body: t('worldCup.unavailableBody'),
        actionLabel: t('common.tryAgain'),
        onAction: () => void reload(),
      };
    if (query.trim() && bars.length > 0)
      return {
        title: t('worldCup.noMatchesTitle'),
        body: t('worldCup.noMatchesBody', { query: query.trim() }),
      };
    return { icon: 'beer-outline', ...buildCountryBarEmptyCopy(filterId) };
  }

  return (
    <FilterListScreen
      title={t('worldCup.countryBarsTitle')}
      filters={COUNTRY_BAR_FILTERS.map(({ id }) => ({ id, label: formatCountryBarFilterLabel(id) }))}
      selectedFilter={filterId}
      onFilterChange={setFilter}
      searchQuery={query}
      onSearchQueryChange={setQuery}
      items={bars.filter((bar) =>
        matchesCountryBarSearch({ ...bar, labelChips: buildWatchPlaceLabelChips(bar.placeLabels) }, query),
      )}
      keyExtractor={({ id }) => id}
      renderItem={(place) => <CountryBarPlaceCard place={place} onPress={openPlace} />}
      isLoading={isLoading && value === undefined}
      isOutdated={hasFailed && value !== undefined}
      onRefresh={reload}
      empty={resolveEmpty()}
      listHeaderComponent={
        header && !isLoading ? (
          <Text variant="supporting" color="v3TextSecondary" style={styles.header}>
            {header}
          </Text>
        ) : null
      }
      testID="world-cup-country-bars-screen"
    />
  );
}

interface CountryBarPlaceCardProps {
  place: WatchPlace;
  onPress: (placeId: string) => void;
}

const CountryBarPlaceCard = memo(function CountryBarPlaceCard({ place, onPress }: CountryBarPlaceCardProps) {
  const { t } = useAppTranslation();
  const subtitle = resolveWatchSpotCardSubtitle({ ...place, description: place.spotDescription });
  return (
    <Card onPress={() => onPress(place.id)} style={styles.card} testID={`country-bar-place-${place.id}`}>
      <Text variant="cardTitle" numberOfLines={2}>
        {place.name}
      </Text>
      <Text variant="supporting" color="v3TextSecondary" numberOfLines={2}>
        {subtitle ?? place.cityName ?? t('cityPulse.watchSpot')}
      </Text>
      <View style={styles.chips}>
        {buildWatchPlaceLabelChips(place.placeLabels, place.showsAllMatches).map((chip) => (
          <Badge key={chip} label={chip} />
        ))}
      </View>
    </Card>
  );
});

const styles = StyleSheet.create({
  header: { marginBottom: 10 },
  card: { gap: 6, marginBottom: 10 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
