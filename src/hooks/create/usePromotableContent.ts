import { useEffect, useMemo } from 'react';

import type { ManagedEvent } from '@/domain/create/managedEvent';
import { mapManagedEventsToPromotableItems } from '@/domain/create/promotableEvents';
import type { PromotableContentType, PromotableItem } from '@/domain/create/promotableItem';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { readPromotableContentCache } from '@/services/create/promotableContent';
import { fetchPromotableContentByType } from '@/services/create/promotableReads';
import { useCreateEventsStore } from '@/stores/create/useCreateEventsStore';

import { useMyEvents } from './useMyEvents';

const NOTHING: readonly PromotableItem[] = [];
/** Members can only promote what they created themselves. */
const isOwn = ({ isUserOwned }: ManagedEvent) => isUserOwned !== false;

export function usePromotableContent(type: PromotableContentType) {
  const ownerId = useSessionOwnerId();
  const events = useMyEvents();
  useEffect(() => void (type === 'event' && useCreateEventsStore.getState().hydrate()), [type]);
  const known = useMemo(
    () => (type === 'event' ? mapManagedEventsToPromotableItems(events.filter(isOwn)) : NOTHING),
    [events, type],
  );
  const { data, error, isLoading, reload } = useScopedRead(
    ownerId && `promotable:${type}`,
    ({ isReload }) => fetchPromotableContentByType(type, { isReload }),
    {
      peek() {
        const cached = readPromotableContentCache(ownerId, type);
        return cached.length > 0 ? cached : null;
      },
    },
  );

  const items = data ?? known;
  return { items, isLoading: isLoading && items.length === 0, loadError: error?.userMessage, retry: reload };
}
