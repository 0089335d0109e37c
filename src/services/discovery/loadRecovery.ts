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
  /** The events that the screen shows now. */
  existingEvents?: readonly DiscoveryEvent[];
};

export type EventRecoveryResult = {
  events: DiscoveryEvent[];
  /** Not null after a failed load, even if events were recovered, so that the screen can say that they are outdated. */
  loadError: string | null;
  usedContentFallback: boolean;
  recoverySource: RecoverySource | null;
};

export async function readCachedEvents(scope: RecoveryScope): Promise<DiscoveryEvent[]> {
  const cityKey = scope.backendCityKey?.trim();
  if (!cityKey) return [];
  // Outdated events are better than an empty screen.
  const cached = await readEventsFeedCache(cityKey, { allowStale: true, mayKeep: mayShowCachedEvent }).catch(
    () => null,
  );
  const events = cached ?? [];
  const eligible = new Set(eligibleRecoveryEvents(events, scope));
  return events.filter((event) => eligible.has(event));
}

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
  // The feed's cache contains no events of trips. So during a trip, prefer the events on screen.
  if (dateWindow && onScreen.length > 0) return answer(onScreen, 'in_memory');

  const cached = await readCachedEvents(input);
  if (cached.length > 0) return answer(cached, 'cache');
  return answer(onScreen, onScreen.length > 0 ? 'in_memory' : null);
}
