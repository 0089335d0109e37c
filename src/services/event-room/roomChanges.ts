import { createSharedChannels } from '@/core/realtime/sharedChannels';

const subscribe = createSharedChannels<void>();

/**
 * Reports whenever a part of a room should be read again: a row of it may be hidden by then, or not for this reader. Also
 * each time the channel starts listening, since a change may have been missed before.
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
