/*
 * Runs the last step of the general create flow: it shows the draft as a card, lets the member set
 * who can see it, and then publishes it or saves it as a draft. Publishing, saving, the busy state
 * and the error all come from `useFlowPublish`.
 */
import { useAppTranslation } from '@i18n/useAppTranslation';

import { DraftPreviewCard } from '@/components/create/canvas/DraftPreviewCard';
import { CreateFlowLayout } from '@/components/create/form/CreateFlowLayout';
import { CreateFlowLoading } from '@/components/create/form/CreateFlowLoading';
import { DraftVisibilityField } from '@/components/create/form/DraftVisibilityField';
import { GENERAL_CREATE_FLOW_TOTAL_STEPS } from '@/domain/create/createRoutes';
import { EVENT_FLOW } from '@/hooks/create/flow/eventFlow';
import { useFlowDraft } from '@/hooks/create/flow/useFlowDraft';
import { useFlowPublish } from '@/hooks/create/flow/useFlowPublish';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

export function CreatePreviewScreen() {
  const { t } = useAppTranslation();
  const draft = useFlowDraft(EVENT_FLOW);
  // Called before the check for a draft, because hooks can't follow a return that is taken only on
  // some renders.
  const { error, isBusy, publish, save } = useFlowPublish();
  if (!draft) return <CreateFlowLoading title={t('create.flow.previewTitle')} />;
  // The step equals the total, so this stays the last step if the number of steps changes. A new
  // visibility goes straight to the store and comes back through `useFlowDraft`.
  return (
    <CreateFlowLayout
      title={t('create.flow.previewTitle')}
      subtitle={t('create.flow.previewSubtitle')}
      step={GENERAL_CREATE_FLOW_TOTAL_STEPS}
      totalSteps={GENERAL_CREATE_FLOW_TOTAL_STEPS}
      primaryLabel={t(isBusy ? 'create.flow.publishing' : 'create.flow.publish')}
      isBusy={isBusy}
      errorMessage={error}
      onPrimaryPress={publish}
      secondary={{ label: t('create.flow.saveDraft'), onPress: save, testID: 'create-preview-save-draft' }}
      testID="create-preview"
    >
      <DraftPreviewCard draft={draft} />
      <DraftVisibilityField
        value={draft.visibility}
        onChange={(visibility) => useCreateFlowStore.getState().updateDraft({ visibility })}
      />
    </CreateFlowLayout>
  );
}
