import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { Icon } from '@design/media/Icon';
import { SceneImage } from '@design/media/SceneImage';
import { groupProps } from '@design/states/groupProps';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { AlwaysDark } from '@design/theme/AlwaysDark';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { BookmarkButton } from '@/components/events/card/BookmarkButton';
import { joinLine } from '@/domain/events/labels/displayText';
import { isPositiveEventCount } from '@/domain/events/trust/trustedCounts';
import type { FollowingItem } from '@/domain/following/followingItem';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { resizedImageUrl } from '@/domain/imagery/imageResizing';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { useEventSave } from '@/hooks/events/useEventSave';
import { useIsGoing } from '@/hooks/events/useIsGoing';
import { useHomeFollowingImageSource } from '@/hooks/following/useHomeFollowingImageSource';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

interface FollowingCardProps {
  item: FollowingItem;
  /** `onPress` and `onBookmark` get the event's id. Pass stable functions, or every card re-renders. */
  onPress: (eventId: string) => void;
  onBookmark: (eventId: string) => void;
}

const SCRIM = [Colors.overlayMedium, Colors.overlaySoft, Colors.overlayStrong];

export const FollowingCard = memo(function FollowingCard(props: FollowingCardProps) {
  const styles = useEditionStyles(sheet);
  const { imageSource, onImageError } = useHomeFollowingImageSource(props.item);

  return (
    <View {...groupProps('article', props.item.eventTitle)} style={styles.card} testID="following-card">
      {imageSource ? (
        <AlwaysDark>
          <SceneImage
            source={resizedImageUrl(imageSource, 'card')}
            recyclingKey={imageSource}
            onError={onImageError}
            style={styles.picture}
          />
          <SchemeLinearGradient colors={SCRIM} locations={[0, 0.25, 0.6]} style={StyleSheet.absoluteFill} />
          <CardContent {...props} isOverPicture />
        </AlwaysDark>
      ) : (
        <CardContent {...props} />
      )}
    </View>
  );
});

function CardContent({
  item,
  onPress,
  onBookmark,
  isOverPicture,
}: FollowingCardProps & { isOverPicture?: boolean }) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const styles = useEditionStyles(sheet);
  const { isSaved } = useEventSave(item.eventId);
  const isGoing = useIsGoing(item.eventId);
  const sourceName = item.sourceType === 'team' ? localizeTeamName(item.sourceName, t) : item.sourceName;
  const timeZone = resolveDiscoveryCityTimezone(item.eventCityKey);
  const time = formatEventTime(item.startTime, { allDay: item.isAllDay, timeZone });
  const going = isPositiveEventCount(item.goingCount)
    ? t('following.card.going', { count: item.goingCount })
    : null;

  // The card of a followed source already shows the source's name at the top.
  const contextLine =
    item.isFollowedSource && item.contextLine?.includes(item.sourceName) ? undefined : item.contextLine;

  return (
    <>
      <Touchable
        accessibilityLabel={joinLine(item.eventTitle, sourceName, time)}
        onPress={() => onPress(item.eventId)}
        style={[styles.content, isOverPicture && styles.tall]}
      >
        <View style={styles.source}>
          <Avatar uri={item.sourceAvatar} name={sourceName} size={28} />
          <Text variant="label" numberOfLines={1} style={styles.shrink}>
            {sourceName}
          </Text>
          {item.verified && <Icon name="checkmark-circle" size={15} color="v3Accent" />}
          {item.isLive && <Badge tone="live" style={styles.badge} label={t('home.happeningNow')} />}
        </View>
        <View style={styles.texts}>
          <Text variant="sectionHeading" numberOfLines={2}>
            {item.eventTitle}
          </Text>
          <Text variant="supporting" numberOfLines={1}>
            {joinLine(
              item.venueName === item.sourceName ? null : item.venueName,
              item.city && localizeStoredCityName(item.city, item.eventCityKey, t),
            )}
          </Text>
          <Text variant="label" color="v3Accent" numberOfLines={2}>
            {joinLine(
              time,
              going,
              isGoing ? `${t('eventPlanningHub.choices.going')} ✓` : null,
              isSaved ? t('following.card.saved') : null,
            )}
          </Text>
          {item.isFollowedSource || contextLine ? (
            <View style={styles.context}>
              {item.isFollowedSource && (
                <Badge tone="accent" style={styles.badge} label={t('follow.buttonFollowing')} />
              )}
              {contextLine && (
                <Text variant="metadata" color="v3TextSecondary" numberOfLines={2} style={styles.shrink}>
                  {contextLine}
                </Text>
              )}
            </View>
          ) : null}
        </View>
      </Touchable>
      <View style={styles.bookmark}>
        <BookmarkButton isBookmarked={isSaved} onPress={() => onBookmark(item.eventId)} />
      </View>
    </>
  );
}

const sheet = StyleSheet.create({
  card: {
    overflow: 'hidden',
    borderRadius: 20,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  picture: { position: 'absolute', inset: 0 },
  content: { justifyContent: 'space-between', gap: 14, padding: 14 },
  tall: { minHeight: 224 },
  source: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingRight: 40 },
  badge: { alignSelf: 'center' },
  texts: { gap: 3 },
  context: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 4 },
  shrink: { flexShrink: 1 },
  bookmark: { position: 'absolute', top: 4, right: 4 },
});
