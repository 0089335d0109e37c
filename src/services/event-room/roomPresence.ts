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

function getEventRoomDeviceSessionId(): string {
  return (deviceSessionId ??= createUuid());
}

/** People who aren't signed in can see who is there, but aren't counted. */
export function subscribeEventRoomPresence(
  eventId: string,
  userId: string | null,
  onSync: (snapshot: EventRoomPresenceSnapshot) => void,
): PresenceControls {
  let announcement: Announcement = { displayName: toPresenceName(undefined), typing: false };
  let presence: PresenceCalls | undefined;

  function announce() {
    if (userId) presence?.announce(announcement, { isTemporary: announcement.typing });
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
      // If the channel is already open, this is called before the caller could set a name. So announce a moment later.
      queueMicrotask(announce);
    },
  );

  return {
    setTyping: (typing) => change({ ...announcement, typing }),
    setDisplayName: (name) => change({ ...announcement, displayName: toPresenceName(name) }),
    unsubscribe() {
      change({ ...announcement, typing: false });
      // Wait a moment, so that leaving and rejoining immediately keeps the channel open.
      queueMicrotask(leave);
    },
  };
}
