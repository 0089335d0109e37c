import { useRouter } from 'expo-router';
import { useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { USE_NATIVE_DRIVER } from '@design/motion/animateTo';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';

import type { EventDetail } from '@/domain/event-detail/eventDetail';
import { isFestivalHubEvent } from '@/domain/festivals/festivalHub';
import { type EventPageOptions, useEventPage } from '@/hooks/event-detail/useEventPage';
import { openEntityProfile } from '@/services/shell/navigation/openProfile';

import { EventAttendanceCard } from './actions/EventAttendanceCard';
import { EventBottomBar } from './actions/EventBottomBar';
import { EventPlanningHub } from './actions/EventPlanningHub';
import { EventPracticalActions } from './actions/EventPracticalActions';
import { FestivalScheduleButton } from './actions/FestivalScheduleButton';
import { EventDataInspector } from './frame/EventDataInspector';
import { EventHero, HERO_HEIGHT, SHEET_OVERLAP } from './frame/EventHero';
import { EventTopBar } from './frame/EventTopBar';
import { EventAboutSection } from './sections/EventAboutSection';
import { EventArtistLineupSection } from './sections/EventArtistLineupSection';
import { EventCreateExtrasDetails } from './sections/EventCreateExtrasDetails';
import { EventCreditsSection } from './sections/EventCreditsSection';
import { EventEssentials } from './sections/EventEssentials';
import { EventPeopleSection } from './sections/EventPeopleSection';
import { EventTicketsSection } from './sections/EventTicketsSection';
import { EventVideoMomentsSection } from './sections/EventVideoMomentsSection';
import { FestivalTicketsAccessSection } from './sections/FestivalTicketsAccessSection';
import { NflGameWatchPartiesSection } from './sections/NflGameWatchPartiesSection';

interface EventPageProps extends EventPageOptions {
  event: EventDetail;
  onBack: () => void;
}

export function EventPage({ event, onBack, ...options }: EventPageProps) {
  const styles = useEditionStyles(sheet);
  const router = useRouter();
  const page = useEventPage(event, options);
  const [scrollY] = useState(() => new Animated.Value(0));
  const [onScroll] = useState(() =>
    Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], {
      useNativeDriver: USE_NATIVE_DRIVER,
    }),
  );
  const { eventId } = event;
  const isAhead = page.lifecycle !== 'ended' && page.lifecycle !== 'cancelled';
  const isFestivalHub = isFestivalHubEvent(event);
  const festivalId = isFestivalHub ? eventId : event.parentFestivalEventId;

  return (
    <View style={styles.screen} testID="event-detail">
      <EventTopBar
        title={event.title}
        scrollY={scrollY}
        solidAt={HERO_HEIGHT - SHEET_OVERLAP}
        onBack={onBack}
        onOpenMoreMenu={page.onOpenMoreMenu}
      />
      <Animated.ScrollView onScroll={onScroll} scrollEventThrottle={16} showsVerticalScrollIndicator={false}>
        <EventHero event={event} lifecycle={page.lifecycle} scrollY={scrollY} />
        <View style={styles.sheet}>
          <EventEssentials event={event} lifecycle={page.lifecycle} canRsvp={page.canRsvp} />
          <EventPlanningHub event={event} page={page} />
          {isFestivalHub && <FestivalScheduleButton festival={event} />}
          <EventAttendanceCard event={event} lifecycle={page.lifecycle} />
          <EventPeopleSection page={page} isAhead={isAhead} />
          <EventAboutSection event={event} />
          <EventCreateExtrasDetails payload={event.sourcePayload} />
          {isAhead && <EventPracticalActions event={event} />}
          {isAhead && <EventTicketsSection event={event} onAskEventChat={page.onAskAboutCover} />}
          {/* These sections load late. They come last, so that they don't move the buttons of the other sections. */}
          {isAhead && festivalId && <FestivalTicketsAccessSection parentEventId={festivalId} />}
          <EventArtistLineupSection
            eventId={eventId}
            onOpenArtist={({ entityId: key, name }) =>
              openEntityProfile(router, { entityType: 'artist', key, name })
            }
          />
          {isAhead && <NflGameWatchPartiesSection gameEvent={event} />}
          <EventVideoMomentsSection eventId={event.backendEventId} />
          <EventCreditsSection event={event} />
          <EventDataInspector event={event} />
        </View>
      </Animated.ScrollView>
      <EventBottomBar event={event} page={page} />
    </View>
  );
}

const sheet = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.v3Canvas },
  sheet: {
    gap: 24,
    marginTop: -SHEET_OVERLAP,
    paddingTop: 22,
    paddingBottom: 32,
    paddingHorizontal: Spacing.screenPadding,
    borderTopLeftRadius: SHEET_OVERLAP,
    borderTopRightRadius: SHEET_OVERLAP,
    backgroundColor: Colors.v3Canvas,
  },
});
