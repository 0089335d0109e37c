import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchCuratedListsForEntity } from '@/services/curated/curatedLists';

import { withCuratedDeadline } from './curatedDeadline';
import { CURATED_LIST_CHANGES } from './curatedListChanges';

export function useCuratedListsForEntity(entityId: string | null, ownerUserId: string | null) {
  const viewerId = useConfirmedMemberId();
  const isOwner = viewerId !== null && viewerId === ownerUserId;
  return useScopedRead(
    entityId && `${entityId}:${isOwner}`,
    () =>
      withCuratedDeadline(
        fetchCuratedListsForEntity(entityId ?? '', {
          publishedOnly: !isOwner,
          includeEmptyPublished: isOwner,
        }),
      ),
    { reloadOn: CURATED_LIST_CHANGES },
  );
}
