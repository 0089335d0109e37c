import { router } from 'expo-router';
import { useCallback, useState } from 'react';

import { CREATE_MANAGE_COPY } from '@i18n/copy/create';
import { t } from '@i18n/i18n';

import { alertFailure } from '@/core/backend/alertFailure';
import type { BackendResult } from '@/core/backend/result';
import { isKeyOf } from '@/core/values/read';
import { listManageActions, type ManageAction } from '@/domain/create/manageActions';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { resolvePromotableEventId } from '@/domain/create/promotableEvents';
import { nameOwnEvent } from '@/domain/create/untitledEvent';
import { showAppAlert } from '@/platform/feedback/alerts';
import { pushEventEditorOnce } from '@/services/shell/navigation/pushOnce';
import * as mutations from '@/stores/create/eventMutations';
import { type ActionMenuButton, showActionMenu } from '@/stores/shell/useActionMenuStore';
import { showToast } from '@/stores/shell/useAppToastStore';

type ElsewhereAction = 'edit' | 'settings' | 'promote';
type Mutation = (event: ManagedEvent) => Promise<BackendResult<unknown>>;

const MUTATIONS: Record<Exclude<ManageAction, ElsewhereAction | 'postpone'>, Mutation> = {
  reopen: mutations.reopenEvent,
  markFull: mutations.markEventFull,
  markSoldOut: mutations.markEventSoldOut,
  verify: mutations.requestEventVerification,
  duplicate: mutations.duplicateEvent,
  hide: mutations.hideEvent,
  cancel: mutations.cancelEvent,
  delete: mutations.deleteEvent,
};

const QUESTIONS = {
  hide: ['create.manage.hideTitle', 'create.manage.hideBody'],
  cancel: ['create.manage.cancelTitle', 'create.manage.cancelBody'],
  delete: ['create.manageExtras.deleteEventTitle', 'create.manageExtras.deleteEventBody'],
} as const;

async function tell(
  action: Exclude<ManageAction, ElsewhereAction>,
  change: Promise<BackendResult<unknown>>,
  onDone?: () => void,
): Promise<void> {
  const result = await change;
  if (result.ok) {
    showToast(t(`create.manage.done.${action}`));
    onDone?.();
  } else
    alertFailure(
      action === 'delete' ? CREATE_MANAGE_COPY.deleteEventFailedTitle : CREATE_MANAGE_COPY.syncFailedTitle,
      result.error,
    );
}

function run(action: keyof typeof MUTATIONS, event: ManagedEvent, onDone?: () => void): void {
  const mutate = () => void tell(action, MUTATIONS[action](event), onDone);
  if (!isKeyOf(QUESTIONS, action)) return mutate();
  const [title, body] = QUESTIONS[action];
  showAppAlert(t(title), t(body), [
    { text: t('create.manage.keep'), style: 'cancel' },
    { text: t(`create.manage.actions.${action}`), style: 'destructive', onPress: mutate },
  ]);
}

function openPromotion(event: ManagedEvent): void {
  const contentId = resolvePromotableEventId(event);
  if (contentId) router.push({ pathname: '/create/promote', params: { contentType: 'event', contentId } });
}

function openSettings({ id }: ManagedEvent): void {
  router.push({ pathname: '/create/settings/[eventId]', params: { eventId: id } });
}

/** To postpone an event, the caller shows a picker for the new start. */
export function useManageEventMenu() {
  const [postponing, setPostponing] = useState<ManagedEvent | null>(null);

  const perform = useCallback((action: ManageAction, event: ManagedEvent, onDone?: () => void) => {
    if (action === 'edit') pushEventEditorOnce(router, event.id);
    else if (action === 'settings') openSettings(event);
    else if (action === 'promote') openPromotion(event);
    else if (action === 'postpone') setPostponing(event);
    else run(action, event, onDone);
  }, []);

  const openMenu = useCallback(
    (event: ManagedEvent) => {
      const buttons = listManageActions(event).map((action): ActionMenuButton => ({
        text: t(`create.manage.actions.${action}`),
        style: isKeyOf(QUESTIONS, action) ? 'destructive' : 'default',
        onPress: () => perform(action, event),
      }));
      showActionMenu(nameOwnEvent(event.title, t), undefined, [
        ...buttons,
        { text: t('common.cancel'), style: 'cancel' },
      ]);
    },
    [perform],
  );

  return {
    openMenu,
    perform,
    postponing,
    /** `startMs` is null if the member closed the picker. */
    onNewStart(startMs: number | null) {
      setPostponing(null);
      if (postponing && startMs !== null) void tell('postpone', mutations.postponeEvent(postponing, startMs));
    },
  };
}
