import { useIsFocused, useRouter } from 'expo-router';
import { useEffect, useState } from 'react';

import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { EVENT_EDITOR_ROUTE } from '@/domain/create/createRoutes';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { type EditorObstacle, findEventForEditor } from '@/hooks/create/findEventForEditor';
import { dropSavedEdits, startEditingEvent } from '@/hooks/create/startEditingEvent';
import { useReleaseRouteTransition } from '@/hooks/shell/useReleaseRouteTransition';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { eventEditorRouteKey } from '@/services/shell/navigation/pushOnce';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

export function CreateEditEventRedirect({ eventId }: { eventId: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isFocused = useIsFocused();
  const { requireAuthAction } = useRequireAuthAction();
  const [state, setState] = useState<'loading' | EditorObstacle>(eventId ? 'loading' : 'missing');
  const isLoading = state === 'loading' && isFocused;
  const onBack = () => goBackOrHome(router);
  useReleaseRouteTransition(eventEditorRouteKey(eventId));

  useEffect(() => {
    if (!isLoading) return undefined;
    let isWanted = true;
    async function open() {
      const [found] = await Promise.all([
        requireAuthAction(() => findEventForEditor(eventId), { actionType: 'edit_event', targetId: eventId }),
        useCreateFlowStore.getState().hydrate(),
      ]);
      // `null` means that the action didn't run, usually because a guest was sent to sign in. Stop loading,
      // so that this effect doesn't prompt them again when they come back.
      if (found === null) return setState('unread');
      if (typeof found !== 'string') await dropSavedEdits(found);
      if (!isWanted) return;
      if (typeof found === 'string') return setState(found);
      startEditingEvent(found, () => router.replace(EVENT_EDITOR_ROUTE));
    }
    void open();
    return () => void (isWanted = false);
  }, [isLoading, eventId, requireAuthAction, router]);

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
      {state === 'loading' && <LoadingState variant="spinner" />}
      {state === 'notOwner' && (
        <EmptyState
          variant="card"
          icon="lock-closed-outline"
          title={t('create.manageScreen.ownerOnlyTitle')}
          body={t('create.manageScreen.ownerEdit')}
        />
      )}
      {state === 'unread' && (
        <EmptyState
          variant="card"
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
