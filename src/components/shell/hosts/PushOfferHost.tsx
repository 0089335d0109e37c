import { usePathname } from 'expo-router';
import { useEffect, useState } from 'react';

import { useIsAppUncovered } from '@design/overlays/overlayTurns';

import { PushPermissionHost } from '@/components/notifications/PushPermissionHost';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { hasSeenContextualTip, markContextualTipSeen, PUSH_OFFER_TIP } from '@/services/shell/contextualTips';
import { onContentRsvpChanged } from '@/services/social/contentEvents';

export function PushOfferHost() {
  const isOnHome = usePathname() === '/';
  const isUncovered = useIsAppUncovered();
  const userId = useSessionOwnerId();
  const [dueId, setDueId] = useState<string>();
  const [offeredId, setOfferedId] = useState<string>();
  if (dueId && dueId === userId && dueId !== offeredId && isOnHome && isUncovered) setOfferedId(dueId);

  useEffect(() => {
    if (!userId) return undefined;
    return onContentRsvpChanged(({ intent }) => {
      if (!intent) return;
      void hasSeenContextualTip(userId, PUSH_OFFER_TIP).then((hasSeen) => {
        if (!hasSeen) setDueId(userId);
      });
    });
  }, [userId]);

  useEffect(() => {
    if (offeredId) void markContextualTipSeen(offeredId, PUSH_OFFER_TIP);
  }, [offeredId]);

  return offeredId && offeredId === userId ? <PushPermissionHost /> : null;
}
