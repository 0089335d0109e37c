import { useIsFocused } from 'expo-router';

import { createBackendSuccess, mapBackendResult } from '@/core/backend/result';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchCuratedListById } from '@/services/curated/curatedLists';
import { fetchAuthorizedProfessionalHomes } from '@/services/professional/professionalHomes';

const fetchCuratorOfList = async (listId: string) =>
  mapBackendResult(await fetchCuratedListById(listId), (list) => list?.curatorEntityId);

type Target = { entityId: string } | { listId: string };

/** `data` is null if the member has no access. */
export function useCuratorAccess(target: Target) {
  const memberId = useConfirmedMemberId();
  const scope = 'listId' in target ? `list:${target.listId}` : `entity:${target.entityId}`;
  const access = useScopedRead(
    memberId && scope,
    async () => {
      const [homes, entityId] = await Promise.all([
        fetchAuthorizedProfessionalHomes('curator'),
        'entityId' in target ? createBackendSuccess(target.entityId) : fetchCuratorOfList(target.listId),
      ]);
      if (!homes.ok) return homes;
      if (!entityId.ok) return entityId;
      const home = homes.data.find(
        ({ role, ...its }) => role === 'curator' && its.entityId === entityId.data,
      );
      return createBackendSuccess(home ?? null);
    },
    { isInView: useIsFocused() },
  );
  // A guest can't be a curator, so there is nothing to load.
  return memberId ? access : { ...access, data: null, status: 'ready' as const };
}
