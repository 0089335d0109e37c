import { useEffect } from 'react';

import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useDismissalsStore } from '@/stores/social/useDismissalsStore';

export function useSuggestionDismissals() {
  const memberId = useConfirmedMemberId();
  const { hydrated, ...dismissals } = useDismissalsStore();
  const { refresh } = dismissals;

  useEffect(() => {
    if (memberId) void refresh();
  }, [memberId, refresh]);

  return { ...dismissals, hydrated: hydrated || !memberId };
}
