import { useMemo } from 'react';

import { useUserFollows } from '@/hooks/social/useUserFollows';

export function useSceneContext(isTravelCity: boolean) {
  const { follows } = useUserFollows();
  return useMemo(() => {
    const venues = follows.filter(({ subjectType }) => subjectType === 'venue');
    return { isTravelCity, followedVenueIds: venues.map(({ subjectKey }) => subjectKey) };
  }, [follows, isTravelCity]);
}
