import { useMemo } from 'react';

import { useUserFollows } from '@/hooks/social/useUserFollows';

/** The facts about the member that a card needs to explain why an event is suggested. */
export function useSceneContext(isTravelCity: boolean) {
  const { follows } = useUserFollows();
  return useMemo(() => {
    const venues = follows.filter(({ subjectType }) => subjectType === 'venue');
    return { isTravelCity, followedVenueIds: venues.map(({ subjectKey }) => subjectKey) };
  }, [follows, isTravelCity]);
}
