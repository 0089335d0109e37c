import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PulseLiveNowBadge } from '@/components/live/PulseLiveNowBadge';
import type { PulseLiveSession } from '@/domain/live/liveSession';

import { MapSheetDetailSection } from './MapSheetDetailSection';

type MapPlacePulseSectionProps = {
  session: PulseLiveSession | null;
  activityLines: readonly string[];
  compact?: boolean;
};

export function MapPlacePulseSection({ session, activityLines, compact }: MapPlacePulseSectionProps) {
  const { t } = useAppTranslation();
  const [latest] = activityLines;
  if (!session && !latest) return null;

  if (compact) {
    return (
      <View style={styles.peek} testID="map-place-pulse-peek">
        {session && <PulseLiveNowBadge session={session} testID="map-place-live-pulse-peek" />}
        {latest ? (
          <Text variant="supporting" color="v3TextSecondary" testID="map-place-pulse-activity-peek">
            {latest}
          </Text>
        ) : null}
      </View>
    );
  }

  return (
    <MapSheetDetailSection title={t('map.place.livePulseTitle')}>
      {session && <PulseLiveNowBadge session={session} testID="map-place-live-pulse" />}
      {activityLines.map((line) => (
        <Text key={line} variant="body" color="v3TextSecondary" testID="map-place-pulse-activity">
          {line}
        </Text>
      ))}
    </MapSheetDetailSection>
  );
}

const styles = StyleSheet.create({ peek: { gap: 8 } });
