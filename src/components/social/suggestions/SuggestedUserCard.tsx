import { memo } from 'react';

import { SubjectRow } from '@/components/lists/SubjectRow';
import type { DiscoverableProfile } from '@/domain/social/people';
import { useOpenMember } from '@/hooks/shell/useOpenMember';

import { FollowButton } from '../FollowButton';

interface SuggestedUserCardProps {
  user: DiscoverableProfile;
  /** The reason why this person is listed, already translated. */
  reason: string;
  /** Set this to false during onboarding, which no other screen may interrupt. */
  opensProfile?: boolean;
}

export const SuggestedUserCard = memo(function SuggestedUserCard({
  user,
  reason,
  opensProfile = true,
}: SuggestedUserCardProps) {
  const openMember = useOpenMember();
  const { userId, displayName, username, avatarUrl, isVerified } = user;
  const person = { subjectType: 'user', displayName, avatarUrl } as const;

  return (
    <SubjectRow
      {...person}
      detail={username && `@${username}`}
      reason={reason}
      verified={isVerified}
      onPress={opensProfile ? () => openMember(user) : undefined}
    >
      <FollowButton {...person} compact subjectKey={userId} />
    </SubjectRow>
  );
});
