import { clipText, trimToNull } from '@/core/text/trim';
import { unique } from '@/core/values/lists';
import { readRecord } from '@/core/values/read';

const MAX_NAME_LENGTH = 40;

export type PresenceMember = { presenceKey: string; displayName: string; typing: boolean };
export type EventRoomPresenceSnapshot = { activeCount: number; members: PresenceMember[] };

export const EMPTY_PRESENCE: EventRoomPresenceSnapshot = { activeCount: 0, members: [] };

export function eventRoomChannelName(eventId: string): string {
  return `event-room:${eventId.trim()}`;
}

/** Includes the device, so a member with two devices has two keys. */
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

/**
 * A device chooses its own presence key, so the key doesn't prove who is typing. If `nameById` lacks any of the names,
 * the list ends with a single null.
 */
export function selectTypists(
  members: readonly PresenceMember[],
  nameById: ReadonlyMap<string, string>,
  isHidden: (userId: string) => boolean,
): (string | null)[] {
  const typists = unique(
    members.filter(({ typing }) => typing).map(({ presenceKey }) => presenceKey.split(':')[0] ?? ''),
  ).filter((userId) => !isHidden(userId));
  const names = typists.flatMap((userId) => nameById.get(userId) ?? []);
  return names.length < typists.length ? [...names, null] : names;
}

export function formatEventRoomTyping(names: readonly (string | null)[]) {
  const [nameA, nameB, ...others] = names;
  if (nameA === undefined) return null;
  if (nameA === null) return { key: 'eventRoomTypingSomeone', params: {} } as const;
  if (nameB === undefined) return { key: 'eventRoomTypingOne', params: { name: nameA } } as const;
  if (nameB === null || others.length > 0) return { key: 'eventRoomTypingSeveral', params: {} } as const;
  return { key: 'eventRoomTypingTwo', params: { nameA, nameB } } as const;
}
