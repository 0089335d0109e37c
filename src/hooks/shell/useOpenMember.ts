import { useRouter } from 'expo-router';
import { useCallback } from 'react';

import { getAuthSession } from '@/core/session/sessionStore';
import { openPublicUserProfile, type UserProfileTarget } from '@/services/shell/navigation/openProfile';

export function useOpenMember() {
  const router = useRouter();
  return useCallback(
    (member: UserProfileTarget) =>
      openPublicUserProfile(router, { currentUserId: getAuthSession().userId, ...member }),
    [router],
  );
}
