import { t } from '@i18n/i18n';

import type { CreateDraft } from '@/domain/create/createDraft';
import { selectUnsavedEdits } from '@/domain/create/createFlow';
import { canvasModeForEditingEvent } from '@/domain/create/editableEvents';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { nameOwnEvent } from '@/domain/create/untitledEvent';
import { showAppAlert } from '@/platform/feedback/alerts';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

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
