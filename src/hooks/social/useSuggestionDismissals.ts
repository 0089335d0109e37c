import { useEffect } from 'react';
import { useShallow } from 'zustand/react/shallow';

import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useDismissalsStore } from '@/stores/social/useDismissalsStore';

export function useSuggestionDismissals() {
  const memberId = useConfirmedMemberId();
  const { hydrated, ...dismissals } = useDismissalsStore(
    useShallow((state) => ({
      hydrated: state.hydrated,
      dismissedKeys: state.dismissedKeys,
      dismiss: state.dismiss,
      resetAll: state.resetAll,
      refresh: state.refresh,
    })),
  );
  const { refresh } = dismissals;

  useEffect(() => {
    if (memberId) void refresh();
  }, [memberId, refresh]);

  return { ...dismissals, hydrated: hydrated || !memberId };
}
