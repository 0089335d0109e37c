import { useAppTranslation } from '@i18n/useAppTranslation';

import { lazyCreateScreen } from '@/components/shell/lazyScreen';
import { firstNonBlank } from '@/core/text/trim';
import { eventDetailViewerScope } from '@/domain/event-detail/viewerScope';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { useProfileStore } from '@/stores/profile/useProfileStore';

const InvitePeopleScreen = lazyCreateScreen((screens) => screens.InvitePeopleScreen);

export default function InvitePeopleRoute() {
  const { t } = useAppTranslation();
  const eventId = useRouteParam('eventId') ?? '';
  const passport = useProfileStore((store) => store.profile?.fanPassport);
  const name = firstNonBlank(passport?.displayName, passport?.username.replace(/^@/, ''));

  return (
    <InvitePeopleScreen
      key={eventDetailViewerScope(eventId, useSessionOwnerId())}
      eventId={eventId}
      eventTitle={useRouteParam('title') ?? t('common.events')}
      inviterName={name ?? t('events.invite.inviterFallback')}
    />
  );
}
