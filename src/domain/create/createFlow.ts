import { createClientMutationId } from '@/core/backend/mutationId';
import { isSameValue, mergeListEdits, mergeNestedEdits } from '@/core/values/edits';

import type { CreateCanvasMode } from './canvasModes';
import type { CreateDraft } from './createDraft';
import { buildInitialDraft } from './initialDraft';
import type { ManagedEvent } from './managedEvent';
import { buildDraftFromEdits } from './mergeDraftEdits';
import { hasResumableNewEventDraft, hasUnsavedEdits, isDraftWorthKeeping } from './newEventDraft';

export type SentDraft = { draft: CreateDraft; attempt: number };

export type CreateFlow = {
  /** The draft that the create screens show. */
  draft: CreateDraft;
  /** Other unfinished drafts, the latest first. */
  waiting: CreateDraft[];
  /** Drafts that are being published or saved. */
  sending: SentDraft[];
};

type FlowChange = (flow: CreateFlow) => Partial<CreateFlow>;
type Named = Pick<CreateDraft, 'clientPublishId'>;

export const isSameDraft = (one: Named, other: Named) => one.clientPublishId === other.clientPublishId;
const without = (drafts: CreateDraft[], gone: Named) => drafts.filter((draft) => !isSameDraft(draft, gone));

export const isDraftBeingSent = ({ sending }: Pick<CreateFlow, 'sending'>, draft: CreateDraft) =>
  sending.some((sent) => isSameDraft(sent.draft, draft));

const listUnfinished = (flow: CreateFlow) =>
  isDraftWorthKeeping(flow.draft) || isDraftBeingSent(flow, flow.draft)
    ? [flow.draft, ...without(flow.waiting, flow.draft)]
    : flow.waiting;

export const hasUnfinishedDraft = (flow: CreateFlow) => listUnfinished(flow).length > 0;

/** Drafts from a World Cup flow continue only in that flow. */
export function selectUnfinishedEvent(flow: CreateFlow): CreateDraft | undefined {
  return listUnfinished(flow).find(
    (draft) =>
      hasResumableNewEventDraft(draft) && !draft.worldCupCreateActionId && !isDraftBeingSent(flow, draft),
  );
}

/** Compares each draft with the stored event, because a save may have succeeded although its response was lost. */
export const selectUnsavedEdits = (flow: CreateFlow, event: ManagedEvent, mode: CreateCanvasMode) =>
  listUnfinished(flow)
    .filter((draft) => draft.backendEventId === event.backendEventId && !isDraftBeingSent(flow, draft))
    .map((draft) => buildDraftFromEdits(event, mode, draft))
    .find(hasUnsavedEdits);

export const editDraft =
  (patch: (draft: CreateDraft) => Partial<CreateDraft>): FlowChange =>
  (flow) =>
    isDraftBeingSent(flow, flow.draft) ? {} : { draft: { ...flow.draft, ...patch(flow.draft) } };

/** The previous draft moves to `waiting` if it is unfinished. */
export const openDraft =
  (draft: CreateDraft): FlowChange =>
  (flow) => ({ draft, waiting: without(listUnfinished(flow), draft) });

export const dropDraft =
  (gone: Named, next = buildInitialDraft()): FlowChange =>
  ({ draft, waiting }) => ({
    draft: isSameDraft(draft, gone) ? next : draft,
    waiting: without(waiting, gone),
  });

export const keepDraft =
  (kept: CreateDraft): FlowChange =>
  ({ draft, waiting }) =>
    [draft, ...waiting].some((other) => isSameDraft(other, kept)) ? {} : { waiting: [kept, ...waiting] };

/**
 * Returns the current draft, with a new id if it is empty. Otherwise, browser tabs that have loaded the same empty draft
 * would overwrite or delete what another tab writes in it.
 */
export const separateEmptyDraft = (flow: CreateFlow): CreateDraft =>
  isDraftWorthKeeping(flow.draft) || isDraftBeingSent(flow, flow.draft)
    ? flow.draft
    : { ...flow.draft, clientPublishId: createClientMutationId() };

const byId = (drafts: CreateDraft[]) =>
  Object.fromEntries(drafts.map((draft) => [draft.clientPublishId, draft]));

/**
 * Merges this tab's edits into the flow that another browser tab has stored. Each tab has its own current draft, but the
 * device stores only one. So the other tab's current draft is kept among the waiting drafts.
 */
export function mergeFlowEdits(stored: CreateFlow, before: CreateFlow, after: CreateFlow): CreateFlow {
  const edited = byId([...after.waiting, after.draft]);
  const drafts = mergeNestedEdits(
    byId([...stored.waiting, ...[stored.draft].filter(isDraftWorthKeeping)]),
    byId([...before.waiting, before.draft]),
    edited,
  );
  const current = isSameValue(before.draft, after.draft) ? stored.draft : after.draft;
  return {
    draft: drafts[current.clientPublishId] ?? current,
    waiting: without(
      Object.keys({ ...edited, ...drafts }).flatMap((id) => drafts[id] ?? []),
      current,
    ),
    sending: mergeListEdits(stored.sending, before.sending, after.sending),
  };
}
