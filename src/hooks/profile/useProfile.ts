import { useEffect } from 'react';

import { useProfileStore } from '@/stores/profile/useProfileStore';

/** The signed-in member's profile, which is loaded as the screen opens. */
export function useProfile() {
  const profile = useProfileStore((state) => state.profile);
  const isLoading = useProfileStore((state) => state.isLoading);
  useEffect(() => {
    void useProfileStore.getState().loadProfile();
  }, []);

  return {
    profile,
    isLoading,
    reload: () => {
      const { loadProfile, reloadProfile } = useProfileStore.getState();
      return profile ? reloadProfile() : loadProfile();
    },
  };
}
