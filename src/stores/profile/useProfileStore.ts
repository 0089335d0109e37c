/*
 * Keeps the user's profile in memory and joins three parts into one store: the profile loader, the
 * loader for events media and the setters for single fields. Both loaders receive this store's
 * `get` and `set`, so they read and write the same state as the setters. The setters go through
 * `edit`, which merges a patch into the current profile; `saveProfileLocally` then writes the
 * merged profile to the device. Logging out resets the state in memory and removes the device's
 * copy.
 */
import { create } from 'zustand';
import { shallow } from 'zustand/shallow';

import { BACKEND_PENDING_SAVE_LABEL } from '@i18n/copy/profileStatus';

import { invalidateCache } from '@/core/cache/appDataCache';
import { buildUserBootstrapCacheKey } from '@/core/cache/cacheKeys';
import { captureAccount } from '@/core/session/account';
import type { FanPassport, Profile, ProfilePrivacy } from '@/domain/profile/profile';
import type { TravelModeState } from '@/domain/travel/travelModeState';

import { createEventsMediaLoader, type EventsMediaOptions } from './eventsMediaLoader';
import { removeProfileDeviceCopy, writeProfileDeviceCopy } from './profileDeviceCopy';
import { createProfileLoader } from './profileLoader';
import { type ProfileState, SIGNED_OUT_PROFILE_STATE } from './profileState';

/** The setters change only memory. Callers must save the change. */
type ProfileActions = {
  /** Loads the profile through the cache. Use it when a screen opens. */
  loadProfile: () => Promise<void>;
  /** Loads the profile from the backend. Use it after a write. */
  reloadProfile: () => Promise<void>;
  /** Reloads only the profile, without its lists. The current profile stays visible meanwhile. */
  refreshProfile: () => Promise<void>;
  reloadProfileEventsMedia: (options?: EventsMediaOptions) => Promise<void>;
  saveProfileLocally: () => Promise<void>;
  clearProfileOnLogout: () => Promise<void>;
  updateProfile: (patch: Partial<Profile>) => void;
  updateFanPassport: (patch: Partial<FanPassport>) => void;
  applyFollowingCount: (count: number) => void;
  applyBlockedUsersCount: (count: number) => void;
  setTravelMode: (travelMode: TravelModeState) => void;
  toggleTravelMode: () => void;
  setPrivacyMode: (visibility: ProfilePrivacy['profileVisibility']) => void;
  setSocialGraphAudience: (audience: ProfilePrivacy['socialGraphAudience']) => void;
  setDirectMessageAudience: (audience: ProfilePrivacy['directMessageAudience']) => void;
  setDiscoverable: (isDiscoverable: boolean) => void;
  setContactDiscoverable: (isContactDiscoverable: boolean) => void;
  setFanEnergyEnabled: (enabled: boolean) => void;
  setShowCity: (showCity: boolean) => void;
  setShowLinks: (showLinks: boolean) => void;
};

export const useProfileStore = create<ProfileState & ProfileActions>((set, get) => {
  const eventsMedia = createEventsMediaLoader({ get, set });

  // Without a profile, `next` equals `profile`, so the edit is silently dropped. A patch that
  // leaves every top-level field identical is dropped too, and subscribers aren't notified. The
  // comparison goes one level deep, so a rebuilt nested object counts as a change even if its
  // contents are equal.
  function edit(change: (profile: Profile) => Partial<Profile>): void {
    const { profile } = get();
    const next = profile && { ...profile, ...change(profile) };
    if (!shallow(next, profile)) set({ profile: next });
  }

  // Copies the current privacy first, because `edit` replaces top-level fields whole: a bare patch
  // would lose the other privacy settings.
  function editPrivacy(patch: Partial<ProfilePrivacy>): void {
    edit(({ privacy }) => ({ privacy: { ...privacy, ...patch } }));
  }

  return {
    ...SIGNED_OUT_PROFILE_STATE,
    // `loadProfile` and `reloadProfile` also reload the profile's lists.
    ...createProfileLoader({ get, set }, () => void eventsMedia.reload({ background: true })),
    reloadProfileEventsMedia: eventsMedia.reload,

    async saveProfileLocally() {
      const { profile } = get();
      const account = captureAccount();
      // The account is captured before the write because the user can sign out while it runs.
      // After a failed write or a change of account, the flags stay as they are.
      if (profile && (await writeProfileDeviceCopy(profile)) && account.isCurrent()) {
        set({ hasUnsavedChanges: false, lastSavedLabel: BACKEND_PENDING_SAVE_LABEL });
      }
    },

    async clearProfileOnLogout() {
      // The media loader can write to this store, so it is cancelled before the reset. The memory
      // is cleared before the slower removal from the device, so screens don't wait for it.
      eventsMedia.cancel();
      set(SIGNED_OUT_PROFILE_STATE);
      await removeProfileDeviceCopy();
    },

    // A nested object in the patch replaces the old one whole, so pass a complete `privacy`, or
    // use the setters below.
    updateProfile: (patch) => edit(() => patch),
    updateFanPassport: (patch) => edit(({ fanPassport }) => ({ fanPassport: { ...fanPassport, ...patch } })),
    applyFollowingCount(followingCount) {
      const { profile } = get();
      // An unchanged count must not drop the cache entry: 12 after 12 does nothing, while 13 after
      // 12 updates the profile and invalidates the entry.
      if (!profile || profile.followingCount === followingCount) return;
      edit(() => ({ followingCount }));
      // Otherwise, the profile screen would show the old count from the cache.
      invalidateCache(buildUserBootstrapCacheKey(profile.id, 'profile'));
    },
    applyBlockedUsersCount: (blockedUsersCount) => editPrivacy({ blockedUsersCount }),
    setTravelMode: (travelMode) => edit(() => ({ travelMode })),
    toggleTravelMode: () =>
      edit(({ travelMode }) => ({ travelMode: { ...travelMode, isActive: !travelMode.isActive } })),
    setPrivacyMode: (profileVisibility) => editPrivacy({ profileVisibility }),
    setSocialGraphAudience: (socialGraphAudience) => editPrivacy({ socialGraphAudience }),
    setDirectMessageAudience: (directMessageAudience) => editPrivacy({ directMessageAudience }),
    setDiscoverable: (isDiscoverable) => editPrivacy({ isDiscoverable }),
    setContactDiscoverable: (isContactDiscoverable) => editPrivacy({ isContactDiscoverable }),
    // `fanEnergy` lies two levels down, so both levels are copied. Otherwise its other fields, or
    // the rest of the privacy settings, would be lost.
    setFanEnergyEnabled: (enabled) =>
      edit(({ privacy }) => ({ privacy: { ...privacy, fanEnergy: { ...privacy.fanEnergy, enabled } } })),
    setShowCity: (showCity) => editPrivacy({ showCity }),
    setShowLinks: (showLinks) => editPrivacy({ showLinks }),
  };
});
