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

const RESULT_KINDS = { watch_place: 'venue', candidate_place: 'candidate_place', mapbox: 'mapbox_place' };

/** Under the home search field: places to fly to. */
export function MapSearchResults({ pins }: { pins: readonly MapPin[] }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { searchQuery, setSearchQuery, setShowSearch, setMapSearchFlyTarget } = useHomeFilter();
  const query = searchQuery.trim();
  const found = useMapPlaceSearch(query, pins);
  const groups = (['onMap', 'elsewhere'] as const).filter((group) => found[group].length > 0);
  if (query.length < GEOCODE_MIN_QUERY_LENGTH || groups.length === 0) return null;

  function choose(target: MapSearchFlyTarget) {
    setSearchQuery('');
    setShowSearch(false);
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
