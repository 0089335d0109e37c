import { useMemo } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { collectWhereToWatch } from '@/domain/worldCup/whereToWatch';

import { useWorldCupFeed } from './useWorldCupFeed';

export function useWorldCupWatchParties() {
  const { language } = useAppTranslation();
  const state = useWorldCupFeed();
  const { hub, preferences, cityKey } = state;
  const listTab = useMemo(
    () => collectWhereToWatch({ ...hub, preferences, cityKey }),
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- the lists contain texts in the current language
    [hub, preferences, cityKey, language],
  );
  return { state, listTab };
}
