import type { RealtimeChannel } from '@supabase/supabase-js';

/** Resolves when the channel is joined and its change feed has started. */
export function joinChannel(channel: RealtimeChannel): Promise<RealtimeChannel> {
  return new Promise((resolve, reject) => {
    const hasFeed = 'postgres_changes' in channel.bindings;
    if (hasFeed) channel.on('system', {}, ({ status }) => status === 'ok' && resolve(channel));
    channel.subscribe((status: string, error) => {
      if (status === 'SUBSCRIBED') return hasFeed ? undefined : resolve(channel);
      reject(error ?? new Error(status));
      // Otherwise, the client would keep trying.
      if (status === 'CHANNEL_ERROR') void channel.unsubscribe();
    });
  });
}
