import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchCuratedListsByCity } from '@/services/curated/curatedLists';

import { withCuratedDeadline } from './curatedDeadline';
import { CURATED_LIST_CHANGES } from './curatedListChanges';

export function useCuratedListsByCity(cityKey: string | null | undefined) {
  return useScopedRead(
    cityKey ? `city-lists:${cityKey}` : null,
    () => withCuratedDeadline(fetchCuratedListsByCity(cityKey ?? '')),
    {
      isPublic: true,
      reloadOn: CURATED_LIST_CHANGES,
    },
  );
}
