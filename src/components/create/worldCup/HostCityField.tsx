import { useEffect, useState } from 'react';

import { ChoiceField } from '@design/forms/ChoiceField';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { UseLocationButton } from '@/components/create/form/UseLocationButton';
import type { CreateDraft } from '@/domain/create/createDraft';
import { changeHostCity, resolveSelectedHostCity } from '@/domain/create/worldCup/hostCityChoice';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { worldCupHostCities2026 } from '@/domain/worldCup/tournament/hostCities';
import { useResolvedPhysicalCreateLocationContext } from '@/hooks/create/location/useResolvedPhysicalCreateLocationContext';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';

interface HostCityFieldProps {
  draft: CreateDraft;
  onChange: (patch: Partial<CreateDraft>) => void;
}

const CITIES = worldCupHostCities2026.map(({ cityKey, displayName }) => ({
  value: cityKey,
  label: displayName,
  testID: `world-cup-city-${cityKey}`,
}));

export function HostCityField({ draft, onChange }: HostCityFieldProps) {
  const { t } = useAppTranslation();
  const { context, isResolving, onEnableLocation } = useResolvedPhysicalCreateLocationContext();
  const hostCityKey = useOnboardingStore(({ state }) => state.worldCupHostCityKey);
  const own = resolveSelectedHostCity({ cityKey: hostCityKey }) ?? resolveSelectedHostCity(context);

  // Fill in the member's own host city while none is chosen, or after they share their location. If they have no host
  // city, keep the chosen one.
  const [isLocated, setLocated] = useState(false);
  const isOpen = (!draft.cityKey || isLocated) && !isResolving;
  const ownKey = own?.cityKey;
  const ownName = own?.displayName;
  useEffect(() => {
    if (isOpen && ownKey && ownName && ownKey !== draft.cityKey)
      onChange(changeHostCity(draft, { cityKey: ownKey, cityName: ownName }));
  }, [draft, isOpen, onChange, ownKey, ownName]);

  return (
    <>
      <ChoiceField
        label={t('create.worldCupScene.hostCity')}
        icon="location-outline"
        placeholder={t('create.worldCupScene.pickHostCity')}
        choices={CITIES.map((city) => ({
          ...city,
          label: localizeStoredCityName(city.label, city.value, t),
        }))}
        value={draft.cityKey}
        onChange={(cityKey) => {
          setLocated(false);
          const cityName = CITIES.find(({ value }) => value === cityKey)?.label ?? '';
          onChange(changeHostCity(draft, { cityKey, cityName }));
        }}
        testID="world-cup-host-city"
      />
      {!hostCityKey && context.locationPermission !== 'granted' && (
        <UseLocationButton
          onEnableLocation={onEnableLocation}
          onLocated={() => setLocated(true)}
          testID="world-cup-locate"
        />
      )}
    </>
  );
}
