import { createDebounce } from '@/core/async/debounce';
import { createEmitter } from '@/core/async/emitter';
import { getSupabaseSafe } from '@/core/backend/client';
import { invalidateFollowingCaches, invalidatePulseCaches } from '@/core/cache/invalidation';
import { realtimePulseFeedChannel } from '@/core/realtime/channelNames';
import { isAppInForeground, subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { type ChannelDefinition, createSharedChannels } from '@/core/realtime/sharedChannels';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { SECOND_MS } from '@/core/time/durations';
import { cityKeysForCuratedListDiscovery } from '@/domain/curated/curatedCityKeys';

export const PULSE_FEED_QUIET_PERIOD_MS = 1500;
const LONGEST_WAIT_MS = 3 * SECOND_MS;
/**
 * In a busy city, something changes every second, and each refresh reloads the whole feed. So refresh at most this
 * often for others' changes.
 */
const OTHERS_NEWS_EVERY_MS = 30 * SECOND_MS;
/**
 * Refresh at least this often, because live updates don't cover everything, such as changed author names. Including the
 * time that a refresh takes, such changes show within a minute.
 */
const ANYTHING_EVERY_MS = 45 * SECOND_MS;

const ownChanges = createEmitter();
let ownChangeCount = 0;
const joinChannel = createSharedChannels<void>();

function dropCaches(): void {
  invalidatePulseCaches();
  invalidateFollowingCaches();
}

/** Call this after the app's own writes, without waiting for the live feed. */
export function notifyLocalPulseContentPublished(): void {
  dropCaches();
  ownChangeCount += 1;
  ownChanges.emit();
}

/** `pulse_city_changes` has a row for each city, which says only that something has changed there. */
function describeChannel(cityKey: string): ChannelDefinition<void> {
  const cityKeys = cityKeysForCuratedListDiscovery(cityKey);
  return {
    name: realtimePulseFeedChannel(cityKey),
    bind(channel, deliver) {
      channel.on(
        'postgres_changes',
        {
          event: '*',
          schema: 'public',
          table: 'pulse_city_changes',
          filter: `city_key=in.(${cityKeys.join(',')})`,
        },
        () => deliver(),
      );
    },
  };
}

/** The time of the last change, by the backend's clock. Null if it can't be read. */
async function readLastChange(cityKey: string): Promise<string | null> {
  const answer = await getSupabaseSafe()
    ?.from('pulse_city_changes')
    .select('changed_at')
    .in('city_key', cityKeysForCuratedListDiscovery(cityKey))
    .order('changed_at', { ascending: false })
    .limit(1);
  return answer?.data ? (answer.data[0]?.changed_at ?? 'never') : null;
}

/** Also calls `onChange` if something changed while the channel was connecting or disconnected. */
function joinCity(cityKey: string, onChange: () => void): () => void {
  let hasLeft = false;
  let lastChange = readLastChange(cityKey);

  async function lookForMissed(): Promise<void> {
    const before = lastChange;
    lastChange = readLastChange(cityKey);
    const [known, latest] = await Promise.all([before, lastChange]);
    if (!hasLeft && (latest === null || latest !== known)) onChange();
  }

  const leave = joinChannel(
    describeChannel(cityKey),
    onChange,
    (status) => status === 'SUBSCRIBED' && void lookForMissed(),
  );
  return () => {
    hasLeft = true;
    leave();
  };
}

/** `isOwed` means that the feed may have missed changes while it was out of view, and must refresh. */
export type PulseFeedVisits = { refreshedAt: number; ownChangeCount: number; isOwed: boolean };

/** A feed that is being opened loads anyway, so it isn't owed a refresh. */
export const startPulseFeedVisits = (refreshedAt = Date.now()): PulseFeedVisits => ({
  refreshedAt,
  ownChangeCount,
  isOwed: false,
});

/**
 * Calls `refresh` when the feed should reload, after clearing the caches:
 * - shortly after the app's own changes
 * - at most every half minute for others' changes in the city
 * - at least once a minute, while the app is in the foreground
 * Call this before loading the feed, so that no change is missed. Returns a function that unsubscribes. If the next
 * call gets the same `visits`, it also refreshes for changes in between.
 */
export function subscribeToPulseFeedUpdates(
  cityKey: string,
  refresh: () => void,
  visits: PulseFeedVisits,
): () => void {
  let later: ReturnType<typeof setTimeout> | undefined;

  function refreshIn(ms: number): void {
    clearTimeout(later);
    later = setTimeout(debounce.touch, ms);
  }
  function refreshNow(): void {
    // In the background, don't refresh now, but when the app returns.
    visits.isOwed = !isAppInForeground();
    if (visits.isOwed) return;
    visits.refreshedAt = Date.now();
    visits.ownChangeCount = ownChangeCount;
    dropCaches();
    refresh();
    refreshIn(ANYTHING_EVERY_MS);
  }
  const debounce = createDebounce(refreshNow, PULSE_FEED_QUIET_PERIOD_MS, LONGEST_WAIT_MS);

  const nextTurn = () => Math.max(0, visits.refreshedAt + OTHERS_NEWS_EVERY_MS - Date.now());
  const hearOthers = () => refreshIn(nextTurn());
  const makeUp = () => {
    if (visits.ownChangeCount !== ownChangeCount || nextTurn() === 0) refreshNow();
    else if (visits.isOwed) hearOthers();
  };

  const join = () => (cityKey ? joinCity(cityKey, hearOthers) : () => undefined);
  refreshIn(ANYTHING_EVERY_MS);
  let leaveChannel = join();
  if (visits.isOwed) makeUp();
  const stops = [
    ownChanges.subscribe(debounce.touch),
    subscribeToForegroundReturn(makeUp),
    // A channel stops working when its account signs out, so join again.
    subscribeToAccountChange(() => {
      leaveChannel();
      leaveChannel = join();
    }),
  ];

  return () => {
    stops.forEach((stop) => stop());
    leaveChannel();
    debounce.cancel();
    clearTimeout(later);
    visits.isOwed = true;
    // From now on, changes aren't noticed, so clear the caches.
    dropCaches();
  };
}
