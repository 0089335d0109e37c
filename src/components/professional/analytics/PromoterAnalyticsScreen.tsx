import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Card } from '@design/surfaces/Card';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatAppDateTime } from '@/core/format/dateText';
import { computeAnalyticsConversion, type EntityEventAnalytics } from '@/domain/professional/entityAnalytics';
import { goingRsvpCount, selectUpcomingPulseEvents } from '@/domain/professional/organizerDesk';
import { organizerEventPulse } from '@/domain/professional/organizerPulse';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchOrganizerDesk, type OrganizerDeskData } from '@/services/professional/organizerDesk';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { AnalyticsTiles } from './AnalyticsTiles';

const DAY = { weekday: 'short', month: 'short', day: 'numeric' } as const;

export function PromoterAnalyticsScreen({ entityId }: { entityId: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { data, error, status, reload } = useScopedRead(entityId, () => fetchOrganizerDesk(entityId));
  const failure = error?.userMessage ?? data?.analyticsError;

  return (
    <Screen
      title={t('settings.promoterAnalytics.title')}
      onBack={() => goBackOrHome(router)}
      onRefresh={() => void reload()}
      refreshing={status === 'refreshing'}
      testID="promoter-analytics"
    >
      <Text variant="body" color="v3TextSecondary">
        {t('settings.promoterAnalytics.body')}
      </Text>
      <InlineError message={failure} onRetry={() => void reload()} />
      {status === 'loading' && <LoadingState variant="skeleton" bleeds />}
      {data?.analytics && <AnalyticsTiles analytics={data.analytics} />}
      {data?.events && (
        <EventFigures events={data.events} displays={data.displays} pulse={data.pulseByEventId} />
      )}
    </Screen>
  );
}

interface EventFiguresProps {
  events: EntityEventAnalytics[];
  displays: OrganizerDeskData['displays'];
  pulse: OrganizerDeskData['pulseByEventId'];
}

function EventFigures({ events, displays, pulse }: EventFiguresProps) {
  const { t, language } = useAppTranslation();
  const upcoming = selectUpcomingPulseEvents(events);
  const titleOf = ({ title }: EntityEventAnalytics) => title || t('settings.organizerMode.untitled');
  const dayOf = ({ eventId, startsAt }: EntityEventAnalytics) =>
    formatAppDateTime(startsAt, { ...DAY, timeZone: displays.get(eventId)?.timeZone }, language);

  return (
    <>
      <SectionHeader
        title={t('settings.promoterAnalytics.pulseTitle')}
        subtitle={t('settings.promoterAnalytics.pulseCaption')}
      />
      {upcoming.length > 0 ? (
        <ListGroup>
          {upcoming.map((event) => {
            const state = organizerEventPulse(event.eventId, pulse, false);
            return (
              <ListRow
                key={event.eventId}
                title={titleOf(event)}
                subtitle={dayOf(event)}
                numberOfLines={1}
                trailing={
                  state.state === 'score' ? (
                    <Text variant="cardTitle" color="v3Accent">
                      {state.score}
                    </Text>
                  ) : (
                    <Text variant="supporting" color="v3TextMuted">
                      {t('settings.promoterAnalytics.noPulseYet')}
                    </Text>
                  )
                }
              />
            );
          })}
        </ListGroup>
      ) : (
        <Text variant="body" color="v3TextMuted">
          {t('settings.promoterAnalytics.noUpcoming')}
        </Text>
      )}
      <SectionHeader
        title={t('settings.promoterAnalytics.eventsTitle')}
        subtitle={t('settings.promoterAnalytics.eventsCaption')}
      />
      {events.length === 0 && (
        <Text variant="body" color="v3TextMuted">
          {t('settings.organizerMode.noEvents')}
        </Text>
      )}
      {events.map((event) => (
        <Card key={event.eventId} testID={`figures-${event.eventId}`}>
          <Text variant="cardTitle" numberOfLines={1}>
            {titleOf(event)}
          </Text>
          <Text variant="supporting" color="v3TextSecondary">
            {dayOf(event)}
          </Text>
          <EventMetrics event={event} />
        </Card>
      ))}
    </>
  );
}

function EventMetrics({ event }: { event: EntityEventAnalytics }) {
  const { t } = useAppTranslation();
  const { views, saves, ticketClicks, rsvpCounts } = event;
  const going = goingRsvpCount(rsvpCounts);
  const { viewToRsvp } = computeAnalyticsConversion({ views, goingRsvps: going, ticketClicks });
  const rate = viewToRsvp === null ? '—' : `${(viewToRsvp * 100).toFixed(1)}%`;
  const metrics = [
    t('settings.promoterAnalytics.eventMetricViews', { count: views }),
    t('settings.promoterAnalytics.eventMetricGoing', { count: going }),
    t('settings.promoterAnalytics.eventMetricSaves', { count: saves }),
    t('settings.promoterAnalytics.eventMetricTicketClicks', { count: ticketClicks }),
    t('settings.promoterAnalytics.eventMetricConversion', { rate }),
  ];

  return (
    <View style={styles.metrics}>
      {metrics.map((metric) => (
        <Text key={metric} variant="label" color="v3TextSecondary">
          {metric}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  metrics: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 4 },
});
