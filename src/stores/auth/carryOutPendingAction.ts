import { t } from '@i18n/i18n';

import { alertFailure } from '@/core/backend/alertFailure';
import { isOneOf, isRecord, readString, type UnknownRecord } from '@/core/values/read';
import type { PendingAuthAction } from '@/domain/auth/pendingAction';
import { asPublicEntityType } from '@/domain/entities/publicEntity';
import { RSVP_INTENTS, type RsvpIntent } from '@/domain/events/social/rsvp';
import { ENGAGEMENT_CONTENT_TYPES } from '@/domain/social/engagement';
import { isEntityBackedFollowSubjectType, parseFollowTarget } from '@/domain/social/followTarget';
import { buildFollowToastMessage } from '@/domain/social/followToast';
import { resumePress } from '@/services/auth/resume/resumedPress';
import { claimPublicEntityProfile } from '@/services/professional/entityClaims';
import { rememberReturnTarget } from '@/services/shell/navigation/returnTarget';
import { submitWaitlistRequest } from '@/stores/event-room/guestResponses';
import { submitPulseRsvp } from '@/stores/events/pulseRsvp';
import { reportEvent } from '@/stores/events/reportEvent';
import { useSavedEventsStore } from '@/stores/events/useSavedEventsStore';
import { showToast } from '@/stores/shell/useAppToastStore';
import { useLikeStore } from '@/stores/social/engagement/useLikeStore';
import { useRepostStore } from '@/stores/social/engagement/useRepostStore';
import { followEntitySubject } from '@/stores/social/entitySubjectFollows';
import { reportContent } from '@/stores/social/reportContent';
import { useFollowStore } from '@/stores/social/useFollowStore';

async function sendRsvp(eventId: string, intent: RsvpIntent, details: UnknownRecord): Promise<void> {
  const referredByUserId = readString(details.referredByUserId) ?? undefined;
  const result = details.joinsWaitlist
    ? await submitWaitlistRequest(eventId)
    : await submitPulseRsvp({ eventId, intent, referredByUserId });
  if (!result.ok) alertFailure(t('eventDetail.errors.saveRsvp'), result.error);
}

async function save(eventId: string): Promise<void> {
  const { ok } = await useSavedEventsStore.getState().setSaved(eventId, true);
  if (!ok) showToast(t('eventDetail.bar.failed'));
}

async function follow(value: unknown): Promise<void> {
  const target = parseFollowTarget(value);
  if (!target) return;
  const isEntity = isEntityBackedFollowSubjectType(target.subjectType) || Boolean(target.publicEntityId);
  const isFollowed = isEntity
    ? (await followEntitySubject(target)).ok
    : await useFollowStore.getState().follow(target);
  showToast(isFollowed ? buildFollowToastMessage('follow', target, t) : t('follow.toastFollowError'));
}

/** The member may have liked or reposted the content before they signed out. Toggling would then undo that. */
async function engage(type: 'like' | 'repost', contentId: string, contentType: unknown): Promise<void> {
  if (!isOneOf(contentType, ENGAGEMENT_CONTENT_TYPES)) return;
  const { loadLikes, isLiked, toggleLike } = useLikeStore.getState();
  const { loadReposts, isReposted, toggleRepost } = useRepostStore.getState();
  await (type === 'like' ? loadLikes() : loadReposts());
  const isDone =
    type === 'like'
      ? isLiked(contentType, contentId) || (await toggleLike({ contentType, contentId }))
      : isReposted(contentType, contentId) ||
        (await toggleRepost({ originalContentType: contentType, originalContentId: contentId }));
  if (!isDone) showToast(t('pulse.actionFailed'));
}

async function report(targetId: string, reason: string, targetType: unknown): Promise<void> {
  if (isOneOf(targetType, ['post', 'story', 'clip'])) await reportContent({ targetType, targetId, reason });
  else await reportEvent(targetId, reason);
}

async function claim(entityId: string, type: unknown): Promise<void> {
  const entityType = asPublicEntityType(type);
  if (!entityType) return;
  const result = await claimPublicEntityProfile(entityId, entityType);
  if (!result.ok) alertFailure(t('entityProfile.claimFailedTitle'), result.error);
}

export async function carryOutPendingAction({ type, targetId, payload }: PendingAuthAction): Promise<void> {
  const details = isRecord(payload) ? payload : {};
  if (typeof details.press === 'string') resumePress(details.press);
  else if (typeof details.opens === 'string') await rememberReturnTarget(details.opens);
  else if (type === 'rsvp' && targetId && isOneOf(details.intent, RSVP_INTENTS))
    await sendRsvp(targetId, details.intent, details);
  else if (type === 'save_event' && targetId) await save(targetId);
  else if (type === 'report' && targetId && typeof details.reason === 'string')
    await report(targetId, details.reason, details.targetType);
  else if (type === 'follow') await follow(details.target);
  else if ((type === 'like' || type === 'repost') && targetId)
    await engage(type, targetId, details.contentType);
  else if (type === 'claim_venue' && targetId) await claim(targetId, details.entityType);
}
