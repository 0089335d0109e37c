import { createEmitter } from '@/core/async/emitter';
import { invalidateFollowingCaches, invalidatePulseCaches } from '@/core/cache/invalidation';
import { REALTIME_CHANNEL } from '@/core/realtime/channelNames';
import { type ChannelDefinition, createSharedChannels } from '@/core/realtime/sharedChannels';
import { subscribeToAccountChange } from '@/core/session/sessionStore';

export const PULSE_FEED_QUIET_PERIOD_MS = 1500;

const changes = createEmitter();
const joinChannel = createSharedChannels<void>();

/** Drops what is cached before anyone refreshes. The app's own writes call it without waiting for the backend's feed. */
export function notifyLocalPulseContentPublished(): void {
  invalidatePulseCaches();
  invalidateFollowingCaches();
  changes.emit();
}

const FEED_CHANNEL: ChannelDefinition<void> = {
  name: REALTIME_CHANNEL.pulseFeed,
  bind(channel, deliver) {
    for (const table of ['pulse_activity', 'pulse_posts', 'pulse_clips'])
      channel.on('postgres_changes', { event: '*', schema: 'public', table }, () => deliver());
  },
};

/** Calls `refresh` once after each burst of changes. Answers the way to leave. */
export function subscribeToPulseFeedUpdates(refresh: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stopChanges = changes.subscribe(() => {
    clearTimeout(timer);
    timer = setTimeout(refresh, PULSE_FEED_QUIET_PERIOD_MS);
  });

  let leaveChannel = joinChannel(FEED_CHANNEL, notifyLocalPulseContentPublished);
  // A channel falls silent with the account that opened it.
  const stopAccountChanges = subscribeToAccountChange(() => {
    leaveChannel();
    leaveChannel = joinChannel(FEED_CHANNEL, notifyLocalPulseContentPublished);
  });

  return () => {
    stopAccountChanges();
    stopChanges();
    leaveChannel();
    clearTimeout(timer);
  };
}
