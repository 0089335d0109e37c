import { isUuid } from '@/core/text/uuid';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchIsForGuestsOnly } from '@/services/create/eventAudience';

/** Whether what is captured at an event shows to its guests alone, even if it is posted for everyone. */
export function useIsForGuestsOnly(eventId: string | null | undefined): boolean {
  const id = isUuid(eventId) ? eventId : null;
  return useScopedValue(id, () => fetchIsForGuestsOnly(id ?? '')).value ?? false;
}
