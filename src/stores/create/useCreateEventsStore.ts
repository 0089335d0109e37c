import { createFailures } from '@/core/backend/failures';
import { type BackendResult, createBackendSuccess, mapBackendResult } from '@/core/backend/result';
import { type Change, createMemberStore } from '@/core/storage/memberStore';
import { isSameValue } from '@/core/values/edits';
import { isRecord } from '@/core/values/read';
import type { CreateDraft } from '@/domain/create/createDraft';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import {
  managedFieldsFromDraft,
  mergeManagedCreateEventBatches,
  toManagedEvent,
} from '@/domain/create/managedEventFromDraft';
import { resolveManagedStatusNow } from '@/domain/create/managedStatus';
import { fetchManagedEventDetail, fetchMyManagedEventsLite } from '@/services/create/managedEventReads';

type ManagedEvents = { events: ManagedEvent[] };

type Patch = Partial<ManagedEvent>;
type Outcome = Pick<ManagedEvent, 'status' | 'approved' | 'backendEventId'>;

type Published = {
  backendEventId?: string;
  /** The id of the store's event that the draft was loaded from. */
  localEventId?: string;
  pendingReview?: boolean;
};

type ManagedEventsActions = {
  hydrate: () => Promise<void>;
  /** After a failure, the store's `error` has the reason. */
  syncFromServer: () => Promise<void>;
  /** The same, for a read that the member didn't ask for. */
  syncInBackground: () => Promise<void>;
  applyDraftFromFlow: (draft: CreateDraft, localEventId?: string) => ManagedEvent;
  publishFromFlow: (draft: CreateDraft, published?: Published) => ManagedEvent;
  changeEvent: (
    id: string,
    patch: Patch,
    write: () => Promise<BackendResult<unknown>>,
  ) => Promise<BackendResult<unknown>>;
  loadDetails: (id: string) => Promise<BackendResult<ManagedEvent>>;
};

const fail = createFailures({ feature: 'create', action: 'changeManagedEvents' });

const edit =
  (id: string, patch: Patch): Change<ManagedEvents> =>
  ({ events }) => ({ events: events.map((event) => (event.id === id ? { ...event, ...patch } : event)) });

/** Hidden and deleted events are no longer in the list. */
function isStored({ events }: ManagedEvents, id: string, patch: Patch): boolean {
  const event = events.find((listed) => listed.id === id);
  return event ? isSameValue({ ...event, ...patch }, event) : patch.status === 'hidden';
}

const add =
  (added: ManagedEvent): Change<ManagedEvents> =>
  ({ events }) => ({
    events: [
      added,
      // A read in progress may have added the same event already.
      ...events.filter(
        ({ id, backendEventId }) =>
          id !== added.id && (!backendEventId || backendEventId !== added.backendEventId),
      ),
    ],
  });

/** The events that the signed-in member created or hosts. */
export const useCreateEventsStore = createMemberStore<ManagedEvents, ManagedEventsActions>({
  feature: 'create',
  empty: { events: [] },
  stored: {
    events: {
      key: 'lumaroo:create-events:v1',
      isData: (data): data is ManagedEvent[] => Array.isArray(data) && data.every(isRecord),
    },
  },
  fetch: async () => mapBackendResult(await fetchMyManagedEventsLite(), (events) => ({ events })),
  join: (held, { events = [] }) => ({ events: mergeManagedCreateEventBatches(held.events, events) }),

  actions({ get, refresh, apply, attempt }) {
    const find = (id: string | undefined) => get().events.find((event) => event.id === id);

    /** A copy of an event has a different backend id, so it is always added. */
    function record(draft: CreateDraft, localEventId: string | undefined, outcome: Outcome): ManagedEvent {
      const known = find(localEventId);
      if (!known || (known.backendEventId && known.backendEventId !== outcome.backendEventId)) {
        const added = toManagedEvent(draft, outcome);
        apply(add(added));
        return added;
      }
      const patch = { ...managedFieldsFromDraft(draft), ...outcome };
      apply(edit(known.id, patch));
      return { ...known, ...patch };
    }

    async function loadDetails(id: string): Promise<BackendResult<ManagedEvent>> {
      const event = find(id);
      if (!event) return fail.notFound('managed_event_not_found');
      if (!event.backendEventId) return createBackendSuccess(event);

      const details = await fetchManagedEventDetail(event.backendEventId);
      if (details.ok) apply(edit(id, { ...details.data, id }));
      return mapBackendResult(details, (data) => ({ ...data, id }));
    }

    return {
      async hydrate() {
        await refresh({ maxAgeMs: Infinity });
      },
      async syncFromServer() {
        await refresh();
      },
      async syncInBackground() {
        await refresh({ keepsError: true });
      },
      applyDraftFromFlow: (draft, localEventId) =>
        record(draft, localEventId, {
          status: 'draft',
          approved: false,
          backendEventId: draft.backendEventId,
        }),

      publishFromFlow(draft, { backendEventId = draft.backendEventId, localEventId, pendingReview } = {}) {
        const { startTime, endTime } = managedFieldsFromDraft(draft);
        const status = resolveManagedStatusNow({ status: 'scheduled', startTime, endTime });
        return record(draft, localEventId, {
          status: pendingReview ? 'needs_review' : status,
          approved: !pendingReview,
          backendEventId,
        });
      },

      changeEvent: (id, patch, write) =>
        attempt({
          key: id,
          change: edit(id, patch),
          write,
          answerFrom: (listed) => isStored(listed, id, patch) || undefined,
        }),
      loadDetails,
    };
  },
});
