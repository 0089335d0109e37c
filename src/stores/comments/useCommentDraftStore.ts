import { createMemberStore } from '@/core/storage/memberStore';
import { mergeTexts } from '@/core/values/edits';
import { isTextRecord } from '@/core/values/read';
import { withoutKey } from '@/core/values/records';
import { type CommentTarget, getCommentKey } from '@/domain/comments/comment';

/** Half-written comments, by `getCommentKey`. */
type CommentDrafts = { drafts: Record<string, string> };

type CommentDraftActions = {
  /** Reads the drafts that this device has stored. Until then, new drafts aren't stored. */
  recallDrafts: () => Promise<void>;
  setDraft: (target: CommentTarget, text: string) => void;
};

export const useCommentDraftStore = createMemberStore<CommentDrafts, CommentDraftActions>({
  feature: 'comment',
  empty: { drafts: {} },
  stored: { drafts: { key: 'oravine:comment_drafts:v1', isData: isTextRecord, isOnlyHere: true } },
  mergeStored: (stored, before, after) => ({
    drafts: mergeTexts(stored.drafts, before.drafts, after.drafts),
  }),

  actions: ({ recall, apply }) => ({
    recallDrafts: recall,
    setDraft(target, text) {
      const key = getCommentKey(target);
      apply(({ drafts }) => ({ drafts: text ? { ...drafts, [key]: text } : withoutKey(drafts, key) }));
    },
  }),
});
