import { create, type StoreApi, type UseBoundStore } from 'zustand';
import { shallow } from 'zustand/shallow';

import { createEmitter } from '../async/emitter';
import { createInFlight } from '../async/inFlight';
import { createFailures } from '../backend/failures';
import { neverThrowing } from '../backend/neverThrowing';
import { type BackendResult, createBackendSuccess } from '../backend/result';
import { subscribeToRetryTimes } from '../realtime/reconnection';
import { captureAccount, currentSessionOwnerId } from '../session/account';
import { subscribeToAccountChange } from '../session/sessionStore';
import { createOwnedCopy, type MergeStored, type StoredFields } from './ownedCopy';

/** Returns the changed fields. This may run again on newer data, so it must only use the data that it is given. */
export type Change<Data> = (data: Data) => Partial<Data>;

type MemberStoreStatus = {
  /** True once the first `refresh` for the current account has ended, whether or not its read succeeded. */
  hydrated: boolean;
  isRefreshing: boolean;
  lastRefreshedAt: number | null;
  error: string | null;
};

type RefreshOptions = {
  /** Skips the read if the last successful read is more recent than this. */
  maxAgeMs?: number;
  /** Skips the read if the last read failed more recently than this. */
  retryAfterMs?: number;
  /**
   * Keeps the last error until the read has finished. Use this for a read that the member didn't ask for, because rows
   * move when the notice above them disappears and returns.
   */
  keepsError?: boolean;
};

type Attempt<Data, Answer> = {
  change: Change<Data>;
  write: (ownerId: string) => Promise<BackendResult<Answer>>;
  /** Returns the final change, if the answer contains more than the screen showed, such as the id of a new row. */
  confirm?: (answer: Answer) => Change<Data>;
  /**
   * Used if the answer got lost, after the data were read again. Returns the answer if the data contain the change, or
   * undefined if they do not.
   */
  answerFrom?: (data: Data) => Answer | undefined;
  /** Identifies the change for `isUnderWay`. */
  key?: string;
};

export type MemberStoreTools<Data> = {
  get: () => Data & MemberStoreStatus;
  /** Shows the device's copy, if the store hasn't been read from the backend yet. */
  recall: () => Promise<void>;
  /** Reads the data from the backend. Calls during a running read share its result. Null if nothing was read. */
  refresh: (options?: RefreshOptions) => Promise<BackendResult<Partial<Data>> | null>;
  /** Applies a confirmed change: one that was made elsewhere, or one that is kept only on this device. */
  apply: (change: Change<Data>) => void;
  /**
   * Shows the change immediately, and undoes only this change if the write fails or throws. If the write got no answer,
   * this first reads the data again, because the backend may have made the change.
   */
  attempt: <Answer>(attempt: Attempt<Data, Answer>) => Promise<BackendResult<Answer>>;
  isUnderWay: (key: string) => boolean;
};

type Definition<Data, Actions> = {
  feature: string;
  /** Pass a function if each member needs a new object, for example with its own id. */
  empty: Data | (() => Data);
  /** Fields that are also stored on the device, so that the next launch can show them immediately. */
  stored?: StoredFields<Data>;
  /** Needed only if the stored fields depend on each other. Otherwise, each field is merged by itself. */
  mergeStored?: MergeStored<Data>;
  fetch?: (ownerId: string) => Promise<BackendResult<Partial<Data>>>;
  /**
   * Merges the fetched data into the current data. Needed only if the current data may contain something that the
   * backend does not know.
   */
  join?: (held: Data, fetched: Partial<Data>) => Partial<Data>;
  actions: (tools: MemberStoreTools<Data>) => Actions;
};

type MemberStoreState<Data, Actions> = Data &
  Actions &
  MemberStoreStatus & {
    /** Reads the device's copy, which another tab may have changed since this tab read it. Changes nothing. */
    readCopy: () => Promise<Data>;
    /** Also removes the device's copy. If `ownerId` isn't the current member, the data in memory is kept. */
    clearOnLogout: (ownerId?: string | null) => Promise<void>;
  };

const IDLE: MemberStoreStatus = { hydrated: false, isRefreshing: false, lastRefreshedAt: null, error: null };

const resets = createEmitter();
subscribeToAccountChange(() => resets.emit());

/** Empties all member stores. Their copies on the device are owned records, which sign-out removes separately. */
export const clearMemberStores = resets.emit;

/**
 * Creates a store for data that belongs to the signed-in member:
 * - The store is emptied when the account changes. Answers that come later are ignored.
 * - A read doesn't undo changes that were made while it was running.
 * - If a retry may help, a failed read is retried later, for example when the connection is back.
 */
export function createMemberStore<Data extends object, Actions extends object>({
  feature,
  empty: emptyData,
  stored = {},
  mergeStored,
  fetch,
  join = (_held, fetched) => fetched,
  actions,
}: Definition<Data, Actions>): UseBoundStore<StoreApi<MemberStoreState<Data, Actions>>> {
  const fail = createFailures({ feature, action: 'changeMemberStore' });
  const fetchSafely = fetch && neverThrowing({ feature, message: 'member_read_failed' }, fetch);
  const reads = createInFlight<BackendResult<Partial<Data>> | null>();
  const deviceReads = createInFlight<void>();
  const copy = createOwnedCopy<Data>({ feature, fields: stored, merge: mergeStored });

  const makeEmpty = (): Data => (typeof emptyData === 'function' ? emptyData() : emptyData);
  let empty = makeEmpty();

  /** Increases with every reset, so that earlier work can tell that it is outdated. */
  let epoch = 0;
  /** The last confirmed data. The screen shows this data with the pending changes on top. */
  let held = empty;
  let pending: { change: Change<Data>; key?: string }[] = [];
  /**
   * Changes that were made before the device's copy was read, or during a running read of the backend. The result of
   * that read might not include them.
   */
  let changesSinceRead: Change<Data>[] = [];
  let failedAt = -Infinity;
  let stopRetrying: (() => void) | undefined;

  const alter = (data: Data, change: Change<Data>): Data => ({ ...data, ...change(data) });

  function show(status: Partial<MemberStoreStatus> = {}): void {
    const state: Data = store.getState();
    const data = pending.reduce((shown, { change }) => alter(shown, change), { ...held });
    // Keep the old object if its content is the same. Then components don't render it again, the feed isn't ranked
    // again, and changes can find the object by identity.
    for (const field of Object.keys(data) as (keyof Data)[]) {
      if (data[field] === state[field] || !shallow(data[field], state[field])) continue;
      if (held[field] === data[field]) held = { ...held, [field]: state[field] };
      data[field] = state[field];
    }
    store.setState((current) => {
      const next = { ...current, ...data, ...status };
      return shallow(next, current) ? current : next;
    });
    copy.save(store.getState());
  }

  function endRetries(): void {
    stopRetrying?.();
    stopRetrying = undefined;
  }

  function receive(data: Partial<Data>, changes: Change<Data>[]): void {
    held = changes.reduce(alter, { ...held, ...data });
  }

  const readDevice = () =>
    deviceReads.run(String(epoch), async () => {
      const begun = epoch;
      const found = await copy.read(empty);
      if (begun !== epoch) return;
      copy.reset(found);
      receive(found, changesSinceRead);
      show();
    });

  async function read(ownerId: string, keepsError: boolean): Promise<BackendResult<Partial<Data>> | null> {
    const begun = epoch;
    const known = changesSinceRead.length;
    show({ isRefreshing: true, ...(!keepsError && { error: null }) });

    const [result] = await Promise.all([fetchSafely?.(ownerId) ?? null, copy.isRead() ? null : readDevice()]);
    if (begun !== epoch) return result;

    if (result?.ok) receive(join(held, result.data), changesSinceRead.slice(known));
    changesSinceRead = [];
    const status = { hydrated: true, isRefreshing: false };
    if (result?.ok || !result?.error.recoverable) endRetries();
    else stopRetrying ??= subscribeToRetryTimes(() => void tools.refresh({ keepsError: true }));
    if (result && !result.ok) {
      failedAt = Date.now();
      show({ ...status, error: result.error.message });
    } else show({ ...status, error: null, lastRefreshedAt: Date.now() });
    return result;
  }

  /**
   * Waits for a running read and then reads again, because the running read may have started before the write. Returns
   * whether the new read succeeded.
   */
  async function readAgain(): Promise<boolean> {
    if (!fetch) return false;
    await reads.get(String(epoch));
    return (await tools.refresh())?.ok ?? false;
  }

  const tools: MemberStoreTools<Data> = {
    get: () => store.getState(),

    async recall() {
      if (!copy.isRead() && currentSessionOwnerId() && !reads.get(String(epoch))) await readDevice();
    },

    async refresh({ maxAgeMs = 0, retryAfterMs = 0, keepsError = false } = {}) {
      const ownerId = currentSessionOwnerId();
      if (!ownerId) {
        show({ hydrated: true });
        return null;
      }
      const now = Date.now();
      const { lastRefreshedAt } = store.getState();
      if (now - (lastRefreshedAt ?? -Infinity) < maxAgeMs || now - failedAt < retryAfterMs) return null;
      return reads.run(String(epoch), () => read(ownerId, keepsError));
    },

    apply(change) {
      held = alter(held, change);
      if (reads.get(String(epoch)) || !copy.isRead()) changesSinceRead.push(change);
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
          (await readAgain())
        ) {
          const done = answerFrom?.(held);
          if (done !== undefined) result = createBackendSuccess(done);
        }
        if (!account.isCurrent()) return fail.accountChanged();
        if (result.ok) confirmed = confirm?.(result.data) ?? change;
        return result;
      } finally {
        // After a reset, there is nothing left to undo.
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
    changesSinceRead = [];
    copy.reset();
    failedAt = -Infinity;
    endRetries();
    store.setState((state) => ({ ...state, ...empty, ...IDLE }));
  }

  const store = create<MemberStoreState<Data, Actions>>(() => ({
    ...empty,
    ...IDLE,
    ...actions(tools),

    readCopy: () => copy.read(empty),

    async clearOnLogout(ownerId = currentSessionOwnerId()) {
      if (ownerId === currentSessionOwnerId()) reset();
      await copy.clear(ownerId);
    },
  }));
  resets.subscribe(reset);
  return store;
}
