import { singleFlight } from '@/core/async/inFlight';
import { createClientMutationId } from '@/core/backend/mutationId';
import { subscribeToReconnection } from '@/core/realtime/reconnection';
import { currentSessionOwnerId } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { type Change, createMemberStore } from '@/core/storage/memberStore';
import { isSameValue } from '@/core/values/edits';
import { toggled } from '@/core/values/lists';
import { isFiniteNumber, isRecord } from '@/core/values/read';
import type { CreateCanvasMode } from '@/domain/create/canvasModes';
import type { CreateDraft } from '@/domain/create/createDraft';
import { buildDraftFromEvent } from '@/domain/create/draftFromEvent';
import { buildInitialDraft } from '@/domain/create/initialDraft';
import { buildDraftFromEdits } from '@/domain/create/layDraftEdits';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import {
  bringDraftUpToDate,
  hasResumableNewEventDraft,
  hasUnsavedEdits,
  isDraftWorthKeeping,
} from '@/domain/create/newEventDraft';
import { applyPostUpdateContextType } from '@/domain/create/postUpdateContext';
import { changeCreateCategory, sanitizeGeneralCreateDraft } from '@/domain/create/worldCupLinkage';
import { connectTabs, holdWork, isWorkHeld } from '@/platform/app/otherTabs';
import {
  beginPublicationAttempt,
  isPublished,
  type PublicationAttempt,
  withdrawPublication,
} from '@/services/pulse/content/publications';

/** A draft as it was sent, and the number of the attempt. */
type SentDraft = { draft: CreateDraft; attempt: number };

type CreateFlow = {
  draft: CreateDraft;
  /** What something else has taken the place of, the latest first. It waits to be gone on with. */
  waiting: CreateDraft[];
  /** What is being published or saved. Its form is closed, and nothing else goes on with it. */
  sending: SentDraft[];
};

type CreateFlowActions = {
  /** Loads what the member left, and learns what became of what was on its way then. */
  hydrate: () => Promise<void>;
  updateDraft: (patch: Partial<CreateDraft>) => void;
  setCategory: (category: CreateDraft['category']) => void;
  setPostContext: (context: { type: NonNullable<CreateDraft['postUpdateContextType']> }) => void;
  toggleVibe: (tag: string) => void;
  sanitizeForGeneralRoute: () => void;

  /** Opens the event in the editor, or what its editor held before. Without one, this begins a new event. */
  beginCreateCanvas: (mode: CreateCanvasMode, event?: ManagedEvent, edits?: CreateDraft) => void;
  loadDraftFromEvent: (event: ManagedEvent, mode: CreateCanvasMode) => void;
  /** Begins a capture, an update or whatever else has a flow of its own. */
  beginDraft: (draft: Partial<CreateDraft>) => void;
  /** Goes on with what was left unfinished in one way of creating, or begins anew in it. */
  continueDraft: (flow: {
    isOwn: (draft: CreateDraft) => boolean;
    begin: () => Partial<CreateDraft>;
  }) => void;
  /** Makes sure that an event is open: the one that is, else the latest unfinished one, else a new one. */
  continueEvent: () => void;
  /** Goes on with the latest unfinished event. */
  resumeUnfinishedEvent: () => void;
  /** Begins a new event in place of the latest unfinished one. */
  replaceUnfinishedEvent: () => void;
  /** Makes a draft that waits the current one. */
  openDraft: (clientPublishId: string) => void;
  /** Answers something that could not be published, once. */
  takeUnsent: (isWanted: (draft: CreateDraft) => boolean) => CreateDraft | undefined;

  /** Closes the draft for changes until its attempt has ended. */
  beginSending: (draft: CreateDraft) => PublicationAttempt;
  /** What was stored is no draft any more. */
  endSending: (attempt: PublicationAttempt, isStored: boolean) => void;
  /** Lets a draft wait whose screen has been left. */
  keepDraft: (draft: CreateDraft) => void;
  /** Leaves of a stored event what is stored. */
  discardEdits: () => void;
};

/** What a tab tells the others of a draft that they may hold as well. */
type TabMessage = { ownerId: string | null; sent: SentDraft; isStored?: boolean };

type Named = Pick<CreateDraft, 'clientPublishId'>;
const isSame = (one: Named, other: Named) => one.clientPublishId === other.clientPublishId;
const without = (drafts: CreateDraft[], gone: Named) => drafts.filter((draft) => !isSame(draft, gone));

export const isDraftBeingSent = ({ sending }: Pick<CreateFlow, 'sending'>, draft: CreateDraft) =>
  sending.some((sent) => isSame(sent.draft, draft));

const listUnfinished = (flow: CreateFlow) =>
  isDraftWorthKeeping(flow.draft) || isDraftBeingSent(flow, flow.draft)
    ? [flow.draft, ...without(flow.waiting, flow.draft)]
    : flow.waiting;

export const hasUnfinishedDraft = (flow: CreateFlow) => listUnfinished(flow).length > 0;

/** The latest that the editor can go on with. What a tournament's flow began waits for that flow. */
export function selectUnfinishedEvent(flow: CreateFlow): CreateDraft | undefined {
  return listUnfinished(flow).find(
    (draft) =>
      hasResumableNewEventDraft(draft) && !draft.worldCupCreateActionId && !isDraftBeingSent(flow, draft),
  );
}

/** The event as it is stored by now, with the latest changes that it lacks. The answer to a save may have been lost. */
export const selectUnsavedEdits = (flow: CreateFlow, event: ManagedEvent, mode: CreateCanvasMode) =>
  listUnfinished(flow)
    .filter((draft) => draft.backendEventId === event.backendEventId && !isDraftBeingSent(flow, draft))
    .map((draft) => buildDraftFromEdits(event, mode, draft))
    .find(hasUnsavedEdits);

const edit =
  (patch: (draft: CreateDraft) => Partial<CreateDraft>): Change<CreateFlow> =>
  (flow) =>
    isDraftBeingSent(flow, flow.draft) ? {} : { draft: { ...flow.draft, ...patch(flow.draft) } };

/** Opens a draft. The one before it waits. */
const open =
  (draft: CreateDraft): Change<CreateFlow> =>
  (flow) => ({ draft, waiting: without(listUnfinished(flow), draft) });

const drop =
  (gone: Named, next = buildInitialDraft()): Change<CreateFlow> =>
  ({ draft, waiting }) => ({ draft: isSame(draft, gone) ? next : draft, waiting: without(waiting, gone) });

const isDraft = (data: unknown): data is CreateDraft => isRecord(data);
const areDrafts = (data: unknown): data is CreateDraft[] => Array.isArray(data) && data.every(isDraft);
const areSent = (data: unknown): data is SentDraft[] =>
  Array.isArray(data) &&
  data.every((sent) => isRecord(sent) && isDraft(sent.draft) && isFiniteNumber(sent.attempt));

const workOn = ({ attempt }: Pick<SentDraft, 'attempt'>) => `oravine:publication:${attempt}`;

/** What every create surface works on. */
export const useCreateFlowStore = createMemberStore<CreateFlow, CreateFlowActions>({
  feature: 'create',
  empty: () => ({ draft: buildInitialDraft(), waiting: [], sending: [] }),
  stored: {
    draft: { key: 'lumaroo:create-flow:v1', isData: isDraft },
    waiting: {
      key: 'lumaroo:create-flow:waiting:v1',
      isData: areDrafts,
    },
    sending: { key: 'lumaroo:create-flow:sending:v2', isData: areSent },
  },

  actions({ get, apply, refresh }) {
    /** A guest's draft is that of the member they then sign in as. */
    let guestDraft: CreateDraft | null = null;
    /** Which fields of which drafts were written in this tab. The others follow the tab that sends a draft. */
    const written = new Map<string, Set<keyof CreateDraft>>();
    const releases = new Map<number, () => void>();

    const load = singleFlight(async () => {
      if (get().hydrated) return;
      await refresh({ maxAgeMs: Infinity });
      const bringUpToDate = (draft: CreateDraft) => bringDraftUpToDate(draft);
      apply(({ draft, waiting }) => ({ draft: bringUpToDate(draft), waiting: waiting.map(bringUpToDate) }));
    });

    function change(update: Change<CreateFlow>) {
      apply(update);
      if (!currentSessionOwnerId()) guestDraft = get().draft;
      else if (!get().hydrated) void load();
    }

    function write(patch: (draft: CreateDraft) => Partial<CreateDraft>) {
      const before = get().draft;
      change(edit(patch));
      const { draft } = get();
      const fields = written.get(draft.clientPublishId) ?? new Set();
      for (const field of Object.keys(draft) as (keyof CreateDraft)[])
        if (draft[field] !== before[field]) fields.add(field);
      written.set(draft.clientPublishId, fields);
    }

    /** What was written here while another tab held the same draft is a thing of its own from now on. */
    function follow(sent: SentDraft) {
      const clientPublishId = createClientMutationId();
      const fields = written.get(sent.draft.clientPublishId) ?? new Set();
      written.set(clientPublishId, fields);
      const isOther = (draft: CreateDraft) =>
        [...fields].some((field) => !isSameValue(draft[field], sent.draft[field]));
      const join = (draft: CreateDraft) => {
        if (!isSame(draft, sent.draft)) return draft;
        return isOther(draft) ? { ...draft, clientPublishId } : sent.draft;
      };
      change(({ draft, waiting, sending }) => ({
        draft: join(draft),
        waiting: waiting.map(join),
        sending: [...sending.filter((other) => !isSame(other.draft, sent.draft)), sent],
      }));
    }

    function finish({ draft, attempt }: SentDraft, isStored: boolean, next?: CreateDraft) {
      change(({ sending }) => ({ sending: sending.filter((other) => other.attempt !== attempt) }));
      if (isStored) change(drop(draft, next));
    }

    const tellTabs = connectTabs<TabMessage>('oravine:drafts', ({ ownerId, sent, isStored }) => {
      if (ownerId !== currentSessionOwnerId()) return;
      if (isStored === undefined) return follow(sent);
      const { publishKind, category, worldCupCreateActionId } = sent.draft;
      // Its form may be open here.
      const next = { ...buildInitialDraft(), publishKind, category, worldCupCreateActionId };
      return finish(sent, isStored, next);
    });

    function keepDraft(draft: CreateDraft) {
      const { draft: current, waiting } = get();
      const isKept = [current, ...waiting].some((other) => isSame(other, draft));
      if (!isKept) change(() => ({ waiting: [draft, ...waiting] }));
    }

    /**
     * Learns what became of a draft that was on its way when the app was closed. It is offered again only once nothing of
     * it is stored, nor can arrive later. Or who throws it away would leave it public.
     */
    async function settle(sent: SentDraft) {
      const { draft, attempt } = sent;
      if (await isWorkHeld(workOn(sent))) return;
      const { clientPublishId: publicationId } = draft;
      const isOut = await isPublished(publicationId);
      if (isOut === null || (!isOut && !(await withdrawPublication({ publicationId, attempt })).ok)) return;
      if (!get().sending.some((other) => other.attempt === attempt)) return;
      finish(sent, isOut);
      if (!isOut) keepDraft(draft);
    }
    const settleAll = () => Promise.all(get().sending.map(settle));
    subscribeToReconnection(() => void settleAll());

    subscribeToAccountChange(() => {
      const draft = guestDraft;
      guestDraft = null;
      written.clear();
      if (draft && currentSessionOwnerId()) change(open(draft));
    });

    function beginCreateCanvas(mode: CreateCanvasMode, event?: ManagedEvent, edits?: CreateDraft) {
      const draft = edits ?? (event ? buildDraftFromEvent(event, mode) : buildInitialDraft());
      const { backendEventId } = draft;
      if (!backendEventId) return change(open(draft));
      change(open({ editedFrom: draft, ...draft }));
      // Earlier changes to the event are in this draft, or were given up.
      change(({ waiting }) => ({
        waiting: waiting.filter((other) => other.backendEventId !== backendEventId),
      }));
    }

    return {
      async hydrate() {
        await load();
        await settleAll();
      },
      updateDraft: (patch) => write(() => patch),
      setCategory: (category) => write((draft) => changeCreateCategory(draft, category)),
      setPostContext: ({ type }) => write((draft) => applyPostUpdateContextType(type, draft)),
      toggleVibe: (tag) => write(({ vibeTags }) => ({ vibeTags: toggled(vibeTags, tag) })),
      sanitizeForGeneralRoute: () => write(sanitizeGeneralCreateDraft),

      beginCreateCanvas,
      loadDraftFromEvent: (event, mode) => beginCreateCanvas(mode, event),
      beginDraft: (draft) => change(open({ ...buildInitialDraft(), ...draft })),

      continueDraft({ isOwn, begin }) {
        const flow = get();
        const isOpen = (draft: CreateDraft) => isOwn(draft) && !isDraftBeingSent(flow, draft);
        if (isOpen(flow.draft)) return;
        change(open(flow.waiting.find(isOpen) ?? { ...buildInitialDraft(), ...begin() }));
      },

      continueEvent() {
        const flow = get();
        const { publishKind = 'event' } = flow.draft;
        if (publishKind !== 'event' || isDraftBeingSent(flow, flow.draft))
          change(open(selectUnfinishedEvent(flow) ?? buildInitialDraft()));
      },
      resumeUnfinishedEvent() {
        const unfinished = selectUnfinishedEvent(get());
        if (unfinished) change(open(unfinished));
      },
      replaceUnfinishedEvent() {
        const unfinished = selectUnfinishedEvent(get());
        if (unfinished) change(drop(unfinished));
        change(open(buildInitialDraft()));
      },
      openDraft(clientPublishId) {
        const { draft, waiting } = get();
        const waited = waiting.find((other) => isSame(other, { clientPublishId }));
        if (!waited) return;
        change(open(waited));
        // What is changed on a stored event has its screen open underneath.
        if (draft.editingLocalEventId) keepDraft(draft);
      },
      takeUnsent(isWanted) {
        const flow = get();
        const unsent = [flow.draft, ...flow.waiting].find(
          (draft) => isWanted(draft) && !isDraftBeingSent(flow, draft),
        );
        if (unsent) change(drop(unsent));
        return unsent;
      },

      beginSending(draft) {
        const attempt = beginPublicationAttempt(draft.clientPublishId);
        const sent = { draft, attempt: attempt.attempt };
        releases.set(sent.attempt, holdWork(workOn(sent)));
        follow(sent);
        tellTabs({ ownerId: currentSessionOwnerId(), sent });
        return attempt;
      },
      endSending({ attempt }, isStored) {
        releases.get(attempt)?.();
        releases.delete(attempt);
        const sent = get().sending.find((other) => other.attempt === attempt);
        if (!sent) return;
        finish(sent, isStored);
        tellTabs({ ownerId: currentSessionOwnerId(), sent, isStored });
      },
      keepDraft,
      discardEdits: () =>
        change(({ draft, draft: { editedFrom } }) => ({
          draft: editedFrom ? { ...editedFrom, editedFrom } : draft,
        })),
    };
  },
});

/** Whether the current draft is being sent, from here or from another tab, so that its form is closed. */
export const useIsDraftClosed = () => useCreateFlowStore((flow) => isDraftBeingSent(flow, flow.draft));
