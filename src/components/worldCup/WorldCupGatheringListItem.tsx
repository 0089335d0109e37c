/*
 * Draws one row of a gathering list in one of two forms. An item whose card converts to an event
 * uses the common EventCard and reports the event when pressed; any other item gets a photo card
 * and reports the World Cup card. Both forms are followed by the same row of chips.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { SceneImage } from '@design/media/SceneImage';
import { Badge, type BadgeTone } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { AlwaysDark } from '@design/theme/AlwaysDark';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { OravineGlow } from '@design/tokens/brandPalette';

import { EventCard } from '@/components/events/card/EventCard';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import {
  buildGatheringItemChips,
  formatGatheringSourceTypeLabel,
  type GatheringChipTone,
  type GatheringItem,
} from '@/domain/worldCup/gatheringItem';
import { type WorldCupCard, worldCupCardToEvent } from '@/domain/worldCup/worldCupCard';
import { useWorldCupCardImageSource } from '@/hooks/worldCup/useWorldCupCardImageSource';

interface WorldCupGatheringListItemProps {
  item: GatheringItem;
  onPress: (card: WorldCupCard) => void;
  onPressEvent: (event: DiscoveryEvent) => void;
  testID?: string;
}

export const WorldCupGatheringListItem = memo(function WorldCupGatheringListItem({
  item,
  onPress,
  onPressEvent,
  testID,
}: WorldCupGatheringListItemProps) {
  // The item's title replaces the one from the converted event, so both forms show the same
  // heading. A card that gives no event passes its empty result through, which selects the photo
  // card. The memo keeps one event object for as long as the item is the same.
  const event = useMemo(() => {
    const ofCard = worldCupCardToEvent(item.card);
    return ofCard && { ...ofCard, title: item.title };
  }, [item]);
  return (
    <View style={styles.item} testID={testID}>
      {event ? (
        <EventCard variant="compact" event={event} onPress={onPressEvent} />
      ) : (
        <WorldCupSceneGatheringCard item={item} onPress={onPress} />
      )}
      <GatheringItemChips item={item} />
    </View>
  );
});

/**
 * The Record type makes the compiler demand an entry here for each new chip tone.
 */
const CHIP_TONES: Record<GatheringChipTone, BadgeTone> = {
  primary: 'accent',
  accent: 'create',
  verified: 'success',
  muted: 'neutral',
};

/**
 * Labels serve as React keys, so two chips of one item must not share a label.
 */
function GatheringItemChips({ item }: { item: GatheringItem }) {
  return (
    <View style={styles.chips}>
      {buildGatheringItemChips(item).map(({ label, tone }) => (
        <Badge key={label} label={label} tone={CHIP_TONES[tone]} />
      ))}
    </View>
  );
}

/**
 * Colours and stops pair up by index and must keep equal lengths: clear up to 0.1, 62% black at
 * 0.5 and 92% black at the end.
 */
const SCRIM = ['rgba(0, 0, 0, 0)', 'rgba(0, 0, 0, 0.62)', 'rgba(0, 0, 0, 0.92)'] as const;
const SCRIM_STOPS = [0.1, 0.5, 1] as const;

/**
 * Paints in layers: the image and the scrim fill the card absolutely and come first, so the text
 * after them lies on top.
 */
function WorldCupSceneGatheringCard({
  item,
  onPress,
}: Pick<WorldCupGatheringListItemProps, 'item' | 'onPress'>) {
  const { card, title, subtitle, sourceType, cityName } = item;
  const { imageSource, onImageError } = useWorldCupCardImageSource(card);
  // A blank reason trims to an empty string and is not shown; nor is one that repeats the
  // subtitle. The city is likewise left out when the subtitle contains it: "Fan bar, Austin" hides
  // a cityName of "Austin". That match is case-sensitive.
  const reason = card.reasonText?.trim();
  return (
    <AlwaysDark>
      <Touchable onPress={() => onPress(card)} style={styles.photo}>
        <SceneImage
          source={imageSource}
          onError={onImageError}
          recyclingKey={card.id}
          style={StyleSheet.absoluteFill}
        />
        <SchemeLinearGradient colors={SCRIM} locations={SCRIM_STOPS} style={StyleSheet.absoluteFill} />
        <Text variant="eyebrow" color="v3PhotoAccent">
          {formatGatheringSourceTypeLabel(sourceType).toUpperCase()}
        </Text>
        <Text variant="cardTitle" color="v3PhotoText" numberOfLines={2}>
          {title}
        </Text>
        <Text variant="supporting" color="v3PhotoText" numberOfLines={2}>
          {subtitle}
        </Text>
        {reason && reason !== subtitle ? (
          <Text variant="metadata" color="v3PhotoAccent" numberOfLines={2}>
            {reason}
          </Text>
        ) : null}
        {cityName && !subtitle.includes(cityName) ? (
          <Text variant="metadata" color="v3PhotoText" numberOfLines={1}>
            {cityName}
          </Text>
        ) : null}
      </Touchable>
    </AlwaysDark>
  );
}

const styles = StyleSheet.create({
  item: { gap: 8, marginBottom: 18 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  photo: {
    justifyContent: 'flex-end',
    gap: 3,
    minHeight: 190,
    padding: 14,
    overflow: 'hidden',
    borderRadius: 16,
    backgroundColor: OravineGlow.bgSoft,
  },
});
