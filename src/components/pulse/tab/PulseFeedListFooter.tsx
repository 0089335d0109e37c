import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { joinLine } from '@/domain/events/labels/displayText';
import { firstNameSegment } from '@/domain/geography/cityKeyText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import type { PulseCard } from '@/domain/pulse/cards/pulseCard';

import { PULSE_PANEL } from '../parts/panelStyle';
import { PulseStripSection } from '../strips/PulseStripSection';
import { PulseGuides } from './PulseGuides';
import { PulseLoadingState } from './PulseLoadingState';

interface PulseFeedListFooterProps {
  showLoadingMore: boolean;
  showEndMessage: boolean;
  outsideTravelCards: readonly PulseCard[];
  travelCity?: string;
  guidesCityKey?: string | null;
}

export function PulseFeedListFooter({
  showLoadingMore,
  showEndMessage,
  outsideTravelCards,
  travelCity,
  guidesCityKey,
}: PulseFeedListFooterProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const city = firstNameSegment(travelCity) || t('pulse.notices.yourTravelCity');

  return (
    <View style={styles.footer}>
      {showLoadingMore && <PulseLoadingState />}
      <PulseGuides cityKey={guidesCityKey} />
      {showEndMessage && (
        <Text variant="metadata" color="v3TextMuted" style={styles.end}>
          {t('pulse.endOfFeed')}
        </Text>
      )}
      <PulseStripSection
        title={t('pulse.notices.popularOutsideCity', { city })}
        isEmpty={outsideTravelCards.length === 0}
      >
        {outsideTravelCards.map((card) => (
          <View key={card.eventId} style={styles.card}>
            <Text variant="cardTitle">{card.title}</Text>
            <Text variant="metadata" color="v3TextSecondary">
              {joinLine(
                localizeStoredCityName(card.city, card.cityKey, t) || t('pulse.elsewhere'),
                t('travelMode.home.fallbackTag'),
              )}
            </Text>
          </View>
        ))}
      </PulseStripSection>
    </View>
  );
}

const sheet = StyleSheet.create({
  footer: { gap: 16, paddingBottom: 32 },
  end: { paddingTop: 12, textAlign: 'center' },
  card: { ...PULSE_PANEL, gap: 2, padding: 14 },
});
