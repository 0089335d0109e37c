import type { PresenceCalls } from '@/core/realtime/presenceCalls';
import { createSharedChannels } from '@/core/realtime/sharedChannels';
import {
  EMPTY_PRESENCE,
  eventRoomChannelName,
  eventRoomPresenceKey,
  type EventRoomPresenceSnapshot,
  readPresenceSnapshot,
  toPresenceName,
} from '@/domain/event-room/presence';
import { createUuid } from '@/platform/identity/crypto';

type Announcement = { displayName: string; typing: boolean };

export type PresenceControls = {
  setTyping: (typing: boolean) => void;
  setDisplayName: (name: string | undefined) => void;
  unsubscribe: () => void;
};

const subscribe = createSharedChannels<EventRoomPresenceSnapshot>();
let deviceSessionId: string | undefined;

/** Never stored, so each start of the app has its own. */
function getEventRoomDeviceSessionId(): string {
  return (deviceSessionId ??= createUuid());
}

/** A guest watches the room without being counted in it. */
export function subscribeEventRoomPresence(
  eventId: string,
  userId: string | null,
  onSync: (snapshot: EventRoomPresenceSnapshot) => void,
): PresenceControls {
  let announcement: Announcement = { displayName: toPresenceName(undefined), typing: false };
  let presence: PresenceCalls | undefined;

  function announce() {
    if (userId) presence?.announce(announcement, { isPassing: announcement.typing });
  }

  function change(next: Announcement) {
    if (next.displayName === announcement.displayName && next.typing === announcement.typing) return;
    announcement = next;
    announce();
  }

  const leave = subscribe(
    {
      name: eventRoomChannelName(eventId),
      options: {
        config: {
          private: true,
          presence: { key: eventRoomPresenceKey(userId, getEventRoomDeviceSessionId()) },
        },
      },
      bind: (channel, deliver) =>
        channel.on('presence', { event: 'sync' }, () =>
          deliver(readPresenceSnapshot(channel.presenceState())),
        ),
    },
    onSync,
    (status, channel, calls) => {
      presence = status === 'SUBSCRIBED' ? calls : undefined;
      onSync(presence ? readPresenceSnapshot(channel.presenceState()) : EMPTY_PRESENCE);
      // A channel that is already open reports at once, before the caller could give a name.
      queueMicrotask(announce);
    },
  );

  return {
    setTyping: (typing) => change({ ...announcement, typing }),
    setDisplayName: (name) => change({ ...announcement, displayName: toPresenceName(name) }),
    unsubscribe() {
      change({ ...announcement, typing: false });
      // Leaving and joining again within one turn keeps the channel open.
      queueMicrotask(leave);
    },
  };
}
