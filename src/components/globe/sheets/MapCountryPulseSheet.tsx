import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { InlineError } from '@design/states/InlineError';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { joinLine } from '@/domain/events/labels/displayText';
import { localizeCityCluster } from '@/domain/geography/localizedCityNames';
import { formatCitiesLabel, formatEventsLabel, formatSpotsLabel } from '@/domain/globe/bubbles/countLabels';
import type { DiscoveryCityRow } from '@/domain/globe/clusters/cityClusters';
import { countActivity } from '@/domain/globe/clusters/clusterActivity';
import {
  filterCityClustersForCountry,
  findCountryRollup,
  selectTopCitiesForCountryFromRollups,
} from '@/domain/globe/countries/countryCities';
import { computeGlobePulseScore, normalizeGlobePulseLevel } from '@/domain/globe/pulse/globePulse';
import { globePulseHeadline } from '@/domain/globe/pulse/pulseLevels';
import { resolveCountryPulse, type VerifiedActivity } from '@/domain/globe/sheets/countryPulse';
import {
  countrySheetHasInventory,
  formatPlannedCitiesLine,
  resolveCountrySheetHeaderTotals,
  resolvePlannedCitiesForCountry,
} from '@/domain/globe/sheets/countrySheet';
import { COUNTRY_SHEET_DRAG } from '@/domain/globe/sheets/sheetDrag';
import type { CityCluster, CountryCluster, CountryRollup } from '@/domain/map/clusters/mapClusters';
import { useCountryNotifyInterest } from '@/hooks/globe/useLocationInterest';

import { PulseRow } from './PulseRow';
import { PulseSheetFrame } from './PulseSheetFrame';

interface MapCountryPulseSheetProps {
  cluster: CountryCluster;
  cityClusters: readonly CityCluster[];
  discoveryCities: readonly DiscoveryCityRow[];
  networkRollups: readonly CountryRollup[];
  effectiveRollups: readonly CountryRollup[];
  activity: VerifiedActivity;
  onSelectCity: (city: CityCluster) => void;
  onExplore: () => void;
  onDismiss: () => void;
}

const CITIES_AT_FIRST = 3;

export function MapCountryPulseSheet(props: MapCountryPulseSheetProps) {
  const { cluster, cityClusters, discoveryCities, effectiveRollups, activity } = props;
  const { onSelectCity, onExplore, onDismiss } = props;
  const { t } = useAppTranslation();
  const country = cluster.name;
  const shownName = translateKnownCopy(country, t);
  const topCities = selectTopCitiesForCountryFromRollups(
    effectiveRollups,
    country,
    cityClusters,
    discoveryCities,
  );
  const totals = resolveCountrySheetHeaderTotals({ ...props, countryName: country, topCities });
  const hasInventory = countrySheetHasInventory(totals);
  const notify = useCountryNotifyInterest(country, !hasInventory);

  const [leadingCity] = topCities;
  const mostActivity = Math.max(1, ...topCities.map(countActivity));
  const pulseScore = computeGlobePulseScore({
    eventCount: totals.eventCount,
    spotCount: totals.watchSpotCount,
  });
  const cities = filterCityClustersForCountry(cityClusters, country, discoveryCities);
  const { liveEventCount, strongestIntensity, labelKey } = resolveCountryPulse(
    findCountryRollup(effectiveRollups, country),
    cities,
    activity,
  );
  const status =
    labelKey && liveEventCount > 0 && strongestIntensity !== 'stale'
      ? joinLine(t(labelKey), t('map.countrySheet.onNow', { count: liveEventCount }))
      : globePulseHeadline(shownName, normalizeGlobePulseLevel(pulseScore));
  const planned = formatPlannedCitiesLine(resolvePlannedCitiesForCountry(country));
  const metrics = joinLine(
    formatEventsLabel(totals.eventCount),
    formatSpotsLabel(totals.watchSpotCount),
    formatCitiesLabel(cluster.activeCityCount),
  );

  const footer = hasInventory ? (
    <OvActionButton
      label={t('map.countrySheet.explore', { country: shownName })}
      onPress={onExplore}
      style={styles.fill}
      testID="map-country-explore"
    />
  ) : (
    <OvActionButton
      label={t(notify.enabled ? 'map.countrySheet.notifying' : 'map.countrySheet.notify')}
      tone={notify.enabled ? 'secondary' : 'accent'}
      busy={notify.writePending}
      disabled={notify.status !== 'ready'}
      onPress={() => void notify.toggle()}
      style={styles.fill}
      testID="map-country-notify"
    />
  );

  return (
    <PulseSheetFrame
      title={shownName}
      subtitle={hasInventory ? metrics : t('rollout.comingSoonMarket')}
      drag={COUNTRY_SHEET_DRAG}
      canExpand={topCities.length > CITIES_AT_FIRST}
      footer={footer}
      onDismiss={onDismiss}
      testID="map-country-sheet"
    >
      {(isExpanded) =>
        hasInventory && leadingCity ? (
          <>
            <View>
              <Text variant="label" color="v3Accent">
                {status}
              </Text>
              <Text variant="supporting" color="v3TextSecondary">
                {t('map.countrySheet.leadingCity', { city: localizeCityCluster(leadingCity, t).name })}
              </Text>
            </View>
            <View>
              <OvEyebrow>{t('map.countrySheet.topCities')}</OvEyebrow>
              {topCities.slice(0, isExpanded ? undefined : CITIES_AT_FIRST).map((city) => (
                <PulseRow
                  key={city.id}
                  name={localizeCityCluster(city, t).name}
                  detail={formatEventsLabel(city.eventCount) || formatSpotsLabel(city.spotCount)}
                  share={countActivity(city) / mostActivity}
                  onPress={() => onSelectCity(city)}
                />
              ))}
            </View>
          </>
        ) : (
          <>
            <Text variant="body">{t('map.countrySheet.building')}</Text>
            {planned ? (
              <Text variant="supporting" color="v3TextSecondary">
                {t('map.countrySheet.planned', { cities: planned })}
              </Text>
            ) : null}
            <InlineError
              message={notify.status === 'error' ? t('map.globe.interestFailed') : null}
              onRetry={notify.retry}
            />
          </>
        )
      }
    </PulseSheetFrame>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
