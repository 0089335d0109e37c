import type { RealtimeChannel, RealtimeChannelOptions } from '@supabase/supabase-js';

import { createEmitter, type Emitter } from '../async/emitter';
import { createKeyedQueue } from '../async/queue';
import { type BackendClient, getSupabaseSafe } from '../backend/client';
import { type CapturedAccount, captureAccount } from '../session/account';
import { captureError } from '../telemetry/captureError';
import { topicMatchesRealtimeChannel } from './channelNames';

export type ChannelStatus = 'SUBSCRIBED' | 'TIMED_OUT' | 'CLOSED' | 'CHANNEL_ERROR';

export type ChannelDefinition<Message> = {
  name: string;
  options?: RealtimeChannelOptions;
  /** Adds the channel's `.on(…)` handlers. Runs once, however many listen. */
  bind: (channel: RealtimeChannel, deliver: (message: Message) => void) => void;
};

/** Gets the channel too, to track presence or broadcast on it. */
type StatusListener = (status: ChannelStatus, channel: RealtimeChannel) => void;
type StatusReport = Parameters<StatusListener>;

type SharedChannel<Message> = {
  account: CapturedAccount;
  listenerCount: number;
  messages: Emitter<Message>;
  statuses: Emitter<StatusReport>;
  lastStatus?: StatusReport;
};

// The client hands back a channel that is still closing, so opening a name waits until it has closed.
const turns = createKeyedQueue();

const report = (error: unknown) =>
  void captureError(error, { feature: 'realtime', source: 'sharedChannels' });

export async function dropRealtimeChannelsNamed(client: BackendClient, name: string): Promise<void> {
  const channels = client.getChannels().filter(({ topic }) => topicMatchesRealtimeChannel(topic, name));
  await Promise.allSettled(channels.map((channel) => client.removeChannel(channel)));
}

/**
 * Makes the subscribe function for one kind of feed. Its listeners share one channel for each name, which
 * closes when the last leaves. A channel falls silent when the account changes, and is never reused then.
 */
export function createSharedChannels<Message>() {
  const channels = new Map<string, SharedChannel<Message>>();

  function open(client: BackendClient, { name, options, bind }: ChannelDefinition<Message>) {
    const shared: SharedChannel<Message> = {
      account: captureAccount(),
      listenerCount: 0,
      messages: createEmitter(report),
      statuses: createEmitter(report),
    };
    const isLive = () => channels.get(name) === shared && shared.account.isCurrent();
    channels.set(name, shared);

    turns
      .run(name, async () => {
        await dropRealtimeChannelsNamed(client, name);
        if (!isLive()) return;

        const channel = client.channel(name, options);
        bind(channel, (message) => {
          if (isLive()) shared.messages.emit(message);
        });
        channel.subscribe((status) => {
          shared.lastStatus = [status, channel];
          if (isLive()) shared.statuses.emit(shared.lastStatus);
        });
      })
      .catch(report);
    return shared;
  }

  function close(client: BackendClient, name: string): void {
    channels.delete(name);
    turns.run(name, () => dropRealtimeChannelsNamed(client, name)).catch(report);
  }

  return function subscribe(
    definition: ChannelDefinition<Message>,
    onMessage: (message: Message) => void,
    onStatus?: StatusListener,
  ): () => void {
    const client = getSupabaseSafe();
    if (!client) return () => undefined;

    const existing = channels.get(definition.name);
    const shared = existing?.account.isCurrent() ? existing : open(client, definition);
    // Wrapped, so that one function can listen twice and leave once.
    const stopMessages = shared.messages.subscribe((message) => onMessage(message));
    const stopStatuses = shared.statuses.subscribe((status) => onStatus?.(...status));
    shared.listenerCount += 1;
    if (shared.lastStatus) onStatus?.(...shared.lastStatus);

    let hasLeft = false;
    return () => {
      if (hasLeft) return;
      hasLeft = true;
      stopMessages();
      stopStatuses();
      shared.listenerCount -= 1;
      if (shared.listenerCount === 0 && channels.get(definition.name) === shared)
        close(client, definition.name);
    };
  };
}
