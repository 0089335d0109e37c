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
import { beginPublicationAttempt, type PublicationAttempt } from '@/services/pulse/content/publications';

import { announceEventChange } from './eventChange';
import {
  linkEventToSeries,
  type ProfessionalEntityLinkStatus,
  syncPublishedEventProfessionalEntityLink,
} from './eventLinks';
import { refuseLeftDraft } from './eventRow';
import { storeDraft, type StoredDraft } from './storeDraft';

export type PublishEventResult = {
  eventId: string;
  /** The event as stored, including changes made by others. */
  event: CreateDraft;
  pendingReview: boolean;
  /** A postponed event stays postponed after an edit, until its host reopens it. */
  isPostponed: boolean;
  /** Undefined if no restricted words were replaced. */
  copyAdjustedMessage?: string;
  /** Undefined after an edit of a published event. */
  professionalEntityLinkStatus?: ProfessionalEntityLinkStatus;
  /** The names of co-hosts who couldn't be added, for example because they stepped down or closed their account. */
  missingCoHosts: string[];
  /** The series name contains refused words. */
  isSeriesRefused: boolean;
  /** The id of an uploaded cover, which is shown after it has been processed. */
  assetId?: string;
};

const MAX_TITLE_LENGTH = 80;
const LABEL = { feature: 'create', action: 'publish' };

/** Predicts whether the event needs a review. The backend makes the final decision. */
async function decidePublish({ client, userId }: MemberOperation, { watchPlaceId }: CreateDraft) {
  const [profile, place] = await Promise.all([
    client.from('profiles').select('role').eq('id', userId).maybeSingle().throwOnError(),
    isUuid(watchPlaceId)
      ? client
          .from('watch_places')
          .select('verification, verificationStatus:verification_status')
          .eq('id', watchPlaceId)
          .maybeSingle()
          .throwOnError()
      : null,
  ]);
  const level = resolveCreatorTrustLevel(profile.data?.role);
  return clampPublishDecisionForCreator(resolveEventPublishDecision(level, place?.data), level);
}

function findMissingCoHosts({ userId }: MemberOperation, { event, hostIds }: StoredDraft): string[] {
  if (!hostIds) return [];
  return (event.coHostPeople ?? [])
    .filter((person) => person.userId !== userId && !hostIds.includes(person.userId))
    .map(({ displayName }) => displayName);
}

export const publishEvent = neverThrowing(
  { ...LABEL, message: 'publish_event_failed' },
  async (
    draft: CreateDraft,
    attempt: PublicationAttempt = beginPublicationAttempt(draft.clientPublishId),
  ): Promise<BackendResult<PublishEventResult>> => {
    const write = await beginWrite({ ...LABEL, kind: 'create' });
    if (!write.ok) return write;

    const { account, fail } = write.data;
    const decision = await decidePublish(write.data, draft);
    if (!account.isCurrent()) return fail.accountChanged();
    const { title, description = '', userMessage } = sanitizeEventCreateFields(draft, decision);

    const stored = await storeDraft(
      write.data,
      { ...draft, title: clipText(title, MAX_TITLE_LENGTH), description },
      attempt,
      {
        decision,
        rowStatus: decision.status,
        enqueueReview: decision.enqueueReview,
        reviewReason: 'Published from the app',
      },
    );
    if (!stored.ok) return stored;
    if (!account.isCurrent()) return fail.accountChanged();

    const { eventId, event, cityKey, status, pendingReview, assetId } = stored.data;
    announceEventChange(eventId, cityKey);
    const isSeriesRefused =
      event.seriesName !== undefined && !(await linkEventToSeries(eventId, event.seriesName, event.city));
    // Credit a profile automatically only on first publication. When editing, the host has already chosen one, or none.
    const isFirst = draft.canvasMode !== 'EDIT_PUBLISHED';
    return createBackendSuccess({
      eventId,
      event,
      pendingReview,
      isPostponed: status === 'postponed',
      copyAdjustedMessage: userMessage,
      professionalEntityLinkStatus: isFirst
        ? await syncPublishedEventProfessionalEntityLink(write.data, eventId)
        : undefined,
      missingCoHosts: findMissingCoHosts(write.data, stored.data),
      isSeriesRefused,
      assetId,
    });
  },
);

export const saveDraft = neverThrowing(
  { ...LABEL, message: 'save_draft_failed' },
  async (
    draft: CreateDraft,
    attempt: PublicationAttempt = beginPublicationAttempt(draft.clientPublishId),
  ): Promise<BackendResult<{ draftId: string; event: CreateDraft }>> => {
    if (!canSaveCreateDraft(resolveCreateCanvasMode(draft.canvasMode))) return refuseLeftDraft();
    const write = await beginWrite({ feature: 'create', action: 'saveDraft', kind: 'create' });
    if (!write.ok) return write;

    const stored = await storeDraft(write.data, draft, attempt, {
      decision: await decidePublish(write.data, draft),
      rowStatus: 'draft',
      enqueueReview: false,
      reviewReason: '',
    });
    if (!stored.ok) return stored;
    const { eventId, event } = stored.data;
    if (event.seriesName) await linkEventToSeries(eventId, event.seriesName, event.city);
    return createBackendSuccess({ draftId: eventId, event });
  },
);
