import { currentSessionOwnerId } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { type Change, createMemberStore } from '@/core/storage/memberStore';
import { isRecord } from '@/core/values/read';
import type { CreateCanvasMode } from '@/domain/create/canvasModes';
import type { CreateDraft } from '@/domain/create/createDraft';
import { buildDraftFromEvent } from '@/domain/create/draftFromEvent';
import { buildInitialDraft } from '@/domain/create/initialDraft';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { bringDraftUpToDate, hasResumableNewEventDraft } from '@/domain/create/newEventDraft';
import { applyPostUpdateContextType } from '@/domain/create/postUpdateContext';
import { changeCreateCategory, sanitizeGeneralCreateDraft } from '@/domain/create/worldCupLinkage';

type CreateFlow = {
  draft: CreateDraft;
  /** New events that something else has taken the place of, the latest first. They wait to be gone on with. */
  waiting: CreateDraft[];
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
  /** What the draft held was published or saved. */
  resetDraft: () => void;
};

const listUnfinishedEvents = ({ draft, waiting }: CreateFlow) =>
  hasResumableNewEventDraft(draft) ? [draft, ...waiting] : waiting;

/** The latest that the editor can go on with. What a tournament's flow began waits for that flow. */
export function selectUnfinishedEvent(flow: CreateFlow): CreateDraft | undefined {
  return listUnfinishedEvents(flow).find(({ worldCupCreateActionId }) => !worldCupCreateActionId);
}

const edit =
  (patch: (draft: CreateDraft) => Partial<CreateDraft>): Change<CreateFlow> =>
  ({ draft }) => ({ draft: { ...draft, ...patch(draft) } });

const begin =
  (draft: CreateDraft): Change<CreateFlow> =>
  (flow) => ({ draft, waiting: listUnfinishedEvents(flow) });

/** Puts a draft in place of one that waited, if any. */
const replace =
  (waited: CreateDraft | undefined, draft: CreateDraft): Change<CreateFlow> =>
  (flow) => ({ draft, waiting: listUnfinishedEvents(flow).filter((other) => other !== waited) });

const toggle = (tags: string[], tag: string) =>
  tags.includes(tag) ? tags.filter((other) => other !== tag) : [...tags, tag];

const isDraft = (data: unknown): data is CreateDraft => isRecord(data);

/** What every create surface works on. */
export const useCreateFlowStore = createMemberStore<CreateFlow, CreateFlowActions>({
  feature: 'create',
  empty: { draft: buildInitialDraft(), waiting: [] },
  stored: {
    draft: { key: 'lumaroo:create-flow:v1', isData: isDraft },
    waiting: {
      key: 'lumaroo:create-flow:waiting:v1',
      isData: (data): data is CreateDraft[] => Array.isArray(data) && data.every(isDraft),
    },
  },

  actions({ get, apply, refresh }) {
    /** A guest's draft is that of the member they then sign in as. */
    let guestDraft: CreateDraft | null = null;

    async function hydrate() {
      if (get().hydrated) return;
      await refresh({ maxAgeMs: Infinity });
      apply(edit(bringDraftUpToDate));
    }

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
      change(begin(event ? buildDraftFromEvent(event, mode) : buildInitialDraft()));
    }

    return {
      hydrate,
      updateDraft: (patch) => change(edit(() => patch)),
      setCategory: (category) => change(edit((draft) => changeCreateCategory(draft, category))),
      setPostContext: ({ type }) => change(edit((draft) => applyPostUpdateContextType(type, draft))),
      toggleVibe: (tag) => change(edit(({ vibeTags }) => ({ vibeTags: toggle(vibeTags, tag) }))),
      sanitizeForGeneralRoute: () => change(edit(sanitizeGeneralCreateDraft)),

      beginCreateCanvas,
      loadDraftFromEvent: (event, mode) => beginCreateCanvas(mode, event),
      beginDraft: (draft) => change(begin({ ...buildInitialDraft(), ...draft })),

      continueDraft({ isOwn, begin: beginFlow }) {
        if (isOwn(get().draft)) return;
        const own = get().waiting.find(isOwn);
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
      resetDraft() {
        const draft = buildInitialDraft();
        change(() => ({ draft }));
      },
    };
  },
});
