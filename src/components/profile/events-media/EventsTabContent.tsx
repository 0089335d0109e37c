import { useRouter } from 'expo-router';
import { useState } from 'react';

import { ChoiceRail } from '@design/choices/ChoiceRail';
import { EmptyState } from '@design/states/EmptyState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventPreviewCard } from '@/components/events/EventPreviewCard';
import { resolveTimeZoneOfCityNamed } from '@/domain/geography/cityTimeZone';
import { groupOwnEvents, OWN_EVENT_FILTERS, type OwnEventFilter } from '@/domain/profile/content/ownEvents';
import type { Profile } from '@/domain/profile/profile';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useEventCardLook } from '@/hooks/settings/useEventCardLook';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';

/** The member's events: those that they host, go to and went to. */
export function EventsTabContent({ profile, limit }: { profile: Profile; limit?: number }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const [chosen, setChosen] = useState<OwnEventFilter>();
  const look = useEventCardLook('plans');
  const events = groupOwnEvents(profile);
  const filters = OWN_EVENT_FILTERS.filter((filter) => events[filter].length > 0);
  const filter = chosen && filters.includes(chosen) ? chosen : filters[0];

  if (!filter) {
    return (
      <EmptyState
        variant="card"
        icon="calendar-outline"
        title={t('profile.eventsMedia.noEventsTitle')}
        body={t('profile.eventsMedia.noEventsBody')}
        actionLabel={t('myPlansV31.title')}
        onAction={() => router.push(PROFILE_ROUTES.myPlans)}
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
      {events[filter].slice(0, limit).map(({ id, title, date, imageUrl, venue, city, statusLabel }) => (
        <EventPreviewCard
          key={id}
          eventId={id}
          title={title}
          startTime={date}
          timeZone={resolveTimeZoneOfCityNamed(city)}
          imageUrl={imageUrl || null}
          subtitle={venue}
          look={look}
          actionLabel={filter === 'past' ? t('create.statusBadge.ended') : statusLabel}
          onPress={() => pushEventDetailOnce(router, { id })}
        />
      ))}
    </>
  );
}
