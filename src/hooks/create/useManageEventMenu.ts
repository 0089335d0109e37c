import { useCallback } from 'react';

import { t } from '@i18n/i18n';

import { listManageActions, type ManageAction } from '@/domain/create/manageActions';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { showAppAlert } from '@/platform/feedback/alerts';
import { useCreateEventsStore } from '@/stores/create/useCreateEventsStore';
import { showActionMenu } from '@/stores/shell/useActionMenuStore';
import { showToast } from '@/stores/shell/useAppToastStore';

async function duplicate({ id }: ManagedEvent): Promise<void> {
  const copy = await useCreateEventsStore.getState().duplicateEvent(id);
  if (copy.ok) showToast(t('create.manage.duplicated'));
  else showAppAlert(t('create.manageExtras.syncFailedTitle'), copy.error.userMessage);
}

const ACTIONS: Partial<Record<ManageAction, (event: ManagedEvent) => Promise<void>>> = { duplicate };

/** Offers what the event's creator may do with it. */
export function useManageEventMenu() {
  return useCallback((event: ManagedEvent) => {
    const buttons = listManageActions(event).flatMap((action) => {
      const run = ACTIONS[action];
      return run ? [{ text: t(`create.manage.actions.${action}`), onPress: () => void run(event) }] : [];
    });
    showActionMenu(event.title, undefined, [...buttons, { text: t('common.cancel'), style: 'cancel' }]);
  }, []);
}
