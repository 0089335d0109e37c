import { useEffect, useState } from 'react';

import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import {
  getEventChatNotificationsMuted,
  getEventChatUnreadCount,
  isCrewMessagingEnabled,
  markEventChatRead,
  setEventChatNotificationsMuted,
} from '@/services/event-room/chatState';
import { showToast } from '@/stores/shell/useAppToastStore';

/** `isMuted` is null while it is unknown, and so always in a build without crew messaging. */
export function useEventChatState(
  eventId: string,
  isChatVisible: boolean,
  newestMessageId: string | undefined,
) {
  const isEnabled = useConfirmedMemberId() !== null && isCrewMessagingEnabled();
  const [unreadCount, setUnreadCount] = useState(0);
  const [isMuted, setIsMuted] = useState<boolean | null>(null);

  useEffect(() => {
    if (isEnabled)
      void getEventChatNotificationsMuted(eventId).then((result) => result.ok && setIsMuted(result.data));
  }, [eventId, isEnabled]);

  useEffect(() => {
    if (!isEnabled) return;
    if (isChatVisible) void markEventChatRead(eventId).then((result) => result.ok && setUnreadCount(0));
    else void getEventChatUnreadCount(eventId).then((result) => result.ok && setUnreadCount(result.data));
  }, [eventId, isEnabled, isChatVisible, newestMessageId]);

  async function toggleMuted() {
    const result = await setEventChatNotificationsMuted(eventId, !isMuted);
    if (result.ok) setIsMuted(!isMuted);
    else showToast(result.error.userMessage);
  }

  return { unreadCount, isMuted, toggleMuted };
}
