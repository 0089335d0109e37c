import { useEffect, useState } from 'react';

import { formatEventRoomTyping, type PresenceMember, selectTypists } from '@/domain/event-room/presence';
import { fetchProfileAvatarSummariesByIds } from '@/services/profile/avatarSummaries';

/** Who is typing, by the names on their cards: what a device announces in the room could say anything. */
export function useTypingLine(members: readonly PresenceMember[], isHidden: (userId: string) => boolean) {
  const typists = selectTypists(members, isHidden);
  const [names, setNames] = useState<Readonly<Record<string, string | null>>>({});
  const unread = typists.filter((userId) => names[userId] === undefined).join();

  useEffect(() => {
    if (!unread) return;
    let isCurrent = true;
    void fetchProfileAvatarSummariesByIds(unread.split(',')).then((cards) => {
      if (!isCurrent) return;
      const read = unread.split(',').map((userId) => {
        const card = cards.get(userId);
        return [userId, card?.displayName ?? card?.username ?? null] as const;
      });
      setNames((known) => ({ ...known, ...Object.fromEntries(read) }));
    });
    return () => {
      isCurrent = false;
    };
  }, [unread]);

  return formatEventRoomTyping(typists.map((userId) => names[userId]).filter((name) => name !== undefined));
}
