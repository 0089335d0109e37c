import { useIsFocused } from 'expo-router';

import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import type { CreditedEvent } from '@/domain/professional/creditedEvent';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import {
  fetchEntityCreditedEvents,
  fetchManageableCreditedEventIds,
  MAX_CREDITED_EVENTS,
} from '@/services/professional/creditedEvents';

export type CreditedEvents = {
  events: CreditedEvent[];
  /** True if there may be more events than these. */
  isCut: boolean;
  manageableIds: string[];
};

async function readCreditedEvents(entityId: string): Promise<BackendResult<CreditedEvents>> {
  const credited = await fetchEntityCreditedEvents(entityId);
  if (!credited.ok) return credited;
  const manageable = await fetchManageableCreditedEventIds(credited.data.map(({ eventId }) => eventId));
  return manageable.ok
    ? createBackendSuccess({
        events: credited.data,
        isCut: credited.data.length === MAX_CREDITED_EVENTS,
        manageableIds: manageable.data,
      })
    : manageable;
}

export function useCreditedEvents(entityId: string | null) {
  return useScopedRead(entityId, () => readCreditedEvents(entityId ?? ''), { isInView: useIsFocused() });
}
