import { watchBursts } from '@/core/async/burst';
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
/** A busy city has news every second, and each refresh reads all of the feed. */
const OTHERS_NEWS_EVERY_MS = 30 * SECOND_MS;
/** Live updates don't cover everything, such as changed author names. This leaves time to load within the minute. */
const ANYTHING_EVERY_MS = 45 * SECOND_MS;

const ownChanges = createEmitter();
let ownChangeCount = 0;
const joinChannel = createSharedChannels<void>();

function dropCaches(): void {
  invalidatePulseCaches();
  invalidateFollowingCaches();
}

/** The app's own writes call it without waiting for the backend's feed. Whoever reads from now on reads afresh. */
export function notifyLocalPulseContentPublished(): void {
  dropCaches();
  ownChangeCount += 1;
  ownChanges.emit();
}

/** A row of a city says only that something changed there. */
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

/** By the backend's clock. Null when it can't be told. */
async function readLastChange(cityKey: string): Promise<string | null> {
  const answer = await getSupabaseSafe()
    ?.from('pulse_city_changes')
    .select('changed_at')
    .in('city_key', cityKeysForCuratedListDiscovery(cityKey))
    .order('changed_at', { ascending: false })
    .limit(1);
  return answer?.data ? (answer.data[0]?.changed_at ?? 'never') : null;
}

/** Listens to a city. What changed in it while the channel was being joined, or was cut off, counts as a change, too. */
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

/** What a feed remembers while it is out of view. `isOwed` says that it may have missed something there. */
export type PulseFeedVisits = { refreshedAt: number; ownChangeCount: number; isOwed: boolean };

/** For a feed that is being opened, and so reads by itself. */
export const startPulseFeedVisits = (refreshedAt = Date.now()): PulseFeedVisits => ({
  refreshedAt,
  ownChangeCount,
  isOwed: false,
});

/**
 * Calls `refresh`, with nothing cached, soon after each burst of the app's own changes, and at most every half minute for
 * others' changes in the city. Without any news it does so within the minute.
 *
 * Counts from the call on, so read the feed after it. Answers the way to leave. With the same `visits`, the next call makes
 * up for what happened since.
 */
export function subscribeToPulseFeedUpdates(
  cityKey: string,
  refresh: () => void,
  visits: PulseFeedVisits,
): () => void {
  let later: ReturnType<typeof setTimeout> | undefined;

  function refreshIn(ms: number): void {
    clearTimeout(later);
    later = setTimeout(burst.touch, ms);
  }
  function refreshNow(): void {
    // In the background nobody looks, and the return makes up for it.
    visits.isOwed = !isAppInForeground();
    if (visits.isOwed) return;
    visits.refreshedAt = Date.now();
    visits.ownChangeCount = ownChangeCount;
    dropCaches();
    refresh();
    refreshIn(ANYTHING_EVERY_MS);
  }
  const burst = watchBursts(refreshNow, PULSE_FEED_QUIET_PERIOD_MS, LONGEST_WAIT_MS);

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
    ownChanges.subscribe(burst.touch),
    subscribeToForegroundReturn(makeUp),
    // A channel falls silent with the account that opened it.
    subscribeToAccountChange(() => {
      leaveChannel();
      leaveChannel = join();
    }),
  ];

  return () => {
    stops.forEach((stop) => stop());
    leaveChannel();
    burst.cancel();
    clearTimeout(later);
    visits.isOwed = true;
    // Nobody hears what changes from now on.
    dropCaches();
  };
}
