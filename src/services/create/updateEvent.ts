import { createClientMutationId } from '@/core/backend/mutationId';
import { neverThrowing } from '@/core/backend/neverThrowing';
import type { MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { nowIso } from '@/core/time/instants';
import { UNTITLED_EVENT } from '@/domain/create/untitledEvent';
import { sanitizeEventVibeTags } from '@/domain/create/vibeTags';
import { buildVisibilityColumns } from '@/domain/create/watchEventPayload';
import type { EventVisibility } from '@/domain/events/access/eventVisibility';
import type { PreparedCreatorMediaUpload } from '@/domain/media/creatorMedia';
import { isLocalMediaUri } from '@/domain/media/mediaUri';
import { cancelCreatorMediaUploadIntent } from '@/services/media/creator/uploadIntents';

import { finalizePreparedCreatorMedia, isStoredCoverUrl, uploadCreateEventMedia } from './coverUpload';
import { announceEventChange } from './eventChange';
import {
  beginEventWrite,
  mergeWatchEventSourcePayload,
  patchWatchEvent,
  readStoredPayload,
  type SourcePayloadPatch,
  type WatchEventPatch,
} from './eventRow';

export type UpdateEventInput = {
  eventId: string;
  title?: string;
  status?: string;
  vibeTags?: string[];
  visibility?: EventVisibility;
  startsAt?: string;
  endsAt?: string | null;
  description?: string;
  /** An empty string removes the cover. */
  imageUrl?: string;
};

type Patch = {
  columns: WatchEventPatch;
  payload: SourcePayloadPatch;
  preparedUpload?: PreparedCreatorMediaUpload;
};

const LABEL = { feature: 'create', action: 'update' };

async function buildCoverPatch(
  { fail }: MemberOperation,
  url: string,
  visibility: EventVisibility | undefined,
): Promise<BackendResult<Patch>> {
  if (isLocalMediaUri(url)) {
    const upload = await uploadCreateEventMedia(url, createClientMutationId(), { visibility });
    if (!upload.ok) return upload;
    const { preparedUpload } = upload.data;
    const columns = { creator_media_asset_id: preparedUpload?.assetId };
    return createBackendSuccess({ columns, payload: {}, preparedUpload });
  }
  if (url && !isStoredCoverUrl(url)) {
    return fail.invalid('create_event_media_not_remote', {
      recoverable: false,
      userMessage: 'outcomes.eventCoverUpload',
    });
  }
  const columns = { image_url: url || null, image_is_fallback: false, fallback_image_key: null };
  return createBackendSuccess({ columns, payload: { mediaUrl: url } });
}

async function buildPatch(
  write: MemberOperation,
  { title, status, vibeTags, visibility, startsAt, endsAt, description, imageUrl }: UpdateEventInput,
): Promise<BackendResult<Patch>> {
  const text = description?.trim();
  const columns: WatchEventPatch = {
    ...(title !== undefined && { title: title.trim() || UNTITLED_EVENT }),
    ...(status !== undefined && { status }),
    ...(vibeTags && { vibe_tags: sanitizeEventVibeTags(vibeTags) }),
    ...(visibility && buildVisibilityColumns(visibility)),
    ...(startsAt !== undefined && { starts_at: startsAt }),
    ...(endsAt !== undefined && { ends_at: endsAt }),
    ...(text !== undefined && { description: text || null }),
  };
  const payload: SourcePayloadPatch = text === undefined ? {} : { description: text };
  if (imageUrl === undefined) return createBackendSuccess({ columns, payload });

  const cover = await buildCoverPatch(write, imageUrl.trim(), visibility);
  if (!cover.ok) return cover;
  return createBackendSuccess({
    ...cover.data,
    columns: { ...columns, ...cover.data.columns },
    payload: { ...payload, ...cover.data.payload },
  });
}

async function applyPatch(write: MemberOperation, eventId: string, { columns, payload }: Patch) {
  if (Object.keys(payload).length === 0) return patchWatchEvent(write, eventId, columns);
  const stored = await readStoredPayload(write, eventId);
  if (!stored.ok) return stored;
  const source_payload = mergeWatchEventSourcePayload(stored.data, payload);
  return patchWatchEvent(write, eventId, { ...columns, source_payload });
}

export const updateEvent = neverThrowing(
  { ...LABEL, message: 'update_event_failed' },
  async (input: UpdateEventInput): Promise<BackendResult<{ updated: true; pendingReview: boolean }>> => {
    const { eventId } = input;
    const write = await beginEventWrite(eventId);
    if (!write.ok) return write;
    const patch = await buildPatch(write.data, input);
    if (!patch.ok) return patch;
    if (Object.keys(patch.data.columns).length === 0) {
      return write.data.fail.invalid('update_patch_empty', { recoverable: false });
    }

    const { preparedUpload } = patch.data;
    const state = await applyPatch(write.data, eventId, patch.data);
    if (!state.ok) {
      if (preparedUpload) await cancelCreatorMediaUploadIntent(preparedUpload.assetId);
      return state;
    }
    announceEventChange(eventId, state.data.cityKey);
    const coverFailure = preparedUpload && (await finalizePreparedCreatorMedia(preparedUpload));
    return coverFailure ?? createBackendSuccess({ updated: true, pendingReview: state.data.pendingReview });
  },
);

function withdrawal<Done>(done: Done, patch: () => WatchEventPatch) {
  return neverThrowing(
    { ...LABEL, message: 'update_event_failed' },
    async (eventId: string): Promise<BackendResult<Done>> => {
      const write = await beginEventWrite(eventId);
      if (!write.ok) return write;
      const state = await patchWatchEvent(write.data, eventId, patch());
      if (!state.ok) return state;
      announceEventChange(eventId, state.data.cityKey);
      return createBackendSuccess(done, state.sourceStatus);
    },
  );
}

export const cancelEvent = withdrawal({ cancelled: true }, () => ({ status: 'cancelled' }));

export const hideEvent = withdrawal({ hidden: true }, () => ({ status: 'hidden', visibility: 'private' }));

/** A scheduled job deletes the cover's file when no other content uses it. */
export const deleteEvent = withdrawal({ deleted: true }, () => ({
  status: 'deleted',
  visibility: 'private',
  hidden_reason: 'owner_deleted',
  updated_at: nowIso(),
}));

/** Retrying with the same `clientPublishId` returns the same draft. */
export const duplicateEvent = neverThrowing(
  { ...LABEL, message: 'duplicate_event_failed' },
  async (
    eventId: string,
    clientPublishId: string = createClientMutationId(),
  ): Promise<BackendResult<{ draftId: string }>> => {
    const write = await beginEventWrite(eventId, 'duplicate');
    if (!write.ok) return write;
    const { client, fail } = write.data;
    const { data, error } = await withTransientRetry(() =>
      client.rpc('duplicate_my_event', { p_event_id: eventId, p_client_publish_id: clientPublishId }),
    );
    return error ? fail.fromDatabase(error) : createBackendSuccess({ draftId: data });
  },
);
