import { useMemo } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { findCityOption, listGeneralCreateCityOptions } from '@/domain/create/location/cityOptions';
import type { CreateCityContext } from '@/domain/create/location/createCityContext';

export function useCityChoice(
  city: CreateCityContext,
  onSelect: (cityKey: string, cityName: string) => void,
) {
  const { t } = useAppTranslation();
  const preferredCityKey = city.backendCityKey || city.cityKey;
  const travelModeActive = city.citySource === 'travel_mode';
  const options = useMemo(
    () => listGeneralCreateCityOptions({ travelModeActive, preferredCityKey, translate: t }),
    [preferredCityKey, t, travelModeActive],
  );

  return {
    choices: options.map(({ cityKey, label }) => ({ value: cityKey, label })),
    value: findCityOption(options, preferredCityKey)?.cityKey,
    onChange(cityKey: string) {
      const option = findCityOption(options, cityKey);
      if (option) onSelect(option.cityKey, option.label);
    },
  };
}
