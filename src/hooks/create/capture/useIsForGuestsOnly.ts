import { isUuid } from '@/core/text/uuid';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchIsForGuestsOnly } from '@/services/create/eventAudience';

/** Whether only the event's guests can see a capture that is posted at the event, even if it is posted for everyone. */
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
