import { useState } from 'react';

import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { hasSeenContextualTip, markContextualTipSeen } from '@/services/shell/contextualTips';

export function useContextualTip(tipId: string) {
  const userId = useSessionOwnerId();
  const scope = `${userId}:${tipId}`;
  const [dismissedScope, setDismissedScope] = useState<string>();
  const { value: hasSeen = true } = useScopedValue(
    scope,
    async () => !userId || hasSeenContextualTip(userId, tipId),
  );

  function dismiss() {
    setDismissedScope(scope);
    if (userId) void markContextualTipSeen(userId, tipId);
  }

  return { isDue: !hasSeen && dismissedScope !== scope, dismiss };
}
