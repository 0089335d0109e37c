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
  /** Someone asked again or something changed, so a cached answer will not do. */
  isReload: boolean;
  /** False once a newer read, another scope or another account has taken over. */
  isWanted: () => boolean;
  /** For a cache that answers with an old value: reads once more when the fresh one has come in. */
  onBackgroundRefresh: () => void;
};

export type ScopedReadOptions<Data> = {
  /** What memory holds for this scope, for the first frame. */
  peek?: () => Data | null | undefined;
  /** What the device stores for it, shown until the read is answered. */
  readCopy?: () => Promise<Data | null | undefined>;
  /** While the scope changes within this, the last data stay until the new ones arrive. */
  keepWithin?: string | null;
  /** If given, reads only in view, and again at each return to it or to the app. What was read stays meanwhile. */
  isInView?: boolean;
  /** Each subscribes a function that reads again, quietly, such as `subscribeToMinuteTicks`. */
  again?: readonly ((readAgain: () => void) => () => void)[];
  /** The data are the same for everyone, so a change of account neither clears nor reads them. */
  isPublic?: boolean;
};

/** `refreshing` and `outdated` have older data to show; `loading` and `failed` have none. `off` is without a scope. */
export type ReadStatus = 'off' | 'loading' | 'refreshing' | 'ready' | 'outdated' | 'failed';

type Held<Data, Failure> = {
  key: string | null;
  group?: string;
  data?: Data;
  error?: Failure;
  isSettled: boolean;
};
type Change<Data> = (data: Data) => Data;

/** It was deleted, or is closed to the viewer now. What was read of it before must not stay on screen. */
const isClosed = (error: unknown) => isOneOf(readRecord(error).code, ['NOT_FOUND', 'RLS_DENIED']);

/** An answer that says nothing new changes nothing, so that what shows the data is not drawn again. */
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
 * Reads whenever the scope or the account changes, and not at all without a scope. Only the newest read counts, and
 * data never show under another scope or account. A failed read keeps what was there beside its error, unless it says
 * that this is gone, and is tried again by itself once the connection is back.
 *
 * `reload` resolves with whether it went well. `change` shows a confirmed change in place. It is also laid over the
 * answer of a read that is under way, so applying it twice must do no harm.
 */
export function useScopedRead<Data, Failure = BackendError>(
  scope: string | null,
  read: (context: ReadContext) => Promise<Outcome<Data, Failure>>,
  { peek, readCopy, keepWithin, isInView, again, isPublic = false }: ScopedReadOptions<Data> = {},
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

  // Not an effect event: inside a memoised component, one keeps the props of the first render.
  const latest = useRef({ key, read, readCopy, again, isInView, isPublic });
  useEffect(() => {
    latest.current = { key, read, readCopy, again, isInView, isPublic };
  });
  /** What has changed since the newest read began. */
  const newestRun = useRef<Change<Data>[]>(undefined);
  /** Stays true until a reload has been answered, whatever replaced it meanwhile. */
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

  /** Out of sight, it waits for the return. */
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
    const stops = latest.current.again?.map((subscribe) => subscribe(() => void readAgain()));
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

  // The options may have it read again at the same moment.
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
