import type { Json } from '@/core/backend/database.generated';
import type { MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { isSameValue, pickChanged } from '@/core/values/edits';
import { isOneOf } from '@/core/values/read';
import { listedEventHostUserIds } from '@/domain/create/coHosts';
import type { CreateDraft } from '@/domain/create/createDraft';
import { buildDraftFromEvent } from '@/domain/create/draftFromEvent';
import { assignEventFallbackImage } from '@/domain/create/fallbackCover';
import { mergeDraftEdits } from '@/domain/create/mergeDraftEdits';
import type { EventPublishDecision } from '@/domain/create/publishDecision';
import { UNENFORCED_CREATE_EXTRA_KEYS } from '@/domain/create/sourcePayloadExtras';
import {
  buildWatchEventInsertPayload,
  type WatchEventInsertPayload,
} from '@/domain/create/watchEventPayload';
import { isPastEvent } from '@/domain/events/time/eventTimeStatus';
import type { PublicationAttempt } from '@/services/pulse/content/publications';

import { resolvePublishMediaUrl } from './coverUpload';
import { commitPublishedWatchEvent, type EventReviewRequest } from './eventCommit';
import { readEventState, refuseClosedEvent, refuseEndedEvent, type StoredEventState } from './eventRow';
import { fetchManagedEventDetail } from './managedEventReads';

export type StoredDraft = StoredEventState & {
  eventId: string;
  /** The event as stored, including changes made by others. */
  event: CreateDraft;
  /** The id of an uploaded cover, which is shown after it has been processed. */
  assetId?: string;
};

type StoreOptions = EventReviewRequest & {
  decision: EventPublishDecision;
  rowStatus: EventPublishDecision['status'] | 'draft';
};

type Edition = { event: CreateDraft; stored?: CreateDraft };

/** Another device may have changed other fields meanwhile. */
async function mergeIntoStored(draft: CreateDraft): Promise<BackendResult<Edition>> {
  const { backendEventId, editedFrom, canvasMode = 'EDIT_PUBLISHED' } = draft;
  if (!backendEventId || !editedFrom) return createBackendSuccess({ event: draft });
  const details = await fetchManagedEventDetail(backendEventId);
  if (!details.ok) return details;
  // Another device has cancelled or hidden the event since the editor was opened. The backend would store the changes,
  // and the host would be told that the event is in review.
  if (canvasMode !== 'DUPLICATE' && isOneOf(details.data.status, ['cancelled', 'hidden']))
    return refuseClosedEvent();
  const stored = buildDraftFromEvent(details.data, canvasMode);
  return createBackendSuccess({ event: mergeDraftEdits(stored, editedFrom, draft), stored });
}

function toColumns(row: WatchEventInsertPayload) {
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
  };
}

type Columns = ReturnType<typeof toColumns>;

/** Null deletes a key of `source_payload`. */
function pickChanges(next: Columns, stored: Columns | undefined): Record<string, Json> {
  const { source_payload: payload, ...columns } = next;
  const before: Record<string, unknown> = stored?.source_payload ?? {};
  const members = Object.entries({ ...before, ...payload }).filter(
    ([name]) => !stored || !isSameValue(before[name], payload[name as keyof typeof payload]),
  );
  return {
    ...pickChanged(stored ?? null, columns),
    status: columns.status,
    source_payload: {
      ...Object.fromEntries(UNENFORCED_CREATE_EXTRA_KEYS.map((name) => [name, null])),
      ...Object.fromEntries(
        members.map(([name]) => [name, (payload[name as keyof typeof payload] as Json | undefined) ?? null]),
      ),
      client_publish_id: payload.client_publish_id ?? null,
    },
  };
}

export async function storeDraft(
  write: MemberOperation,
  draft: CreateDraft,
  attempt: PublicationAttempt,
  { decision, rowStatus, ...review }: StoreOptions,
): Promise<BackendResult<StoredDraft>> {
  const { userId, account, fail } = write;
  const buildRow = (event: CreateDraft) =>
    buildWatchEventInsertPayload({ ...event, clientPublishId: attempt.publicationId }, userId, {
      ...decision,
      rowStatus,
    });

  // Check this before the upload, which can take long.
  const plan = buildRow(draft);
  if (!plan) return fail.invalid('create_event_incomplete', { recoverable: false });
  const isOver = isPastEvent({ startTime: plan.starts_at, endTime: plan.ends_at });
  if (isOver && rowStatus !== 'draft' && draft.canvasMode !== 'EDIT_PUBLISHED') return refuseEndedEvent();

  const upload = await resolvePublishMediaUrl(draft, attempt.publicationId);
  if (!account.isCurrent()) return fail.accountChanged();
  if (!upload.ok) return upload;
  const cover = upload.data.preparedUpload;

  const edition = await mergeIntoStored(draft);
  if (!edition.ok) return edition;
  const { event, stored } = edition.data;
  const row = buildRow(cover ? { ...event, mediaUrl: '' } : event);
  const storedRow = stored && buildRow(stored);
  if (!row) return fail.invalid('create_event_incomplete', { recoverable: false });

  const existingId = draft.canvasMode !== 'DUPLICATE' && draft.backendEventId?.trim();
  const changes = pickChanges(toColumns(row), storedRow ? toColumns(storedRow) : undefined);
  const commit = await commitPublishedWatchEvent(
    write,
    {
      ...review,
      event: stored && !cover ? changes : { ...changes, creator_media_asset_id: cover?.assetId ?? null },
      eventId: isUuid(existingId) ? existingId : undefined,
      // If undefined, the co-hosts stay the same, because the draft doesn't know them.
      hostIds:
        event.coHostPeople && listedEventHostUserIds({ ownerUserId: userId, people: event.coHostPeople }),
      cover,
    },
    attempt,
  );
  if (!commit.ok) return commit;

  const state = await readEventState(write, commit.data);
  return createBackendSuccess({
    ...(state.ok
      ? state.data
      : {
          status: rowStatus,
          pendingReview: rowStatus !== 'draft' && decision.pendingReview,
          cityKey: row.city_key,
        }),
    eventId: commit.data,
    event,
    assetId: cover?.assetId,
  });
}
