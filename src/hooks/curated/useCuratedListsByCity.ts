import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchCuratedListsByCity } from '@/services/curated/curatedLists';

/** The few guides that a city shows. Without a city it reads nothing. */
export function useCuratedListsByCity(cityKey: string | null | undefined) {
  return useScopedRead(
    cityKey ? `city-lists:${cityKey}` : null,
    () => fetchCuratedListsByCity(cityKey ?? ''),
    {
      isPublic: true,
    },
  );
}
