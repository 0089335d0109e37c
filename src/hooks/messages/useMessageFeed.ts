import { useEffect } from 'react';

import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useForegroundRealtimeReconnect } from '@/hooks/shell/useForegroundRealtimeReconnect';
import { canUseRealDms } from '@/services/messages/availability';
import { onProfileBlockChanged } from '@/services/social/profileEvents';
import {
  startConversationRealtimeSubscription,
  useConversationStore,
} from '@/stores/messages/useConversationStore';

/** Keeps the inbox and its unread count up to date while a member is signed in. */
export function useMessageFeed(): void {
  const memberId = useConfirmedMemberId();
  // Opened anew after each return, since the system may have cut the connection.
  const returns = useForegroundRealtimeReconnect();

  useEffect(() => {
    if (!memberId || !canUseRealDms()) return undefined;
    const refresh = () => void useConversationStore.getState().refreshInbox();
    refresh();
    const stops = [startConversationRealtimeSubscription(), onProfileBlockChanged(refresh)];
    return () => stops.forEach((stop) => stop());
  }, [memberId, returns]);
}
