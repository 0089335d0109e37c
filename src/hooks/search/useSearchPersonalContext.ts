import { useMemo } from 'react';

import type { SceneSearchPersonalContext } from '@/domain/search/scene/sceneScoring';
import { useSavedEventsStore } from '@/stores/events/useSavedEventsStore';
import { useFollowStore } from '@/stores/social/useFollowStore';

export function useSearchPersonalContext(): SceneSearchPersonalContext {
  const follows = useFollowStore((state) => state.follows);
  const savedIds = useSavedEventsStore((state) => state.savedIds);
  return useMemo(() => {
    const keysOf = (type: string) =>
      follows.filter(({ subjectType }) => subjectType === type).map(({ subjectKey }) => subjectKey);
    return {
      followedTeamCodes: keysOf('team'),
      followedVenueIds: keysOf('venue'),
      savedEventIds: [...savedIds],
    };
  }, [follows, savedIds]);
}
