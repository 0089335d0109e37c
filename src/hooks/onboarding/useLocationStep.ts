import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';

import {
  trackLocationPermissionResult,
  trackLocationPrepromptViewed,
  trackOnboardingStepCompleted,
  trackOnboardingStepSkipped,
} from '@/core/analytics/events';
import {
  resolveCityFromCoordinatesSafe,
  resolveOnboardingAfterLocation,
} from '@/domain/onboarding/locationStep';
import type { OnboardingLocationPermissionStatus } from '@/domain/onboarding/onboardingState';
import { resolvePostLocationPermissionRoute } from '@/domain/onboarding/onboardingSteps';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useInSight } from '@/hooks/shell/useInSight';
import { canOpenAppSettings, openAppSettings } from '@/platform/app/appSettings';
import { subscribeToAppState } from '@/platform/app/appState';
import { getCurrentDeviceCoordinates } from '@/services/geography/deviceLocation';
import {
  getForegroundPermissionStatus,
  requestForegroundLocationForOnboarding,
} from '@/services/geography/locationPermission';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';

const STEP = 'location-permission';
const CHOOSE_CITY_ROUTE = '/(onboarding)/city?forceChoose=1';

function recordAnswer(status: OnboardingLocationPermissionStatus): void {
  useOnboardingStore.getState().acknowledgeLocationPermission(status);
  trackLocationPermissionResult(status);
}

export function useLocationStep() {
  const router = useRouter();
  const isInSight = useInSight();
  const { running, attempt } = useSingleAttempt<'ask'>();
  const [hasError, setHasError] = useState(false);
  /** The system won't show its permission dialog again. */
  const [isBlocked, setIsBlocked] = useState(false);
  const opensSettings = isBlocked && canOpenAppSettings;

  useEffect(() => {
    trackLocationPrepromptViewed();
    return subscribeToAppState(async (appState) => {
      if (appState === 'active' && (await getForegroundPermissionStatus()) === 'granted') setIsBlocked(false);
    });
  }, []);

  async function finishAfterLocation(permissionOutcome: 'granted' | 'denied') {
    const coordinates = permissionOutcome === 'granted' ? await getCurrentDeviceCoordinates() : null;
    // Do nothing if the member has gone back or opened the list of cities meanwhile.
    if (!isInSight()) return;
    const { state, setCity } = useOnboardingStore.getState();
    const wasCityChosen = state.locationSource && state.locationSource !== 'fallback';
    const decision = resolveOnboardingAfterLocation({
      permissionOutcome,
      resolvedCity: resolveCityFromCoordinatesSafe(coordinates),
      existingCityKey: wasCityChosen ? state.cityKey : undefined,
    });
    if (decision.action === 'force_choose_city') return router.replace(CHOOSE_CITY_ROUTE);

    if (decision.city) setCity(decision.city);
    trackOnboardingStepCompleted(STEP);
    router.push(resolvePostLocationPermissionRoute());
  }

  async function askForLocation() {
    const answer = await requestForegroundLocationForOnboarding();
    if (answer.status === 'unavailable') return setHasError(true);

    recordAnswer(answer.status);
    const isRefusedForGood = answer.status === 'denied' && !answer.canAskAgain;
    setIsBlocked(isRefusedForGood);
    if (!isRefusedForGood) await finishAfterLocation(answer.status);
  }

  const onAllowLocation = () =>
    attempt('ask', async () => {
      setHasError(false);
      await (opensSettings ? openAppSettings() : askForLocation()).catch(() => setHasError(true));
    });

  function onChooseCityInstead() {
    setHasError(false);
    recordAnswer('skipped');
    trackOnboardingStepSkipped(STEP);
    router.replace(CHOOSE_CITY_ROUTE);
  }

  return {
    isBusy: running !== null,
    hasError,
    isBlocked,
    opensSettings,
    onAllowLocation,
    onChooseCityInstead,
  };
}
