import { Redirect, useRouter } from 'expo-router';
import { useState } from 'react';

import { TextField } from '@design/forms/TextField';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CreateFlowLayout } from '@/components/create/form/CreateFlowLayout';
import { CreateFlowLoading } from '@/components/create/form/CreateFlowLoading';
import { CreateMatchPicker } from '@/components/create/form/CreateMatchPicker';
import { CreateScheduleFields } from '@/components/create/form/CreateScheduleFields';
import { DraftMediaField } from '@/components/create/form/DraftMediaField';
import { VibeTagsSection } from '@/components/create/form/VibeTagsSection';
import { WatchPlacePicker } from '@/components/create/form/WatchPlacePicker';
import { type CreateDetailField, findDetailProblem } from '@/domain/create/canvas/addOns';
import { coverFromFile } from '@/domain/create/cover/posterTemplates';
import type { CreateDraft } from '@/domain/create/createDraft';
import { chooseMatch } from '@/domain/create/worldCup/hostCityChoice';
import {
  listWorldCupSceneSteps,
  resolveWorldCupSceneRoute,
  WORLD_CUP_SCENES,
  type WorldCupSceneStep,
  type WorldCupSceneType,
} from '@/domain/create/worldCup/sceneConfig';
import {
  findMissingRequirement,
  isRequirementMet,
  listSceneRequirements,
} from '@/domain/create/worldCup/sceneReadiness';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { useFlowDraft } from '@/hooks/create/flow/useFlowDraft';
import { WORLD_CUP_FLOWS } from '@/hooks/create/flow/worldCupFlows';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { HostCityField } from './HostCityField';
import { RsvpDeadlineField } from './RsvpDeadlineField';
import { TeamField } from './TeamField';
import { WorldCupScenePreview } from './WorldCupScenePreview';

interface WorldCupSceneScreenProps {
  type: WorldCupSceneType;
  step: WorldCupSceneStep;
}

interface StepProps {
  type: WorldCupSceneType;
  draft: CreateDraft;
  edit: (patch: Partial<CreateDraft>) => void;
  /** The extra that cannot be published as it stands, once the member has tried to go on. */
  problem: CreateDetailField | null;
}

const MAX_DESCRIPTION_LENGTH = 500;

/** One step of making an event of the tournament. */
export function WorldCupSceneScreen({ type, step }: WorldCupSceneScreenProps) {
  const { t } = useAppTranslation();
  const draft = useFlowDraft(WORLD_CUP_FLOWS[type]);
  if (!draft) return <CreateFlowLoading title={t(`create.worldCupScene.scenes.${type}.title`)} />;
  // A link can open a later step before there is a city whose places it could offer.
  if (step !== 'basics' && !isRequirementMet(draft, 'city'))
    return <Redirect href={resolveWorldCupSceneRoute(type, 'basics')} />;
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
  const problem = step === 'details' ? findDetailProblem(draft) : null;

  function edit(patch: Partial<CreateDraft>) {
    setTried(false);
    useCreateFlowStore.getState().updateDraft(patch);
  }

  function goOn() {
    if (missing || problem) return setTried(true);
    // An area alone is where people meet.
    if (!draft.venueName.trim() && draft.neighborhood) edit({ venueName: draft.neighborhood });
    return router.push(resolveWorldCupSceneRoute(type, steps[index + 1] ?? 'preview'));
  }

  const Body = { basics: SceneBasics, location: SceneLocation, details: SceneDetails }[step];
  return (
    <CreateFlowLayout
      title={t(`create.worldCupScene.scenes.${type}.title`)}
      subtitle={t(`create.worldCupScene.steps.${step}`)}
      step={index + 1}
      totalSteps={steps.length}
      errorMessage={hasTried && missing ? t(`create.worldCupScene.missing.${missing}`) : null}
      onPrimaryPress={goOn}
      testID={`world-cup-${step}`}
    >
      <Body type={type} draft={draft} edit={edit} problem={hasTried ? problem : null} />
    </CreateFlowLayout>
  );
}

const cityOf = ({ cityKey, city }: CreateDraft) => ({ cityKey, cityName: city });

function SceneBasics({ type, draft, edit }: StepProps) {
  const { t } = useAppTranslation();
  return (
    <>
      <TextField
        label={t('create.worldCupScene.titleLabel')}
        value={draft.title}
        onChangeText={(title) => edit({ title })}
        maxLength={80}
        testID="world-cup-title"
      />
      <TextField
        multiline
        showCount
        label={t('create.worldCupScene.description')}
        value={draft.description}
        onChangeText={(description) => edit({ description })}
        maxLength={MAX_DESCRIPTION_LENGTH}
        testID="world-cup-description"
      />
      <HostCityField draft={draft} onChange={edit} />
      <TeamField teamCode={draft.worldCupTeamCode} onChange={edit} />
      {WORLD_CUP_SCENES[type].requiresMatch && (
        <CreateMatchPicker
          city={cityOf(draft)}
          selectedMatchId={draft.matchId}
          onSelectMatch={(match) => edit(chooseMatch(draft, match))}
        />
      )}
    </>
  );
}

function SceneLocation({ type, draft, edit }: StepProps) {
  const { t } = useAppTranslation();
  const { locationMode, isCompact } = WORLD_CUP_SCENES[type];
  return (
    <>
      {locationMode === 'watch_place' && (
        <WatchPlacePicker
          city={cityOf(draft)}
          title={t('create.worldCupScene.watchPlaces', {
            city: localizeStoredCityName(draft.city, draft.cityKey),
          })}
          selectedPlaceId={draft.watchPlaceId}
          selectedName={draft.venueName}
          onSelectPlace={(place) =>
            edit(place ? { watchPlaceId: place.id, venueName: place.name } : { watchPlaceId: undefined })
          }
        />
      )}
      <TextField
        label={t(`create.worldCupScene.${locationMode === 'watch_place' ? 'venueLabel' : 'spotLabel'}`)}
        hint={locationMode === 'watch_place' ? t('create.worldCupScene.venueHint') : undefined}
        value={draft.venueName}
        // Another name is another place.
        onChangeText={(venueName) => edit({ venueName, watchPlaceId: undefined })}
        maxLength={120}
        testID="world-cup-venue"
      />
      <TextField
        label={t('create.worldCupScene.areaLabel')}
        value={draft.neighborhood ?? ''}
        onChangeText={(neighborhood) => edit({ neighborhood })}
        maxLength={120}
        testID="world-cup-area"
      />
      {isCompact && (
        <CreateScheduleFields
          draft={draft}
          hint={draft.matchId ? t('create.worldCupScene.kickoffPrefilled') : undefined}
          onChange={edit}
        />
      )}
      {type === 'fan_meetup' && (
        <CreateMatchPicker
          isOptional
          city={cityOf(draft)}
          selectedMatchId={draft.matchId}
          onSelectMatch={(match) => edit({ matchId: match?.id })}
        />
      )}
    </>
  );
}

function SceneDetails({ draft, edit, problem }: StepProps) {
  const { t } = useAppTranslation();
  const errorOf = (field: CreateDetailField) =>
    problem === field ? t(`create.canvas.fieldErrors.${field}`) : undefined;
  return (
    <>
      <CreateScheduleFields draft={draft} onChange={edit} />
      <TextField
        label={t('create.worldCupScene.capacity')}
        value={draft.eventCapacity ?? ''}
        onChangeText={(eventCapacity) => edit({ eventCapacity })}
        error={errorOf('eventCapacity')}
        inputMode="numeric"
        maxLength={6}
        testID="world-cup-capacity"
      />
      <TextField
        label={t('create.worldCupScene.cost')}
        value={draft.eventCost ?? ''}
        onChangeText={(eventCost) => edit({ eventCost })}
        maxLength={80}
        testID="world-cup-cost"
      />
      <RsvpDeadlineField draft={draft} error={errorOf('rsvpDeadline')} onChange={edit} />
      <TextField
        multiline
        label={t('create.worldCupScene.notes')}
        value={draft.hostNotes ?? ''}
        onChangeText={(hostNotes) => edit({ hostNotes })}
        maxLength={MAX_DESCRIPTION_LENGTH}
        testID="world-cup-notes"
      />
      <VibeTagsSection
        category={draft.category}
        selectedTags={draft.vibeTags}
        onToggle={useCreateFlowStore.getState().toggleVibe}
      />
      <DraftMediaField
        draft={draft}
        onChange={({ mediaUrl, mediaType }) => edit(coverFromFile({ uri: mediaUrl, mediaType }))}
      />
    </>
  );
}
