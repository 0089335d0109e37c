/*
 * Gathers the trip, the home city and the onboarding answers into the single input from which
 * getActiveDiscoveryContext picks the discovery city. An expired trip is switched off first, and
 * the same reference date goes to both steps, so they judge the trip by the same day.
 */
import {
  getActiveDiscoveryContext,
  type ActiveDiscoveryContext,
} from '@/domain/geography/scope/activeDiscoveryContext';
import type { OnboardingState } from '@/domain/onboarding/onboardingState';
import type { Profile } from '@/domain/profile/profile';
import { autoDisableExpiredTravelMode } from '@/domain/travel/travelLifecycle';
import type { TravelModeState } from '@/domain/travel/travelModeState';

interface ActiveModesInput {
  profile?: Pick<Profile, 'worldCupTeams' | 'travelMode' | 'fanPassport'> | null;
  onboarding?: Partial<OnboardingState> | null;
  /** As "YYYY-MM-DD". Defaults to today. */
  referenceDate?: string;
}

/**
 * Without a profile there is no trip. The result is only passed on to the discovery context, and
 * nothing is saved here.
 */
function resolveTrip({ profile, referenceDate }: ActiveModesInput): TravelModeState {
  return profile ? autoDisableExpiredTravelMode(profile.travelMode, referenceDate) : { isActive: false };
}

export function resolveActiveModesDiscoveryContext(input: ActiveModesInput): ActiveDiscoveryContext {
  const { profile, onboarding, referenceDate } = input;
  // Any profile makes its city authoritative, even if that city is blank. `hydrated` is fixed at
  // true, so a caller that passes no profile while one is still loading gets the result for a
  // guest.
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
