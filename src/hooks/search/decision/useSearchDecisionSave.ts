import { isUuid } from '@/core/text/uuid';
import type { EventSearchResult } from '@/domain/search/searchResult';
import { setEventSaved } from '@/services/events/saves/saveWrites';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { useScopedOutcome } from './useScopedOutcome';

export type SearchDecisionSaveState = 'idle' | 'pending' | 'saved' | 'failed';

/** Only ever saves: a saved event is taken out again on its own page. */
export function useSearchDecisionSave(event: EventSearchResult | null) {
  const eventId = event?.eventId ?? null;
  const { outcome, run } = useScopedOutcome<SearchDecisionSaveState>(eventId, 'idle');

  async function save() {
    if (!isUuid(eventId)) return;
    await run(
      { actionType: 'save_event', targetId: eventId },
      { pending: 'pending', failed: 'failed' },
      async (ownerId) => {
        const result = await setEventSaved(eventId, true, ownerId);
        if (!result.ok || result.sourceStatus !== 'backend' || !result.data.saved) return 'failed';
        void useProfileStore.getState().reloadProfile();
        return 'saved';
      },
    );
  }

  return { state: outcome, canSave: isUuid(eventId), save };
}
