/*
 * Connects the events that credit a profile to the shared list screen. The events are drawn by one
 * component in the list's header, and its presses open the host studio, the event's page or the
 * composer for an update.
 */
import { useRouter } from 'expo-router';

import type { CreditedEvent } from '@/domain/professional/creditedEvent';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useOpenHostStudio } from '@/hooks/create/useOpenHostStudio';
import type { useCreditedEvents } from '@/hooks/professional/useCreditedEvents';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { OrganizerStudioEvents } from '../organizer-studio/OrganizerStudioEvents';

/** Returns props for `FilterListScreen`. The list shows the events that credit the given profile. */
export function useCreditedEventsList(
  credited: ReturnType<typeof useCreditedEvents>,
  entityId: string | undefined,
) {
  const router = useRouter();
  const { requireAuthAction } = useRequireAuthAction();
  const openHostStudio = useOpenHostStudio();

  function postUpdate({ eventId }: CreditedEvent) {
    void requireAuthAction(
      () => {
        // The draft must be started before the route changes, so that the composer finds the
        // linked event in the store. Both steps sit inside the auth action, so neither happens
        // ahead of its check.
        useCreateFlowStore.getState().beginDraft({
          publishKind: 'pulse_post',
          postUpdateContextType: 'event',
          linkedEventId: eventId,
          linkedEventEntityId: entityId,
        });
        router.push('/create/post-update');
      },
      { actionType: 'create_event', targetId: eventId },
    );
  }

  return {
    items: [],
    keyExtractor: String,
    // Never draws a row, as `items` is empty. The list screen still provides the frame and the
    // refresh.
    renderItem: () => <></>,
    onRefresh: credited.reload,
    listHeaderComponent: (
      <OrganizerStudioEvents
        credited={credited}
        onManageEvent={({ eventId }) => openHostStudio(eventId)}
        onViewEvent={({ eventId }) => pushEventDetailOnce(router, { id: eventId })}
        onPostUpdate={postUpdate}
      />
    ),
    testID: 'create-manage-credited',
  };
}
