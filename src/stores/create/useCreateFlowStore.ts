import { singleFlight } from '@/core/async/inFlight';
import { currentSessionOwnerId } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { type Change, createMemberStore } from '@/core/storage/memberStore';
import { toggled } from '@/core/values/lists';
import { isFiniteNumber, isRecord } from '@/core/values/read';
import type { CreateCanvasMode } from '@/domain/create/canvasModes';
import type { CreateDraft } from '@/domain/create/createDraft';
import {
  type CreateFlow,
  dropDraft,
  editDraft,
  isDraftBeingSent,
  isSameDraft,
  keepDraft,
  mergeFlowEdits,
  openDraft,
  selectUnfinishedEvent,
  type SentDraft,
  separateEmptyDraft,
} from '@/domain/create/createFlow';
import { buildDraftFromEvent } from '@/domain/create/draftFromEvent';
import { buildInitialDraft } from '@/domain/create/initialDraft';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { bringDraftUpToDate } from '@/domain/create/newEventDraft';
import { applyPostUpdateContextType } from '@/domain/create/postUpdateContext';
import { changeCreateCategory, sanitizeGeneralCreateDraft } from '@/domain/create/worldCupLinkage';
import type { PublicationAttempt } from '@/services/pulse/content/publications';

import { trackSending } from './publishing/trackSending';

type CreateFlowActions = {
  hydrate: () => Promise<void>;
  updateDraft: (patch: Partial<CreateDraft>) => void;
  setCategory: (category: CreateDraft['category']) => void;
  setPostContext: (context: { type: NonNullable<CreateDraft['postUpdateContextType']> }) => void;
  toggleVibe: (tag: string) => void;
  sanitizeForGeneralRoute: () => void;

  beginCreateCanvas: (mode: CreateCanvasMode, event?: ManagedEvent, edits?: CreateDraft) => void;
  loadDraftFromEvent: (event: ManagedEvent, mode: CreateCanvasMode) => void;
  /** For flows other than the event editor, such as an update. */
  beginDraft: (draft: Partial<CreateDraft>) => void;
  continueDraft: (flow: {
    isOwn: (draft: CreateDraft) => boolean;
    begin: () => Partial<CreateDraft>;
  }) => void;
  continueEvent: () => void;
  resumeUnfinishedEvent: () => void;
  replaceUnfinishedEvent: () => void;
  openDraft: (clientPublishId: string) => void;
  takeUnsent: (isWanted: (draft: CreateDraft) => boolean) => CreateDraft | undefined;

  beginSending: (draft: CreateDraft) => PublicationAttempt;
  endSending: (attempt: PublicationAttempt, isStored: boolean) => void;
  keepDraft: (draft: CreateDraft) => void;
  discardEdits: () => void;
};

const isDraft = (data: unknown): data is CreateDraft => isRecord(data);
const areDrafts = (data: unknown): data is CreateDraft[] => Array.isArray(data) && data.every(isDraft);
const areSent = (data: unknown): data is SentDraft[] =>
  Array.isArray(data) &&
  data.every((sent) => isRecord(sent) && isDraft(sent.draft) && isFiniteNumber(sent.attempt));

export const useCreateFlowStore = createMemberStore<CreateFlow, CreateFlowActions>({
  feature: 'create',
  empty: () => ({ draft: buildInitialDraft(), waiting: [], sending: [] }),
  stored: {
    draft: { key: 'lumaroo:create-flow:v1', isData: isDraft, isOnlyHere: true },
    waiting: {
      key: 'lumaroo:create-flow:waiting:v1',
      isData: areDrafts,
      isOnlyHere: true,
    },
    sending: { key: 'lumaroo:create-flow:sending:v2', isData: areSent, isOnlyHere: true },
  },
  mergeStored: mergeFlowEdits,

  actions({ get, apply, refresh }) {
    /** After signing in, the member continues this draft. */
    let guestDraft: CreateDraft | null = null;

    const load = singleFlight(async () => {
      if (get().hydrated) return;
      await refresh({ maxAgeMs: Infinity });
      const bringUpToDate = (draft: CreateDraft) => bringDraftUpToDate(draft);
      apply((flow) => ({
        draft: bringUpToDate(separateEmptyDraft(flow)),
        waiting: flow.waiting.map(bringUpToDate),
      }));
    });

    function change(update: Change<CreateFlow>) {
      apply(update);
      if (!currentSessionOwnerId()) guestDraft = get().draft;
      else if (!get().hydrated) void load();
    }

    const sending = trackSending({ get, change });

    function write(patch: (draft: CreateDraft) => Partial<CreateDraft>) {
      const before = get().draft;
      change(editDraft(patch));
      sending.noteWritten(before, get().draft);
    }

    subscribeToAccountChange(() => {
      const draft = guestDraft;
      guestDraft = null;
      sending.forgetWritten();
      if (draft && currentSessionOwnerId()) change(openDraft(draft));
    });

    function beginCreateCanvas(mode: CreateCanvasMode, event?: ManagedEvent, edits?: CreateDraft) {
      const draft = edits ?? (event ? buildDraftFromEvent(event, mode) : buildInitialDraft());
      const { backendEventId } = draft;
      if (!backendEventId) return change(openDraft(draft));
      change(openDraft({ editedFrom: draft, ...draft }));
      // Remove the event's older draft. The new draft includes its edits, unless the member has discarded them.
      change(({ waiting }) => ({
        waiting: waiting.filter((other) => other.backendEventId !== backendEventId),
      }));
    }

    return {
      async hydrate() {
        await load();
        await sending.settleAll();
      },
      updateDraft: (patch) => write(() => patch),
      setCategory: (category) => write((draft) => changeCreateCategory(draft, category)),
      setPostContext: ({ type }) => write((draft) => applyPostUpdateContextType(type, draft)),
      toggleVibe: (tag) => write(({ vibeTags }) => ({ vibeTags: toggled(vibeTags, tag) })),
      sanitizeForGeneralRoute: () => write(sanitizeGeneralCreateDraft),

      beginCreateCanvas,
      loadDraftFromEvent: (event, mode) => beginCreateCanvas(mode, event),
      beginDraft: (draft) => change(openDraft({ ...buildInitialDraft(), ...draft })),

      continueDraft({ isOwn, begin }) {
        const flow = get();
        const isOpen = (draft: CreateDraft) => isOwn(draft) && !isDraftBeingSent(flow, draft);
        if (isOpen(flow.draft)) return;
        change(openDraft(flow.waiting.find(isOpen) ?? { ...buildInitialDraft(), ...begin() }));
      },

      continueEvent() {
        const flow = get();
        const { publishKind = 'event' } = flow.draft;
        if (publishKind !== 'event' || isDraftBeingSent(flow, flow.draft))
          change(openDraft(selectUnfinishedEvent(flow) ?? buildInitialDraft()));
      },
      resumeUnfinishedEvent() {
        const unfinished = selectUnfinishedEvent(get());
        if (unfinished) change(openDraft(unfinished));
      },
      replaceUnfinishedEvent() {
        const unfinished = selectUnfinishedEvent(get());
        if (unfinished) change(dropDraft(unfinished));
        change(openDraft(buildInitialDraft()));
      },
      openDraft(clientPublishId) {
        const { draft, waiting } = get();
        const waited = waiting.find((other) => isSameDraft(other, { clientPublishId }));
        if (!waited) return;
        change(openDraft(waited));
        // Keep the draft of a stored event even if it has no edits. Its editor may still be open on an earlier screen,
        // and needs the draft when the member returns.
        if (draft.editingLocalEventId) change(keepDraft(draft));
      },
      takeUnsent(isWanted) {
        const flow = get();
        const unsent = [flow.draft, ...flow.waiting].find(
          (draft) => isWanted(draft) && !isDraftBeingSent(flow, draft),
        );
        if (unsent) change(dropDraft(unsent));
        return unsent;
      },

      beginSending: sending.beginSending,
      endSending: sending.endSending,
      keepDraft: (draft) => change(keepDraft(draft)),
      discardEdits: () =>
        change(({ draft, draft: { editedFrom } }) => ({
          draft: editedFrom ? { ...editedFrom, editedFrom } : draft,
        })),
    };
  },
});

/** Whether the current draft is being sent, by this tab or another one. Its form can't be edited then. */
export const useIsDraftClosed = () => useCreateFlowStore((flow) => isDraftBeingSent(flow, flow.draft));
