import { findFixedText } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import type { EventSearchResult } from '@/domain/search/searchResult';
import { useSavedEventsStore } from '@/stores/events/useSavedEventsStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { useScopedOutcome } from './useScopedOutcome';

export type SearchDecisionSaveState = { status: 'idle' | 'pending' | 'saved' | 'failed'; reason?: string };

const IDLE: SearchDecisionSaveState = { status: 'idle' };

/** Can save an event, but not unsave it. */
export function useSearchDecisionSave(event: EventSearchResult | null) {
  const eventId = event?.eventId ?? null;
  const { outcome, run } = useScopedOutcome(eventId, IDLE);

  async function save() {
    if (!isUuid(eventId)) return;
    await run(
      { actionType: 'save_event', targetId: eventId },
      { pending: { status: 'pending' }, failed: { status: 'failed' } },
      async () => {
        const result = await useSavedEventsStore.getState().setSaved(eventId, true);
        if (!result.ok) return { status: 'failed', reason: findFixedText(result.error) };
        void useProfileStore.getState().reloadProfile();
        return { status: 'saved' };
      },
    );
  }

  return { state: outcome, canSave: isUuid(eventId), save };
}
