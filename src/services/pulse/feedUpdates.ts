import { watchBursts } from '@/core/async/burst';
import { createEmitter } from '@/core/async/emitter';
import { getSupabaseSafe } from '@/core/backend/client';
import { invalidateFollowingCaches, invalidatePulseCaches } from '@/core/cache/invalidation';
import { realtimePulseFeedChannel } from '@/core/realtime/channelNames';
import { type ChannelDefinition, createSharedChannels } from '@/core/realtime/sharedChannels';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { SECOND_MS } from '@/core/time/durations';
import { cityKeysForCuratedListDiscovery } from '@/domain/curated/curatedCityKeys';

export const PULSE_FEED_QUIET_PERIOD_MS = 1500;
const LONGEST_WAIT_MS = 3 * SECOND_MS;
/** A busy city has news every second, and each refresh reads all of the feed. */
const OTHERS_NEWS_EVERY_MS = 30 * SECOND_MS;

const changes = createEmitter();
const joinChannel = createSharedChannels<void>();

function dropCaches(): void {
  invalidatePulseCaches();
  invalidateFollowingCaches();
}

/** The app's own writes call it without waiting for the backend's feed. Whoever reads from now on reads afresh. */
export function notifyLocalPulseContentPublished(): void {
  dropCaches();
  changes.emit();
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

/**
 * Calls `refresh`, with nothing cached, once after each burst of changes in the city, and now and then during a long one.
 * Counts from the call on, so read the feed after it. Answers the way to leave.
 */
export function subscribeToPulseFeedUpdates(cityKey: string, refresh: () => void): () => void {
  let refreshedAt = 0;
  let later: ReturnType<typeof setTimeout> | undefined;
  const burst = watchBursts(
    () => {
      clearTimeout(later);
      later = undefined;
      refreshedAt = Date.now();
      dropCaches();
      refresh();
    },
    PULSE_FEED_QUIET_PERIOD_MS,
    LONGEST_WAIT_MS,
  );
  const hearOthers = () => {
    const wait = refreshedAt + OTHERS_NEWS_EVERY_MS - Date.now();
    if (wait <= 0) burst.touch();
    else later ??= setTimeout(burst.touch, wait);
  };
  const stopChanges = changes.subscribe(burst.touch);

  const join = () => (cityKey ? joinCity(cityKey, hearOthers) : () => undefined);
  let leaveChannel = join();
  // A channel falls silent with the account that opened it.
  const stopAccountChanges = subscribeToAccountChange(() => {
    leaveChannel();
    leaveChannel = join();
  });

  return () => {
    stopAccountChanges();
    stopChanges();
    leaveChannel();
    burst.cancel();
    clearTimeout(later);
    // Nobody hears what changes from now on.
    dropCaches();
  };
}
