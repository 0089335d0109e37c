import { ChoiceField } from '@design/forms/ChoiceField';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { UseLocationButton, type UseLocationButtonProps } from '@/components/create/form/UseLocationButton';
import type { CreateCityContext } from '@/domain/create/location/createCityContext';
import { useCityChoice } from '@/hooks/create/location/useCityChoice';

interface CreateGeneralCityDropdownProps {
  city: CreateCityContext;
  onSelect: (cityKey: string, cityName: string) => void;
  locate?: Pick<UseLocationButtonProps, 'onEnableLocation' | 'onLocated'>;
}

export function CreateGeneralCityDropdown({ city, onSelect, locate }: CreateGeneralCityDropdownProps) {
  const { t } = useAppTranslation();
  return (
    <>
      <ChoiceField
        {...useCityChoice(city, onSelect)}
        icon="location-outline"
        label={t('create.city.label')}
        hint={city.locationLabel}
        placeholder={city.cityName || t('create.city.selectPlaceholder')}
        testID="create-general-city-dropdown"
      />
      {locate && city.locationPermission !== 'granted' && (
        <UseLocationButton {...locate} testID="create-general-city-locate" />
      )}
    </>
  );
}
