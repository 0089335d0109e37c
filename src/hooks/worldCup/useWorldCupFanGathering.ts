import { useMemo } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { DEFAULT_WATCH_PLACE_BAR_CITY_KEY } from '@/domain/places/countryBars';
import { collectFanGatherings } from '@/domain/worldCup/fanGatherings';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchCountryBars } from '@/services/worldCup/countryBars';

import { useWorldCupFeed } from './useWorldCupFeed';

export function useWorldCupFanGathering() {
  const { language } = useAppTranslation();
  const state = useWorldCupFeed();
  const { hub, preferences, cityKey } = state;
  const barCityKey = cityKey ?? DEFAULT_WATCH_PLACE_BAR_CITY_KEY;
  const bars = useScopedValue(`country-bars:${barCityKey}:all`, () => fetchCountryBars(barCityKey), {
    isPublic: true,
  });

  const listTab = useMemo(
    () => collectFanGatherings({ ...hub, teamBars: bars.value, preferences, cityKey }),
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- the lists contain texts in the current language
    [hub, bars.value, preferences, cityKey, language],
  );

  async function refresh() {
    const answers = await Promise.all([state.refresh(), bars.reload()]);
    return answers.every(Boolean);
  }

  return {
    listTab,
    state: {
      ...state,
      isLoading: state.isLoading || (bars.value === undefined && bars.isLoading),
      isOutdated: state.isOutdated || (bars.hasFailed && !state.isUnavailable),
      refresh,
    },
  };
}
