import { StyleSheet, View } from 'react-native';

import { Icon } from '@design/media/Icon';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { shortCityLabel } from '@/domain/geography/geographyLabels';
import { resolvePulseTravelTrendChip } from '@/domain/pulse/screen/travelCues';
import { deriveCityHeatLabel } from '@/domain/pulse/selection/liveAround';
import type { PulseTab } from '@/hooks/pulse/screen/usePulseTab';
import { useMatchday } from '@/hooks/sports/useMatchday';

export function PulseTags({ tab: { feed, content } }: { tab: PulseTab }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { matchdayActive, primaryTeamLabel } = useMatchday();
  const { selectedTab, sections, heatingProofByEventId, anchor } = feed;
  const { travelModeEnabled } = feed.tabContext;
  const city = shortCityLabel(anchor.cityLabel);

  const cityHeatLabel = selectedTab === 'nearby' && deriveCityHeatLabel(content.nearbyCards, city);
  const trend = resolvePulseTravelTrendChip({
    travelModeEnabled,
    selectedFilter: selectedTab,
    hasProvenTravelTrend: sections.heatingUp.some(({ eventId }) => heatingProofByEventId.has(eventId)),
    cityLabel: anchor.cityLabel,
  });
  if (!cityHeatLabel && !travelModeEnabled && !matchdayActive) return null;

  return (
    <View style={styles.tags}>
      {cityHeatLabel ? (
        <View style={styles.heat}>
          <Icon name="flame" size={14} color="neonOrange" />
          <Text variant="metadata" style={styles.heatText}>
            {cityHeatLabel}
          </Text>
        </View>
      ) : null}
      {travelModeEnabled && <Badge tone="neutral" icon="airplane" label={t('pulse.header.trip', { city })} />}
      {trend && (
        <Badge tone="accent" icon="trending-up" label={t(`pulse.${trend.labelKey}`, { city: trend.city })} />
      )}
      {matchdayActive && <Badge tone="accent" icon="football" label={t('pulse.header.matchday')} />}
      {matchdayActive && primaryTeamLabel ? (
        <Badge tone="neutral" label={translateKnownCopy(primaryTeamLabel, t)} />
      ) : null}
    </View>
  );
}

const sheet = StyleSheet.create({
  tags: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  heat: {
    flexDirection: 'row',
    flexShrink: 1,
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: Colors.neonOrange,
  },
  heatText: { flexShrink: 1 },
});
