import { router } from 'expo-router';

import { CREATE_MANAGE_COPY } from '@i18n/copy/create';
import { t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';

import { EVENT_EDITOR_ROUTE } from '@/domain/create/createRoutes';
import { canvasModeForEditingEvent, isEditableManagedEvent } from '@/domain/create/editableEvents';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { showAppAlert } from '@/platform/feedback/alerts';
import { useCreateEventsStore } from '@/stores/create/useCreateEventsStore';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

/**
 * Opens the event in the editor, or says why not. The whole event is read first: saving would otherwise undo what
 * was changed on another device.
 */
export async function openEventInEditor(
  event: ManagedEvent,
  { replace = false }: { replace?: boolean } = {},
): Promise<boolean> {
  if (!isEditableManagedEvent(event)) {
    showAppAlert(t('create.manageScreen.ownerOnlyTitle'), t('create.manageScreen.ownerEdit'));
    return false;
  }
  const current = await useCreateEventsStore.getState().loadDetails(event.id);
  if (!current.ok) {
    showAppAlert(CREATE_MANAGE_COPY.syncFailedTitle, translateKnownCopy(current.error.userMessage, t));
    return false;
  }
  useCreateFlowStore.getState().beginCreateCanvas(canvasModeForEditingEvent(current.data), current.data);
  if (replace) router.replace(EVENT_EDITOR_ROUTE);
  else router.push(EVENT_EDITOR_ROUTE);
  return true;
}
