import { readEventsFeedCache } from '@/core/cache/eventsFeedCache';
import {
  eligibleRecoveryEvents,
  type RecoveryScope,
  type RecoverySource,
} from '@/domain/discovery/feed/recoveryRules';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { mayShowCachedEvent } from '@/domain/events/sources/cachedContent';

type RecoveryInput = RecoveryScope & {
  loadedEvents: readonly DiscoveryEvent[];
  loadError: string | null;
  /** What the screen shows now. */
  existingEvents?: readonly DiscoveryEvent[];
};

export type EventRecoveryResult = {
  events: DiscoveryEvent[];
  /** Stays set when events were recovered, so that the screen can say that they are old. */
  loadError: string | null;
  usedContentFallback: boolean;
  recoverySource: RecoverySource | null;
};

/** The city's events as they were last seen on this device, in the order that they had. Never fails. */
export async function readCachedEvents(scope: RecoveryScope): Promise<DiscoveryEvent[]> {
  const cityKey = scope.backendCityKey?.trim();
  if (!cityKey) return [];
  // A city has one entry, so a read that accepts a stale one finds a fresh one too.
  const cached = await readEventsFeedCache(cityKey, { allowStale: true, mayKeep: mayShowCachedEvent }).catch(
    () => null,
  );
  const events = cached ?? [];
  const eligible = new Set(eligibleRecoveryEvents(events, scope));
  return events.filter((event) => eligible.has(event));
}

/** What to show after a load: its events, or after a failure those that were seen before. Never fails. */
export async function recoverEventsAfterLoadFailure(input: RecoveryInput): Promise<EventRecoveryResult> {
  const { loadedEvents, loadError, existingEvents = [], dateWindow, timeZone } = input;
  const answer = (events: DiscoveryEvent[], recoverySource: RecoverySource | null): EventRecoveryResult => ({
    events,
    loadError,
    usedContentFallback: recoverySource !== null,
    recoverySource,
  });
  if (loadedEvents.length > 0 || !loadError) {
    return answer(eligibleRecoveryEvents(loadedEvents, { dateWindow, timeZone }), null);
  }

  const onScreen = eligibleRecoveryEvents(existingEvents, input);
  // The cache never holds a trip's own read, so during a trip the screen knows better.
  if (dateWindow && onScreen.length > 0) return answer(onScreen, 'in_memory');

  const cached = await readCachedEvents(input);
  if (cached.length > 0) return answer(cached, 'cache');
  return answer(onScreen, onScreen.length > 0 ? 'in_memory' : null);
}
