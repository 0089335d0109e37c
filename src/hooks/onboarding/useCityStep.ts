import { useMemo, useRef, useState } from 'react';

import { trackOnboardingCitySelected } from '@/core/analytics/events';
import { listCityOptions } from '@/domain/onboarding/cityOptions';
import type { OnboardingCityOption } from '@/domain/onboarding/onboardingState';
import { useLocationPermission } from '@/hooks/geography/useLocationPermission';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchCityInventory } from '@/services/onboarding/cityInventory';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';

export function useCityStep() {
  const { permissionStatus, resolveCityFromDevice } = useLocationPermission();
  const { value: inventory } = useScopedValue('city-inventory', () => fetchCityInventory(), {
    isPublic: true,
  });
  const [isLocating, setIsLocating] = useState(false);
  const [showsPickHint, setShowsPickHint] = useState(false);
  /** Increases with each choice, so that a slow position lookup doesn't replace a city picked meanwhile. */
  const latestRequest = useRef(0);

  const cities = useMemo(() => listCityOptions(inventory ?? new Map()), [inventory]);

  function onSelectCity(city: OnboardingCityOption) {
    latestRequest.current += 1;
    setIsLocating(false);
    setShowsPickHint(false);
    useOnboardingStore.getState().setCity(city);
    trackOnboardingCitySelected(city.source, city.countryCode);
  }

  async function onUseCurrentLocation() {
    if (isLocating) return;
    const request = ++latestRequest.current;
    setIsLocating(true);
    setShowsPickHint(false);

    const city = await resolveCityFromDevice().catch(() => null);
    if (request !== latestRequest.current) return;
    if (city) return onSelectCity(city);
    setIsLocating(false);
    setShowsPickHint(true);
  }

  const pickHint = permissionStatus === 'granted' ? 'locationPickHint' : 'locationOffHint';
  return {
    cities,
    isLocating,
    pickHint: showsPickHint ? (`onboarding.${pickHint}` as const) : null,
    onSelectCity,
    onUseCurrentLocation,
  };
}
