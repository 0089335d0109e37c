import { createStore } from 'zustand';

import { createDebounce } from '@/core/async/debounce';
import { captureAccount } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { SECOND_MS } from '@/core/time/durations';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { uniqueBy } from '@/core/values/lists';
import type { WatchEventRow } from '@/domain/events/watchEventRow';
import { findChangedEvents, type HeldEvent } from '@/services/events/changedEvents';
import { onContentEventPublished } from '@/services/social/contentEvents';

type HeldEvents = () => readonly HeldEvent[];

type ListedEvents = {
  /** Events that are no longer listed. Lists that are already on screen leave them out. */
  unlistedIds: ReadonlySet<string>;
  /** The newest rows of events that were edited after a list had read them, by id. */
  changedRows: ReadonlyMap<string, WatchEventRow>;
};

const UNCHANGED: ListedEvents = { unlistedIds: new Set(), changedRows: new Map() };

export const listedEvents = createStore(() => UNCHANGED);
subscribeToAccountChange(() => listedEvents.setState(UNCHANGED));

const lists = new Set<HeldEvents>();
let stopFollowing: (() => void) | undefined;

async function check(): Promise<void> {
  const account = captureAccount();
  const held = uniqueBy(
    [...lists].flatMap((heldEvents) => heldEvents()),
    ({ id, updatedAt }) => `${id} ${updatedAt}`,
  );
  const found = held.length > 0 ? await findChangedEvents(held) : null;
  if (!found || !account.isCurrent()) return;

  const { unlistedIds, changedRows } = listedEvents.getState();
  const heldIds = new Set(held.map(({ id }) => id));
  const next = new Set([...found.unlistedIds, ...[...unlistedIds].filter((id) => !heldIds.has(id))]);
  if (next.size !== unlistedIds.size || found.unlistedIds.some((id) => !unlistedIds.has(id)))
    listedEvents.setState({ unlistedIds: next });
  if (found.changedRows.length > 0) {
    const newRows = found.changedRows.map((row) => [String(row.id), row] as const);
    listedEvents.setState({ changedRows: new Map([...changedRows, ...newRows]) });
  }
}

/** Waits briefly, because several lists are often opened at the same time. */
const QUIET_MS = 50;
const checks = createDebounce(() => void check(), QUIET_MS, SECOND_MS);

export const recheckListedEvents = checks.touch;

function follow(): () => void {
  const stops = [
    subscribeToMinuteTicks(recheckListedEvents),
    onContentEventPublished(recheckListedEvents),
    checks.cancel,
  ];
  return () => stops.forEach((stop) => stop());
}

export function keepRechecking(heldEvents: HeldEvents): () => void {
  lists.add(heldEvents);
  stopFollowing ??= follow();
  return () => {
    lists.delete(heldEvents);
    if (lists.size > 0) return;
    stopFollowing?.();
    stopFollowing = undefined;
  };
}
