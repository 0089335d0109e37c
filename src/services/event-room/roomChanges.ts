import { createSharedChannels } from '@/core/realtime/sharedChannels';

const subscribe = createSharedChannels<void>();

/**
 * Calls `onChange` when the plans or people of a room have changed. The channel sends no row, because the reader might
 * not be allowed to see it. `onChange` is also called each time the channel connects, because earlier changes may have
 * been missed.
 */
export function subscribeToRoomChanges(
  part: 'plans' | 'people',
  eventId: string,
  onChange: () => void,
): () => void {
  return subscribe(
    {
      name: `event-${part}:${eventId}`,
      options: { config: { private: true } },
      bind: (channel, deliver) => channel.on('broadcast', { event: 'changed' }, () => deliver()),
    },
    onChange,
    (status) => status === 'SUBSCRIBED' && onChange(),
  );
}
