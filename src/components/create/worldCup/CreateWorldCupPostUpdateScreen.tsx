import { TextField } from '@design/forms/TextField';
import { GENERAL_CREATE_COPY as COPY } from '@i18n/copy/create';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CreateFlowLayout } from '@/components/create/form/CreateFlowLayout';
import { CreateFlowLoading } from '@/components/create/form/CreateFlowLoading';
import { CreateLinkedEventSection } from '@/components/create/form/CreateLinkedEventSection';
import { DraftMediaField } from '@/components/create/form/DraftMediaField';
import type { CreateDraft } from '@/domain/create/createDraft';
import { POST_UPDATE_MAX_LENGTH } from '@/domain/create/publish/postUpdate';
import { useFlowDraft } from '@/hooks/create/flow/useFlowDraft';
import { usePostUpdatePublish } from '@/hooks/create/flow/usePostUpdatePublish';
import { WORLD_CUP_FLOWS } from '@/hooks/create/flow/worldCupFlows';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { HostCityField } from './HostCityField';
import { TeamField } from './TeamField';

export function CreateWorldCupPostUpdateScreen() {
  const { t } = useAppTranslation();
  const draft = useFlowDraft(WORLD_CUP_FLOWS.post_update);
  const { publishAsPerson, isPublishing, error, clearError } = usePostUpdatePublish();
  const title = t('create.worldCupScene.postUpdate.title');
  if (!draft) return <CreateFlowLoading title={title} />;

  function edit(patch: Partial<CreateDraft>) {
    clearError();
    useCreateFlowStore.getState().updateDraft(patch);
  }

  return (
    <CreateFlowLayout
      title={title}
      subtitle={t('create.worldCupScene.postUpdate.subtitle')}
      primaryLabel={t('create.postUpdate.post')}
      isBusy={isPublishing}
      errorMessage={error}
      onPrimaryPress={() => publishAsPerson(draft)}
      testID="world-cup-post-update"
    >
      <HostCityField draft={draft} onChange={edit} />
      <TextField
        multiline
        showCount
        label={COPY.postUpdateBodySection}
        maxLength={POST_UPDATE_MAX_LENGTH}
        value={draft.description}
        onChangeText={(description) => edit({ description })}
        testID="post-update-text"
      />
      <DraftMediaField draft={draft} onChange={edit} />
      <TeamField teamCode={draft.worldCupTeamCode} onChange={edit} />
      <CreateLinkedEventSection
        inCity={{ cityKey: draft.cityKey, cityName: draft.city }}
        linkedEventId={draft.linkedEventId}
        onSelectLinkedEvent={(linkedEventId) => edit({ linkedEventId })}
      />
    </CreateFlowLayout>
  );
}
