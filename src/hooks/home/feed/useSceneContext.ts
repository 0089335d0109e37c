import { useMemo } from 'react';

import { useUserFollows } from '@/hooks/social/useUserFollows';

/** What a card needs to know of the member to say why it is suggested. */
export function useSceneContext(isTravelCity: boolean) {
  const { follows } = useUserFollows();
  return useMemo(() => {
    const venues = follows.filter(({ subjectType }) => subjectType === 'venue');
    return { isTravelCity, followedVenueIds: venues.map(({ subjectKey }) => subjectKey) };
  }, [follows, isTravelCity]);
}
