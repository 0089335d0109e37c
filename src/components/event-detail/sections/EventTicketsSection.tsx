import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { currentSessionOwnerId } from '@/core/session/account';
import { unique } from '@/core/values/lists';
import { readCreateEventAttendeeExtras } from '@/domain/create/attendeeExtras';
import { resolveConfirmedEventMinimumAge } from '@/domain/event-detail/admission';
import type { EventDetail } from '@/domain/event-detail/eventDetail';
import { normalizeOrganizerSuggestionLabel } from '@/domain/events/sources/organizers';
import { getEventDetailTicketSubtitle, getTicketLinkHint } from '@/domain/events/tickets/ticketCopy';
import { type EventTicketLink, resolveEventExternalLinks } from '@/domain/events/tickets/ticketLinks';
import { recordEventTicketClick } from '@/services/entities/audienceSignals';
import { recordEventClickAsync } from '@/services/event-detail/eventClickService';
import { openExternalUrlOrAlert } from '@/services/share/externalLinks';

import { EventActionButton } from '../actions/EventActionButton';
import { EventAdmissionQuestionsSection } from './EventAdmissionQuestionsSection';

export function EventTicketsSection({
  event,
  onAskEventChat,
}: {
  event: EventDetail;
  onAskEventChat?: () => void;
}) {
  const { t } = useAppTranslation();
  const { eventId } = event;
  const organizerName = normalizeOrganizerSuggestionLabel(event.organizerName);
  const { ticketLink, detailsLink, additionalTicketLinks } = resolveEventExternalLinks(event);

  // Don't say that the costs are unknown if the host has given them, or if the event is private.
  const { cost } = readCreateEventAttendeeExtras(event.sourcePayload);
  const hasQuestions = ticketLink !== null || (cost === undefined && event.audience !== 'private');
  if (!hasQuestions && !detailsLink && additionalTicketLinks.length === 0) return null;

  async function open({ sourceUrl }: EventTicketLink, clickType: 'ticket' | 'details') {
    recordEventClickAsync({ eventId, userId: currentSessionOwnerId(), clickType });
    if (clickType === 'ticket') recordEventTicketClick(eventId);
    await openExternalUrlOrAlert(sourceUrl);
  }

  return (
    <View style={styles.section}>
      {hasQuestions && (
        <EventAdmissionQuestionsSection
          compact
          hasTicketLink={ticketLink !== null}
          minimumAge={resolveConfirmedEventMinimumAge(event.sourcePayload)}
          onAskEventChat={onAskEventChat}
        />
      )}
      {ticketLink && (
        <>
          <EventActionButton
            role="link"
            icon="ticket-outline"
            label={t('eventTicketCopy.ticketDetails')}
            onPress={() => void open(ticketLink, 'ticket')}
            testID="event-ticket-link"
          />
          <Text variant="metadata" color="v3TextMuted" style={styles.hint}>
            {unique([
              getEventDetailTicketSubtitle({ ...ticketLink, organizerName }),
              getTicketLinkHint(ticketLink.sourceName, ticketLink.sourceUrl),
              t('eventDetail.admission.rsvpNote'),
            ]).join('\n')}
          </Text>
        </>
      )}
      {additionalTicketLinks.map((link) => (
        <EventActionButton
          key={link.sourceUrl}
          role="link"
          icon="ticket-outline"
          label={getTicketLinkHint(link.sourceName, link.sourceUrl)}
          onPress={() => void open(link, 'ticket')}
        />
      ))}
      {detailsLink && (
        <EventActionButton
          role="link"
          icon="open-outline"
          label={t('eventDetail.sourcePage')}
          onPress={() => void open(detailsLink, 'details')}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: 10 }, hint: { textAlign: 'center' } });
