import { BACKEND_PENDING_SAVE_LABEL, PROFILE_SYNCED_LABEL } from '@i18n/copy/profileStatus';

import { createEmitter } from '@/core/async/emitter';
import { startLoadingWatchdog } from '@/core/async/loadingWatchdog';
import { createKeyedQueue } from '@/core/async/queue';
import type { BackendResult } from '@/core/backend/result';
import { invalidateCache, setCached } from '@/core/cache/appDataCache';
import { buildUserBootstrapCacheKey, CACHE_TTL } from '@/core/cache/cacheKeys';
import { captureAccount, resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { captureError } from '@/core/telemetry/captureError';
import { keepSame } from '@/core/values/edits';
import type { Profile } from '@/domain/profile/profile';
import {
  mergeBackendProfileWithOnboardingFallback,
  withRetainedLocalState,
} from '@/domain/profile/profileRetention';
import { ensureProfileUserShape } from '@/domain/profile/profileShape';

import {
  alignOnboardingWithProfile,
  buildNewProfile,
  buildOnboardingProfileSnapshot,
  fetchProfilePassportFromBackend,
  readOwnProfile,
} from './ownProfileSource';
import { readPersistedProfileFromStorage, writeProfileDeviceCopy } from './profileDeviceCopy';
import { GUEST_LABEL, mayHaveOldPrivacy, type ProfileStateApi } from './profileState';

type Scope = { userId: string; isCurrent: () => boolean; privacyChanges: number };
type ProfileRead = BackendResult<Profile | null>;

const NO_DATA_LABEL = 'No backend profile data';

const backendProfiles = createEmitter<Profile | null>();

export const onBackendProfileLoaded = backendProfiles.subscribe;

/** Decides which profile the member sees: the backend's, the device's copy, or one built from onboarding answers. */
export function createProfileLoader({ get, set }: ProfileStateApi, loadEventsMedia: () => void) {
  // Use a separate queue for each sign-in, so that a read that never ends can't block the next account.
  const queue = createKeyedQueue();

  function getShownProfile({ userId }: Scope): Profile | null {
    const { profile } = get();
    return profile?.id === userId ? profile : null;
  }

  function resolveProfile(scope: Scope, chosen: Profile): Profile {
    const merged = mergeBackendProfileWithOnboardingFallback(
      ensureProfileUserShape(chosen),
      buildOnboardingProfileSnapshot(scope.userId),
    );
    return withRetainedLocalState(
      merged,
      getShownProfile(scope),
      mayHaveOldPrivacy(get(), scope.privacyChanges),
    );
  }

  async function finishLoad(scope: Scope, read: ProfileRead, labelWithoutData: string): Promise<void> {
    const fetched = read.ok ? read.data : null;
    const shown = getShownProfile(scope);
    const profile = read.ok
      ? resolveProfile(scope, fetched ?? shown ?? buildNewProfile(scope.userId))
      : shown;

    set({
      profile,
      isLoading: false,
      eventsMediaLoaded: profile === null,
      lastSavedLabel: fetched ? PROFILE_SYNCED_LABEL : labelWithoutData,
    });
    alignOnboardingWithProfile(profile);
    if (profile) loadEventsMedia();
    if (profile && fetched) await writeProfileDeviceCopy(profile);
  }

  function applyBackgroundRefresh(scope: Scope, read: ProfileRead): void {
    // This answer may be from before a save that is under way. The save itself then reads the profile again.
    if (!read.ok || !read.data || !scope.isCurrent() || get().isSaving) return;
    const profile = keepSame(get().profile ?? undefined, resolveProfile(scope, read.data));
    set({ profile, lastSavedLabel: PROFILE_SYNCED_LABEL });
    void writeProfileDeviceCopy(profile);
  }

  /** Returns the label to use if the backend returns no profile. */
  async function showLocalPreview(scope: Scope): Promise<string> {
    const deviceCopy = await readPersistedProfileFromStorage();
    if (!deviceCopy) return NO_DATA_LABEL;
    if (scope.isCurrent() && !getShownProfile(scope))
      set({ profile: deviceCopy, lastSavedLabel: BACKEND_PENDING_SAVE_LABEL });
    return BACKEND_PENDING_SAVE_LABEL;
  }

  async function load(scope: Scope): Promise<void> {
    set({ isLoading: true, eventsMediaLoaded: false });
    const localLabel = await showLocalPreview(scope);
    if (!scope.isCurrent()) return;

    const read = await readOwnProfile(scope.userId, {
      onBackgroundRefresh: (result) => applyBackgroundRefresh(scope, result),
    });
    if (!scope.isCurrent()) return;

    if (!get().isSaving) set({ hasUnsavedChanges: false });
    // A save that has begun meanwhile reads the profile again. This answer may be from before it.
    const newest = read.ok && get().isSaving ? { ...read, data: getShownProfile(scope) } : read;
    await finishLoad(scope, newest, localLabel);
    if (read.ok && scope.isCurrent()) backendProfiles.emit(read.data);
  }

  async function reload(scope: Scope): Promise<void> {
    set({
      isLoading: getShownProfile(scope) === null,
      eventsMediaLoaded: false,
      reloads: get().reloads + 1,
    });
    invalidateCache(buildUserBootstrapCacheKey(scope.userId, 'profile'));
    await showLocalPreview(scope);
    if (!scope.isCurrent()) return;

    const read = await fetchProfilePassportFromBackend(getShownProfile(scope), scope.userId);
    const { profile, lastSavedLabel } = get();
    if (scope.isCurrent()) await finishLoad(scope, read, profile ? lastSavedLabel : NO_DATA_LABEL);
  }

  async function refresh(scope: Scope): Promise<void> {
    const shown = getShownProfile(scope);
    if (!shown) return;
    const read = await fetchProfilePassportFromBackend(shown, scope.userId);
    // Update the cache too. Otherwise, the profile screen would show an older profile from it.
    if (read.ok && read.data && scope.isCurrent())
      setCached(buildUserBootstrapCacheKey(scope.userId, 'profile'), read, CACHE_TTL.profile);
    applyBackgroundRefresh(scope, read);
  }

  async function enqueue(task: (scope: Scope) => Promise<void>, source: string): Promise<void> {
    const { generation, isCurrent } = captureAccount();
    const userId = resolveAuthSessionUserIdFromStore();
    if (!userId) return set({ isLoading: false, eventsMediaLoaded: true, lastSavedLabel: GUEST_LABEL });

    await queue.run(String(generation), async () => {
      if (!isCurrent()) return;
      const stopWatchdog = startLoadingWatchdog(() => {
        if (isCurrent()) set({ isLoading: false });
      });
      try {
        await task({ userId, isCurrent, privacyChanges: get().privacyChanges });
      } catch (error) {
        captureError(error, { feature: 'profile', source });
        if (isCurrent()) set({ isLoading: false, eventsMediaLoaded: true });
      } finally {
        stopWatchdog();
      }
    });
  }

  return {
    loadProfile: () => enqueue(load, 'profile.load'),
    reloadProfile: () => enqueue(reload, 'profile.reload'),
    refreshProfile: () => enqueue(refresh, 'profile.refresh'),
  };
}
