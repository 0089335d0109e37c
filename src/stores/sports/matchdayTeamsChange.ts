/*
 * Invalidates cached data that depends on the matchday teams, for the city that the current
 * profile and onboarding answers resolve to.
 */
import { invalidateOnModeContextChange } from '@/core/cache/invalidation';
import { resolveActiveModesDiscoveryContext } from '@/domain/sports/activeModes';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

export function notifyMatchdayTeamsChanged(): void {
  const { profile } = useProfileStore.getState();
  const { state, onboarded } = useOnboardingStore.getState();
  // An onboarded member may have no completion time. The text "completed" then only marks that
  // there was one, so don't parse it as a date.
  const completedAt = state.completedAt ?? (onboarded ? 'completed' : undefined);
  const { backendCityKey: cityKey } = resolveActiveModesDiscoveryContext({
    profile,
    onboarding: { ...state, completedAt },
  });

  invalidateOnModeContextChange({ matchdayChanged: true, cityKey });
}
