import { useIsFocused } from 'expo-router';

import { createBackendSuccess } from '@/core/backend/result';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchCuratedListById } from '@/services/curated/curatedLists';
import { fetchAuthorizedProfessionalHomes } from '@/services/professional/professionalHomes';

type Target = { entityId: string } | { listId: string };

/**
 * The curator's profile that the member may work with: the given one, or the one behind a list. Null without that right.
 * It is asked again at every return, while what was allowed stays on the screen.
 */
export function useCuratorAccess(target: Target) {
  const memberId = useConfirmedMemberId();
  const scope = 'listId' in target ? `list:${target.listId}` : `entity:${target.entityId}`;
  const access = useScopedRead(
    memberId && scope,
    async () => {
      const homes = await fetchAuthorizedProfessionalHomes('curator');
      if (!homes.ok) return homes;
      const curators = homes.data.filter(({ role }) => role === 'curator');
      if ('entityId' in target || curators.length === 0) {
        const entityId = 'entityId' in target ? target.entityId : null;
        return createBackendSuccess(curators.find((home) => home.entityId === entityId) ?? null);
      }
      const list = await fetchCuratedListById(target.listId);
      if (!list.ok) return list;
      return createBackendSuccess(
        curators.find((home) => home.entityId === list.data?.curatorEntityId) ?? null,
      );
    },
    { isInView: useIsFocused() },
  );
  // A guest curates nothing, and there is nothing to wait for.
  return memberId ? access : { ...access, data: null, status: 'ready' as const };
}
