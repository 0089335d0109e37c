import { useEffect, useState } from 'react';

import { t } from '@i18n/i18n';

import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { countBlockedUsers } from '@/services/profile/blockedUsers';
import { onProfileBlockChanged } from '@/services/social/profileEvents';
import * as changes from '@/stores/profile/privacyChanges';
import type { ProfileMutationResult } from '@/stores/profile/saveProfileDraft';
import { useProfileStore } from '@/stores/profile/useProfileStore';

function changeBlockedCount(difference: number) {
  const { profile, applyBlockedUsersCount } = useProfileStore.getState();
  applyBlockedUsersCount(Math.max((profile?.privacy.blockedUsersCount ?? 0) + difference, 0));
}

function useBlockedUsersCount() {
  useEffect(() => {
    let isShown = true;
    void countBlockedUsers().then((count) => {
      if (isShown && count.ok) useProfileStore.getState().applyBlockedUsersCount(count.data);
    });
    const stop = onProfileBlockChanged(({ isBlocked }) => changeBlockedCount(isBlocked ? 1 : -1));
    return () => {
      isShown = false;
      stop();
    };
  }, []);
}

export function usePrivacy() {
  const privacy = useProfileStore((state) => state.profile?.privacy);
  const lastSavedLabel = useProfileStore((state) => state.lastSavedLabel);
  const [syncMessage, setSyncMessage] = useState<{ ok: boolean; text: string }>();
  const { running, attempt } = useSingleAttempt();
  // The screen may have been left and opened again during a save, which could arrive after a newer one.
  const isSaving = useProfileStore((state) => state.isSavingPrivacy);
  useBlockedUsersCount();

  const change =
    <Value>(apply: (value: Value) => Promise<ProfileMutationResult>) =>
    (value: Value) =>
      attempt('change', async () => {
        setSyncMessage(undefined);
        const { ok } = await apply(value);
        setSyncMessage({ ok, text: t(ok ? 'profile.privacy.updated' : 'profile.privacy.updateFailed') });
      });

  return {
    privacy,
    lastSavedLabel,
    isSyncing: isSaving || running !== null,
    syncMessage,
    setProfileVisibility: change(changes.applyProfileVisibilityChange),
    setSocialGraphAudience: change(changes.applySocialGraphAudienceChange),
    setDirectMessageAudience: change(changes.applyDirectMessageAudienceChange),
    toggleFanEnergy: change(changes.applyFanEnergyChange),
    toggleDiscoverable: change(changes.applyDiscoverableChange),
    toggleContactDiscoverable: change(changes.applyContactDiscoverableChange),
    toggleShowCity: change(changes.applyShowCityChange),
    toggleShowLinks: change(changes.applyShowLinksChange),
  };
}
