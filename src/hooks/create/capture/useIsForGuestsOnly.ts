import { isUuid } from '@/core/text/uuid';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchIsForGuestsOnly } from '@/services/create/eventAudience';

/** Whether only the event's guests can see a capture that is posted at the event, even if it is posted for everyone. */
export function useIsForGuestsOnly(eventId: string | null | undefined) {
  const id = isUuid(eventId) ? eventId : null;
  const load = () => fetchIsForGuestsOnly(id ?? '');
  const { value: isForGuestsOnly = false, change } = useScopedValue(id, load);
  return {
    isForGuestsOnly,
    /**
     * Call this before posting. Returns true if the host has made the event public after the member was told that only
     * guests would see the capture.
     */
    async wasOpened(): Promise<boolean> {
      const isUnchanged = !isForGuestsOnly || (await load().catch(() => true));
      if (!isUnchanged) change(() => false);
      return !isUnchanged;
    },
  };
}
