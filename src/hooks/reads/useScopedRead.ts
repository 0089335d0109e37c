import { useCallback, useEffect, useRef, useState } from 'react';

import type { BackendError } from '@/core/backend/result';
import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { captureAccount } from '@/core/session/account';
import { getAuthAccountGeneration, useAuthSessionStore } from '@/core/session/sessionStore';
import { keepSame } from '@/core/values/edits';
import { isOneOf, readRecord } from '@/core/values/read';

import { useRetryWhileFailed } from './useRetryWhileFailed';

type Outcome<Data, Failure> = { ok: true; data: Data } | { ok: false; error: Failure };

export type ReadContext = {
  /** True for a reload, a retry and the reads that `reloadOn` starts. Don't use a cached value then. */
  isReload: boolean;
  /** False if a newer read, another scope or another account has replaced this read. */
  isWanted: () => boolean;
  /**
   * Pass this to a cache that may return an outdated value. When the cache has a new value, it calls this function, and
   * the hook reads again.
   */
  onBackgroundRefresh: () => void;
};

export type ScopedReadOptions<Data> = {
  /** Returns the data in memory for this scope, to show in the first render. */
  peek?: () => Data | null | undefined;
  /** Returns the copy on the device, to show until the read has finished. */
  readCopy?: () => Promise<Data | null | undefined>;
  /** If the scope changes but this value doesn't, the old data stay until the new ones arrive. */
  keepWithin?: string | null;
  /**
   * If given, reads only while true, and again on each return to the screen or the app. The old data stay meanwhile.
   */
  isInView?: boolean;
  /** Each function subscribes a callback that reloads in the background. An example is `subscribeToMinuteTicks`. */
  reloadOn?: readonly ((readAgain: () => void) => () => void)[];
  /** The data are the same for everyone, so a change of account neither clears nor reloads them. */
  isPublic?: boolean;
};

/**
 * `refreshing` and `outdated` have older data to show, `loading` and `failed` have none. `off` means that there is no
 * scope.
 */
export type ReadStatus = 'off' | 'loading' | 'refreshing' | 'ready' | 'outdated' | 'failed';

type Held<Data, Failure> = {
  key: string | null;
  group?: string;
  data?: Data;
  error?: Failure;
  isSettled: boolean;
};
type Change<Data> = (data: Data) => Data;

/** The item was deleted, or the viewer may no longer see it. Remove the old data from the screen. */
const isClosed = (error: unknown) => isOneOf(readRecord(error).code, ['NOT_FOUND', 'RLS_DENIED']);

/** Keeps the same object if a response contains nothing new, to avoid needless renders. */
function settle<Data, Failure>(
  last: Held<Data, Failure>,
  answer: Pick<Held<Data, Failure>, 'data' | 'error'>,
): Held<Data, Failure> {
  const next = { ...last, ...answer, isSettled: true };
  next.data = keepSame(last.data, next.data);
  return last.isSettled && last.data === next.data && last.error === next.error ? last : next;
}

function resolveStatus({ key, data, error, isSettled }: Held<unknown, unknown>): ReadStatus {
  if (key === null) return 'off';
  if (!isSettled) return data === undefined ? 'loading' : 'refreshing';
  if (error === undefined) return 'ready';
  return data === undefined ? 'failed' : 'outdated';
}

const mayRecover = ({ error }: Held<unknown, unknown>) =>
  error !== undefined && readRecord(error).recoverable !== false;

/**
 * - Without a scope, loads nothing.
 * - After a failed read, the old data stay, together with the error. If the item was deleted or hidden, they are
 *   removed.
 * - After a recoverable error, the read is retried automatically.
 * - `reload` resolves to whether it succeeded.
 * - `change` applies a confirmed change to the shown data, and also to the response of a read in progress. So applying
 *   a change twice must be harmless.
 */
export function useScopedRead<Data, Failure = BackendError>(
  scope: string | null,
  read: (context: ReadContext) => Promise<Outcome<Data, Failure>>,
  { peek, readCopy, keepWithin, isInView, reloadOn, isPublic = false }: ScopedReadOptions<Data> = {},
) {
  const owner = useAuthSessionStore(() => (isPublic ? 'anyone' : getAuthAccountGeneration()));
  const key = scope === null ? null : `${owner}:${scope}`;
  const [held, setHeld] = useState<Held<Data, Failure>>({ key: null, isSettled: false });
  let shown = held;
  if (key === null) {
    shown = { key, isSettled: false };
  } else if (held.key !== key) {
    const group = `${owner}:${keepWithin ?? scope}`;
    const data = peek?.() ?? (held.group === group ? held.data : undefined);
    shown = { key, group, data, isSettled: false };
    setHeld(shown);
  }

  // Use a ref instead of an effect event. Inside a memoized component, an effect event keeps the props of the first
  // render.
  const latest = useRef({ key, read, readCopy, reloadOn, isInView, isPublic });
  useEffect(() => {
    latest.current = { key, read, readCopy, reloadOn, isInView, isPublic };
  });
  /** The changes that were made since the newest read began. */
  const newestRun = useRef<Change<Data>[]>(undefined);
  /** Stays true until the newest read has finished. So a read that replaces a reload is also a reload. */
  const needsReload = useRef(false);
  const isReading = useRef(false);

  const run = useCallback(async function readNow(): Promise<boolean> {
    const { key: runKey, read: runRead, isPublic: isForAnyone } = latest.current;
    if (runKey === null) return false;
    const changes: Change<Data>[] = (newestRun.current = []);
    isReading.current = true;
    const account = captureAccount();
    const isCurrent = () => isForAnyone || account.isCurrent();
    const isWanted = () => newestRun.current === changes && isCurrent();

    const result = await runRead({
      isReload: needsReload.current,
      isWanted,
      onBackgroundRefresh: () => isWanted() && void readNow(),
    });
    if (!isWanted()) return result.ok && isCurrent();
    needsReload.current = false;
    isReading.current = false;
    const answer = result.ok
      ? { data: changes.reduce((data, change) => change(data), result.data), error: undefined }
      : { error: result.error, ...(isClosed(result.error) && { data: undefined }) };
    setHeld((last) => (last.key === runKey ? settle(last, answer) : last));
    return result.ok;
  }, []);

  /** If the screen is out of view, the read waits until the screen is in view again. */
  const readAgain = useCallback(async () => {
    needsReload.current = true;
    return latest.current.isInView !== false && run();
  }, [run]);

  useEffect(() => {
    if (key === null) return undefined;
    void latest.current.readCopy?.().then((copy) => {
      if (copy === null || copy === undefined) return;
      setHeld((last) =>
        last.key === key && (!last.isSettled || last.data === undefined) && !isClosed(last.error)
          ? { ...last, data: copy }
          : last,
      );
    });
    const stops = latest.current.reloadOn?.map((subscribe) => subscribe(() => void readAgain()));
    return () => {
      stops?.forEach((stop) => stop());
      newestRun.current = undefined;
      needsReload.current = false;
    };
  }, [key, readAgain]);

  useEffect(() => {
    if (key === null || isInView === false) return undefined;
    void run();
    return isInView ? subscribeToForegroundReturn(() => void run()) : undefined;
  }, [key, isInView, run]);

  useRetryWhileFailed(shown.isSettled && mayRecover(shown), () => isReading.current || readAgain());

  const reload = useCallback(() => {
    setHeld((last) => ({ ...last, error: undefined, isSettled: false }));
    return readAgain();
  }, [readAgain]);

  const change = useCallback((update: Change<Data>) => {
    newestRun.current?.push(update);
    setHeld((last) =>
      last.key === latest.current.key && last.data !== undefined
        ? { ...last, data: update(last.data) }
        : last,
    );
  }, []);

  const status = resolveStatus(shown);
  return {
    data: shown.data,
    error: shown.error,
    status,
    isLoading: status === 'loading' || status === 'refreshing',
    reload,
    change,
  };
}
