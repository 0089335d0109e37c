import { useEffect, useEffectEvent, useRef } from 'react';

import { resolveHomeMapDataWarmupTarget } from '@/domain/map/warmupTarget';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { HOME_MAP_DATA_WARM_DELAY_MS, runAfterEventsReady } from '@/services/home/homeTabTiming';
import { warmLocalMapFoundationCache } from '@/services/map/localMapFoundation';

export function useMapWarmUp(home: { mapInNav: boolean; mapMounted: boolean; currentView: string }): void {
  const anchor = useDiscoveryCityAnchor();
  const target = resolveHomeMapDataWarmupTarget({ ...home, ...anchor, userId: useSessionOwnerId() });
  const warmedKey = useRef<string | null>(null);
  const key = target?.key;

  const warm = useEffectEvent(() => {
    if (!target) return;
    warmedKey.current = target.key;
    warmLocalMapFoundationCache({ ...target.params, location: anchor.location });
  });

  useEffect(() => {
    if (!key || key === warmedKey.current) return undefined;
    return runAfterEventsReady(HOME_MAP_DATA_WARM_DELAY_MS, () => warm());
  }, [key]);
}
