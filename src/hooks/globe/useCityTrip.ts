import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { currentTime } from '@/core/time/clock';
import { normalizeCityKey } from '@/domain/geography/cityKeyText';
import { localizeCityCluster } from '@/domain/geography/localizedCityNames';
import { type CityCluster, resolveClusterCityKey } from '@/domain/map/clusters/mapClusters';
import { defaultTravelModeDateRange } from '@/domain/travel/travelDates';
import { showToast } from '@/stores/shell/useAppToastStore';
import { persistTravelMode } from '@/stores/travel/persistTravelMode';

import { useTravelMode } from '../travel/useTravelMode';

export function useCityTrip(cluster: CityCluster) {
  const { t } = useAppTranslation();
  const { travelMode } = useTravelMode();
  const [isSaving, setSaving] = useState(false);
  const cityKey = resolveClusterCityKey(cluster);
  const { name: city, country, coordinates } = cluster;

  const isSameCity =
    normalizeCityKey(travelMode?.cityKey) === normalizeCityKey(cityKey) ||
    travelMode?.city?.trim().toLowerCase() === city.trim().toLowerCase();

  async function start() {
    setSaving(true);
    const [lat, lng] = coordinates;
    const dates = defaultTravelModeDateRange(currentTime(), { cityKey, city });
    const trip = { isActive: true, city, country, cityKey, lat, lng, ...dates };
    const { ok } = await persistTravelMode({ ...trip, destinationSource: 'registry' });
    setSaving(false);
    const { name } = localizeCityCluster(cluster, t);
    showToast(ok ? t('map.citySheet.travelModeToast', { city: name }) : t('map.citySheet.travelModeFailed'));
  }

  return {
    canTravel: travelMode !== undefined,
    isTravelCity: Boolean(travelMode?.isActive) && isSameCity,
    isSaving,
    start,
  };
}
