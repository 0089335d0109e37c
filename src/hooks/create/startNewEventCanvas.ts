import { t } from '@i18n/i18n';

import { selectUnfinishedEvent } from '@/domain/create/createFlow';
import { showAppAlert } from '@/platform/feedback/alerts';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

export async function startNewEventCanvas(openCanvas: () => void): Promise<void> {
  const { hydrate, beginCreateCanvas, resumeUnfinishedEvent, replaceUnfinishedEvent } =
    useCreateFlowStore.getState();
  await hydrate();
  const openAfter = (prepareDraft: () => void) => () => {
    prepareDraft();
    openCanvas();
  };

  const unfinished = selectUnfinishedEvent(useCreateFlowStore.getState());
  if (!unfinished) {
    openAfter(() => beginCreateCanvas('CREATE_NEW'))();
    return;
  }
  const title = unfinished.title.trim();
  showAppAlert(
    t('create.resumeDraft.title'),
    title ? t('create.resumeDraft.bodyWithTitle', { title }) : t('create.resumeDraft.body'),
    [
      {
        text: t('create.resumeDraft.startNew'),
        style: 'destructive',
        onPress: openAfter(replaceUnfinishedEvent),
      },
      { text: t('create.resumeDraft.continue'), style: 'cancel', onPress: openAfter(resumeUnfinishedEvent) },
    ],
  );
}
