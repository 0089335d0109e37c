/*
 * Draws the controls over the globe, which are a title with figures, a share button, the layer
 * tabs and a status line. The layer holds the filtered clusters, the filter and the load status,
 * while cityClusters also has the cities that the filter hides. The component keeps no state, so
 * tab changes, retries and showing all go back to the parent through callbacks. GlobeStatus picks
 * at most one message by priority, and StatusLine draws it with an optional action.
 */
import { router } from 'expo-router';
import { Platform, StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Touchable } from '@design/buttons/Touchable';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { useIsInset, useResponsive } from '@design/layout/useResponsive';
import { LiveText } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { AlwaysDark } from '@design/theme/AlwaysDark';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MapOverlay } from '@/components/map/overlays/MapOverlay';
import { formatAppDateTime } from '@/core/format/dateText';
import { unique } from '@/core/values/lists';
import { localizeCityCluster } from '@/domain/geography/localizedCityNames';
import { formatCitiesLabel, formatEventsLabel } from '@/domain/globe/bubbles/countLabels';
import {
  GLOBE_LAYER_FILTERS,
  type GlobeLayerFilter,
  PRIMARY_GLOBE_LAYER_FILTERS,
} from '@/domain/globe/globeLayers';
import { buildGlobeCatalogCoverage, buildGlobeRegionalStory } from '@/domain/globe/regionalStory';
import type { CityCluster } from '@/domain/map/clusters/mapClusters';
import type { GlobeLayer } from '@/hooks/globe/useGlobeLayer';
import { shareMyScenes, shareTonightScenes } from '@/stores/globe/shareGlobeScenes';

interface GlobeChromeProps {
  layer: GlobeLayer;
  /** Includes the cities that the current layer hides. */
  cityClusters: readonly CityCluster[];
  /** No city has events or places, as in a new project. */
  isWorldEmpty: boolean;
  inventoryFailed: boolean;
  onRetryInventory: () => void;
  onSelectFilter: (filter: GlobeLayerFilter) => void;
  onShowAll: () => void;
}

/**
 * The primary filters are put first, and unique removes those that the full list repeats, so each
 * filter has one tab.
 */
const FILTERS = unique([...PRIMARY_GLOBE_LAYER_FILTERS, ...GLOBE_LAYER_FILTERS]);
/** On narrower screens, a title with two lines would push the layer chips over the globe. */
const NARROW_WIDTH = 360;
/**
 * Used with the stops 0, 0.75 and 1. The top three quarters stay nearly opaque behind the text,
 * and the last quarter fades out into the globe.
 */
const SCRIM = ['rgba(3, 6, 10, 0.92)', 'rgba(3, 6, 10, 0.85)', 'rgba(3, 6, 10, 0)'] as const;

export function GlobeChrome(props: GlobeChromeProps) {
  const { layer, cityClusters, onSelectFilter } = props;
  const { t } = useAppTranslation();
  const { width } = useResponsive();
  const fillsWindow = useIsInset() && Platform.OS === 'web';
  // Built from the layer's clusters, so the figures describe what the current filter shows and not
  // the whole world.
  const story = buildGlobeRegionalStory(layer.clusters);
  // The country count is added only above 1. For a single country the expression is false, and the
  // filter drops it together with any empty label.
  const figures = [
    formatEventsLabel(story.upcomingEventCount),
    formatCitiesLabel(story.citiesWithListingsCount),
    story.countryCount > 1 && t('map.globe.countryCount', { count: story.countryCount }),
  ].filter(Boolean);
  const isTonight = layer.filter === 'tonight';

  // Without figures, the text falls back to a space, which keeps the line's height so that the
  // tabs do not move when figures arrive. Sharing is blocked only for the tonight layer, until it
  // is ready and has clusters. The other layers share through shareMyScenes, which also receives
  // all the cities.
  return (
    <AlwaysDark>
      <MapOverlay style={styles.chrome} testID="globe-chrome">
        {/* In a wide browser window, the globe is wider than this gradient, whose edges would be visible. */}
        {!fillsWindow && (
          <SchemeLinearGradient colors={SCRIM} locations={[0, 0.75, 1]} style={styles.scrim} />
        )}
        <View style={styles.titleRow}>
          <View style={styles.titles}>
            <Text role="heading" variant={width < NARROW_WIDTH ? 'cardTitle' : 'sectionHeading'}>
              {t(layer.isSharedCollection ? 'map.globe.sharedTitle' : 'map.globe.title')}
            </Text>
            <Text variant="supporting" color="v3TextSecondary" testID="globe-figures">
              {figures.join(' · ') || ' '}
            </Text>
          </View>
          <IconButton
            icon="share-outline"
            variant="photo"
            accessibilityLabel={t(isTonight ? 'map.globe.shareTonight' : 'map.globe.share')}
            disabled={isTonight && (layer.status !== 'ready' || layer.clusters.length === 0)}
            onPress={() =>
              isTonight
                ? shareTonightScenes(layer.clusters)
                : void shareMyScenes(layer.clusters, cityClusters)
            }
            testID="globe-share"
          />
        </View>
        <ChoiceRail
          look="tabs"
          choices={FILTERS.map((value) => ({
            value,
            label: t(`home.map.globeLayers.${value}`),
            testID: `globe-layer-${value}`,
          }))}
          value={layer.filter}
          onChange={onSelectFilter}
        />
        <GlobeStatus {...props} />
      </MapOverlay>
    </AlwaysDark>
  );
}

/**
 * The first case that applies wins. A failed inventory comes first, then a notice of the layer,
 * the names of a shared collection, the hint for an empty world and finally the coverage of the
 * growing layer.
 */
function GlobeStatus({
  layer,
  cityClusters,
  isWorldEmpty,
  inventoryFailed,
  onRetryInventory,
  onShowAll,
}: GlobeChromeProps) {
  const { t, language } = useAppTranslation();
  // Only a shared collection can be left for the full globe, so other layers get no such action.
  const showAll = layer.isSharedCollection
    ? { label: t('map.globe.showAll'), onPress: onShowAll }
    : undefined;
  const retry = (onPress: () => void) => ({ label: t('common.retry'), onPress });

  if (inventoryFailed)
    return <StatusLine text={t('map.globe.inventoryFailed')} action={retry(onRetryInventory)} />;
  if (layer.noticeKey) {
    const time = formatAppDateTime(layer.lastVerifiedAt ?? 0, { timeStyle: 'short' }, language);
    const action = layer.status === 'error' ? retry(layer.retry) : undefined;
    // For a shared link, the names of its cities are more useful than most notices.
    const showsNames = layer.clusters.length > 0 && layer.lastVerifiedAt !== null;
    // Outside a shared collection, a notice is shown whenever there is one. In a shared collection
    // it is shown only on a filter other than all, and only if there are no clusters or they were
    // never verified. The retry of a failed layer takes precedence over showing all.
    if (!layer.isSharedCollection || (layer.filter !== 'all' && !showsNames))
      return <StatusLine text={t(layer.noticeKey, { time })} action={action ?? showAll} />;
  }
  if (layer.isSharedCollection) {
    const names = layer.clusters.map((cluster) => localizeCityCluster(cluster, t).name).join(' · ');
    const emptyKey = layer.filter === 'all' ? 'map.globe.sharedEmpty' : 'map.globe.sharedEmptyLayer';
    // With no names to show, an empty cityClusters means that the cities have not arrived yet, so
    // the text says loading instead of calling the collection empty.
    const text = names || t(cityClusters.length > 0 ? emptyKey : 'common.loading');
    return <StatusLine text={text} action={showAll} />;
  }
  if (layer.filter !== 'growing') {
    const create = {
      label: t('home.searchOverlay.createEvent'),
      onPress: () => router.push('/(tabs)/create'),
    };
    // Gives false when the world has content, and React renders nothing for it.
    return isWorldEmpty && <StatusLine text={t('map.globe.empty')} action={create} />;
  }

  // Only the growing layer gets here. Coverage is counted over all the cities, because the
  // clusters of the layer alone would give the wrong total.
  const { withContentCount, destinationCount } = buildGlobeCatalogCoverage(cityClusters);
  return <StatusLine text={t('map.globe.coverage', { count: withContentCount, total: destinationCount })} />;
}

/**
 * The text is a live region with the status role, so a changed message can be announced without
 * moving the focus. The larger hit area makes up for the small action text.
 */
function StatusLine({ text, action }: { text: string; action?: { label: string; onPress: () => void } }) {
  return (
    <View style={styles.status} testID="globe-status">
      <LiveText role="status" variant="supporting" color="v3TextSecondary" style={styles.statusText}>
        {text}
      </LiveText>
      {action ? (
        <Touchable onPress={action.onPress} hitSlop={12}>
          <Text variant="label" color="v3Accent">
            {action.label}
          </Text>
        </Touchable>
      ) : null}
    </View>
  );
}

/**
 * With box-none, the overlay itself takes no touches but its children do, so the globe can still
 * be dragged between the controls. The scrim lets all touches through. The status text may shrink,
 * which leaves room for the action beside a long message.
 */
const styles = StyleSheet.create({
  chrome: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    paddingTop: 14,
    paddingBottom: 16,
    pointerEvents: 'box-none',
  },
  scrim: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: Spacing.screenPadding },
  titles: { flex: 1, gap: 2 },
  status: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 12,
    marginTop: 10,
    marginHorizontal: Spacing.screenPadding,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderRadius: 14,
    backgroundColor: Colors.overlayStrong,
  },
  statusText: { flexShrink: 1 },
});
