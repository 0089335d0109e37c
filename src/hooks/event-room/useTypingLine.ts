import { isPresent } from '@/core/values/lists';
import type { Comment } from '@/domain/comments/comment';
import { formatEventRoomTyping, type PresenceMember, selectTypists } from '@/domain/event-room/presence';
import { fetchEventRoomPeople } from '@/services/event-room/roomPeople';

import { useRoomResource } from './useRoomResource';

type TypingRoom = {
  eventId: string;
  members: readonly PresenceMember[];
  comments: readonly Comment[];
  isHidden: (userId: string) => boolean;
};

/**
 * Takes the names of typing people from the chat's messages. If a name isn't there, loads the room's lists of people.
 */
export function useTypingLine({ eventId, members, comments, isHidden }: TypingRoom) {
  const nameById = new Map(
    comments.flatMap(({ userId, authorDisplayName }) =>
      authorDisplayName ? [[userId, authorDisplayName] as const] : [],
    ),
  );
  const isInView = selectTypists(members, nameById, isHidden).includes(null);
  const { data, isLoading } = useRoomResource(eventId, 'people', fetchEventRoomPeople, { isInView });
  const lists = data ? [data.going, data.interested, data.hereNow, data.hosts] : [];
  for (const { userId, displayName } of lists.flat()) if (userId) nameById.set(userId, displayName);

  const names = selectTypists(members, nameById, isHidden);
  return formatEventRoomTyping(isLoading ? names.filter(isPresent) : names);
}
