import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { resolveV4CardSurfaceStyle } from '@design/surfaces/cardPreferenceStyles';
import { AlwaysDark } from '@design/theme/AlwaysDark';
import { useEditionColors, useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

import { getEventCardCategoryId } from '@/domain/events/card/cardSigns';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isHospitalityEventRouteId } from '@/domain/hospitality/listingRoutes';
import { resolveV4EventCardVariant } from '@/domain/settings/cardPreferences';
import { useEventSave } from '@/hooks/events/useEventSave';
import { useV4SurfacePreferences } from '@/hooks/settings/useV4SurfacePreferences';

import { BookmarkButton } from './BookmarkButton';
import { type CardLayoutProps, PosterLayout, RowLayout } from './cardLayouts';

interface EventCardProps extends Omit<CardLayoutProps, 'preferences' | 'isSavable'> {
  /** Only the standard card uses the member's choice of layout. */
  variant?: 'standard' | 'compact';
  /**
   * `onPress` and `onBookmark` get the event, so that all cards of a list can share one stable handler. A new
   * handler would re-render every card.
   */
  onPress: (event: DiscoveryEvent) => void;
  onBookmark?: (event: DiscoveryEvent) => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export const EventCard = memo(function EventCard({
  variant = 'standard',
  onPress,
  onBookmark,
  style,
  testID = 'event-card',
  ...content
}: EventCardProps) {
  const { event } = content;
  const colors = useEditionColors();
  const preferences = useV4SurfacePreferences();
  const layout = resolveV4EventCardVariant(variant, preferences);
  const isPoster = layout === 'standard' || layout === 'featured';
  const Layout = isPoster ? PosterLayout : RowLayout;
  const save = preferences.showSaveAction && !isHospitalityEventRouteId(event.id) ? onBookmark : undefined;
  const surface = resolveV4CardSurfaceStyle(colors, preferences, undefined, getEventCardCategoryId(event));

  // The save button overlaps the card but isn't inside it, because a button can't contain another button.
  return (
    <View style={style} testID={testID}>
      <Touchable onPress={() => onPress(event)} style={[sheet.card, surface]}>
        <Layout {...content} preferences={preferences} isSavable={Boolean(save)} />
      </Touchable>
      {save && <SaveControl event={event} onPhoto={isPoster} onPress={() => save(event)} />}
    </View>
  );
});

interface SaveControlProps {
  event: DiscoveryEvent;
  onPhoto: boolean;
  onPress: () => void;
}

function SaveControl({ event, onPhoto, onPress }: SaveControlProps) {
  const styles = useEditionStyles(sheet);
  const { isSaved } = useEventSave(event.backendEventId ?? event.id);
  const button = (
    <BookmarkButton isBookmarked={isSaved || event.isBookmarked === true} size={20} onPress={onPress} />
  );

  if (!onPhoto) return <View style={styles.save}>{button}</View>;
  return (
    <View style={styles.saveOnPhoto}>
      <View style={styles.saveDisc} />
      <AlwaysDark>{button}</AlwaysDark>
    </View>
  );
}

const sheet = StyleSheet.create({
  card: { flexGrow: 1, overflow: 'hidden' },
  save: { position: 'absolute', top: 2, right: 2 },
  // The touch target is larger than the visible disc, because a disc of that size would hide too much of the
  // picture.
  saveOnPhoto: { position: 'absolute', top: 2, right: 2 },
  saveDisc: { position: 'absolute', inset: 6, borderRadius: 18, backgroundColor: Colors.v3PhotoScrim },
});
