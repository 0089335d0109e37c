import { TextField } from '@design/forms/TextField';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CreateMatchPicker } from '@/components/create/form/CreateMatchPicker';
import { CreateScheduleFields } from '@/components/create/form/CreateScheduleFields';
import { DraftMediaField } from '@/components/create/form/DraftMediaField';
import { VibeTagsSection } from '@/components/create/form/VibeTagsSection';
import { WatchPlacePicker } from '@/components/create/form/WatchPlacePicker';
import type { CreateDetailField } from '@/domain/create/canvas/addOns';
import { coverFromFile } from '@/domain/create/cover/posterTemplates';
import type { CreateDraft } from '@/domain/create/createDraft';
import { chooseMatch } from '@/domain/create/worldCup/hostCityChoice';
import { WORLD_CUP_SCENES, type WorldCupSceneType } from '@/domain/create/worldCup/sceneConfig';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { HostCityField } from './HostCityField';
import { RsvpDeadlineField } from './RsvpDeadlineField';
import { TeamField } from './TeamField';

interface SceneFieldsProps {
  type: WorldCupSceneType;
  draft: CreateDraft;
  edit: (patch: Partial<CreateDraft>) => void;
  /** Always null before the member tries to continue. */
  problem: CreateDetailField | null;
}

const MAX_DESCRIPTION_LENGTH = 500;

const cityOf = ({ cityKey, city }: CreateDraft) => ({ cityKey, cityName: city });

function SceneBasics({ type, draft, edit }: SceneFieldsProps) {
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

function SceneLocation({ type, draft, edit }: SceneFieldsProps) {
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
        // Another name means another place, so clear the linked place.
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
          hint={
            // Show the hint only if the match sets the time. The optional match of a fan meetup doesn't.
            WORLD_CUP_SCENES[type].requiresMatch && draft.matchId
              ? t('create.worldCupScene.kickoffPrefilled')
              : undefined
          }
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

function SceneDetails({ draft, edit, problem }: SceneFieldsProps) {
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

export const WORLD_CUP_SCENE_FIELDS = {
  basics: SceneBasics,
  location: SceneLocation,
  details: SceneDetails,
};
