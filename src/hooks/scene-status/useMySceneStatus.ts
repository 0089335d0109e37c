import { useEffect } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useSceneStatusStore } from '@/stores/scene-status/useSceneStatusStore';

import { useExpiry } from './useExpiry';

export function useMySceneStatus() {
  const memberId = useConfirmedMemberId();
  const { status, hydrated, loadMine, postStatus, clearStatus, expireMineIfNeeded } = useSceneStatusStore();

  useEffect(() => {
    if (!memberId) return undefined;
    void loadMine();
    return subscribeToForegroundReturn(() => void loadMine());
  }, [loadMine, memberId]);
  useExpiry(status ? [status.expiresAt] : [], expireMineIfNeeded);

  return { status, isLoading: memberId !== null && !hydrated, post: postStatus, clear: clearStatus };
}
