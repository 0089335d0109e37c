import { featureFlags } from '@config/featureFlags';

import type { BackendResult } from '@/core/backend/result';
import { type CacheOptions, getOrFetch } from '@/core/cache/appDataCache';
import { buildUserBootstrapCacheKey, CACHE_TTL } from '@/core/cache/cacheKeys';
import { getAuthSession } from '@/core/session/sessionStore';
import { onboardingStateHasFanPassportSelections } from '@/domain/onboarding/onboardingProfileMerge';
import type { Profile } from '@/domain/profile/profile';
import { buildProfileFromOnboardingState } from '@/domain/profile/profileFromOnboarding';
import { getQaGuestHomeCity } from '@/domain/profile/qaGuestHomeCities';
import { listProfileWorldCupTeamPreferences } from '@/domain/sports/preferences/profileWorldCupTeams';
import { buildWorldCupFieldsInputFromProfile } from '@/domain/sports/preferences/teamPreference';
import { fetchProfileFromBackend } from '@/services/profile/ownProfileRead';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useLocaleStore } from '@/stores/settings/useLocaleStore';

import { readPersistedProfileFromStorage } from './profileDeviceCopy';

/** Also switches to the profile's language, unless the member chose another meanwhile. */
export function fetchProfilePassportFromBackend(
  base: Profile | null,
  expectedUserId: string,
  known: Profile | null = base,
): Promise<BackendResult<Profile | null>> {
  const { languageRevision, applyLanguageFromProfile } = useLocaleStore.getState();
  return fetchProfileFromBackend(base, {
    includeEvents: false,
    expectedUserId,
    known,
    applyLanguage: (code) => applyLanguageFromProfile(code, { revisionAtFetchStart: languageRevision }),
  });
}

export async function readOwnProfile(
  userId: string,
  options: Pick<CacheOptions<BackendResult<Profile | null>>, 'forceRefresh' | 'onBackgroundRefresh'>,
): Promise<BackendResult<Profile | null>> {
  const { data } = await getOrFetch(
    buildUserBootstrapCacheKey(userId, 'profile'),
    async () => fetchProfilePassportFromBackend(null, userId, await readPersistedProfileFromStorage()),
    {
      ...options,
      ttlMs: CACHE_TTL.profile,
      staleTtlMs: CACHE_TTL.profileStale,
      persist: true,
      shouldCache: (result) => result.ok && result.data !== null,
    },
  );
  return data;
}

/**
 * Builds a profile from the onboarding answers. Show it only after the backend has confirmed that the member has no
 * stored profile. Otherwise, the member could take it for the stored one.
 */
export function buildNewProfile(userId: string): Profile {
  return buildProfileFromOnboardingState(useOnboardingStore.getState().state, userId);
}

export function buildOnboardingProfileSnapshot(userId: string): Profile | null {
  const { state } = useOnboardingStore.getState();
  return onboardingStateHasFanPassportSelections(state) ? buildNewProfile(userId) : null;
}

export function alignOnboardingWithProfile(profile: Profile | null): void {
  const onboarding = useOnboardingStore.getState();

  const qaHome = getQaGuestHomeCity(getAuthSession().email);
  if (qaHome) {
    onboarding.setCity({
      cityKey: qaHome.onboardingCityKey,
      cityName: qaHome.homeCity,
      countryCode: qaHome.countryCode,
      source: 'manual',
    });
  }

  if (!profile || featureFlags.worldCupProfileSourceOfTruth) return;
  const teams = profile.worldCupTeams;
  if (teams.modeEnabled || listProfileWorldCupTeamPreferences(teams).length > 0) {
    onboarding.applyWorldCupFromFanPassport(buildWorldCupFieldsInputFromProfile(profile));
  }
}
