import { useCallback, useMemo, useState } from 'react';
import { useShallow } from 'zustand/react/shallow';

import { resolveCreateCityContext } from '@/domain/create/location/createCityContext';
import { resolvePhysicalCreateLocationContext } from '@/domain/create/location/goLiveLocation';
import { resolveLocalizedCityDisplayName } from '@/domain/geography/localizedCityNames';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useLocationFallbackState } from '@/hooks/geography/useLocationFallbackState';
import { useJsonStableValue } from '@/hooks/ranking/useJsonStableValue';
import { requestForegroundLocationPermission } from '@/services/geography/locationPermission';
import { selectOnboardingCity, selectProfileCity } from '@/stores/geography/chosenCities';
import { useDiscoveryContextStore } from '@/stores/geography/useDiscoveryContextStore';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

type Options = {
  /** Only a capture can use the city of the home screen. It may be the destination of a trip, not the real location. */
  labelKind?: 'capture' | 'live';
  initialCityKey?: string;
};

export function useResolvedPhysicalCreateLocationContext({
  labelKind = 'capture',
  initialCityKey,
}: Options = {}) {
  const { context: device, isLoading: isResolving } = useLocationFallbackState();
  const anchor = useDiscoveryCityAnchor();
  const { onboardingCityKey, onboardingCityName } = useOnboardingStore(useShallow(selectOnboardingCity));
  const home = useJsonStableValue(useProfileStore(useShallow(selectProfileCity)));
  const [manual, setManual] = useState<{ manualCityKey?: string; manualCityName?: string }>(() => ({
    manualCityKey: initialCityKey,
    manualCityName: initialCityKey && resolveLocalizedCityDisplayName(initialCityKey),
  }));

  const context = useMemo(() => {
    const input = {
      permission: device.locationPermission,
      coordinates: device.coordinates,
      discoveryInput: {
        ...home,
        profileCityAuthoritative: false,
        onboardingCityKey,
        onboardingCityName,
        hydrated: true,
      },
      ...manual,
    };
    if (labelKind === 'live') return resolvePhysicalCreateLocationContext({ ...input, labelKind });
    const discovery = anchor.usedDefaultCity
      ? {}
      : { discoveryCityKey: anchor.backendCityKey ?? anchor.cityKey, discoveryCityName: anchor.cityName };
    return resolveCreateCityContext({ ...input, ...discovery });
  }, [
    anchor.backendCityKey,
    anchor.cityKey,
    anchor.cityName,
    anchor.usedDefaultCity,
    device.coordinates,
    device.locationPermission,
    home,
    labelKind,
    manual,
    onboardingCityKey,
    onboardingCityName,
  ]);

  const refreshLocation = useCallback(() => useDiscoveryContextStore.getState().refreshPhysical(), []);
  const onEnableLocation = useCallback(async () => {
    const isGranted = (await requestForegroundLocationPermission()) === 'granted';
    await refreshLocation();
    if (isGranted) setManual({});
    return isGranted;
  }, [refreshLocation]);
  const onSelectCity = useCallback(
    (manualCityKey: string, manualCityName: string) => setManual({ manualCityKey, manualCityName }),
    [],
  );

  return { context, isResolving, refreshLocation, onEnableLocation, onSelectCity };
}
