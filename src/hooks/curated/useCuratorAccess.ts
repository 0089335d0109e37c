import { useIsFocused } from 'expo-router';

import { createBackendSuccess, mapBackendResult } from '@/core/backend/result';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useIsSessionAwaited } from '@/hooks/auth/useIsSessionAwaited';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchCuratedListById } from '@/services/curated/curatedLists';
import { fetchAuthorizedProfessionalHomes } from '@/services/professional/professionalHomes';

const fetchCuratorOfList = async (listId: string) =>
  mapBackendResult(await fetchCuratedListById(listId), (list) => list?.curatorEntityId);

type Target = { entityId: string } | { listId: string };

/** Once `status` is "ready", a null `data` means that the viewer has no access. */
export function useCuratorAccess(target: Target) {
  const memberId = useConfirmedMemberId();
  const isSessionAwaited = useIsSessionAwaited();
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
  if (memberId) return access;
  return { ...access, data: null, status: isSessionAwaited ? ('loading' as const) : ('ready' as const) };
}
