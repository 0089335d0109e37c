import { StyleSheet, View } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { isOneOf } from '@/core/values/read';
import { hasIntentionalHomeEventFilters } from '@/domain/discovery/filters/homeFilters';
import { GENERIC_EMPTY_MAP_LENSES } from '@/domain/map/lenses/lensFilters';
import { shouldOfferReturnToMapSelection } from '@/domain/map/mapLayout';
import { countScenes } from '@/domain/map/pins/displayGroups';
import { shouldShowMapPinCountLegend } from '@/domain/map/pins/pinLabels';
import { changeFilters, focusCoordinate } from '@/domain/map/view/localSteps';
import { hasMapFilters, NO_MAP_FILTERS } from '@/domain/map/view/mapFilters';
import { showGlobe } from '@/domain/map/view/worldSteps';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';
import type { MapState } from '@/hooks/map/useMapState';

import { MapChip } from '../controls/MapChip';
import { MapFilterPills } from '../controls/MapFilterPills';
import { MapCaption, MapLensEmptyBanner, MapPinLegend } from '../controls/MapNotices';
import { useIsMapLow } from '../overlays/MapOverlay';

/**
 * If the map's centre is farther than this from the selected pin, a button offers to return to the pin. The unit is the
 * width of a map tile. The distance is large because the camera is tilted: while the pin is visible above its sheet,
 * the centre is far south of it.
 */
const STRAYED = 1.2;

export function LocalMapChrome({ map }: { map: MapState }) {
  const { t } = useAppTranslation();
  const isLow = useIsMapLow();
  const { view, step, pins, clusters } = map;
  const { pinSheet, camera } = view;
  // With a lens, show the number of places. The number of events would be wrong, because each place counts all of its
  // events, even those that don't match the lens.
  const inView =
    view.filters.lens === 'all'
      ? t('home.map.pinsInView', { count: countScenes(pins) })
      : t('home.map.placesInView', { count: pins.length });
  // No pins are visible until the map has been drawn.
  const countsPins =
    camera && shouldShowMapPinCountLegend(pins.length) && !isLow && !pinSheet && !view.sliderEventId;
  const hasStrayed =
    pinSheet &&
    shouldOfferReturnToMapSelection({ selection: pinSheet.coordinate, camera, offCenterThreshold: STRAYED });

  return (
    <>
      <MapFilterPills
        activeCategory={view.filters.lens}
        onChange={(lens) => step(changeFilters(view, { lens }))}
      />
      {countsPins && (
        <MapCaption text={inView} testID="map-pin-count">
          <MapPinLegend pins={pins} />
        </MapCaption>
      )}
      {clusters.length > 0 && <MapCaption text={t('home.map.zoomInForPins')} />}
      <ChosenFilters map={map} />
      {hasStrayed && (
        <MapChip
          icon="locate"
          label={t('home.map.returnToSelection', { name: pinSheet.pin.venueName })}
          onPress={() => step(focusCoordinate(view, pinSheet.coordinate, map.localRegion))}
          testID="map-return-to-selection"
        />
      )}
      <MapDataNotice map={map} />
    </>
  );
}

function ChosenFilters({ map: { view, step, areaFilters } }: { map: MapState }) {
  const { t } = useAppTranslation();
  const { contentMode, areaId, radius } = view.filters;
  const labels = {
    contentMode: t(`home.map.contentMode.${contentMode}`),
    areaId: areaFilters.find(({ id }) => id === areaId)?.label ?? areaId,
    radius: t(`home.map.radius.${radius}`),
  };
  const chosen = (['contentMode', 'areaId', 'radius'] as const).filter(
    (key) => view.filters[key] !== NO_MAP_FILTERS[key],
  );
  if (chosen.length === 0) return null;

  return (
    <View style={styles.chosen}>
      {chosen.map((key) => (
        <MapChip
          key={key}
          label={labels[key]}
          accessibilityLabel={t('a11y.removeNamed', { name: labels[key] })}
          trailingIcon="close"
          onPress={() => step(changeFilters(view, { [key]: NO_MAP_FILTERS[key] }))}
        />
      ))}
    </View>
  );
}

function MapDataNotice({ map: { view, step, status, hasFailed, refresh } }: { map: MapState }) {
  const { t } = useAppTranslation();
  const { resetFilters, ...homeFilters } = useHomeFilter();

  if (status === 'error') {
    return (
      <MapLensEmptyBanner
        title={t('home.map.loadFailedTitle')}
        body={t('home.map.loadFailedBody')}
        showAllLabel={t('common.tryAgain')}
        onShowAll={refresh}
        testID="map-retry-data"
      />
    );
  }
  if (hasFailed)
    return (
      // If the map fails, `view.camera` stays null, and the list that replaces the map has its own notice.
      view.camera && (
        <MapChip icon="refresh" label={t('home.map.staleNotice')} onPress={refresh} testID="map-retry-data" />
      )
    );
  if (status !== 'empty' || view.searchFlyTarget || view.directions) return null;

  if (!hasMapFilters(view.filters) && !hasIntentionalHomeEventFilters(homeFilters)) {
    // If the map fails, `view.camera` stays null, and the list or card that replaces the map has its own text.
    return (
      view.camera && (
        <MapLensEmptyBanner
          title={t('home.map.empty.areaTitle')}
          body={t('home.map.empty.areaBody')}
          showAllLabel={t('home.map.empty.seeWorld')}
          onShowAll={() => step(showGlobe)}
          testID="map-see-world"
        />
      )
    );
  }

  const { lens } = view.filters;
  const title = isOneOf(lens, GENERIC_EMPTY_MAP_LENSES)
    ? t('home.map.empty.lensTitle', { lens: t(`mapFilters.${lens}`) })
    : t('home.map.empty.filteredTitle');

  function showEverything() {
    resetFilters();
    step({ filters: NO_MAP_FILTERS });
  }

  return (
    <MapLensEmptyBanner
      title={title}
      body={t(lens === 'friends' ? 'home.map.empty.friendsBody' : 'home.map.empty.filteredBody')}
      showAllLabel={t('home.map.empty.showAll')}
      onShowAll={showEverything}
      testID="map-show-all"
    />
  );
}

const styles = StyleSheet.create({
  chosen: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, pointerEvents: 'box-none' },
});
