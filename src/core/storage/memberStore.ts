import { create, type StoreApi, type UseBoundStore } from 'zustand';
import { shallow } from 'zustand/shallow';

import { createEmitter } from '../async/emitter';
import { createInFlight } from '../async/inFlight';
import { createFailures } from '../backend/failures';
import { neverThrowing } from '../backend/neverThrowing';
import { type BackendResult, createBackendSuccess } from '../backend/result';
import { subscribeToReconnection } from '../realtime/reconnection';
import { captureAccount, currentSessionOwnerId } from '../session/account';
import { subscribeToAccountChange } from '../session/sessionStore';
import { clearOwnedAsyncJson, readOwnedAsyncJson, writeOwnedAsyncJson } from './ownedStorage';

/** Answers the fields that differ. It is run again over newer data, so it builds on what it is given. */
export type Change<Data> = (data: Data) => Partial<Data>;

type MemberStoreStatus = {
  /** The data has been read for whoever is signed in, or could not be. */
  hydrated: boolean;
  isRefreshing: boolean;
  /** When a read last succeeded. */
  lastRefreshedAt: number | null;
  /** Why the last read failed. */
  error: string | null;
};

type RefreshOptions = {
  /** Reads nothing when the last good read is younger than this. */
  maxAgeMs?: number;
  /** Reads nothing when the last read failed less than this ago. */
  retryAfterMs?: number;
};

type Attempt<Data, Answer> = {
  change: Change<Data>;
  write: (ownerId: string) => Promise<BackendResult<Answer>>;
  /** For an answer that says more than what was shown, such as a row with its id. */
  confirm?: (answer: Answer) => Change<Data>;
  /** What the backend would have answered, for data that hold the change. It stands in for an answer that got lost. */
  answerFrom?: (data: Data) => Answer | undefined;
  /** Names what is being changed, for `isUnderWay`. */
  key?: string;
};

export type MemberStoreTools<Data> = {
  get: () => Data & MemberStoreStatus;
  /** Shows what the device keeps, for a store that is not read from the backend yet. */
  recall: () => Promise<void>;
  /** Calls made while it reads share its answer. It is null when there was nothing to read. */
  refresh: (options?: RefreshOptions) => Promise<BackendResult<Partial<Data>> | null>;
  /** For what is known to hold: a change made elsewhere, or one that only this device keeps. */
  apply: (change: Change<Data>) => void;
  /**
   * Shows the change at once, and takes back that change alone when the write fails or throws. After a write without an
   * answer it first reads again, since the backend may have made the change.
   */
  attempt: <Answer>(attempt: Attempt<Data, Answer>) => Promise<BackendResult<Answer>>;
  isUnderWay: (key: string) => boolean;
};

type Definition<Data, Actions> = {
  /** Names the store in logs. */
  feature: string;
  /** A function makes it anew for each member, for data that name themselves. */
  empty: Data | (() => Data);
  /** Fields that the device keeps, as a head start for the next launch. */
  stored?: { [Field in keyof Data]?: { key: string; isData: (data: unknown) => data is Data[Field] } };
  fetch?: (ownerId: string) => Promise<BackendResult<Partial<Data>>>;
  /** Joins what was fetched with what is held, where that may include what the backend doesn't know. */
  join?: (held: Data, fetched: Partial<Data>) => Partial<Data>;
  actions: (tools: MemberStoreTools<Data>) => Actions;
};

type MemberStoreState<Data, Actions> = Data &
  Actions &
  MemberStoreStatus & {
    /** Also drops the device's copy. Someone else's data is left alone in memory. */
    clearOnLogout: (ownerId?: string | null) => Promise<void>;
  };

const IDLE: MemberStoreStatus = { hydrated: false, isRefreshing: false, lastRefreshedAt: null, error: null };

const resets = createEmitter();
subscribeToAccountChange(() => resets.emit());

/** Empties every member store. Their copies on the device are owned records, which sign-out removes as such. */
export const clearMemberStores = resets.emit;

/**
 * A store of what belongs to the signed-in member. It empties itself when the account changes, an answer that comes
 * late reaches nobody else, and no read undoes a change that was made while it was under way. A read that failed is tried
 * again by itself once the connection is back.
 */
export function createMemberStore<Data extends object, Actions extends object>({
  feature,
  empty: emptyData,
  stored = {},
  fetch,
  join = (_held, fetched) => fetched,
  actions,
}: Definition<Data, Actions>): UseBoundStore<StoreApi<MemberStoreState<Data, Actions>>> {
  const fail = createFailures({ feature, action: 'changeMemberStore' });
  const fetchSafely = fetch && neverThrowing({ feature, message: 'member_read_failed' }, fetch);
  const reads = createInFlight<BackendResult<Partial<Data>> | null>();
  const storedFields = Object.keys(stored) as (keyof Data)[];

  const makeEmpty = (): Data => (typeof emptyData === 'function' ? emptyData() : emptyData);
  let empty = makeEmpty();
  const unreadCopy = (): Partial<Data> | null => (storedFields.length > 0 ? null : { ...empty });

  /** Rises with every reset, so that work begun before it knows. */
  let epoch = 0;
  /** What is known to hold. What is shown has the pending changes over it. */
  let held = empty;
  let pending: { change: Change<Data>; key?: string }[] = [];
  /** Changes made since the device's copy or the read under way was asked for, which may not know of them. */
  let unread: Change<Data>[] = [];
  /** Null until it was read, since writing before that would overwrite it. */
  let onDevice = unreadCopy();
  let failedAt = -Infinity;
  let stopRetrying: (() => void) | undefined;

  const alter = (data: Data, change: Change<Data>): Data => ({ ...data, ...change(data) });

  function show(status: Partial<MemberStoreStatus> = {}): void {
    const state: Data = store.getState();
    const data = pending.reduce((shown, { change }) => alter(shown, change), { ...held });
    // What stays the same keeps its identity, so that nobody draws or ranks it again, and a change finds what is shown.
    for (const field of Object.keys(data) as (keyof Data)[]) {
      if (data[field] === state[field] || !shallow(data[field], state[field])) continue;
      if (held[field] === data[field]) held = { ...held, [field]: state[field] };
      data[field] = state[field];
    }
    store.setState((current) => {
      const next = { ...current, ...data, ...status };
      return shallow(next, current) ? current : next;
    });

    for (const field of storedFields) {
      const key = stored[field]?.key;
      if (!key || !onDevice || onDevice[field] === data[field]) continue;
      onDevice[field] = data[field];
      writeOwnedAsyncJson(key, data[field]).catch(() => undefined);
    }
  }

  function endRetries(): void {
    stopRetrying?.();
    stopRetrying = undefined;
  }

  /** Takes over what was read, with the changes over it that the read may not know of. */
  function receive(data: Partial<Data>, changes: Change<Data>[]): void {
    held = changes.reduce(alter, { ...held, ...data });
  }

  async function readDevice(): Promise<void> {
    const begun = epoch;
    const found: Partial<Data> = { ...empty };
    for (const field of storedFields) {
      const copy = stored[field];
      if (copy)
        found[field] = await readOwnedAsyncJson({ ...copy, fallback: empty[field], feature, source: 'load' });
    }
    if (begun !== epoch) return;
    onDevice = { ...found };
    receive(found, unread);
    show();
  }

  async function read(ownerId: string): Promise<BackendResult<Partial<Data>> | null> {
    const begun = epoch;
    const known = unread.length;
    show({ isRefreshing: true, error: null });

    const [result] = await Promise.all([fetchSafely?.(ownerId) ?? null, onDevice ?? readDevice()]);
    if (begun !== epoch) return result;

    if (result?.ok) receive(join(held, result.data), unread.slice(known));
    unread = [];
    const status = { hydrated: true, isRefreshing: false };
    if (result?.ok || !result?.error.recoverable) endRetries();
    else stopRetrying ??= subscribeToReconnection(() => void tools.refresh());
    if (result && !result.ok) {
      failedAt = Date.now();
      show({ ...status, error: result.error.message });
    } else show({ ...status, lastRefreshedAt: Date.now() });
    return result;
  }

  /** Unlike `refresh`, it joins no read that began earlier. Answers whether it succeeded. */
  async function readAnew(): Promise<boolean> {
    if (!fetch) return false;
    await reads.get(String(epoch));
    return (await tools.refresh())?.ok ?? false;
  }

  const tools: MemberStoreTools<Data> = {
    get: () => store.getState(),

    async recall() {
      if (!onDevice && currentSessionOwnerId() && !reads.get(String(epoch))) await readDevice();
    },

    async refresh({ maxAgeMs = 0, retryAfterMs = 0 } = {}) {
      const ownerId = currentSessionOwnerId();
      if (!ownerId) {
        show({ hydrated: true });
        return null;
      }
      const now = Date.now();
      const { lastRefreshedAt } = store.getState();
      if (now - (lastRefreshedAt ?? -Infinity) < maxAgeMs || now - failedAt < retryAfterMs) return null;
      return reads.run(String(epoch), () => read(ownerId));
    },

    apply(change) {
      held = alter(held, change);
      if (reads.get(String(epoch)) || !onDevice) unread.push(change);
      show();
    },

    async attempt({ change, write, confirm, answerFrom, key }) {
      const account = captureAccount();
      if (!account.userId) return fail.withCode('AUTH_REQUIRED', 'auth_user_missing');

      const entry = { change, key };
      let confirmed: Change<Data> | undefined;
      pending.push(entry);
      show();
      try {
        let result = await write(account.userId);
        if (
          !result.ok &&
          result.error.code === 'NETWORK_ERROR' &&
          account.isCurrent() &&
          (await readAnew())
        ) {
          const done = answerFrom?.(held);
          if (done !== undefined) result = createBackendSuccess(done);
        }
        if (!account.isCurrent()) return fail.accountChanged();
        if (result.ok) confirmed = confirm?.(result.data) ?? change;
        return result;
      } finally {
        // A reset has taken back everything already.
        if (pending.includes(entry)) {
          pending = pending.filter((other) => other !== entry);
          if (confirmed) tools.apply(confirmed);
          else show();
        }
      }
    },

    isUnderWay: (key) => pending.some((entry) => entry.key === key),
  };

  function reset(): void {
    epoch += 1;
    empty = makeEmpty();
    held = empty;
    pending = [];
    unread = [];
    onDevice = unreadCopy();
    failedAt = -Infinity;
    endRetries();
    store.setState((state) => ({ ...state, ...empty, ...IDLE }));
  }

  const store = create<MemberStoreState<Data, Actions>>(() => ({
    ...empty,
    ...IDLE,
    ...actions(tools),

    async clearOnLogout(ownerId = currentSessionOwnerId()) {
      if (ownerId === currentSessionOwnerId()) reset();
      await Promise.all(
        storedFields.map((field) => clearOwnedAsyncJson(stored[field]?.key ?? '', { ownerId })),
      );
    },
  }));
  resets.subscribe(reset);
  return store;
}
