/*
 * Edits a profile's texts, addresses and collaboration choices in one draft and saves them
 * together. The draft starts from the entity prop, and every field reports its change through
 * edit. Saving reads the stored profile again, works out the edits from three versions, sends
 * them, and then leaves for the entity page. The ticketing panel at the bottom is separate: it
 * keeps its own state and has its own buttons, so Save doesn't cover it.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChipGroup } from '@design/choices/ChipGroup';
import { TextField } from '@design/forms/TextField';
import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { Divider } from '@design/surfaces/Divider';
import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { toggled } from '@/core/values/lists';
import {
  ENTITY_LOOKING_FOR_OPTIONS,
  ENTITY_OPPORTUNITY_STATUSES,
  ENTITY_OPPORTUNITY_TYPE_OPTIONS,
} from '@/domain/entities/entityOpportunities';
import { pickEntityProfileEdits, startEntityProfileDraft } from '@/domain/entities/entityProfileDraft';
import type { PublicEntity, PublicEntityType } from '@/domain/entities/publicEntity';
import { useEdits } from '@/hooks/forms/useEdits';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useInSight } from '@/hooks/shell/useInSight';
import { useReturnToPage } from '@/hooks/shell/useReturnToPage';
import { fetchMyEditableProfile } from '@/services/professional/editableProfile';
import { updateMyClaimedEntityProfile } from '@/services/professional/entityClaims';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { ShotgunConnectPanel } from './ShotgunConnectPanel';

/**
 * Entity types for which the ticketing panel is enabled. For other types the panel is still
 * mounted but gets enabled as false and renders nothing.
 */
const TICKETED_TYPES: readonly PublicEntityType[] = [
  'organizer',
  'promoter',
  'organization',
  'venue',
  'artist',
];

/**
 * Each name is used both as a draft key and as the last part of a translation key, so a new entry
 * needs an editable draft field and a label under entityProfile.editor.
 */
const ADDRESSES = ['websiteUrl', 'instagramUrl', 'avatarUrl', 'coverUrl'] as const;

export function EntityProfileForm({ entity }: { entity: PublicEntity }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const returnToPage = useReturnToPage();
  const isInSight = useInSight();
  // The form holds a draft rather than the entity itself, because some fields have another shape
  // here. Preferred cities, for example, are edited as one text field.
  const { form: draft, hasChanges, change: edit } = useEdits(startEntityProfileDraft(entity));
  const [error, setError] = useState<string>();
  const { running, attempt } = useSingleAttempt<'save'>();
  // Guards against leaving while there are unsaved changes. The returned function lifts the guard,
  // which onSave needs after a successful save.
  const release = useLeaveGuard(hasChanges);

  // Runs as a single attempt named save, and running drives the busy button and the closed screen.
  // Either failed call ends the attempt early with a message above the button, and the draft stays
  // as typed so the user can press Save again.
  const onSave = () =>
    void attempt('save', async () => {
      setError(undefined);
      // Reads the profile again because it may have changed since the form was opened. This
      // happens on each save, so a retry also compares against fresh data.
      const stored = await fetchMyEditableProfile(entity.entityType, entity.id);
      if (!stored.ok) return setError(stored.error.userMessage);
      // Three drafts go in, in this order: what is stored now, what the form was opened with, and
      // what the user has typed. Comparing the last two shows which fields the user touched, and
      // the first shows what has changed elsewhere. If the fresh read succeeds without data, the
      // opened entity stands in for it. The id comes after the spread so that no picked field can
      // replace it.
      const result = await updateMyClaimedEntityProfile({
        ...pickEntityProfileEdits(
          startEntityProfileDraft(stored.data ?? entity),
          startEntityProfileDraft(entity),
          draft,
        ),
        entityId: entity.id,
      });
      if (!result.ok) return setError(result.error.userMessage);

      // Must come before the navigation. The draft still differs from the entity prop after a
      // save, so hasChanges stays true and the guard would otherwise still be on.
      release();
      // The two requests take time, and the user may have moved on to another page meanwhile. In
      // that case the save stands, but the app doesn't navigate.
      if (!isInSight()) return;
      returnToPage({
        pathname: '/entity/[type]/[key]',
        params: { type: entity.entityType, key: entity.id },
      });
    });

  return (
    <Screen
      title={t('entityProfile.edit')}
      eyebrow={entity.name}
      subtitle={t('entityProfile.editor.subtitle')}
      onBack={() => goBackOrHome(router)}
      closed={running !== null}
      footer={
        <>
          <InlineError message={error} />
          <OvActionButton
            label={t('common.save')}
            disabled={!hasChanges}
            busy={running !== null}
            onPress={onSave}
            testID="entity-edit-save"
          />
        </>
      }
      testID="entity-edit"
    >
      <TextField
        multiline
        label={t('entityProfile.editor.bio')}
        value={draft.bio}
        onChangeText={(bio) => edit({ bio })}
        maxLength={2000}
      />
      {ADDRESSES.map((field) => (
        <TextField
          key={field}
          label={t(`entityProfile.editor.${field}`)}
          placeholder="https://"
          inputMode="url"
          autoCapitalize="none"
          autoCorrect={false}
          value={draft[field]}
          onChangeText={(address) => edit({ [field]: address })}
          maxLength={500}
        />
      ))}
      <Divider />
      <SectionHeader
        title={t('entityProfile.editor.collaboration')}
        subtitle={t('entityProfile.editor.collaborationHelp')}
      />
      <ChipGroup
        title={t('entityProfile.editor.status')}
        choices={ENTITY_OPPORTUNITY_STATUSES.map((value) => ({
          value,
          label: t(`entityProfile.editor.availability.${value}`),
        }))}
        value={draft.opportunityStatus}
        onChange={(opportunityStatus) => edit({ opportunityStatus })}
      />
      <ChipGroup
        title={t('entityProfile.lookingFor')}
        choices={ENTITY_LOOKING_FOR_OPTIONS.map((value) => ({
          value,
          label: t(`entityProfile.option.${value}`),
        }))}
        values={draft.lookingFor}
        onToggle={(value) => edit({ lookingFor: toggled(draft.lookingFor, value) })}
      />
      <ChipGroup
        title={t('entityProfile.opportunityTypes')}
        choices={ENTITY_OPPORTUNITY_TYPE_OPTIONS.map((value) => ({
          value,
          label: t(`entityProfile.option.${value}`),
        }))}
        values={draft.opportunityTypes}
        onToggle={(value) => edit({ opportunityTypes: toggled(draft.opportunityTypes, value) })}
      />
      <TextField
        label={t('entityProfile.preferredCities')}
        hint={t('entityProfile.editor.citiesHint')}
        value={draft.cities}
        onChangeText={(cities) => edit({ cities })}
      />
      <TextField
        multiline
        label={t('entityProfile.editor.opportunityDescription')}
        value={draft.opportunityDescription}
        onChangeText={(opportunityDescription) => edit({ opportunityDescription })}
        maxLength={2000}
      />
      <ShotgunConnectPanel enabled={TICKETED_TYPES.includes(entity.entityType)} entityId={entity.id} />
    </Screen>
  );
}
