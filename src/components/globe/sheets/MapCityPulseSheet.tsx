import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { OvChip } from '@design/buttons/OvChip';
import { InlineError } from '@design/states/InlineError';
import { Badge } from '@design/surfaces/Badge';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { PULSE_COLOR_ROLE_TOKENS } from '@design/tokens/categoryColors';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { shortCityLabel } from '@/domain/geography/geographyLabels';
import { localizeCityCluster } from '@/domain/geography/localizedCityNames';
import { formatCompactCount, formatEventsLabel, formatSpotsLabel } from '@/domain/globe/bubbles/countLabels';
import type { GlobeCityActivityMap } from '@/domain/globe/cityActivity';
import { readCityActivity } from '@/domain/globe/globeLayers';
import { formatAreaPulseLine } from '@/domain/globe/sheets/hotAreas';
import {
  buildMapScenePreviewSummary,
  resolveCanonicalRegionMetrics,
  resolveCurrentRegionCluster,
} from '@/domain/globe/sheets/scenePreview';
import { CITY_SHEET_DRAG } from '@/domain/globe/sheets/sheetDrag';
import { type CityCluster, type HotArea, resolveClusterCityKey } from '@/domain/map/clusters/mapClusters';
import type { MapRegion } from '@/domain/map/mapGeometry';
import { pulseScoreToLabel } from '@/domain/pulse/pulseLabels';
import { formatEventCategoryLabel } from '@/domain/share/publicEventLines';
import { useCityScene } from '@/hooks/globe/useCityScene';
import { useCityTrip } from '@/hooks/globe/useCityTrip';
import { useLocationInterest } from '@/hooks/globe/useLocationInterest';
import { shareGlobeScenes } from '@/stores/globe/shareGlobeScenes';

import { PulseRow } from './PulseRow';
import { PulseSheetFrame } from './PulseSheetFrame';

interface MapCityPulseSheetProps {
  cluster: CityCluster;
  /** The current clusters. Their counts may be newer than those in `cluster`. */
  cityClusters: readonly CityCluster[];
  cityActivity: GlobeCityActivityMap | null;
  onExplore: (region?: MapRegion | null) => void;
  onDismiss: () => void;
}

export function MapCityPulseSheet({
  cluster,
  cityClusters,
  cityActivity,
  onExplore,
  ...frame
}: MapCityPulseSheetProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const city = resolveCurrentRegionCluster(cluster, cityClusters);
  const { cityKey, eventCount, spotCount } = resolveCanonicalRegionMetrics(city);
  const { hotAreas, areAreasCounted, pulse, category, categoryEventCount, regionOfArea } = useCityScene(city);
  const activity = readCityActivity(city, cityActivity);
  const { name } = localizeCityCluster(city, t);
  const summary = buildMapScenePreviewSummary({
    regionName: name,
    upcomingEvents: eventCount,
    dominantCategoryEventCount: categoryEventCount,
    livePulseLabel: pulseScoreToLabel(city.pulseScore ?? 0),
  });

  return (
    <PulseSheetFrame
      {...frame}
      title={name}
      subtitle={summary.headline}
      drag={CITY_SHEET_DRAG}
      canExpand={hotAreas.length > 0}
      testID="map-city-sheet"
      footer={
        <>
          <OvActionButton
            label={t('map.citySheet.explore', { city: shortCityLabel(name) })}
            onPress={() => onExplore()}
            style={styles.fill}
            testID="map-city-explore"
          />
          <IconButton
            icon="share-outline"
            accessibilityLabel={t('map.citySheet.share', { city: name })}
            onPress={() => shareGlobeScenes({ mode: 'city', cityNames: [city.name], cityKey })}
          />
        </>
      }
    >
      {(isExpanded) => (
        <>
          <View style={styles.line}>
            <Badge
              label={summary.pulseDisplay}
              icon="pulse"
              tone={summary.pulseEmphasized ? 'accent' : 'neutral'}
            />
            {summary.showPopularNow && (
              <View style={[styles.vibe, { backgroundColor: PULSE_COLOR_ROLE_TOKENS[pulse.colorRole] }]} />
            )}
            <Text variant="supporting" color="v3TextSecondary" style={styles.fill}>
              {summary.showPopularNow
                ? t('map.citySheet.popularNow', { category: formatEventCategoryLabel(category) })
                : summary.emptyHint}
            </Text>
          </View>
          {eventCount + spotCount > 0 ? (
            <View style={styles.figures}>
              <Figure label={t('map.citySheet.events', { count: eventCount })} count={eventCount} />
              <Figure label={t('map.citySheet.spots', { count: spotCount })} count={spotCount} />
              {activity ? <Figure label={t('map.citySheet.tonight')} count={activity.tonightCount} /> : null}
              {activity ? (
                <Figure label={t('map.citySheet.liveNow')} count={activity.happeningNowCount} />
              ) : null}
            </View>
          ) : null}
          {isExpanded ? (
            <HotAreas
              areas={hotAreas}
              areCounted={areAreasCounted}
              onOpen={(id) => onExplore(regionOfArea(id))}
            />
          ) : null}
          <CityChoices city={city} />
        </>
      )}
    </PulseSheetFrame>
  );
}

function Figure({ label, count }: { label: string; count: number }) {
  return (
    <View style={sheet.figure}>
      <Text variant="sectionHeading">{formatCompactCount(count)}</Text>
      <Text variant="metadata" color="v3TextSecondary" numberOfLines={1}>
        {label}
      </Text>
    </View>
  );
}

function HotAreas({
  areas,
  areCounted,
  onOpen,
}: {
  areas: readonly HotArea[];
  areCounted: boolean;
  onOpen: (areaId: string) => void;
}) {
  const { t } = useAppTranslation();
  return (
    <View>
      <OvEyebrow>{t('map.citySheet.hotAreas')}</OvEyebrow>
      {areas.map((area) => (
        <PulseRow
          key={area.id}
          name={formatAreaPulseLine(area)}
          detail={areCounted ? formatEventsLabel(area.eventCount) || formatSpotsLabel(area.spotCount) : ''}
          share={area.pulseScore / 100}
          onPress={() => onOpen(area.id)}
        />
      ))}
    </View>
  );
}

function CityChoices({ city }: { city: CityCluster }) {
  const { t } = useAppTranslation();
  const follow = useLocationInterest('follow_city', resolveClusterCityKey(city));
  const trip = useCityTrip(city);

  return (
    <>
      <View style={sheet.line}>
        <OvChip
          compact
          icon={follow.enabled ? 'heart' : 'heart-outline'}
          label={t(follow.enabled ? 'map.citySheet.following' : 'map.citySheet.follow')}
          selected={follow.enabled}
          disabled={follow.status !== 'ready'}
          onPress={() => void follow.toggle()}
          testID="map-city-follow"
        />
        {trip.canTravel ? (
          <OvChip
            compact
            icon="airplane-outline"
            label={t(trip.isTravelCity ? 'map.citySheet.travelModeOn' : 'map.citySheet.travelMode')}
            selected={trip.isTravelCity}
            disabled={trip.isTravelCity || trip.isSaving}
            onPress={() => void trip.start()}
            testID="map-city-travel"
          />
        ) : null}
      </View>
      <InlineError
        message={follow.status === 'error' ? t('map.globe.interestFailed') : null}
        onRetry={follow.retry}
      />
    </>
  );
}

const sheet = StyleSheet.create({
  fill: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  figures: { flexDirection: 'row', paddingVertical: 10, borderRadius: 16, backgroundColor: Colors.v3Control },
  vibe: { width: 8, height: 8, marginLeft: 4, borderRadius: 4 },
  figure: { flex: 1, alignItems: 'center' },
});
