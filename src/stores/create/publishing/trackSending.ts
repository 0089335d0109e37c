import { createClientMutationId } from '@/core/backend/mutationId';
import { subscribeToRetryTimes } from '@/core/realtime/reconnection';
import { currentSessionOwnerId } from '@/core/session/account';
import type { Change } from '@/core/storage/memberStore';
import { isSameValue } from '@/core/values/edits';
import type { CreateDraft } from '@/domain/create/createDraft';
import {
  type CreateFlow,
  dropDraft,
  isSameDraft,
  keepDraft,
  type SentDraft,
} from '@/domain/create/createFlow';
import { buildInitialDraft } from '@/domain/create/initialDraft';
import { connectTabs, lockWork, isWorkLocked } from '@/platform/app/otherTabs';
import {
  beginPublicationAttempt,
  isPublished,
  type PublicationAttempt,
  withdrawPublication,
} from '@/services/pulse/content/publications';

type FlowStore = {
  get: () => CreateFlow;
  change: (update: Change<CreateFlow>) => void;
};

/** `isStored` is undefined until the attempt has ended. */
type TabMessage = { ownerId: string | null; sent: SentDraft; isStored?: boolean };

const workOn = ({ attempt }: Pick<SentDraft, 'attempt'>) => `oravine:publication:${attempt}`;

/** Tracks all drafts that are being sent: from this tab, from other tabs, or from before a restart. */
export function trackSending({ get, change }: FlowStore) {
  /** The fields that were edited in this tab, by draft id. If another field differs, another tab has edited it. */
  const written = new Map<string, Set<keyof CreateDraft>>();
  const releases = new Map<number, () => void>();

  /** If this tab has different edits, they become a separate draft with its own id. */
  function follow(sent: SentDraft) {
    const clientPublishId = createClientMutationId();
    const fields = written.get(sent.draft.clientPublishId) ?? new Set();
    written.set(clientPublishId, fields);
    const isOther = (draft: CreateDraft) =>
      [...fields].some((field) => !isSameValue(draft[field], sent.draft[field]));
    const join = (draft: CreateDraft) => {
      if (!isSameDraft(draft, sent.draft)) return draft;
      return isOther(draft) ? { ...draft, clientPublishId } : sent.draft;
    };
    change(({ draft, waiting, sending }) => ({
      draft: join(draft),
      waiting: waiting.map(join),
      sending: [...sending.filter((other) => !isSameDraft(other.draft, sent.draft)), sent],
    }));
  }

  function finish({ draft, attempt }: SentDraft, isStored: boolean, next?: CreateDraft) {
    change(({ sending }) => ({ sending: sending.filter((other) => other.attempt !== attempt) }));
    if (isStored) change(dropDraft(draft, next));
  }

  const tellTabs = connectTabs<TabMessage>('oravine:drafts', ({ ownerId, sent, isStored }) => {
    if (ownerId !== currentSessionOwnerId()) return;
    if (isStored === undefined) return follow(sent);
    const { publishKind, category, worldCupCreateActionId } = sent.draft;
    // The draft's form may be open in this tab, so replace it with an empty draft of the same kind.
    const next = { ...buildInitialDraft(), publishKind, category, worldCupCreateActionId };
    return finish(sent, isStored, next);
  });

  /**
   * Finds out what became of a draft that was being sent when the app closed. The member gets it back only after the
   * server has withdrawn the attempt. Otherwise, a draft that the member then discards could still become public.
   */
  async function settle(sent: SentDraft) {
    const { draft, attempt } = sent;
    if (await isWorkLocked(workOn(sent))) return;
    const publication = { publicationId: draft.clientPublishId, attempt };
    const isOut = await isPublished(publication);
    if (isOut === null || (!isOut && !(await withdrawPublication(publication)).ok)) return;
    if (!get().sending.some((other) => other.attempt === attempt)) return;
    finish(sent, isOut);
    if (!isOut) change(keepDraft(draft));
  }
  const settleAll = () => Promise.all(get().sending.map(settle));
  subscribeToRetryTimes(() => void settleAll());

  return {
    settleAll,

    noteWritten(before: CreateDraft, draft: CreateDraft) {
      const fields = written.get(draft.clientPublishId) ?? new Set();
      for (const field of Object.keys(draft) as (keyof CreateDraft)[])
        if (draft[field] !== before[field]) fields.add(field);
      written.set(draft.clientPublishId, fields);
    },
    forgetWritten: () => written.clear(),

    beginSending(draft: CreateDraft): PublicationAttempt {
      const attempt = beginPublicationAttempt(draft.clientPublishId);
      const sent = { draft, attempt: attempt.attempt };
      releases.set(sent.attempt, lockWork(workOn(sent)));
      follow(sent);
      tellTabs({ ownerId: currentSessionOwnerId(), sent });
      return attempt;
    },
    endSending({ attempt }: PublicationAttempt, isStored: boolean) {
      releases.get(attempt)?.();
      releases.delete(attempt);
      const sent = get().sending.find((other) => other.attempt === attempt);
      if (!sent) return;
      finish(sent, isStored);
      tellTabs({ ownerId: currentSessionOwnerId(), sent, isStored });
    },
  };
}
