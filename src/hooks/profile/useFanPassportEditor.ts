import { useState } from 'react';

import { PROFILE_SAVE_FAILED_LABEL } from '@i18n/copy/profileStatus';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  buildFanPassportSave,
  canSaveEditFanPassport,
  type FanPassportDraft,
  findBadLink,
  readFanPassportDraft,
} from '@/domain/profile/editor/passportDraft';
import type { Profile } from '@/domain/profile/profile';
import { saveProfileDraft } from '@/stores/profile/saveProfileDraft';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { showToast } from '@/stores/shell/useAppToastStore';

import { useUsernameAvailability } from './useUsernameAvailability';

const REFUSED_NAMES = ['taken', 'reserved', 'invalid', 'checking'];

/** Holds what was edited, over the profile as it stands. Edits made during a save, or refused by it, stay. */
export function useFanPassportEditor(profile: Profile) {
  const { t } = useAppTranslation();
  const [edits, setEdits] = useState<Partial<FanPassportDraft>>({});
  const [error, setError] = useState<{ field?: 'websiteUrl' | 'instagramHandle'; message: string }>();
  const [savedTimes, setSavedTimes] = useState(0);
  const isSaving = useProfileStore((state) => state.savingOperation === 'fanPassport');
  const draft = { ...readFanPassportDraft(profile), ...edits };
  const name = useUsernameAvailability(draft.username, profile.fanPassport.username);
  const hasChanges = Object.keys(edits).length > 0;
  const canSave =
    hasChanges && !isSaving && canSaveEditFanPassport(draft) && !REFUSED_NAMES.includes(name.status);

  function edit(changes: Partial<FanPassportDraft>) {
    setError(undefined);
    setEdits((last) => ({ ...last, ...changes }));
  }

  async function save() {
    if (!canSave) return;
    const field = findBadLink(draft);
    if (field) {
      setError({ field, message: t(`profile.fanPassportEdit.invalid.${field}`) });
      return;
    }
    setError(undefined);
    const result = await saveProfileDraft(
      buildFanPassportSave(profile, draft, edits.location !== undefined),
      'fanPassport',
    );
    if (!result.ok) {
      setError({ message: translateKnownCopy(result.message || PROFILE_SAVE_FAILED_LABEL, t) });
      return;
    }
    setSavedTimes((times) => times + 1);
    setEdits((latest) =>
      Object.fromEntries(
        Object.entries(latest).filter(
          ([key, value]) => !(key in edits) || !Object.is(edits[key as keyof FanPassportDraft], value),
        ),
      ),
    );
    showToast(result.message ? translateKnownCopy(result.message, t) : t('profile.fanPassportEdit.saved'));
  }

  return { draft, edit, name, error, hasChanges, canSave, isSaving, savedTimes, save };
}

export type FanPassportEditor = ReturnType<typeof useFanPassportEditor>;
