import { useEffect } from 'react';

import { useProfileStore } from '@/stores/profile/useProfileStore';

export function useProfile() {
  const profile = useProfileStore((state) => state.profile);
  useEffect(() => {
    void useProfileStore.getState().loadProfile();
  }, []);

  return { profile };
}
