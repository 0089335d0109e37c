import { useEffect, useState } from 'react';

import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import {
  getEventChatUnreadCount,
  isCrewMessagingEnabled,
  markEventChatRead,
} from '@/services/event-room/chatState';

export function useUnreadRoomMessages(
  eventId: string,
  isChatVisible: boolean,
  newestMessageId: string | undefined,
): number {
  const isEnabled = useConfirmedMemberId() !== null && isCrewMessagingEnabled();
  const [unreadCount, setUnreadCount] = useState(0);

  useEffect(() => {
    if (!isEnabled) return;
    if (isChatVisible) void markEventChatRead(eventId).then((result) => result.ok && setUnreadCount(0));
    else void getEventChatUnreadCount(eventId).then((result) => result.ok && setUnreadCount(result.data));
  }, [eventId, isEnabled, isChatVisible, newestMessageId]);

  return unreadCount;
}
