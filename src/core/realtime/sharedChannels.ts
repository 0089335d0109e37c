import type {
  RealtimeChannel,
  RealtimeChannelOptions,
  RealtimePostgresChangesPayload,
} from '@supabase/supabase-js';

import { createEmitter, type Emitter } from '../async/emitter';
import { createKeyedQueue } from '../async/queue';
import { type BackendClient, getSupabaseSafe } from '../backend/client';
import type { Database } from '../backend/database.generated';
import { type CapturedAccount, captureAccount } from '../session/account';
import { captureError } from '../telemetry/captureError';
import { MINUTE_MS, SECOND_MS } from '../time/durations';
import { topicMatchesRealtimeChannel } from './channelNames';
import { createPresenceCalls, type PresenceCalls } from './presenceCalls';

const MAX_REJOIN_DELAY_MS = 30 * SECOND_MS;

/** `SUBSCRIBED` means that the channel is live. Changes before that may have been missed. */
type ChannelStatus = 'SUBSCRIBED' | 'TIMED_OUT' | 'CLOSED' | 'CHANNEL_ERROR';

/** The rows to listen to. Without a filter, the backend would check every change to the table for every listener. */
type ChangeFeed = {
  event: '*' | 'INSERT' | 'UPDATE' | 'DELETE';
  schema: 'public';
  table: keyof Database['public']['Tables'];
  filter: string;
};

type Change = RealtimePostgresChangesPayload<Record<string, unknown>>;

type ListeningChannel = Pick<RealtimeChannel, 'presenceState'> & {
  on(type: 'postgres_changes', feed: ChangeFeed, listener: (change: Change) => void): unknown;
  on(type: 'broadcast', filter: { event: string }, listener: (message: { event: string }) => void): unknown;
  on(type: 'presence', filter: { event: 'sync' }, listener: () => void): unknown;
};

export type ChannelDefinition<Message> = {
  name: string;
  options?: RealtimeChannelOptions;
  /** Adds handlers to the channel. `deliver` passes a message on to all listeners. */
  bind: (channel: ListeningChannel, deliver: (message: Message) => void) => void;
};

type StatusListener = (status: ChannelStatus, channel: RealtimeChannel, presence: PresenceCalls) => void;
type StatusReport = Parameters<StatusListener>;

type SharedChannel<Message> = {
  account: CapturedAccount;
  rejoin: () => void;
  listenerCount: number;
  messages: Emitter<Message>;
  statuses: Emitter<StatusReport>;
  lastStatus?: StatusReport;
};

// The client would return a channel that is still closing. So a channel opens only after the previous one of the same
// name has closed.
const turns = createKeyedQueue();
const reconnections = createEmitter();

const report = (error: unknown) =>
  void captureError(error, { feature: 'realtime', source: 'sharedChannels' });

export async function dropRealtimeChannelsNamed(client: BackendClient, name: string): Promise<void> {
  const channels = client.getChannels().filter(({ topic }) => topicMatchesRealtimeChannel(topic, name));
  await Promise.allSettled(channels.map((channel) => client.removeChannel(channel)));
}

/**
 * Opens a new connection and joins every channel again. The client's own reconnection isn't enough: after a silent cut,
 * it believes that the channels are still joined, and they would receive nothing.
 */
export async function reconnectChannels(): Promise<void> {
  await getSupabaseSafe()?.realtime.disconnect();
  reconnections.emit();
}

function join<Message>(
  client: BackendClient,
  { name, options, bind }: ChannelDefinition<Message>,
  on: { message: (message: Message) => void; status: StatusListener; cutOff: () => void },
): void {
  const channel = client.channel(name, options);
  bind(channel, on.message);

  let presence = createPresenceCalls(channel);
  const tell = (status: ChannelStatus) => on.status(status, channel, presence);

  // The backend starts to send changes only some time after the join, and announces this start in a separate message.
  const hasChangeFeed = 'postgres_changes' in channel.bindings;
  channel.on('system', {}, ({ extension, status }) => {
    if (extension === 'postgres_changes' && status === 'ok') tell('SUBSCRIBED');
  });
  channel.subscribe((status) => {
    // The backend limits the presence calls of each joined channel. After a new join, it counts them from zero and has
    // forgotten the announced state.
    presence.stop();
    presence = createPresenceCalls(channel);
    if (status !== 'SUBSCRIBED' || !hasChangeFeed) tell(status);
  });
  // The client retries after an error, but not after the backend has closed the channel.
  channel.joinPush.channel.onClose((reason) => {
    if (reason !== 'leave') on.cutOff();
  });
}

/**
 * Listeners share one channel for each name, which closes when the last listener leaves. When the account changes, a
 * channel delivers nothing more and isn't used again.
 */
export function createSharedChannels<Message>() {
  const channels = new Map<string, SharedChannel<Message>>();
  reconnections.subscribe(() => channels.forEach(({ rejoin }) => rejoin()));

  function open(client: BackendClient, definition: ChannelDefinition<Message>) {
    const { name } = definition;
    const shared: SharedChannel<Message> = {
      account: captureAccount(),
      rejoin: () => startVisit(0),
      listenerCount: 0,
      messages: createEmitter(report),
      statuses: createEmitter(report),
    };
    const isLive = () => channels.get(name) === shared && shared.account.isCurrent();
    channels.set(name, shared);

    async function visit(earlierVisits: number): Promise<void> {
      await dropRealtimeChannelsNamed(client, name);
      if (!isLive()) return;

      const startedAt = Date.now();
      join(client, definition, {
        message(message) {
          if (isLive()) shared.messages.emit(message);
        },
        status(...status) {
          shared.lastStatus = status;
          if (isLive()) shared.statuses.emit(status);
        },
        cutOff() {
          const visits = Date.now() - startedAt < MINUTE_MS ? earlierVisits + 1 : 0;
          const delay = Math.min(2 ** visits * SECOND_MS, MAX_REJOIN_DELAY_MS);
          setTimeout(() => isLive() && startVisit(visits), delay);
        },
      });
    }
    const startVisit = (earlierVisits: number) =>
      void turns.run(name, () => visit(earlierVisits)).catch(report);

    startVisit(0);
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
    // Wrapped in a new function, so that the same listener can subscribe twice and unsubscribe once.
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
