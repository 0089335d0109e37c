import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';

import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { findManagedEventForEditor } from '@/domain/create/editableEvents';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { openEventInEditor } from '@/hooks/create/openEventInEditor';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { useCreateEventsStore } from '@/stores/create/useCreateEventsStore';

/** Opens one of the member's events in the editor, in place of this screen. */
export function CreateEditEventRedirect({ eventId }: { eventId: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { requireAuthAction } = useRequireAuthAction();
  const [state, setState] = useState<'loading' | 'unread' | 'missing'>(eventId ? 'loading' : 'missing');
  const onBack = () => goBackOrHome(router);

  const load = useEffectEvent(async () => {
    const { hydrate, syncFromServer } = useCreateEventsStore.getState();
    const find = () => findManagedEventForEditor(useCreateEventsStore.getState().events, eventId);
    await hydrate();
    // It may have been made on another device.
    if (!find()) await syncFromServer();
    const event = find();
    if (!event) return setState(useCreateEventsStore.getState().error ? 'unread' : 'missing');
    const isOpen = await openEventInEditor(event, { replace: true });
    return isOpen || setState('unread');
  });

  useEffect(() => {
    if (state !== 'loading') return;
    void requireAuthAction(() => load(), { actionType: 'edit_event', targetId: eventId });
  }, [state, eventId, requireAuthAction]);

  if (state === 'missing') {
    return (
      <RouteNotFoundState
        title={t('errors.eventNotFoundTitle')}
        message={t('errors.eventUnavailableMessage')}
        onBack={onBack}
      />
    );
  }
  return (
    <Screen title={t('create.canvas.editTitle')} onBack={onBack} testID="create-edit-redirect">
      {state === 'loading' ? (
        <LoadingState variant="spinner" />
      ) : (
        <EmptyState
          icon="cloud-offline-outline"
          title={t('create.hostStudio.failedTitle')}
          body={t('create.hostStudio.failedBody')}
          actionLabel={t('common.tryAgain')}
          onAction={() => setState('loading')}
        />
      )}
    </Screen>
  );
}
