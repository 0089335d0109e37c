import { useEffect, useState } from 'react';

import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { hasSeenContextualTip, markContextualTipSeen } from '@/services/shell/contextualTips';

/** A note that each member sees until they have closed it once. */
export function useContextualTip(tipId: string) {
  const userId = useSessionOwnerId();
  const [unseen, setUnseen] = useState<{ userId: string; tipId: string } | null>(null);

  useEffect(() => {
    if (!userId) return;
    let isWanted = true;
    void hasSeenContextualTip(userId, tipId).then((hasSeen) => {
      if (isWanted) setUnseen(hasSeen ? null : { userId, tipId });
    });
    return () => {
      isWanted = false;
    };
  }, [userId, tipId]);

  function dismiss() {
    setUnseen(null);
    if (userId) void markContextualTipSeen(userId, tipId);
  }

  return { isDue: unseen?.userId === userId && unseen.tipId === tipId, dismiss };
}
