import { type BackendResult, createBackendSuccess, mapBackendResult } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import type { CreateDraft } from '@/domain/create/createDraft';
import { buildDraftFromEvent } from '@/domain/create/draftFromEvent';
import { layDraftEdits } from '@/domain/create/layDraftEdits';
import { resolveCreatePublishOutcome } from '@/domain/create/publish/eventOutcome';
import type { CreatePublishOutcome } from '@/domain/create/publish/publishOutcome';
import { fetchManagedEventDetail } from '@/services/create/managedEventReads';
import { publishEvent, saveDraft } from '@/services/create/publishEvent';

import { refreshPublishedEventsInBackground, refreshSavedDraftsInBackground } from '../refreshAfterPublish';
import { useCreateEventsStore } from '../useCreateEventsStore';

/** The whole event to store. Of one that is stored already, another device may have changed what was not edited here. */
async function bringUpToDate(draft: CreateDraft): Promise<BackendResult<CreateDraft>> {
  const { backendEventId, editedFrom, canvasMode = 'EDIT_PUBLISHED' } = draft;
  if (!backendEventId || !editedFrom) return createBackendSuccess(draft);
  return mapBackendResult(await fetchManagedEventDetail(backendEventId), (stored) =>
    layDraftEdits(buildDraftFromEvent(stored, canvasMode), editedFrom, draft),
  );
}

/** Publishes an event, and lists it among the member's own. */
export async function publishEventDraft(draft: CreateDraft): Promise<BackendResult<CreatePublishOutcome>> {
  const account = captureAccount();
  const current = await bringUpToDate(draft);
  if (!current.ok) return current;
  const event = current.data;
  const result = await publishEvent(event);
  if (!result.ok) return result;

  const { eventId: backendEventId, pendingReview } = result.data;
  const published = { backendEventId, pendingReview, localEventId: event.editingLocalEventId };
  const localEventId = account.isCurrent()
    ? useCreateEventsStore.getState().publishFromFlow(event, published).id
    : backendEventId;
  refreshPublishedEventsInBackground();
  return createBackendSuccess(resolveCreatePublishOutcome(event, localEventId, result.data));
}

/** Saves an event for later, and lists it among the member's own. */
export async function saveEventDraft(draft: CreateDraft): Promise<BackendResult<void>> {
  const account = captureAccount();
  const current = await bringUpToDate(draft);
  if (!current.ok) return current;
  const event = current.data;
  const result = await saveDraft(event);
  if (!result.ok) return result;
  if (account.isCurrent()) {
    const saved = { ...event, backendEventId: result.data.draftId };
    useCreateEventsStore.getState().applyDraftFromFlow(saved, event.editingLocalEventId);
    refreshSavedDraftsInBackground();
  }
  return createBackendSuccess(undefined);
}
