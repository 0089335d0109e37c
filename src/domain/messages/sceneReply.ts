import { t } from '@i18n/i18n';

import type { BackendError } from '@/core/backend/result';
import { trimToEmpty, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { readOneOf, readRecord, type UnknownRecord } from '@/core/values/read';
import type { StoryItem } from '@/domain/stories/storyItem';

import type { PulseContentKind } from './messageMetadata';

const SCENE_REPLY_PENDING_INTENT = 'scene_reply';

/** The reply was stored as a comment, but the message to the scene's author failed. */
export const SCENE_REPLY_COMMENT_ONLY = 'scene_reply_dm_unconfirmed_after_comment';

/** A reply is also posted as a comment on this clip. */
type RepliedClip = { clipId: string; contentKind: PulseContentKind };

export type SceneReply = { storyId: string; recipientUserId: string; body: string; clip?: RepliedClip };

function uuidOrNull(value: string | null | undefined): string | null {
  const id = trimToNull(value);
  return isUuid(id) ? id : null;
}

export function normalizeSceneClipId(clipId: string | null | undefined): string | null {
  return uuidOrNull(clipId?.replace(/^clip_/, ''));
}

export function resolveSceneReplyRecipientUserId({ userId }: StoryItem): string | null {
  return uuidOrNull(userId);
}

export function resolveRepliedClipId({ hasRealContent, clipId }: StoryItem): string | null {
  return hasRealContent ? normalizeSceneClipId(clipId) : null;
}

type ReplyContext = { recipientUserId: string | null; viewerUserId: string | null; isBlocked: boolean };

/** Also true while the author is still being looked up. */
export function canShowSceneReplyComposer(
  story: StoryItem,
  { recipientUserId, viewerUserId, isBlocked }: ReplyContext,
): boolean {
  if (isBlocked || (recipientUserId && recipientUserId === viewerUserId)) return false;
  const canBeLookedUp =
    story.hasRealContent && (resolveRepliedClipId(story) !== null || uuidOrNull(story.eventId) !== null);
  return canBeLookedUp || recipientUserId !== null;
}

export function buildSceneReply(story: StoryItem, recipientUserId: string, text: string): SceneReply {
  const clipId = resolveRepliedClipId(story);
  return {
    storyId: story.id,
    recipientUserId,
    body: text.trim(),
    ...(clipId && {
      clip: { clipId, contentKind: story.kind === 'clip' ? 'clip' : 'story' },
    }),
  };
}

/** A guest's reply, stored until they have signed in. */
export function buildSceneReplyPendingPayload(reply: SceneReply): UnknownRecord {
  return { intent: SCENE_REPLY_PENDING_INTENT, ...reply };
}

export function parseSceneReplyPendingPayload(payload: unknown): SceneReply | null {
  const { intent, storyId, recipientUserId, body, clip } = readRecord(payload);
  const { clipId, contentKind } = readRecord(clip);
  const reply = {
    storyId: trimToEmpty(storyId),
    recipientUserId: trimToEmpty(recipientUserId),
    body: trimToEmpty(body),
  };
  if (intent !== SCENE_REPLY_PENDING_INTENT || !reply.body || !isUuid(reply.recipientUserId)) return null;
  return {
    ...reply,
    ...(isUuid(clipId) && {
      clip: { clipId, contentKind: readOneOf(contentKind, ['clip', 'story']) ?? 'story' },
    }),
  };
}

/** Suggests trying again only if that can help. It can't if the author accepts no messages from this member. */
export function explainSceneReplyFailure(error: BackendError): BackendError {
  const { message, recoverable, isUnanswered, isTooOften } = error;
  // The reply may have arrived. Keep the text of this error, which says so. Any other text would invite the member to
  // send the reply twice.
  if (isUnanswered) return error;
  if (message === SCENE_REPLY_COMMENT_ONLY)
    return { ...error, userMessage: t(`dm.sceneReply.partialSend${recoverable ? 'Retry' : ''}`) };
  // The comment was rejected because the scene was deleted or the member can no longer see it.
  if (message === 'access_denied') return { ...error, userMessage: t('dm.sceneReply.sceneGone') };
  return recoverable && !isTooOften ? { ...error, userMessage: t('dm.sceneReply.failed') } : error;
}
