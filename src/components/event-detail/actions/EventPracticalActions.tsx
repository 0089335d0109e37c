import { StyleSheet } from 'react-native';

import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { type EventDetail, resolveEventDetailLifecycle } from '@/domain/event-detail/eventDetail';
import {
  buildEventGoogleCalendarUrl,
  resolveEventDirectionsTarget,
} from '@/domain/event-detail/practicalActions';
import { showAppAlert } from '@/platform/feedback/alerts';
import { openExternalMapDirections } from '@/services/map/externalDirections';
import { openSafeExternalUrl } from '@/services/share/externalLinks';

import { PageSection } from '../frame/PageSection';
import { EventActionButton, EventActionGrid } from './EventActionButton';

export function EventPracticalActions({ event }: { event: EventDetail }) {
  const { t } = useAppTranslation();
  const directionsTarget = resolveEventDirectionsTarget(event);
  // A postponed event may still have its old date, so don't add it to a calendar.
  const isDated = resolveEventDetailLifecycle(event) !== 'postponed';
  const googleCalendarUrl = isDated ? buildEventGoogleCalendarUrl(event) : null;
  if (!directionsTarget && !googleCalendarUrl) return null;

  const showFailure = (what: 'directions' | 'calendar') =>
    showAppAlert(t('eventDetail.practical.errorTitle'), t(`eventDetail.practical.${what}OpenFailed`));

  async function openCalendar() {
    if (!(await openSafeExternalUrl(googleCalendarUrl))) showFailure('calendar');
  }

  return (
    <PageSection title={t('eventDetail.practical.heading')} testID="event-practical-actions">
      <EventActionGrid>
        {directionsTarget && (
          <EventActionButton
            icon="navigate-outline"
            label={t('eventDetail.practical.directions')}
            onPress={() =>
              void openExternalMapDirections(directionsTarget, {
                onOpenFailed: () => showFailure('directions'),
              })
            }
            style={styles.button}
            testID="event-directions-button"
          />
        )}
        {googleCalendarUrl && (
          <EventActionButton
            icon="calendar-outline"
            label={t('eventDetail.practical.googleCalendar')}
            onPress={() => void openCalendar()}
            style={styles.button}
            testID="event-google-calendar-button"
          />
        )}
      </EventActionGrid>
      {googleCalendarUrl && (
        <Text variant="metadata" color="v3TextMuted">
          {t('eventDetail.practical.calendarHelper')}
        </Text>
      )}
    </PageSection>
  );
}

const styles = StyleSheet.create({ button: { minWidth: 144 } });
