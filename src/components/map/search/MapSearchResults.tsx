import { ScrollView, StyleSheet, View } from 'react-native';

import { ListRow } from '@design/surfaces/ListRow';
import { OvEyebrow } from '@design/text/Eyebrow';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { trackSearchResultOpened } from '@/core/analytics/events';
import type { MapSearchFlyTarget } from '@/domain/map/camera/flyTargets';
import { MAP_OVERLAY_Z_INDEX } from '@/domain/map/mapLayout';
import type { MapPin } from '@/domain/map/pins/mapPin';
import { GEOCODE_MIN_QUERY_LENGTH } from '@/hooks/geography/useDebouncedGeocodePlaces';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';
import { useMapPlaceSearch } from '@/hooks/map/view/useMapPlaceSearch';
import { useNamedPlaceRequest } from '@/hooks/map/view/useNamedPlaceRequest';

const RESULT_KINDS = { watch_place: 'venue', candidate_place: 'candidate_place', mapbox: 'mapbox_place' };

interface MapSearchResultsProps {
  pins: readonly MapPin[];
  /** Where a place that is asked for is taken to be. */
  city: { cityKey: string; cityName: string };
}

/** Under the home search field: places to fly to, and a way to ask for one that is missing. */
export function MapSearchResults({ pins, city }: MapSearchResultsProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { searchQuery, setSearchQuery, setShowSearch, setMapSearchFlyTarget } = useHomeFilter();
  const query = searchQuery.trim();
  const found = useMapPlaceSearch(query, pins);
  const groups = (['onMap', 'elsewhere'] as const).filter((group) => found[group].length > 0);
  const { canRequest, isRequesting, requestPlace } = useNamedPlaceRequest(query, city, closeSearch);
  // It comes last, so that no late result moves it.
  const offersRequest = canRequest && !found.isSearching;
  if (query.length < GEOCODE_MIN_QUERY_LENGTH || (groups.length === 0 && !offersRequest)) return null;

  function closeSearch() {
    setSearchQuery('');
    setShowSearch(false);
  }

  function choose(target: MapSearchFlyTarget) {
    closeSearch();
    setMapSearchFlyTarget(target);
    trackSearchResultOpened(RESULT_KINDS[target.source]);
  }

  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      style={styles.panel}
      contentContainerStyle={styles.groups}
      testID="map-search-results"
    >
      {groups.map((group) => (
        <View key={group}>
          <OvEyebrow>{t(`map.search.${group}`)}</OvEyebrow>
          {found[group].map((target) => (
            <ListRow
              key={target.id}
              icon={group === 'onMap' ? 'location' : 'location-outline'}
              title={target.name}
              subtitle={target.address ?? target.cityName ?? undefined}
              onPress={() => choose(target)}
            />
          ))}
        </View>
      ))}
      {offersRequest && (
        <ListRow
          icon="add-circle-outline"
          title={t('home.searchOverlay.requestPlace')}
          disabled={isRequesting}
          onPress={() => void requestPlace()}
          testID="map-search-request-place"
        />
      )}
    </ScrollView>
  );
}

const sheet = StyleSheet.create({
  panel: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    maxHeight: '60%',
    zIndex: MAP_OVERLAY_Z_INDEX.cityPulseSheet,
    borderBottomLeftRadius: 20,
    borderBottomRightRadius: 20,
    backgroundColor: Colors.v3Panel,
  },
  groups: { gap: 12, padding: 16, paddingBottom: 8 },
});
