/*
 * Provides the two row forms for World Cup cards. WorldCupListCard tries to turn a card into an
 * event and shows an EventCard with an optional badge line above it; without an event it falls
 * back to CountryHubCardRow, a text-only card. Both get their badge from badgeOf.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Badge } from '@design/surfaces/Badge';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';

import { EventCard } from '@/components/events/card/EventCard';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { type WorldCupCard, worldCupCardToEvent } from '@/domain/worldCup/worldCupCard';

interface WorldCupListCardProps {
  card: WorldCupCard;
  onPress: (card: WorldCupCard) => void;
  onPressEvent: (event: DiscoveryEvent) => void;
}

export const WorldCupListCard = memo(function WorldCupListCard({
  card,
  onPress,
  onPressEvent,
}: WorldCupListCardProps) {
  const event = worldCupCardToEvent(card);
  // The fallback reports presses through onPress with the card, whereas an event row uses
  // onPressEvent with the event.
  if (!event) return <CountryHubCardRow card={card} onPress={onPress} />;
  // The reason text belongs to the badge line, so an event row without a badge shows no reason.
  const badge = badgeOf(card);
  return (
    <View style={styles.row}>
      {badge ? (
        <View style={styles.standing}>
          <Badge label={badge} />
          <Text variant="metadata" color="v3TextMuted" style={styles.reason}>
            {card.reasonText}
          </Text>
        </View>
      ) : null}
      <EventCard
        variant="compact"
        event={event}
        onPress={onPressEvent}
        testID={`world-cup-list-card-${card.id}`}
      />
    </View>
  );
});

/**
 * An energy label wins over the rank: with no label, rank 3 gives "#3". A rank of 0 or none gives
 * null. An empty label also hides the badge, since ?? does not move on to the rank.
 */
function badgeOf({ energyLabel, rank }: WorldCupCard): string | null {
  return energyLabel ?? (rank ? `#${rank}` : null);
}

interface CountryHubCardRowProps {
  card: WorldCupCard;
  onPress: (card: WorldCupCard) => void;
}

/**
 * Unlike the event row, this one shows the reason text even when there is no badge.
 */
export const CountryHubCardRow = memo(function CountryHubCardRow({ card, onPress }: CountryHubCardRowProps) {
  const badge = badgeOf(card);
  return (
    <Card
      onPress={() => onPress(card)}
      style={[styles.row, styles.words]}
      testID={`world-cup-country-hub-${card.id}`}
    >
      {badge ? <Badge label={badge} /> : null}
      <Text variant="cardTitle">{card.title}</Text>
      <Text variant="supporting" color="v3TextSecondary">
        {card.subtitle}
      </Text>
      {card.reasonText ? (
        <Text variant="metadata" color="v3TextMuted">
          {card.reasonText}
        </Text>
      ) : null}
    </Card>
  );
});

const styles = StyleSheet.create({
  row: { marginBottom: 10 },
  words: { gap: 4 },
  standing: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 6 },
  reason: { flex: 1 },
});
