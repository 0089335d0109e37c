import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import type { CreateDraft } from '@/domain/create/createDraft';
import { resolveCreatePublishOutcome } from '@/domain/create/publish/eventOutcome';
import type { CreatePublishOutcome } from '@/domain/create/publish/publishOutcome';
import { publishEvent, saveDraft } from '@/services/create/publishEvent';
import type { PublicationAttempt } from '@/services/pulse/content/publications';

import { refreshPublishedEventsInBackground, refreshSavedDraftsInBackground } from '../refreshAfterPublish';
import { useCreateEventsStore } from '../useCreateEventsStore';

export async function publishEventDraft(
  draft: CreateDraft,
  attempt?: PublicationAttempt,
): Promise<BackendResult<CreatePublishOutcome>> {
  const account = captureAccount();
  const result = await publishEvent(draft, attempt);
  if (!result.ok) return result;

  const { eventId: backendEventId, event, pendingReview } = result.data;
  const published = { backendEventId, pendingReview, localEventId: event.editingLocalEventId };
  const localEventId = account.isCurrent()
    ? useCreateEventsStore.getState().publishFromFlow(event, published).id
    : backendEventId;
  refreshPublishedEventsInBackground();
  return createBackendSuccess(resolveCreatePublishOutcome(event, localEventId, result.data));
}

export async function saveEventDraft(
  draft: CreateDraft,
  attempt?: PublicationAttempt,
): Promise<BackendResult<void>> {
  const account = captureAccount();
  const result = await saveDraft(draft, attempt);
  if (!result.ok) return result;
  if (account.isCurrent()) {
    const { draftId: backendEventId, event } = result.data;
    useCreateEventsStore
      .getState()
      .applyDraftFromFlow({ ...event, backendEventId }, event.editingLocalEventId);
    refreshSavedDraftsInBackground();
  }
  return createBackendSuccess(undefined);
}
