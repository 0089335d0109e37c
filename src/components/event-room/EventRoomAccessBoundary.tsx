import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';

import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useEventRoomAccess } from '@/hooks/event-room/useEventRoomAccess';
import type { EventRoomHeaderDetails } from '@/services/event-room/roomHeader';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

const ICONS = {
  host_pending: 'hourglass-outline',
  denied: 'lock-closed-outline',
  unavailable: 'cloud-offline-outline',
} as const;

type EventRoomAccessBoundaryProps = {
  eventId: string;
  children: (header: EventRoomHeaderDetails | null) => ReactNode;
};

/** Only decides what to show. The database itself protects each part of the room. */
export function EventRoomAccessBoundary({ eventId, children }: EventRoomAccessBoundaryProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { entry, retry } = useEventRoomAccess(eventId);
  const access = entry?.access;
  if (access === 'allowed') return children(entry?.header ?? null);

  return (
    <Screen title={t('eventRoom.title')} onBack={() => goBackOrHome(router)}>
      {access ? (
        <EmptyState
          variant="card"
          icon={ICONS[access]}
          title={t(`eventRoom.access.${access}.title`)}
          body={t(`eventRoom.access.${access}.body`)}
          actionLabel={t('common.tryAgain')}
          onAction={access === 'unavailable' ? retry : undefined}
          testID={`event-room-${access}`}
        />
      ) : (
        <LoadingState variant="spinner" />
      )}
    </Screen>
  );
}
