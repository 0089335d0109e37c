/*
 * Lists the events credited to an entity as radio rows, so that an update can be attached to one
 * of them. The parent owns the selection; this component loads the events and reports the id of
 * the pressed row.
 */
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { joinLine } from '@/domain/events/labels/displayText';
import { useCreditedEvents } from '@/hooks/professional/useCreditedEvents';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

interface OrganizerUpdateAttachListProps {
  entityId: string;
  selectedEventId: string | undefined;
  onSelectEventId: (eventId: string) => void;
}

export function OrganizerUpdateAttachList({
  entityId,
  selectedEventId,
  onSelectEventId,
}: OrganizerUpdateAttachListProps) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const { data, error, isLoading, reload } = useCreditedEvents(entityId);
  // Becomes an empty list while there is no data, so the checks below need no separate case for
  // it.
  const events = data?.events ?? [];

  // The skeleton is only for the first load. During a reload with data at hand, the rows stay.
  if (isLoading && !data) return <LoadingState variant="skeleton-rows" />;
  // Events come before the error: if a reload fails while 3 events are held, those 3 stay
  // selectable. A title that is missing or only spaces is replaced by the untitled text.
  if (events.length > 0)
    return (
      <ListGroup title={t('create.generalPost.attachTo')} testID="organizer-update-attach-list">
        {events.map(({ eventId, title, startsAt, timeZone, venueName }) => (
          <ListRow
            key={eventId}
            title={title?.trim() || t('create.organizerStudio.untitled')}
            subtitle={joinLine(formatEventTime(startsAt, { timeZone }), venueName)}
            role="radio"
            selected={eventId === selectedEventId}
            onPress={() => onSelectEventId(eventId)}
            testID={`organizer-update-attach-${eventId}`}
          />
        ))}
      </ListGroup>
    );
  // Reached only with no events to show. The error is tested first, so a failed load isn't
  // presented as an entity without events.
  return error ? (
    <InlineError
      message={t('create.organizerStudio.loadFailed')}
      onRetry={() => void reload()}
      testID="organizer-update-attach-error"
    />
  ) : (
    <EmptyState
      variant="card"
      icon="calendar-outline"
      title={t('create.organizerStudio.noEvents')}
      testID="organizer-update-attach-empty"
    />
  );
}
