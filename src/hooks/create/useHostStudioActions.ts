import { useRouter } from 'expo-router';

import { t } from '@i18n/i18n';

import { alertFailure } from '@/core/backend/alertFailure';
import { isOneOf } from '@/core/values/read';
import { findInviteObstacle, type InviteObstacle } from '@/domain/create/hostCapabilities';
import { isEditableStatus } from '@/domain/create/manageActions';
import { WITHDRAWN_STATUSES } from '@/domain/create/managedStatus';
import { shareUnlistedEventLink } from '@/hooks/event-detail/shareUnlistedEventLink';
import { useInSight } from '@/hooks/shell/useInSight';
import { showAppAlert } from '@/platform/feedback/alerts';
import { type CreatorStudioHostEvent, leaveEventHosts } from '@/services/create/hostStudioEvent';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { pushEventEditorOnce } from '@/services/shell/navigation/pushOnce';
import { useCreateEventsStore } from '@/stores/create/useCreateEventsStore';
import { openEventShareSheet } from '@/stores/share/eventShareActions';

const alertAbout = (name: 'draftSharing' | 'privateSharing') =>
  showAppAlert(t(`create.hostStudio.${name}Title`), t(`create.hostStudio.${name}Body`));

function explain(obstacle: InviteObstacle): void {
  if (obstacle === 'draft') alertAbout('draftSharing');
  else showAppAlert(t('create.hostStudio.closedSharingTitle'), t(`create.hostStudio.closed.${obstacle}`));
}

export function useHostStudioActions(event: CreatorStudioHostEvent) {
  const router = useRouter();
  const isInSight = useInSight();
  const { id, title, visibility } = event;
  const findObstacle = () =>
    findInviteObstacle({ ...event, startTime: event.startsAt, endTime: event.endsAt });

  function onInvite() {
    const obstacle = findObstacle();
    if (obstacle) explain(obstacle);
    else router.push({ pathname: '/create/invite/[eventId]', params: { eventId: id, title } });
  }

  function onShare() {
    const obstacle = findObstacle();
    // The page of a past event can still be shared.
    if (obstacle && obstacle !== 'over') explain(obstacle);
    else if (visibility === 'private') alertAbout('privateSharing');
    else if (visibility === 'unlisted') void shareUnlistedEventLink({ eventId: id, title });
    else
      openEventShareSheet(
        {
          eventId: id,
          title,
          venueName: event.publicVenueName ?? '',
          city: event.cityName ?? '',
          startTime: event.startsAt ?? '',
          timeZone: event.timezone,
          imageUrl: event.imageUrl ?? '',
        },
        'manage_events',
        { intent: 'share' },
      );
  }

  async function leave() {
    const left = await leaveEventHosts(id);
    if (!left.ok) return alertFailure(t('create.hostStudio.leaveFailed'), left.error);
    void useCreateEventsStore.getState().syncFromServer();
    if (isInSight()) goBackOrHome(router);
  }

  function onLeave() {
    showAppAlert(t('create.hostStudio.leaveTitle'), t('create.hostStudio.leaveBody'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('create.hostStudio.leave'), style: 'destructive', onPress: () => void leave() },
    ]);
  }

  if (isOneOf(event.managedStatus, WITHDRAWN_STATUSES)) return { onLeave };
  const isClosedForGood = isOneOf(findObstacle(), ['over', 'cancelled']);
  return {
    onEdit:
      event.permissions.owner && isEditableStatus(event.managedStatus)
        ? () => void pushEventEditorOnce(router, id)
        : undefined,
    onInvite: isClosedForGood ? undefined : onInvite,
    onShare,
    onLeave,
  };
}
