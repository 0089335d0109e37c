import { shallow } from 'zustand/shallow';

import { trackDmMessageSent } from '@/core/analytics/events';
import { createFailures } from '@/core/backend/failures';
import { createClientMutationId } from '@/core/backend/mutationId';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import { createMemberStore } from '@/core/storage/memberStore';
import { isRecord, readRecord } from '@/core/values/read';
import type { Comment } from '@/domain/comments/comment';
import type { DmMessage } from '@/domain/messages/dmMessage';
import { SCENE_REPLY_COMMENT_ONLY, type SceneReply } from '@/domain/messages/sceneReply';
import { createComment } from '@/services/comments/commentWrites';
import { getOrCreateDirectConversation } from '@/services/messages/conversations';
import { sendMessage, sendPulseClipShareMessage } from '@/services/messages/sendMessage';

/** The mutation ids of one reply's comment and message, so that a retry creates neither twice. */
type ReplyAttempt = {
  body: string;
  recipientUserId: string;
  clipId: string | null;
  commentMutationId: string;
  dmMutationId: string;
};

type SceneReplies = { replies: Record<string, { text: string; attempt?: ReplyAttempt }> };

export type SentSceneReply = { message: DmMessage; comment: Comment | null };

type SceneReplyActions = {
  loadReplies: () => Promise<void>;
  setReplyDraft: (storyId: string, text: string) => void;
  sendReply: (reply: SceneReply) => Promise<BackendResult<SentSceneReply>>;
};

const fail = createFailures({ feature: 'dm', action: 'sendSceneReply' });

const isReplyRecord = (data: unknown): data is SceneReplies['replies'] =>
  isRecord(data) && Object.values(data).every((reply) => typeof readRecord(reply).text === 'string');

async function sendSceneDmReply(
  { recipientUserId, body, clip }: SceneReply,
  dmMutationId: string,
): Promise<BackendResult<DmMessage>> {
  const account = captureAccount();
  const opened = await getOrCreateDirectConversation(recipientUserId);
  if (!opened.ok) return opened;
  if (!account.isCurrent()) return fail.accountChanged();
  return clip
    ? sendPulseClipShareMessage(opened.data.id, { ...clip, reply: body }, dmMutationId)
    : sendMessage(opened.data.id, body, { clientMutationId: dmMutationId });
}

export const useSceneReplyStore = createMemberStore<SceneReplies, SceneReplyActions>({
  feature: 'dm',
  empty: { replies: {} },
  stored: { replies: { key: 'lumaroo:scene-reply-draft:v1', isData: isReplyRecord, isOnlyHere: true } },

  actions({ get, refresh, apply }) {
    const sending = new Set<string>();

    function keep(storyId: string, reply: SceneReplies['replies'][string]): void {
      apply(({ replies: { [storyId]: _replaced, ...others } }) => ({
        replies: reply.text || reply.attempt ? { ...others, [storyId]: reply } : others,
      }));
    }

    function beginAttempt({ storyId, recipientUserId, body, clip }: SceneReply): ReplyAttempt {
      const { text = body, attempt: earlier } = get().replies[storyId] ?? {};
      const wanted = { body, recipientUserId, clipId: clip?.clipId ?? null };
      const isSame = earlier && shallow({ ...earlier, ...wanted }, earlier);
      const attempt = isSame
        ? earlier
        : { ...wanted, commentMutationId: createClientMutationId(), dmMutationId: createClientMutationId() };
      keep(storyId, { text, attempt });
      return attempt;
    }

    async function send(reply: SceneReply): Promise<BackendResult<SentSceneReply>> {
      const account = captureAccount();
      const { storyId, body, clip } = reply;
      const attempt = beginAttempt(reply);
      const comment = clip
        ? await createComment({
            contentType: 'pulse_clip',
            contentId: clip.clipId,
            body,
            clientMutationId: attempt.commentMutationId,
          })
        : null;
      if (!account.isCurrent()) return fail.accountChanged();
      if (comment && !comment.ok) return comment;

      const message = await sendSceneDmReply(reply, attempt.dmMutationId);
      if (!account.isCurrent()) return fail.accountChanged();
      if (!message.ok) {
        return comment
          ? { ...message, error: { ...message.error, message: SCENE_REPLY_COMMENT_ONLY } }
          : message;
      }
      const { text = '' } = get().replies[storyId] ?? {};
      keep(storyId, { text: text.trim() === body ? '' : text });
      trackDmMessageSent(message.data.conversationId, clip ? 'pulse_clip_share' : 'text');
      return createBackendSuccess({ message: message.data, comment: comment?.data ?? null });
    }

    return {
      async loadReplies() {
        if (!get().hydrated) await refresh();
      },

      setReplyDraft: (storyId, text) => keep(storyId, { ...get().replies[storyId], text }),

      async sendReply(reply) {
        if (!reply.body) return fail.invalid('scene_reply_empty');
        if (sending.has(reply.storyId)) return fail.withCode('RATE_LIMITED', 'scene_reply_in_progress');
        sending.add(reply.storyId);
        return send(reply).finally(() => sending.delete(reply.storyId));
      },
    };
  },
});
