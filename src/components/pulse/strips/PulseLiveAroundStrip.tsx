import type { PulseCard } from '@/domain/pulse/cards/pulseCard';

import { PulseLiveAroundCard } from './PulseLiveAroundCard';
import { PulseStripSection, type PulseStripSectionProps } from './PulseStripSection';

interface PulseLiveAroundStripProps extends PulseStripSectionProps {
  cards: readonly PulseCard[];
  nowMs: number;
  onCardPress: (eventId: string) => void;
}

export function PulseLiveAroundStrip({
  cards,
  nowMs,
  onCardPress,
  testID = 'pulse-live-around-strip',
  ...section
}: PulseLiveAroundStripProps) {
  return (
    <PulseStripSection {...section} isEmpty={cards.length === 0} testID={testID}>
      {cards.map((card) => (
        <PulseLiveAroundCard key={card.eventId || card.id} card={card} nowMs={nowMs} onPress={onCardPress} />
      ))}
    </PulseStripSection>
  );
}
