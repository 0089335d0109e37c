import { currentSessionOwnerId, isCurrentSessionOwner } from '@/core/session/account';
import { logFeatureEvent } from '@/core/telemetry/featureLog';

import { useCreateEventsStore } from './useCreateEventsStore';

/** Waits for the current task to end, so that the screen can change first. */
function refreshInBackground(failureEvent: string): void {
  const ownerId = currentSessionOwnerId();
  setTimeout(async () => {
    if (!isCurrentSessionOwner(ownerId)) return;
    await useCreateEventsStore.getState().syncFromServer();
    const { error } = useCreateEventsStore.getState();
    if (error) logFeatureEvent({ feature: 'create', event: failureEvent, level: 'warn', data: { error } });
  }, 0);
}

export function refreshPublishedEventsInBackground(): void {
  refreshInBackground('post-publish refresh failed');
}

export function refreshSavedDraftsInBackground(): void {
  refreshInBackground('post-draft-save refresh failed');
}
