import type { RealtimeChannel } from '@supabase/supabase-js';

/** Resolves once the channel is joined, and rejects with the backend's reason when it is refused. */
export function joinChannel(channel: RealtimeChannel): Promise<RealtimeChannel> {
  return new Promise((resolve, reject) => {
    channel.subscribe((status: string, error) => {
      if (status === 'SUBSCRIBED') return resolve(channel);
      reject(error ?? new Error(status));
      // Or the client would keep trying.
      if (status === 'CHANNEL_ERROR') void channel.unsubscribe();
    });
  });
}
