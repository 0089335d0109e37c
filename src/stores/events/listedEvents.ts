import { createStore } from 'zustand';

import { createDebounce } from '@/core/async/debounce';
import { captureAccount } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { SECOND_MS } from '@/core/time/durations';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { findUnlistedEvents } from '@/services/events/unlistedEvents';
import { onContentEventPublished } from '@/services/social/contentEvents';

type ListIds = () => readonly string[];

/** The ids of events that are no longer listed. Lists that are already on screen leave them out. */
export const unlistedEvents = createStore<{ ids: ReadonlySet<string> }>(() => ({ ids: new Set() }));
subscribeToAccountChange(() => unlistedEvents.setState({ ids: new Set() }));

const lists = new Set<ListIds>();
let stopFollowing: (() => void) | undefined;

async function check(): Promise<void> {
  const account = captureAccount();
  const held = new Set([...lists].flatMap((listIds) => listIds()));
  const unlisted = held.size > 0 ? await findUnlistedEvents([...held]) : null;
  if (!unlisted || !account.isCurrent()) return;

  const { ids } = unlistedEvents.getState();
  const next = new Set([...unlisted, ...[...ids].filter((id) => !held.has(id))]);
  if (next.size !== ids.size || unlisted.some((id) => !ids.has(id))) unlistedEvents.setState({ ids: next });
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

export function keepRechecking(listIds: ListIds): () => void {
  lists.add(listIds);
  stopFollowing ??= follow();
  return () => {
    lists.delete(listIds);
    if (lists.size > 0) return;
    stopFollowing?.();
    stopFollowing = undefined;
  };
}
