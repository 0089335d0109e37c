import { useEffect } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { canUseRealDms } from '@/services/messages/availability';
import { onProfileBlockChanged } from '@/services/social/profileEvents';
import {
  catchUpWithInbox,
  startConversationRealtimeSubscription,
} from '@/stores/messages/useConversationStore';

export function useMessageFeed(): void {
  const memberId = useConfirmedMemberId();

  useEffect(() => {
    if (!memberId || !canUseRealDms()) return undefined;
    const refresh = () => void catchUpWithInbox();
    const stops = [
      subscribeToForegroundReturn(refresh),
      startConversationRealtimeSubscription(),
      onProfileBlockChanged(refresh),
    ];
    return () => stops.forEach((stop) => stop());
  }, [memberId]);
}
