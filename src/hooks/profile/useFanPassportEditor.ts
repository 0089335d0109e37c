import { useState } from 'react';

import { PROFILE_SAVE_FAILED_LABEL } from '@i18n/copy/profileStatus';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { mergeEdits } from '@/core/values/edits';
import {
  buildFanPassportSave,
  canSaveEditFanPassport,
  type FanPassportDraft,
  findBadLink,
  readFanPassportDraft,
} from '@/domain/profile/editor/passportDraft';
import type { Profile } from '@/domain/profile/profile';
import { useEdits } from '@/hooks/forms/useEdits';
import { useDiscoveryContextStore } from '@/stores/geography/useDiscoveryContextStore';
import { saveProfileDraft } from '@/stores/profile/saveProfileDraft';
import { showPhotoMessage } from '@/stores/profile/showPhotoMessage';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { showToast } from '@/stores/shell/useAppToastStore';

import { useUsernameAvailability } from './useUsernameAvailability';

const REFUSED_NAMES = ['taken', 'reserved', 'invalid', 'checking'];

export function useFanPassportEditor(profile: Profile) {
  const { t } = useAppTranslation();
  const edits = useEdits(readFanPassportDraft(profile), { scenePassport: mergeEdits });
  const [error, setError] = useState<{ field?: 'websiteUrl' | 'instagramHandle'; message: string }>();
  const [savedTimes, setSavedTimes] = useState(0);
  const isSaving = useProfileStore((state) => state.savingOperation === 'fanPassport');
  const { form: draft } = edits;
  // While a save is running, its changes still count as unsaved, because it may be refused.
  const hasChanges = edits.hasChanges || isSaving;
  const name = useUsernameAvailability(draft.username, profile.fanPassport.username);
  const canSave =
    hasChanges && !isSaving && canSaveEditFanPassport(draft) && !REFUSED_NAMES.includes(name.status);

  function edit(changes: Partial<FanPassportDraft>) {
    setError(undefined);
    edits.change(changes);
  }

  async function save() {
    if (!canSave) return;
    const field = findBadLink(draft);
    if (field) {
      setError({ field, message: t(`profile.fanPassportEdit.invalid.${field}`) });
      return;
    }
    setError(undefined);
    const result = await saveProfileDraft(buildFanPassportSave(profile, draft, edits.edited), 'fanPassport');
    if (!result.ok) {
      setError({ message: result.message ?? t(PROFILE_SAVE_FAILED_LABEL) });
      return;
    }
    // Clear the city that the member was exploring, so that the feed shows the new home city.
    if (edits.edited.location !== undefined)
      useDiscoveryContextStore.getState().setExplorationCity(profile.id, null);
    setSavedTimes((times) => times + 1);
    edits.settle(draft);
    if (result.message) showPhotoMessage(result.message);
    else showToast(t('profile.fanPassportEdit.saved'));
  }

  return { draft, edit, name, error, hasChanges, canSave, isSaving, savedTimes, save };
}

export type FanPassportEditor = ReturnType<typeof useFanPassportEditor>;
