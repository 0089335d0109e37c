import { useRouter } from 'expo-router';
import { Animated, StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { useReducedMotion } from '@design/motion/useReducedMotion';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { AlwaysDark } from '@design/theme/AlwaysDark';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { withAlpha } from '@design/tokens/colorValue';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { buildTitleTextStyle } from '@/components/create/titleTextStyle';
import { EventCoverMedia } from '@/components/events/EventCoverMedia';
import { readStringList } from '@/core/values/read';
import {
  readEventPresentationFromSourcePayload,
  resolveEventPresentationTheme,
  resolveEventTheme,
} from '@/domain/create/eventPresentation';
import { readTitleStyleIdFromSourcePayload } from '@/domain/create/titleStyles';
import type { EventDetail } from '@/domain/event-detail/eventDetail';
import type { EventLifecycle } from '@/domain/events/time/eventLifecycle';
import { isDisplayableEventTrustBadge } from '@/domain/events/trust/trustBadge';
import { resolveEventCoverFields } from '@/domain/imagery/eventCover';
import { resolveEventCardImageSource } from '@/domain/imagery/sources/eventImageSources';
import { isCreatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import { formatEventCategoryLabel } from '@/domain/share/publicEventLines';
import { useEventDetailHeroImage } from '@/hooks/event-detail/useEventDetailHeroImage';
import { useHasActiveLiveSession } from '@/hooks/live/useActiveLiveSessions';
import { recordNotificationEventMilestone } from '@/services/notifications/eventJourney';

import { EventExternalSocialSignal } from './EventExternalSocialSignal';

export const HERO_HEIGHT = 380;
/** How far the page's rounded top edge overlaps the picture. */
export const SHEET_OVERLAP = 24;
const LONG_TITLE = 36;

interface EventHeroProps {
  event: EventDetail;
  lifecycle: EventLifecycle;
  scrollY: Animated.Value;
}

function resolveThemeColors({ sourcePayload }: EventDetail) {
  const presentation = readEventPresentationFromSourcePayload(sourcePayload);
  const vibes = presentation && readStringList(sourcePayload?.vibe_tags);
  return resolveEventTheme(resolveEventPresentationTheme(presentation, vibes)).colors;
}

export function EventHero({ event, lifecycle, scrollY }: EventHeroProps) {
  const { t } = useAppTranslation();
  const { eventId, title, audience, trustBadge, sourcePayload } = event;
  const hero = useEventDetailHeroImage(event);
  const router = useRouter();
  const { session } = useHasActiveLiveSession({ eventId, enabled: lifecycle === 'live' });
  const { mediaType, mediaUrl, posterUrl } = resolveEventCoverFields(event);
  const [shade, tint] = resolveThemeColors(event);
  const titleStyleId = readTitleStyleIdFromSourcePayload(sourcePayload);
  const drift = useReducedMotion() ? 0 : HERO_HEIGHT / 3;
  const translateY = scrollY.interpolate({
    inputRange: [0, HERO_HEIGHT],
    outputRange: [0, drift],
    extrapolate: 'clamp',
  });

  return (
    <AlwaysDark>
      <View style={[styles.hero, { backgroundColor: shade }]}>
        <Animated.View style={[StyleSheet.absoluteFill, { transform: [{ translateY }] }]}>
          {/* The card's smaller picture is usually cached, so show it until the large one has loaded. For a cover that
              isn't public, it would be a stock picture. */}
          {!isCreatorMediaPlaceholderUrl(mediaUrl) && (
            <EventCoverMedia
              imageSource={resolveEventCardImageSource(event)}
              style={StyleSheet.absoluteFill}
            />
          )}
          <EventCoverMedia
            imageSource={hero.imageSource}
            {...{ mediaType, mediaUrl, posterUrl }}
            isActive
            playbackId={`event-detail:${eventId}`}
            displaySize="hero"
            priority="high"
            onLoad={() => {
              hero.onHeroImageLoad();
              recordNotificationEventMilestone('hero_ready', eventId);
            }}
            onError={hero.onHeroImageError}
            style={[StyleSheet.absoluteFill, !hero.isHeroImageLoaded && styles.unseen]}
          />
        </Animated.View>
        <SchemeLinearGradient
          colors={[withAlpha(shade, 0.35), withAlpha(tint, 0), withAlpha(tint, 0.55), withAlpha(shade, 0.94)]}
          locations={[0, 0.3, 0.64, 1]}
          style={StyleSheet.absoluteFill}
        />
        {/* This signal loads late. It is above the title, where it doesn't move anything when it appears. */}
        <EventExternalSocialSignal eventId={eventId} />
        <View style={styles.badges}>
          {session && (
            <Touchable
              hitSlop={12}
              onPress={() =>
                router.push({ pathname: '/pulse/live/[sessionId]', params: { sessionId: session.id } })
              }
              testID="event-live-now"
            >
              <Badge tone="live" icon="play" label={t('eventDetail.streamingNow')} />
            </Touchable>
          )}
          {lifecycle === 'live' && !session && <Badge tone="live" label={t('eventDetail.happeningNow')} />}
          <Badge tone="photo" label={formatEventCategoryLabel(event.displayCategory ?? event.category)} />
          {audience !== 'public' && (
            <Badge tone="photo" icon="lock-closed" label={t(`eventDetail.audience.${audience}`)} />
          )}
          {trustBadge && isDisplayableEventTrustBadge(trustBadge) && (
            <Badge tone="photo" icon="checkmark-circle" label={t(`events.trustBadges.${trustBadge}`)} />
          )}
        </View>
        <Text
          role="heading"
          variant={title.length > LONG_TITLE ? 'screenTitle' : 'display'}
          color="v3PhotoText"
          numberOfLines={5}
          onLayout={() => recordNotificationEventMilestone('title_layout', eventId)}
          style={titleStyleId && buildTitleTextStyle(titleStyleId, { size: 'inherit' })}
        >
          {title}
        </Text>
      </View>
    </AlwaysDark>
  );
}

const styles = StyleSheet.create({
  hero: {
    minHeight: HERO_HEIGHT,
    justifyContent: 'flex-end',
    gap: 10,
    paddingTop: 120,
    paddingBottom: SHEET_OVERLAP + 18,
    paddingHorizontal: Spacing.screenPadding,
    overflow: 'hidden',
  },
  unseen: { opacity: 0 },
  badges: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
});
