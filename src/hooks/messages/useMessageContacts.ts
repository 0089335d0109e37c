import { useEffect, useMemo } from 'react';

import { listRecentContacts, type MessageSearchUser } from '@/domain/messages/messagePeople';
import { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';
import { useUserFollows } from '@/hooks/social/useUserFollows';

import { useConversations } from './useConversations';
import { useMutualFollowContacts } from './useMutualFollowContacts';

/** The lists are empty until the blocks are known. */
export function useMessageContacts() {
  const { viewerId, conversations, phase } = useConversations();
  const mutual = useMutualFollowContacts();
  const { mutualFollowContacts } = mutual;
  const { follows, ensureHydrated, isLoading: areFollowsLoading } = useUserFollows();
  const blocks = useBlockedUserIds();
  const { isVerified, blockedUserIds } = blocks;

  useEffect(() => {
    void ensureHydrated();
  }, [ensureHydrated]);

  const contacts = useMemo(() => {
    const isEligible = ({ userId }: MessageSearchUser) =>
      isVerified && userId !== viewerId && !blockedUserIds.has(userId.toLowerCase());
    const because = (subtitle: string) => (person: MessageSearchUser) => ({ ...person, subtitle });
    const followed = follows.filter(({ subjectType }) => subjectType === 'user');
    return {
      isEligible,
      recent: listRecentContacts(conversations).filter(isEligible),
      mutual: mutualFollowContacts.map(because('Mutual follow')).filter(isEligible),
      followed: followed
        .map(({ subjectKey: userId, displayName, avatarUrl }) => ({ userId, displayName, avatarUrl }))
        .map(because('Following'))
        .filter(isEligible),
    };
  }, [blockedUserIds, conversations, follows, isVerified, mutualFollowContacts, viewerId]);

  return {
    ...contacts,
    isLoading:
      phase === 'idle' ||
      phase === 'cold_loading' ||
      blocks.isLoading ||
      mutual.isLoading ||
      areFollowsLoading,
    hasFailed: blocks.error !== null || mutual.hasFailed,
    reload: () => Promise.all([blocks.refresh(), mutual.reload()]),
  };
}
