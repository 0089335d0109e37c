import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite, type MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { clipText } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { canSaveCreateDraft, resolveCreateCanvasMode } from '@/domain/create/canvasModes';
import type { CreateDraft } from '@/domain/create/createDraft';
import { resolveCreatorTrustLevel, resolveEventPublishDecision } from '@/domain/create/publishDecision';
import {
  clampPublishDecisionForCreator,
  sanitizeEventCreateFields,
} from '@/domain/sports/reviewSafe/publishing';

import { announceEventChange } from './eventChange';
import { insertEventHostOwner, syncListedEventHosts } from './eventHosts';
import {
  linkEventToSeries,
  type ProfessionalEntityLinkStatus,
  syncPublishedEventProfessionalEntityLink,
} from './eventLinks';
import { refuseLeftDraft } from './eventRow';
import { storeDraft } from './storeDraft';

export type PublishEventResult = {
  eventId: string;
  /** As the backend decided. */
  pendingReview: boolean;
  /** Present when restricted words were replaced. */
  copyAdjustedMessage?: string;
  professionalEntityLinkStatus: ProfessionalEntityLinkStatus;
  /** Listed as co-hosts, but not to be added: they stepped down, or their account is closed. */
  missingCoHosts: string[];
  /** Of an uploaded cover, which shows once it has been processed. */
  assetId?: string;
};

const MAX_TITLE_LENGTH = 80;
const LABEL = { feature: 'create', action: 'publish' };

/** How the publish is likely to be decided. The backend's own decision is what counts. */
async function decidePublish({ client, userId }: MemberOperation, { watchPlaceId }: CreateDraft) {
  const [profile, place] = await Promise.all([
    client.from('profiles').select('role').eq('id', userId).maybeSingle(),
    isUuid(watchPlaceId)
      ? client
          .from('watch_places')
          .select('verification, verificationStatus:verification_status')
          .eq('id', watchPlaceId)
          .maybeSingle()
      : null,
  ]);
  const level = resolveCreatorTrustLevel(profile.data?.role);
  return clampPublishDecisionForCreator(resolveEventPublishDecision(level, place?.data), level);
}

/** Everything beside the row itself. A retry repeats each step without harm. */
async function completePublish(
  write: MemberOperation,
  eventId: string,
  { coHostPeople, seriesName, city }: CreateDraft,
): Promise<BackendResult<Pick<PublishEventResult, 'professionalEntityLinkStatus' | 'missingCoHosts'>>> {
  const failure = await insertEventHostOwner(write, eventId);
  if (failure) return failure;
  // Without a list, the draft does not know who the co-hosts are.
  const missing = coHostPeople && (await syncListedEventHosts(write, eventId, coHostPeople));
  if (missing?.ok === false) return missing;

  if (seriesName) await linkEventToSeries(eventId, seriesName, city);
  return createBackendSuccess({
    professionalEntityLinkStatus: await syncPublishedEventProfessionalEntityLink(write, eventId),
    missingCoHosts: missing?.data.map(({ displayName }) => displayName) ?? [],
  });
}

/**
 * Publishes a new event, or what was changed on a stored one. A retry passes the same `clientPublishId`, and then
 * changes the event that the first attempt stored.
 */
export const publishEvent = neverThrowing(
  { ...LABEL, message: 'publish_event_failed' },
  async (draft: CreateDraft): Promise<BackendResult<PublishEventResult>> => {
    const write = await beginWrite({ ...LABEL, kind: 'create' });
    if (!write.ok) return write;

    const { account, fail } = write.data;
    const decision = await decidePublish(write.data, draft);
    if (!account.isCurrent()) return fail.accountChanged();
    const { title, description = '', userMessage } = sanitizeEventCreateFields(draft, decision);

    const event = await storeDraft(
      write.data,
      { ...draft, title: clipText(title, MAX_TITLE_LENGTH), description },
      {
        decision,
        rowStatus: decision.status,
        enqueueReview: decision.enqueueReview,
        reviewReason: 'Published from the app',
      },
    );
    if (!event.ok) return event;
    if (!account.isCurrent()) return fail.accountChanged();

    const { eventId, cityKey, pendingReview, assetId, finishCover } = event.data;
    announceEventChange(eventId, cityKey);
    const [completed, coverFailure] = await Promise.all([
      completePublish(write.data, eventId, draft),
      finishCover(),
    ]);
    if (!completed.ok) return completed;
    if (coverFailure) return coverFailure;
    return createBackendSuccess({
      eventId,
      pendingReview,
      copyAdjustedMessage: userMessage,
      ...completed.data,
      assetId,
    });
  },
);

/** Stores an unfinished event, which only its creator reads. Like a publish, it is stored once for each attempt id. */
export const saveDraft = neverThrowing(
  { ...LABEL, message: 'save_draft_failed' },
  async (draft: CreateDraft): Promise<BackendResult<{ draftId: string }>> => {
    if (!canSaveCreateDraft(resolveCreateCanvasMode(draft.canvasMode))) return refuseLeftDraft();
    const write = await beginWrite({ feature: 'create', action: 'saveDraft', kind: 'create' });
    if (!write.ok) return write;

    const event = await storeDraft(write.data, draft, {
      decision: await decidePublish(write.data, draft),
      rowStatus: 'draft',
      enqueueReview: false,
      reviewReason: '',
    });
    if (!event.ok) return event;
    const { eventId } = event.data;
    if (draft.seriesName) await linkEventToSeries(eventId, draft.seriesName, draft.city);
    const coverFailure = await event.data.finishCover();
    return coverFailure ?? createBackendSuccess({ draftId: eventId });
  },
);
