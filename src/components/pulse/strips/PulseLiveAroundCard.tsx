import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { joinLine } from '@/domain/events/labels/displayText';
import type { PulseCard } from '@/domain/pulse/cards/pulseCard';
import { describePulseCard } from '@/domain/pulse/screen/cardText';

import { PULSE_PANEL } from '../parts/panelStyle';
import { PulseCardHeading } from '../parts/PulseCardHeading';
import { PulseCardPicture } from '../parts/PulseCardPicture';

interface PulseLiveAroundCardProps {
  card: PulseCard;
  nowMs: number;
  onPress: (eventId: string) => void;
}

const keepOnOneLine = (text: string) => text.replaceAll(' ', '\u00a0');

export const PulseLiveAroundCard = memo(function PulseLiveAroundCard({
  card,
  nowMs,
  onPress,
}: PulseLiveAroundCardProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { eventId } = card;
  const text = describePulseCard(card, nowMs, t);
  const { title, locationLine, statusLine, scheduledLine, proofs, momentumLabel } = text;

  return (
    <Touchable
      accessibilityLabel={[title, locationLine, statusLine || scheduledLine, ...proofs, momentumLabel]
        .filter(Boolean)
        .join('. ')}
      onPress={() => onPress(eventId)}
      style={styles.card}
      testID={`pulse-ahora-card-${eventId}`}
    >
      <PulseCardPicture card={card} displaySize="card">
        {text.showHot && (
          <Badge
            tone="solid"
            icon="flame"
            label={t('pulse.liveAround.hotNow')}
            testID={`pulse-ahora-hot-${eventId}`}
          />
        )}
      </PulseCardPicture>
      <View style={styles.body}>
        <PulseCardHeading title={title} locationLine={locationLine} />
        {statusLine ? (
          <View style={styles.status}>
            <View style={[styles.dot, text.statusKind === 'starting_soon' && styles.soon]} />
            <Text variant="label" numberOfLines={2} style={styles.statusText}>
              {statusLine}
            </Text>
          </View>
        ) : null}
        {!statusLine && scheduledLine ? (
          <Text variant="label" testID={`pulse-ahora-scheduled-${eventId}`}>
            {scheduledLine}
          </Text>
        ) : null}
        {proofs.length > 0 && (
          <Text variant="metadata" color="v3TextSecondary">
            {joinLine(...proofs.map(keepOnOneLine))}
          </Text>
        )}
        {momentumLabel ? (
          <Text variant="label" color="v3Accent">
            {text.momentum === 'rising_fast' ? `↑ ${momentumLabel}` : momentumLabel}
          </Text>
        ) : null}
      </View>
    </Touchable>
  );
});

const sheet = StyleSheet.create({
  card: PULSE_PANEL,
  body: { gap: 4, padding: 14 },
  status: { flexDirection: 'row', alignItems: 'center', gap: 7 },
  statusText: { flex: 1 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: Colors.neonRed },
  soon: { backgroundColor: Colors.neonOrange },
});
