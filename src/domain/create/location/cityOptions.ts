/*
 * Lists the cities that can be chosen when creating something, sorted by their translated names
 * and with the preferred city first. Each option carries two keys, its own and the backend's, and
 * can be found by either.
 */
import type { Translate } from '@i18n/translationKey';

import { resolveOnboardingCityKeyFromBackend } from '@/domain/geography/backendCityKeys';
import { resolveLocalizedCityDisplayName } from '@/domain/geography/localizedCityNames';
import { SUPPORTED_CITIES } from '@/domain/geography/supportedCities';

export type GeneralCreateCityOption = { cityKey: string; label: string; backendCityKey: string };

/**
 * A missing or blank key finds nothing.
 */
export function findCityOption(
  options: readonly GeneralCreateCityOption[],
  key: string | null | undefined,
): GeneralCreateCityOption | undefined {
  const wanted = key?.trim();
  return options.find(({ cityKey, backendCityKey }) => wanted && [cityKey, backendCityKey].includes(wanted));
}

export function listGeneralCreateCityOptions({
  travelModeActive = false,
  preferredCityKey,
  translate,
}: {
  travelModeActive?: boolean;
  preferredCityKey?: string | null;
  translate?: Translate;
}): GeneralCreateCityOption[] {
  // Cities enabled only for travel appear only while travel mode is active. The sort works on the
  // filtered copy, so the order of `SUPPORTED_CITIES` stays as it is.
  const options = SUPPORTED_CITIES.filter(
    (city) => city.enabledInOnboarding || (travelModeActive && city.enabledInTravelMode),
  )
    .map(({ cityKey: backendCityKey }) => ({
      backendCityKey,
      cityKey: resolveOnboardingCityKeyFromBackend(backendCityKey) ?? backendCityKey,
      label: resolveLocalizedCityDisplayName(backendCityKey, translate),
    }))
    .sort((a, b) => a.label.localeCompare(b.label));

  // Comparing by reference works because `findCityOption` returns an element of this same array.
  // An unknown key leaves the alphabetical order.
  const preferred = findCityOption(options, preferredCityKey);
  return preferred ? [preferred, ...options.filter((option) => option !== preferred)] : options;
}
