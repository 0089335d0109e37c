import { useEffect } from 'react';

import { useProfileStore } from '@/stores/profile/useProfileStore';

/** The signed-in member's profile. Loads it when the screen opens. */
export function useProfile() {
  const profile = useProfileStore((state) => state.profile);
  useEffect(() => {
    void useProfileStore.getState().loadProfile();
  }, []);

  return { profile };
}
