import { t } from '@i18n/i18n';

import type { CreateDraft } from '@/domain/create/createDraft';
import { isSameDraft, selectUnsavedEdits } from '@/domain/create/createFlow';
import { canvasModeForEditingEvent } from '@/domain/create/editableEvents';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { nameOwnEvent } from '@/domain/create/untitledEvent';
import { showAppAlert } from '@/platform/feedback/alerts';
import { isPublished } from '@/services/pulse/content/publications';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';
import { useWithdrawalStore } from '@/stores/social/useWithdrawalStore';

/** After a browser crash, the device may have got back edits that were already saved. */
export async function areEditsSaved({ clientPublishId: publicationId }: CreateDraft): Promise<boolean> {
  // A save that was reported as failed doesn't count, because the member may have changed the draft since.
  if (await useWithdrawalStore.getState().withdrawEarlier(publicationId)) return false;
  return (await isPublished({ publicationId })) === true;
}

/** Removes edits that were already saved, so that they can't replace newer changes. */
export async function dropSavedEdits(event: ManagedEvent): Promise<void> {
  const { takeUnsent, ...flow } = useCreateFlowStore.getState();
  const edits = selectUnsavedEdits(flow, event, canvasModeForEditingEvent(event));
  if (!edits || !(await areEditsSaved(edits))) return;
  takeUnsent((draft) => isSameDraft(draft, edits));
  await dropSavedEdits(event);
}

export function startEditingEvent(event: ManagedEvent, openCanvas: () => void): void {
  const { beginCreateCanvas, ...flow } = useCreateFlowStore.getState();
  const mode = canvasModeForEditingEvent(event);
  const openWith = (edits?: CreateDraft) => () => {
    beginCreateCanvas(mode, event, edits);
    openCanvas();
  };

  const unsaved = selectUnsavedEdits(flow, event, mode);
  if (!unsaved) return openWith()();
  showAppAlert(
    t('create.unsavedEdits.title'),
    t('create.unsavedEdits.body', { title: nameOwnEvent(event.title, t) }),
    [
      { text: t('forms.leave.discard'), style: 'destructive', onPress: openWith() },
      { text: t('common.continue'), style: 'cancel', onPress: openWith(unsaved) },
    ],
  );
}
