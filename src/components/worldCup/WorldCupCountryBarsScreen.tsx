import { useRouter } from 'expo-router';
import { memo, useCallback } from 'react';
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
  formatCountryBarFilterLabel,
} from '@/domain/places/countryBars';
import { buildWatchPlaceLabelChips } from '@/domain/places/text/placeLabels';
import { resolveWatchSpotCardSubtitle } from '@/domain/places/text/placeText';
import type { WatchPlace } from '@/domain/places/watchPlace';
import { useWorldCupCountryBars } from '@/hooks/worldCup/useWorldCupCountryBars';

export function WorldCupCountryBarsScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const bars = useWorldCupCountryBars();
  const { selectedFilter, searchQuery, loadedCount, refresh } = bars;
  const openPlace = useCallback(
    (id: string) => router.push({ pathname: '/place/[id]', params: { id } }),
    [router],
  );

  const header = buildCountryBarListHeader(selectedFilter, loadedCount);
  function resolveEmpty(): ListEmptyState {
    if (bars.isUnavailable)
      return {
        icon: 'cloud-offline-outline',
        title: t('worldCup.barsFailedTitle'),
        body: t('worldCup.unavailableBody'),
        actionLabel: t('common.tryAgain'),
        onAction: () => void refresh(),
      };
    if (searchQuery.trim() && loadedCount > 0)
      return {
        title: t('worldCup.noMatchesTitle'),
        body: t('worldCup.noBarsMatchBody', { query: searchQuery.trim() }),
      };
    return { icon: 'beer-outline', ...buildCountryBarEmptyCopy(selectedFilter) };
  }

  return (
    <FilterListScreen
      title={t('worldCup.countryBarsTitle')}
      filters={COUNTRY_BAR_FILTERS.map(({ id }) => ({ id, label: formatCountryBarFilterLabel(id) }))}
      selectedFilter={selectedFilter}
      onFilterChange={bars.setSelectedFilter}
      searchQuery={searchQuery}
      onSearchQueryChange={bars.setSearchQuery}
      items={bars.places}
      keyExtractor={({ id }) => id}
      renderItem={(place) => <CountryBarPlaceCard place={place} onPress={openPlace} />}
      isLoading={bars.isLoading}
      isOutdated={bars.isOutdated}
      onRefresh={refresh}
      empty={resolveEmpty()}
      listHeaderComponent={
        header && !bars.isLoading ? (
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
