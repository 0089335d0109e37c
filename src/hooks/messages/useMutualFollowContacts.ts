import { useIsFocused } from 'expo-router';

import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchMutualFollowContacts, type MutualFollowContact } from '@/services/messages/mutualFollows';
import { onProfileFollowChanged } from '@/services/social/profileEvents';

const NOBODY: MutualFollowContact[] = [];

/** Reloads each time the member returns to the screen, to remove people who have blocked the member. */
export function useMutualFollowContacts() {
  const { data, status, reload } = useScopedRead(useConfirmedMemberId(), fetchMutualFollowContacts, {
    isInView: useIsFocused(),
    reloadOn: [onProfileFollowChanged],
  });
  return {
    mutualFollowContacts: data ?? NOBODY,
    isLoading: status === 'loading',
    hasFailed: status === 'failed' || status === 'outdated',
    reload,
  };
}
