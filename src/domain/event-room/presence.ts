import { clipText, trimToNull } from '@/core/text/trim';
import { readRecord, readStringList } from '@/core/values/read';

const MAX_NAME_LENGTH = 40;
const MAX_TYPING_NAMES = 3;

export type PresenceMember = { presenceKey: string; displayName: string; typing: boolean };
export type EventRoomPresenceSnapshot = { activeCount: number; members: PresenceMember[] };

export const EMPTY_PRESENCE: EventRoomPresenceSnapshot = { activeCount: 0, members: [] };

export function eventRoomChannelName(eventId: string): string {
  return `event-room:${eventId.trim()}`;
}

/** One member on two devices is present twice. */
export function eventRoomPresenceKey(userId: string | null | undefined, deviceSessionId: string): string {
  return `${trimToNull(userId) ?? 'anon'}:${deviceSessionId.trim()}`;
}

export function toPresenceName(name: unknown): string {
  return clipText(trimToNull(name) ?? 'Fan', MAX_NAME_LENGTH);
}

export function readPresenceSnapshot(state: Record<string, readonly unknown[]>): EventRoomPresenceSnapshot {
  const members = Object.entries(state).map(([presenceKey, payloads]) => {
    const named = payloads.map(readRecord).find(({ displayName }) => trimToNull(displayName));
    return { presenceKey, displayName: toPresenceName(named?.displayName), typing: named?.typing === true };
  });
  return { activeCount: members.length, members };
}

/** Leaves out the viewer and whoever they blocked. */
export function selectTypingNames(
  members: readonly PresenceMember[],
  isHidden: (userId: string) => boolean,
): string[] {
  return members
    .filter(({ typing, presenceKey }) => typing && !isHidden(presenceKey.split(':')[0] ?? ''))
    .slice(0, MAX_TYPING_NAMES)
    .map(({ displayName }) => displayName);
}

export function formatEventRoomTyping(names: readonly string[]) {
  const [nameA, nameB, ...others] = readStringList(names);
  if (!nameA) return null;
  if (!nameB) return { key: 'eventRoomTypingOne', params: { name: nameA } } as const;
  if (others.length === 0) return { key: 'eventRoomTypingTwo', params: { nameA, nameB } } as const;
  return { key: 'eventRoomTypingSeveral', params: {} } as const;
}
