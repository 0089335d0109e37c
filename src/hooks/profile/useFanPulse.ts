import { useMemo } from 'react';

import { resolveFanPulseLevel } from '@/domain/profile/fanScore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

export function useFanPulse() {
  const fanPulse = useProfileStore((state) => state.profile?.fanPulse);
  return useMemo(() => {
    if (!fanPulse)
      return { total: 0, breakdown: undefined, levelName: 'Newcomer', progressRatio: 0 } as const;
    const { currentXP } = fanPulse.level;
    return {
      total: fanPulse.total,
      breakdown: fanPulse.breakdown,
      currentXP,
      ...resolveFanPulseLevel(currentXP),
    };
  }, [fanPulse]);
}
