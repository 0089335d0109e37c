import { ChoiceField } from '@design/forms/ChoiceField';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { CreateCityContext } from '@/domain/create/location/createCityContext';
import { useCityChoice } from '@/hooks/create/location/useCityChoice';

interface CreateGeneralCityDropdownProps {
  city: CreateCityContext;
  onSelect: (cityKey: string, cityName: string) => void;
}

/** The city that something made here is posted to. */
export function CreateGeneralCityDropdown({ city, onSelect }: CreateGeneralCityDropdownProps) {
  const { t } = useAppTranslation();
  return (
    <ChoiceField
      {...useCityChoice(city, onSelect)}
      icon="location-outline"
      label={t('create.city.label')}
      hint={city.locationLabel}
      placeholder={city.cityName || t('create.city.selectPlaceholder')}
      testID="create-general-city-dropdown"
    />
  );
}
