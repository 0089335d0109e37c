import { useMemo } from 'react';

import { mapPromoterUpdatesToFollowingActivity } from '@/domain/following/entityUpdates';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useEntityFollows } from '@/hooks/social/useEntityFollows';
import { useUserFollows } from '@/hooks/social/useUserFollows';
import { fetchPublishedUpdatesForFollowedEntities } from '@/services/professional/promoterUpdates';

export function useFollowedUpdates(isInView: boolean) {
  const entityFollows = useEntityFollows().follows;
  const { follows } = useUserFollows();

  // Updates are loaded for only a few profiles, so put organizers first.
  const entityIds = useMemo(() => {
    const organizers = new Set(
      follows.filter(({ subjectType }) => subjectType === 'organizer').map(({ id }) => id),
    );
    return [
      ...entityFollows.filter(({ id }) => organizers.has(id)),
      ...entityFollows.filter(({ id }) => !organizers.has(id)),
    ].map(({ entityId }) => entityId);
  }, [entityFollows, follows]);

  const {
    data: updates,
    status,
    reload,
  } = useScopedRead(
    entityIds.length > 0 ? entityIds.join() : null,
    () => fetchPublishedUpdatesForFollowedEntities(entityIds),
    { isInView },
  );
  const items = useMemo(
    () =>
      mapPromoterUpdatesToFollowingActivity({
        updates: updates ?? [],
        entityNames: new Map(updates?.map(({ entityId, entityName }) => [entityId, entityName])),
        entityTypes: new Map(updates?.map(({ entityId, entityType }) => [entityId, entityType])),
      }),
    [updates],
  );
  return { items, isLoading: status === 'loading', refresh: reload };
}
