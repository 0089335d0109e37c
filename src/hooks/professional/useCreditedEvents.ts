import { useIsFocused } from 'expo-router';

import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import type { CreditedEvent } from '@/domain/professional/creditedEvent';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import {
  fetchEntityCreditedEvents,
  fetchManageableCreditedEventIds,
} from '@/services/professional/creditedEvents';

export type CreditedEvents = { events: CreditedEvent[]; manageableIds: string[] };

async function readCreditedEvents(entityId: string): Promise<BackendResult<CreditedEvents>> {
  const credited = await fetchEntityCreditedEvents(entityId);
  if (!credited.ok) return credited;
  const manageable = await fetchManageableCreditedEventIds(credited.data.map(({ eventId }) => eventId));
  return manageable.ok
    ? createBackendSuccess({ events: credited.data, manageableIds: manageable.data })
    : manageable;
}

/** What the profile hosts, and which of it the member may manage. Reads nothing without a profile. */
export function useCreditedEvents(entityId: string | null) {
  return useScopedRead(entityId, () => readCreditedEvents(entityId ?? ''), { isInView: useIsFocused() });
}
