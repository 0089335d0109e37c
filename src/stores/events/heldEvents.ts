import { createStore } from 'zustand';

import { watchBursts } from '@/core/async/burst';
import { captureAccount } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { SECOND_MS } from '@/core/time/durations';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { findUnlistedEvents } from '@/services/events/unlistedEvents';
import { onContentEventPublished } from '@/services/social/contentEvents';

type ListIds = () => readonly string[];

/** Of the events that lists hold, those that they should no longer show. */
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

/** Several lists come into view together. */
const QUIET_MS = 50;
const checks = watchBursts(() => void check(), QUIET_MS, SECOND_MS);

/** Asks about the events of all lists in view at once. */
export const checkHeldEvents = checks.touch;

function follow(): () => void {
  const stops = [
    subscribeToMinuteTicks(checkHeldEvents),
    onContentEventPublished(checkHeldEvents),
    checks.cancel,
  ];
  return () => stops.forEach((stop) => stop());
}

/** Has a list's events looked after while it is in view. Answers the function that ends it. */
export function holdEvents(listIds: ListIds): () => void {
  lists.add(listIds);
  stopFollowing ??= follow();
  return () => {
    lists.delete(listIds);
    if (lists.size > 0) return;
    stopFollowing?.();
    stopFollowing = undefined;
  };
}
