import { singleFlight } from '@/core/async/inFlight';
import { subscribeToReconnection } from '@/core/realtime/reconnection';
import { currentSessionOwnerId } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { type Change, createMemberStore } from '@/core/storage/memberStore';
import { isSameValue } from '@/core/values/edits';
import { toggled } from '@/core/values/lists';
import { isRecord } from '@/core/values/read';
import type { CreateCanvasMode } from '@/domain/create/canvasModes';
import type { CreateDraft } from '@/domain/create/createDraft';
import { buildDraftFromEvent } from '@/domain/create/draftFromEvent';
import { buildInitialDraft } from '@/domain/create/initialDraft';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import {
  bringDraftUpToDate,
  hasResumableNewEventDraft,
  isDraftWorthKeeping,
} from '@/domain/create/newEventDraft';
import { applyPostUpdateContextType } from '@/domain/create/postUpdateContext';
import { changeCreateCategory, sanitizeGeneralCreateDraft } from '@/domain/create/worldCupLinkage';
import { isPublished } from '@/services/pulse/content/publications';

type CreateFlow = {
  draft: CreateDraft;
  /** What something else has taken the place of, the latest first. It waits to be gone on with. */
  waiting: CreateDraft[];
  /** What is being published or saved, as it was sent. Nothing goes on with it meanwhile. */
  sending: CreateDraft[];
};

type CreateFlowActions = {
  /** Loads what the member left, once. */
  hydrate: () => Promise<void>;
  updateDraft: (patch: Partial<CreateDraft>) => void;
  setCategory: (category: CreateDraft['category']) => void;
  setPostContext: (context: { type: NonNullable<CreateDraft['postUpdateContextType']> }) => void;
  toggleVibe: (tag: string) => void;
  sanitizeForGeneralRoute: () => void;

  /** Opens the event in the editor. Without one, this begins a new event. */
  beginCreateCanvas: (mode: CreateCanvasMode, event?: ManagedEvent) => void;
  loadDraftFromEvent: (event: ManagedEvent, mode: CreateCanvasMode) => void;
  /** Begins a capture, an update or whatever else has a flow of its own. */
  beginDraft: (draft: Partial<CreateDraft>) => void;
  /** Goes on with what was left unfinished in one way of creating, or begins anew in it. */
  continueDraft: (flow: {
    isOwn: (draft: CreateDraft) => boolean;
    begin: () => Partial<CreateDraft>;
  }) => void;
  /** Goes on with the latest unfinished event. */
  resumeUnfinishedEvent: () => void;
  /** Begins a new event in place of the latest unfinished one. */
  replaceUnfinishedEvent: () => void;
  /** Makes a draft that waits the current one. */
  openDraft: (clientPublishId: string) => void;
  /** Answers a capture that could not be published, once. */
  takeUnsentCapture: () => CreateDraft | undefined;

  beginSending: (draft: CreateDraft) => void;
  /** One that was stored goes, unless it was written on meanwhile. */
  endSending: (draft: CreateDraft, isStored: boolean) => void;
  /** Lets a draft wait whose screen has been left. */
  keepDraft: (draft: CreateDraft) => void;
  dropDraft: (clientPublishId: string) => void;
};

const isSame = (draft: CreateDraft, id: string | undefined) =>
  id !== undefined && draft.clientPublishId === id;

export const isDraftBeingSent = ({ sending }: CreateFlow, { clientPublishId }: CreateDraft) =>
  sending.some((sent) => isSame(sent, clientPublishId));

const listUnfinished = (flow: CreateFlow) =>
  isDraftWorthKeeping(flow.draft) || isDraftBeingSent(flow, flow.draft)
    ? [flow.draft, ...flow.waiting]
    : flow.waiting;

/** The latest that the editor can go on with. What a tournament's flow began waits for that flow. */
export function selectUnfinishedEvent(flow: CreateFlow): CreateDraft | undefined {
  return listUnfinished(flow).find(
    (draft) =>
      hasResumableNewEventDraft(draft) && !draft.worldCupCreateActionId && !isDraftBeingSent(flow, draft),
  );
}

const edit =
  (patch: (draft: CreateDraft) => Partial<CreateDraft>): Change<CreateFlow> =>
  ({ draft }) => ({ draft: { ...draft, ...patch(draft) } });

const begin =
  (draft: CreateDraft): Change<CreateFlow> =>
  (flow) => ({ draft, waiting: listUnfinished(flow) });

/** Puts a draft in place of one that waited, if any. */
const replace =
  (waited: CreateDraft | undefined, draft: CreateDraft): Change<CreateFlow> =>
  (flow) => ({ draft, waiting: listUnfinished(flow).filter((other) => other !== waited) });

const drop =
  (isOver: (draft: CreateDraft) => boolean): Change<CreateFlow> =>
  ({ draft, waiting }) => ({
    draft: isOver(draft) ? buildInitialDraft() : draft,
    waiting: waiting.filter((other) => !isOver(other)),
  });

const isDraft = (data: unknown): data is CreateDraft => isRecord(data);
const areDrafts = (data: unknown): data is CreateDraft[] => Array.isArray(data) && data.every(isDraft);

/** What every create surface works on. */
export const useCreateFlowStore = createMemberStore<CreateFlow, CreateFlowActions>({
  feature: 'create',
  empty: { draft: buildInitialDraft(), waiting: [], sending: [] },
  stored: {
    draft: { key: 'lumaroo:create-flow:v1', isData: isDraft },
    waiting: {
      key: 'lumaroo:create-flow:waiting:v1',
      isData: areDrafts,
    },
    sending: { key: 'lumaroo:create-flow:sending:v1', isData: areDrafts },
  },

  actions({ get, apply, refresh }) {
    /** A guest's draft is that of the member they then sign in as. */
    let guestDraft: CreateDraft | null = null;
    /** What this run of the app sends itself, and so hears of. */
    const sentHere = new WeakSet<CreateDraft>();

    function endSending(sent: CreateDraft, isStored: boolean) {
      change(({ sending }) => ({ sending: sending.filter((other) => other !== sent) }));
      if (isStored) change(drop((draft) => isSameValue(draft, sent)));
    }

    function keepDraft(draft: CreateDraft) {
      const { draft: current, waiting } = get();
      const isKept = [current, ...waiting].some((other) => isSame(other, draft.clientPublishId));
      if (!isKept) change(() => ({ waiting: [draft, ...waiting] }));
    }

    /**
     * Learns what became of a draft that was on its way when the app was closed. Until that is known it is not offered
     * again, or who throws it away would leave it public. A stored event is found by its editor.
     */
    async function settle(sent: CreateDraft) {
      const { publishKind = 'event' } = sent;
      const isOut = publishKind !== 'event' && (await isPublished(sent.clientPublishId ?? ''));
      if (isOut === null || !get().sending.includes(sent)) return;
      endSending(sent, isOut);
      if (!isOut) keepDraft(sent);
    }
    const settleAll = () =>
      Promise.all(
        get()
          .sending.filter((draft) => !sentHere.has(draft))
          .map(settle),
      );
    subscribeToReconnection(() => void settleAll());

    const hydrate = singleFlight(async () => {
      if (get().hydrated) return;
      await refresh({ maxAgeMs: Infinity });
      await settleAll();
      apply(edit(bringDraftUpToDate));
    });

    function change(update: Change<CreateFlow>) {
      apply(update);
      if (currentSessionOwnerId()) void hydrate();
      else guestDraft = get().draft;
    }

    subscribeToAccountChange(() => {
      const draft = guestDraft;
      guestDraft = null;
      if (draft && currentSessionOwnerId()) change(begin(draft));
    });

    function beginCreateCanvas(mode: CreateCanvasMode, event?: ManagedEvent) {
      const draft = event ? buildDraftFromEvent(event, mode) : buildInitialDraft();
      change(begin(draft.backendEventId ? { ...draft, editedFrom: draft } : draft));
    }

    return {
      hydrate,
      updateDraft: (patch) => change(edit(() => patch)),
      setCategory: (category) => change(edit((draft) => changeCreateCategory(draft, category))),
      setPostContext: ({ type }) => change(edit((draft) => applyPostUpdateContextType(type, draft))),
      toggleVibe: (tag) => change(edit(({ vibeTags }) => ({ vibeTags: toggled(vibeTags, tag) }))),
      sanitizeForGeneralRoute: () => change(edit(sanitizeGeneralCreateDraft)),

      beginCreateCanvas,
      loadDraftFromEvent: (event, mode) => beginCreateCanvas(mode, event),
      beginDraft: (draft) => change(begin({ ...buildInitialDraft(), ...draft })),

      continueDraft({ isOwn, begin: beginFlow }) {
        const isFree = (draft: CreateDraft) => isOwn(draft) && !isDraftBeingSent(get(), draft);
        if (isFree(get().draft)) return;
        const own = get().waiting.find(isFree);
        change(own ? replace(own, own) : begin({ ...buildInitialDraft(), ...beginFlow() }));
      },

      resumeUnfinishedEvent() {
        const unfinished = selectUnfinishedEvent(get());
        if (unfinished) change(replace(unfinished, unfinished));
      },
      replaceUnfinishedEvent() {
        const unfinished = selectUnfinishedEvent(get());
        change(replace(unfinished, buildInitialDraft()));
      },
      openDraft(clientPublishId) {
        const waited = get().waiting.find((draft) => isSame(draft, clientPublishId));
        if (!waited) return;
        const flow = get();
        // What is changed on a stored event has its screen open underneath.
        const kept = flow.draft.editingLocalEventId ? [flow.draft, ...flow.waiting] : listUnfinished(flow);
        change(() => ({ draft: waited, waiting: kept.filter((other) => other !== waited) }));
      },
      takeUnsentCapture() {
        const { draft, waiting } = get();
        const capture = [draft, ...waiting].find(({ publishKind }) => publishKind === 'pulse_clip');
        if (capture) change(drop((other) => other === capture));
        return capture;
      },

      beginSending(draft) {
        sentHere.add(draft);
        change(({ sending }) => ({ sending: [...sending, draft] }));
      },
      endSending,
      keepDraft,
      dropDraft: (clientPublishId) => change(drop((draft) => isSame(draft, clientPublishId))),
    };
  },
});
