import { useEffect } from 'react';
import { View } from 'react-native';

import { ChoiceField } from '@design/forms/ChoiceField';
import { InlineError } from '@design/states/InlineError';
import { Notice } from '@design/states/Notice';
import { CREATE_BACKEND_LINK_COPY as COPY } from '@i18n/copy/create';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isForGuestsOnly, listLinkableEvents } from '@/domain/create/linkableEvents';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';
import type { CityReference } from '@/domain/geography/cityTypes';
import { useMyEvents } from '@/hooks/create/useMyEvents';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { useCreateEventsStore } from '@/stores/create/useCreateEventsStore';

interface CreateLinkedEventSectionProps {
  linkedEventId: string | undefined;
  inCity?: CityReference;
  title?: string;
  hint?: string;
  onSelectLinkedEvent: (eventId: string | undefined) => void;
}

const NONE = 'none';

export function CreateLinkedEventSection({
  linkedEventId,
  inCity,
  title = COPY.linkedEventSectionTitle,
  hint = COPY.linkedEventHint,
  onSelectLinkedEvent,
}: CreateLinkedEventSectionProps) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const myEvents = useMyEvents();
  const events = listLinkableEvents(myEvents, inCity);
  const { error, isRefreshing, lastRefreshedAt } = useCreateEventsStore();
  const { hydrate, syncFromServer } = useCreateEventsStore.getState();
  useEffect(() => void hydrate(), [hydrate]);
  const isLoading = isRefreshing && lastRefreshedAt === null;
  const hasFailed = error !== null && !isRefreshing;
  const emptyHint = hasFailed ? undefined : COPY.noLinkedEvents;

  return (
    <View style={{ gap: 8 }}>
      <ChoiceField
        label={title}
        icon="calendar-outline"
        hint={isLoading ? t('create.linkedEvent.loading') : events.length > 0 ? hint : emptyHint}
        placeholder={COPY.selectLinkedEvent}
        disabled={events.length === 0}
        choices={[
          { value: NONE, label: t('create.linkedEvent.none') },
          ...events.map((event) => ({
            value: event.backendEventId,
            label: event.title,
            note: joinLine(
              event.city,
              formatEventTime(event.startTime, { timeZone: resolveEventTimeZone(event) }),
            ),
          })),
        ]}
        value={linkedEventId}
        onChange={(id) => onSelectLinkedEvent(id === NONE ? undefined : id)}
        testID="create-linked-event-trigger"
      />
      {linkedEventId && isForGuestsOnly(myEvents, linkedEventId) && (
        <Notice message={t('create.linkedEvent.guestsOnly')} testID="create-linked-event-guests-only" />
      )}
      {hasFailed && (
        <InlineError
          message={t('create.linkedEvent.loadFailed')}
          onRetry={() => void syncFromServer()}
          testID="create-linked-events-retry"
        />
      )}
    </View>
  );
}
