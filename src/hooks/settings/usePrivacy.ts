import { useEffect, useState } from 'react';

import { t } from '@i18n/i18n';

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
  const [underWay, setUnderWay] = useState(0);
  // The screen may have been left and opened again during a save.
  const isSaving = useProfileStore((state) => state.isSavingPrivacy);
  useBlockedUsersCount();

  const change =
    <Value>(apply: (value: Value) => Promise<ProfileMutationResult>) =>
    async (value: Value) => {
      setSyncMessage(undefined);
      setUnderWay((count) => count + 1);
      const { ok } = await apply(value).finally(() => setUnderWay((count) => count - 1));
      const text = t(ok ? 'profile.privacy.updated' : 'profile.privacy.updateFailed');
      // If one of several quick changes fails, keep saying so.
      setSyncMessage((last) => (last?.ok === false ? last : { ok, text }));
    };

  return {
    privacy,
    lastSavedLabel,
    isSyncing: isSaving || underWay > 0,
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
