import { useRouter } from 'expo-router';
import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { PrivateEventGateScreen } from '@/components/auth/methods/PrivateEventGateScreen';
import { EventNotFoundState } from '@/components/events/EventNotFoundState';
import { ResourceNotFoundState } from '@/components/states/ResourceNotFoundState';
import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { eventDetailViewerScope } from '@/domain/event-detail/viewerScope';
import { shouldShowPrivateEventGate } from '@/domain/events/access/eventAccess';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useEventDetail } from '@/hooks/event-detail/useEventDetail';
import { useReleaseRouteTransition } from '@/hooks/shell/useReleaseRouteTransition';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import type { PrivateEventLink } from '@/services/auth/resume/privateEventReturn';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { eventDetailRouteKey } from '@/services/shell/navigation/pushOnce';

import { EventPage } from './EventPage';
import { EventDetailSkeleton } from './frame/EventDetailSkeleton';
import { InvitationUnavailableState } from './frame/InvitationUnavailableState';

export function EventDetailScreen() {
  const { t } = useAppTranslation();
  const viewerId = useSessionOwnerId();
  const eventId = useRouteParam('id');
  const tokens = { inviteToken: useRouteParam('invite'), recipientEmailToken: useRouteParam('emailInvite') };
  useReleaseRouteTransition(eventId && eventDetailRouteKey(eventId));

  if (!eventId)
    return (
      <RouteNotFoundState
        title={t('errors.eventUnavailableTitle')}
        message={t('errors.eventUnavailableMessage')}
      />
    );
  if (
    !viewerId &&
    (tokens.inviteToken || tokens.recipientEmailToken || shouldShowPrivateEventGate(eventId, false))
  )
    return <PrivateEventGateScreen eventId={eventId} {...tokens} />;

  return <LinkedEvent key={eventDetailViewerScope(eventId, viewerId)} eventId={eventId} {...tokens} />;
}

function LinkedEvent(link: PrivateEventLink & { eventId: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const referredByUserId = useRouteParam('ref');
  const heroImageUrl = useRouteParam('heroImageUrl');
  const { event, hasInvitationFailed, isLoading, isUnavailable, reload } = useEventDetail(link);
  const [hasWithdrawn, setWithdrawn] = useState(false);
  const goBack = () => goBackOrHome(router);

  if (hasInvitationFailed) return <InvitationUnavailableState onBack={goBack} />;
  if (event)
    return (
      <EventPage
        event={event}
        referredByUserId={referredByUserId}
        reloadEvent={reload}
        onAnswered={(intent) => setWithdrawn(intent === null)}
        onBack={goBack}
      />
    );
  if (isLoading) return <EventDetailSkeleton heroImageUrl={heroImageUrl} onBack={goBack} />;
  if (isUnavailable) {
    return (
      <ResourceNotFoundState
        icon="cloud-offline-outline"
        title={t('errors.eventUnavailableTitle')}
        message={t('eventDetail.unreachable')}
        homeLabel={t('common.tryAgain')}
        onHome={reload}
        secondaryLabel={t('common.back')}
        onSecondary={goBack}
        testID="event-unavailable"
      />
    );
  }
  // Some events are visible only to people with an RSVP, for example while a change is reviewed. So withdrawing the
  // RSVP also closes the page.
  if (hasWithdrawn) {
    return (
      <ResourceNotFoundState
        icon="calendar-outline"
        title={t('eventDetail.withdrawn.title')}
        message={t('eventDetail.withdrawn.body')}
        homeLabel={t('common.back')}
        onHome={goBack}
        testID="event-withdrawn"
      />
    );
  }
  return <EventNotFoundState />;
}
