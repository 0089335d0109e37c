import { Redirect, useRouter } from 'expo-router';
import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { CreateFlowLayout } from '@/components/create/form/CreateFlowLayout';
import { CreateFlowLoading } from '@/components/create/form/CreateFlowLoading';
import { findDetailProblem } from '@/domain/create/canvas/addOns';
import type { CreateDraft } from '@/domain/create/createDraft';
import {
  listWorldCupSceneSteps,
  resolveWorldCupSceneRoute,
  type WorldCupSceneStep,
  type WorldCupSceneType,
} from '@/domain/create/worldCup/sceneConfig';
import {
  findMissingRequirement,
  isRequirementMet,
  listSceneRequirements,
} from '@/domain/create/worldCup/sceneReadiness';
import { useFlowDraft } from '@/hooks/create/flow/useFlowDraft';
import { WORLD_CUP_FLOWS } from '@/hooks/create/flow/worldCupFlows';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { WORLD_CUP_SCENE_FIELDS } from './WorldCupSceneFields';
import { WorldCupScenePreview } from './WorldCupScenePreview';

interface WorldCupSceneScreenProps {
  type: WorldCupSceneType;
  step: WorldCupSceneStep;
}

export function WorldCupSceneScreen({ type, step }: WorldCupSceneScreenProps) {
  const { t } = useAppTranslation();
  const draft = useFlowDraft(WORLD_CUP_FLOWS[type]);
  if (!draft) return <CreateFlowLoading title={t(`create.worldCupScene.scenes.${type}.title`)} />;
  // A link can open a later step before a city is chosen. The later steps need the city, so return to the first step.
  if (step !== 'basics' && !isRequirementMet(draft, 'city'))
    return <Redirect href={resolveWorldCupSceneRoute(type, 'basics')} />;
  // A link can name the details step, which some types don't have.
  if (!listWorldCupSceneSteps(type).includes(step))
    return <Redirect href={resolveWorldCupSceneRoute(type, 'location')} />;
  return step === 'preview' ? (
    <WorldCupScenePreview type={type} draft={draft} />
  ) : (
    <SceneStep type={type} step={step} draft={draft} />
  );
}

function SceneStep({
  type,
  step,
  draft,
}: {
  type: WorldCupSceneType;
  step: Exclude<WorldCupSceneStep, 'preview'>;
  draft: CreateDraft;
}) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const [hasTried, setTried] = useState(false);
  const steps = listWorldCupSceneSteps(type);
  const index = steps.indexOf(step);
  const missing = findMissingRequirement(draft, listSceneRequirements(type, step));
  const shownMissing = hasTried ? missing : null;
  const nextStep = steps[index + 1] ?? 'preview';
  const problem = step === 'details' ? findDetailProblem(draft) : null;

  function edit(patch: Partial<CreateDraft>) {
    setTried(false);
    useCreateFlowStore.getState().updateDraft(patch);
  }

  function goOn() {
    if (missing || problem) return setTried(true);
    if (!draft.venueName.trim() && draft.neighborhood) edit({ venueName: draft.neighborhood });
    return router.push(resolveWorldCupSceneRoute(type, nextStep));
  }

  const Fields = WORLD_CUP_SCENE_FIELDS[step];
  return (
    <CreateFlowLayout
      title={t(`create.worldCupScene.scenes.${type}.title`)}
      subtitle={t(`create.worldCupScene.steps.${step}`)}
      step={index + 1}
      totalSteps={steps.length}
      primaryLabel={
        shownMissing
          ? t(`create.worldCupScene.nextTask.${shownMissing}`)
          : t(nextStep === 'preview' ? 'create.canvas.preview' : 'common.next')
      }
      errorMessage={shownMissing && t(`create.worldCupScene.missing.${shownMissing}`)}
      onPrimaryPress={goOn}
      testID={`world-cup-${step}`}
    >
      <Fields type={type} draft={draft} edit={edit} problem={hasTried ? problem : null} />
    </CreateFlowLayout>
  );
}
