import { useRouter } from 'expo-router';
import { useState } from 'react';

import { ChoiceRail } from '@design/choices/ChoiceRail';
import { EmptyState } from '@design/states/EmptyState';
import { hasTranslation } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventPreviewCard } from '@/components/events/EventPreviewCard';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { groupOwnEvents, OWN_EVENT_FILTERS, type OwnEventFilter } from '@/domain/profile/content/ownEvents';
import type { Profile, ProfileEventSummary } from '@/domain/profile/profile';
import { useEventCardLook } from '@/hooks/settings/useEventCardLook';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';

export function EventsTabContent({ profile, limit }: { profile: Profile; limit?: number }) {
  const { t } = useAppTranslation();
  const [chosen, setChosen] = useState<OwnEventFilter>();
  const { byClock } = useClockTexts();
  const events = byClock(() => groupOwnEvents(profile));
  const filters = OWN_EVENT_FILTERS.filter((filter) => events[filter].length > 0);
  const filter = chosen && filters.includes(chosen) ? chosen : filters[0];

  function describeStatus(event: ProfileEventSummary): string | undefined {
    if (filter === 'past' && event.status !== 'cancelled') return t('create.statusBadge.ended');
    if (filter !== 'upcoming') {
      const { statusLabel } = event;
      return statusLabel && hasTranslation(statusLabel) ? t(statusLabel) : statusLabel;
    }
    return t(profile.goingEvents.includes(event) ? 'myPlansV31.going' : 'myPlansV31.interested');
  }

  if (!filter) {
    return (
      <EmptyState
        variant="card"
        icon="calendar-outline"
        title={t('profile.eventsMedia.noEventsTitle')}
        body={t('profile.eventsMedia.noEventsBody')}
      />
    );
  }
  return (
    <>
      {filters.length > 1 && (
        <ChoiceRail
          bleeds
          label={t('profile.eventsMedia.events')}
          choices={filters.map((value) => ({ value, label: t(`profile.eventsMedia.filters.${value}`) }))}
          value={filter}
          onChange={setChosen}
        />
      )}
      {events[filter].slice(0, limit).map((event) => (
        <OwnEventCard key={event.id} event={event} statusLabel={describeStatus(event)} />
      ))}
    </>
  );
}

function OwnEventCard({ event, statusLabel }: { event: ProfileEventSummary; statusLabel?: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const look = useEventCardLook('plans', event.category);
  return (
    <EventPreviewCard
      eventId={event.id}
      title={event.title}
      startTime={event.date}
      timeZone={event.timeZone}
      allDay={event.isAllDay}
      imageUrl={event.imageUrl || null}
      subtitle={joinLine(
        // An event without a venue has its city's name as `venue`. Don't show the name twice.
        event.venue === event.city ? null : translateKnownCopy(event.venue, t),
        localizeStoredCityName(event.city, null, t),
      )}
      look={look}
      actionLabel={statusLabel}
      onPress={() => pushEventDetailOnce(router, { id: event.id })}
    />
  );
}
