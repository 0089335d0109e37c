import { createClientMutationId } from '@/core/backend/mutationId';
import type { MemberOperation } from '@/core/backend/operation';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { isOneOf } from '@/core/values/read';
import type { CreateDraft } from '@/domain/create/createDraft';
import { assignEventFallbackImage } from '@/domain/create/fallbackCover';
import type { EventPublishDecision } from '@/domain/create/publishDecision';
import {
  buildWatchEventInsertPayload,
  type WatchEventInsertPayload,
} from '@/domain/create/watchEventPayload';
import { isPastEvent } from '@/domain/events/time/eventTimeStatus';

import { type EventCover, finalizePreparedCreatorMedia, resolvePublishMediaUrl } from './coverUpload';
import { commitPublishedWatchEvent, type EventReviewRequest } from './eventCommit';
import {
  mergeWatchEventSourcePayload,
  patchWatchEvent,
  readEventState,
  readStoredEvent,
  refuseClosedEvent,
  refuseEndedEvent,
  type StoredEventState,
} from './eventRow';

export type StoredDraft = StoredEventState & {
  eventId: string;
  cityKey: string | null;
  /** Makes the uploaded cover final. It may wait until all else has succeeded. */
  finishCover: () => Promise<BackendErrorResult | null>;
  assetId?: string;
};

type StoreOptions = EventReviewRequest & {
  decision: EventPublishDecision;
  rowStatus: EventPublishDecision['status'] | 'draft';
};

/** Publishing opens an event that waits, and leaves a cancelled or full one what it is. */
const OPEN_STATUSES = ['draft', 'published', 'pending_review', 'scheduled', 'live'];

function toColumns(row: WatchEventInsertPayload, { preparedUpload }: EventCover) {
  const { title, city_key, vibe_tags, image_url, is_world_cup_event, source_payload } = row;
  const { fallbackImageKey, imageIsFallback } = assignEventFallbackImage({
    id: source_payload.client_publish_id ?? title,
    title,
    eventCategory: source_payload.category,
    cityKey: city_key,
    tags: vibe_tags,
    isWorldCup: is_world_cup_event,
    imageUrl: image_url,
  });
  return {
    ...row,
    description: source_payload.description ?? null,
    image_is_fallback: imageIsFallback,
    fallback_image_key: fallbackImageKey,
    ...(preparedUpload && { creator_media_asset_id: preparedUpload.assetId }),
  };
}

/** Writes a draft onto the event that it was loaded from, or that an earlier attempt stored. */
async function publishExistingWatchEventFromDraft(
  write: MemberOperation,
  eventId: string,
  { created_by: _creator, source_payload, status, ...columns }: ReturnType<typeof toColumns>,
): Promise<BackendResult<StoredEventState>> {
  const event = await readStoredEvent(write, eventId);
  if (!event.ok) return event;

  const { status: storedStatus, imageUrl, sourcePayload: stored } = event.data;
  // Another device has deleted it, or staff have removed it, since it was opened.
  if (isOneOf(storedStatus, ['deleted', 'removed'])) return refuseClosedEvent();
  const { client_publish_id: _attempt, ...payload } = source_payload;
  // Until an upload has been processed, the event keeps its picture. That may be this very upload, from an earlier attempt.
  const isUploading = columns.creator_media_asset_id !== undefined;
  return patchWatchEvent(write, eventId, {
    ...columns,
    ...(isUploading && { image_url: undefined, image_is_fallback: undefined, fallback_image_key: undefined }),
    ...(OPEN_STATUSES.includes(storedStatus) && { status }),
    source_payload: mergeWatchEventSourcePayload(stored, {
      ...payload,
      // The backend keeps these elsewhere, and takes their absence for "as before".
      location: payload.location ?? null,
      hostNotes: payload.hostNotes ?? null,
      // Of a video, the editor holds only the still picture.
      ...((isUploading || columns.image_url === imageUrl) && {
        mediaUrl: stored.mediaUrl,
        coverPosterUrl: stored.coverPosterUrl,
      }),
    }),
  });
}

/** Uploads the cover of a draft and stores it as a row: its own if it has one, else a new one. */
export async function storeDraft(
  write: MemberOperation,
  draft: CreateDraft,
  { decision, rowStatus, ...review }: StoreOptions,
): Promise<BackendResult<StoredDraft>> {
  const { userId, account, fail } = write;
  const clientPublishId = draft.clientPublishId?.trim() || createClientMutationId();
  const buildRow = (mediaUrl = '') =>
    buildWatchEventInsertPayload({ ...draft, mediaUrl, clientPublishId }, userId, { ...decision, rowStatus });

  // Ahead of the upload, which may take long.
  const plan = buildRow();
  if (!plan) return fail.invalid('create_event_incomplete', { recoverable: false });
  const isOver = isPastEvent({ startTime: plan.starts_at, endTime: plan.ends_at });
  if (isOver && rowStatus !== 'draft' && draft.canvasMode !== 'EDIT_PUBLISHED') return refuseEndedEvent();

  const cover = await resolvePublishMediaUrl(draft, clientPublishId);
  if (!account.isCurrent()) return fail.accountChanged();
  if (!cover.ok) return cover;
  const row = toColumns(buildRow(cover.data.mediaUrl) ?? plan, cover.data);

  const { preparedUpload } = cover.data;
  const stored = (eventId: string, state: StoredEventState) =>
    createBackendSuccess({
      ...state,
      eventId,
      cityKey: row.city_key,
      assetId: preparedUpload?.assetId,
      finishCover: async () => (preparedUpload ? finalizePreparedCreatorMedia(preparedUpload) : null),
    });

  const existingId = draft.canvasMode !== 'DUPLICATE' && draft.backendEventId?.trim();
  const commit = isUuid(existingId)
    ? createBackendSuccess({ eventId: existingId, isNew: false })
    : await commitPublishedWatchEvent(write, row, clientPublishId, review);
  if (!commit.ok) return commit;

  const { eventId, isNew } = commit.data;
  const state = isNew
    ? await readEventState(write, eventId)
    : await publishExistingWatchEventFromDraft(write, eventId, row);
  return state.ok ? stored(eventId, state.data) : state;
}
