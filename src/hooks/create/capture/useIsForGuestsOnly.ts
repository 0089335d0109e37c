import { isUuid } from '@/core/text/uuid';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchIsForGuestsOnly } from '@/services/create/eventAudience';

/** True if only the event's guests can see captures from the event, including those that are posted for everyone. */
export function useIsForGuestsOnly(eventId: string | null | undefined) {
  const id = isUuid(eventId) ? eventId : null;
  const load = () => fetchIsForGuestsOnly(id ?? '');
  const { value, change } = useScopedValue(id, load);
  const isForGuestsOnly = value ?? false;
  return {
    isForGuestsOnly,
    /**
     * Call this before posting. Returns true if the host has made the event public after the member was told that only
     * guests would see the capture.
     */
    async wasOpened(): Promise<boolean> {
      const isOpened = isForGuestsOnly && (await load().catch(() => null)) === false;
      if (isOpened) change(() => false);
      return isOpened;
    },
  };
}
