import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { DraftPreviewCard } from '@/components/create/canvas/DraftPreviewCard';
import { CreateFlowLayout } from '@/components/create/form/CreateFlowLayout';
import { DraftVisibilityField } from '@/components/create/form/DraftVisibilityField';
import type { CreateDraft } from '@/domain/create/createDraft';
import { listWorldCupSceneSteps, type WorldCupSceneType } from '@/domain/create/worldCup/sceneConfig';
import {
  findMissingRequirement,
  isRequirementMet,
  listSceneRequirements,
} from '@/domain/create/worldCup/sceneReadiness';
import { useFlowPublish } from '@/hooks/create/flow/useFlowPublish';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

interface WorldCupScenePreviewProps {
  type: WorldCupSceneType;
  draft: CreateDraft;
}

export function WorldCupScenePreview({ type, draft }: WorldCupScenePreviewProps) {
  const { t } = useAppTranslation();
  const { error, isBusy, publish, save } = useFlowPublish();
  const steps = listWorldCupSceneSteps(type);
  const requirements = listSceneRequirements(type, 'preview');
  const missing = findMissingRequirement(draft, requirements);
  const isWatchParty = type === 'watch_party';

  return (
    <CreateFlowLayout
      title={t(`create.worldCupScene.scenes.${type}.title`)}
      subtitle={t('create.worldCupScene.steps.preview')}
      step={steps.length}
      totalSteps={steps.length}
      primaryLabel={
        missing
          ? t(`create.worldCupScene.nextTask.${missing}`)
          : t(isBusy ? 'create.flow.publishing' : `create.worldCupScene.scenes.${type}.publish`)
      }
      isBusy={isBusy}
      errorMessage={missing ? t(`create.worldCupScene.missing.${missing}`) : error}
      onPrimaryPress={() => !missing && publish()}
      secondary={
        isWatchParty && !missing
          ? { label: t('create.flow.saveDraft'), onPress: save, testID: 'world-cup-save-draft' }
          : undefined
      }
      testID="world-cup-preview"
    >
      <DraftPreviewCard draft={draft} />
      {isWatchParty && (
        <ListGroup title={t('create.worldCupScene.beforePublish')}>
          {requirements.map((requirement) => (
            <ListRow
              key={requirement}
              icon={isRequirementMet(draft, requirement) ? 'checkmark-circle' : 'ellipse-outline'}
              title={t(`create.worldCupScene.checklist.${requirement}`)}
            />
          ))}
        </ListGroup>
      )}
      <DraftVisibilityField
        value={draft.visibility}
        onChange={(visibility) => useCreateFlowStore.getState().updateDraft({ visibility })}
      />
    </CreateFlowLayout>
  );
}
