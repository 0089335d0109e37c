import { useRouter } from 'expo-router';
import { useCallback } from 'react';

import { resolveWorldCupCardNavigation, type WorldCupCard } from '@/domain/worldCup/worldCupCard';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

export function useOpenWorldCupCard() {
  const router = useRouter();
  return useCallback(
    (card: WorldCupCard) => {
      const href = resolveWorldCupCardNavigation(card);
      if (href) pushHrefOnce(router, href);
    },
    [router],
  );
}
