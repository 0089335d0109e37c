import { featureFlags } from '@config/featureFlags';

import { trimToNull } from '@/core/text/trim';
import {
  getActiveDiscoveryContext,
  type ActiveDiscoveryContext,
} from '@/domain/geography/scope/activeDiscoveryContext';
import type { OnboardingState } from '@/domain/onboarding/onboardingState';
import type { Profile } from '@/domain/profile/profile';
import {
  autoDisableExpiredTravelMode,
  isTravelModeConfigured,
  isTravelModeDiscoveryActive,
} from '@/domain/travel/travelLifecycle';
import type { TravelModeState } from '@/domain/travel/travelModeState';

import { resolveMatchdayActive } from './matchday';
import { resolveProfileTeamPreferences } from './preferences/resolveTeamPreferences';

interface ActiveModesInput {
  profile?: Pick<Profile, 'worldCupTeams' | 'travelMode' | 'fanPassport'> | null;
  onboarding?: Partial<OnboardingState> | null;
  /** The day to judge by, as "YYYY-MM-DD". Today when absent. */
  referenceDate?: string;
}

export interface ActiveModesState {
  travel: {
    enabled: boolean;
    discoveryActive: boolean;
    city: string | null;
    state: string | null;
    country: string | null;
    startDate: string | null;
    endDate: string | null;
  };
  matchday: { enabled: boolean; primaryTeamId: string | null; primaryTeamName: string | null };
}

function resolveTrip({ profile, referenceDate }: ActiveModesInput): TravelModeState {
  return profile ? autoDisableExpiredTravelMode(profile.travelMode, referenceDate) : { isActive: false };
}

export function resolveActiveModesState(input: ActiveModesInput): ActiveModesState {
  const { profile, onboarding, referenceDate } = input;
  const trip = resolveTrip(input);
  const { primaryTeam } = resolveProfileTeamPreferences(input);
  const modeEnabled =
    profile?.worldCupTeams.modeEnabled ||
    (!featureFlags.worldCupProfileSourceOfTruth && onboarding?.worldCupModeEnabled);

  return {
    travel: {
      enabled: isTravelModeConfigured(trip),
      discoveryActive: isTravelModeDiscoveryActive(trip, referenceDate),
      city: trimToNull(trip.city),
      state: trimToNull(trip.state),
      country: trimToNull(trip.country),
      startDate: trip.startDate ?? null,
      endDate: trip.endDate ?? null,
    },
    matchday: {
      enabled: resolveMatchdayActive({
        modeEnabled,
        now: referenceDate ? Date.parse(referenceDate) : undefined,
      }),
      primaryTeamId: primaryTeam?.code ?? null,
      primaryTeamName: primaryTeam?.label ?? null,
    },
  };
}

export function resolveActiveModesDiscoveryContext(input: ActiveModesInput): ActiveDiscoveryContext {
  const { profile, onboarding, referenceDate } = input;
  return getActiveDiscoveryContext({
    travelMode: resolveTrip(input),
    onboardingCityKey: onboarding?.cityKey,
    onboardingCityName: onboarding?.cityName,
    homeCity: profile?.fanPassport.location.city,
    homeCityKey: profile?.fanPassport.location.locationKey,
    homeState: profile?.fanPassport.location.state,
    homeCountry: profile?.fanPassport.location.country,
    profileCityAuthoritative: Boolean(profile),
    hydrated: true,
    referenceDate,
  });
}
