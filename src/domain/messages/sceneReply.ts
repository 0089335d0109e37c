import { t } from '@i18n/i18n';

import type { BackendError } from '@/core/backend/result';
import { trimToEmpty, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { readOneOf, readRecord, type UnknownRecord } from '@/core/values/read';
import type { StoryItem } from '@/domain/stories/storyItem';

import type { PulseContentKind } from './messageMetadata';

const SCENE_REPLY_PENDING_INTENT = 'scene_reply';

/** The comment stands, but its author was not reached by message. */
export const SCENE_REPLY_COMMENT_ONLY = 'scene_reply_dm_unconfirmed_after_comment';

/** The clip behind the story. A reply to it is a comment on it too. */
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

/** The clip whose author is asked, if the story has one. */
export function resolveRepliedClipId({ hasRealContent, clipId }: StoryItem): string | null {
  return hasRealContent ? normalizeSceneClipId(clipId) : null;
}

type ReplyContext = { recipientUserId: string | null; viewerUserId: string | null; isBlocked: boolean };

/** An author who is still to be looked up may be replied to. */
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

/** The reply of a guest, kept until they have signed in. */
export function buildSceneReplyPendingPayload(reply: SceneReply): UnknownRecord {
  return { intent: SCENE_REPLY_PENDING_INTENT, ...reply };
}

/** Null for any other action. */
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

/** For `alertFailure`. Whoever accepts no messages from this member has refused for good. */
export function explainSceneReplyFailure(error: BackendError): BackendError {
  const { message, recoverable, isUnanswered } = error;
  // It may have arrived, and in other words it would arrive twice.
  if (isUnanswered) return error;
  if (message === SCENE_REPLY_COMMENT_ONLY)
    return { ...error, userMessage: t(`dm.sceneReply.partialSend${recoverable ? 'Retry' : ''}`) };
  // The comment was refused, since the scene was deleted or closed to the member.
  if (message === 'access_denied') return { ...error, userMessage: t('dm.sceneReply.sceneGone') };
  return recoverable ? { ...error, userMessage: t('dm.sceneReply.failed') } : error;
}
