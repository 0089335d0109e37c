import { StyleSheet, View } from 'react-native';

import { InlineError } from '@design/states/InlineError';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PageSection } from '@/components/event-detail/frame/PageSection';
import { EventPreviewCard } from '@/components/events/EventPreviewCard';
import { isDiscoveryFetchError } from '@/domain/discovery/fetchResult';
import {
  filterLocalTeamWatchContexts,
  type LocalProTeamMatchdayProfile,
} from '@/domain/entities/teamMatchday';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { useOpenEvent } from '@/hooks/events/useOpenEvent';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchPublicWatchEventsForDiscovery } from '@/services/discovery/events/cityFeed';

const CITY_EVENTS_LIMIT = 80;
const NO_EVENTS: DiscoveryEvent[] = [];

interface TeamWatchEventsProps {
  team: LocalProTeamMatchdayProfile['team'];
  cityKey: string;
}

export function TeamWatchEvents({ team, cityKey }: TeamWatchEventsProps) {
  const { t } = useAppTranslation();
  const openEvent = useOpenEvent('team_profile');
  const {
    value = NO_EVENTS,
    hasFailed,
    reload,
  } = useScopedValue(`${cityKey}:${team.id}`, async () => {
    const { events, sourceStatus, debugReason } = await fetchPublicWatchEventsForDiscovery({
      cityKey,
      limit: CITY_EVENTS_LIMIT,
      timeMode: 'all',
    });
    if (isDiscoveryFetchError(sourceStatus, debugReason)) throw new Error(debugReason);
    return filterLocalTeamWatchContexts(events, team);
  });
  const events = useListedEvents(value);
  if (hasFailed) return <InlineError message={t('errors.couldNotLoad')} onRetry={() => void reload()} />;
  if (events.length === 0) return null;

  return (
    <PageSection title={t('entityProfile.team.watchTitle')} testID="team-watch-events">
      <View style={styles.list}>
        {events.map((event) => (
          <EventPreviewCard
            key={event.id}
            eventId={event.id}
            title={event.title}
            startTime={event.startTime}
            timeZone={resolveDiscoveryCityTimezone(cityKey)}
            allDay={event.isAllDay}
            imageUrl={event.image || null}
            subtitle={event.venue.name}
            onPress={() => openEvent(event)}
          />
        ))}
      </View>
    </PageSection>
  );
}

const styles = StyleSheet.create({ list: { gap: 10 } });
