import { memo } from 'react';

import { SubjectRow } from '@/components/lists/SubjectRow';
import type { DiscoverableProfile } from '@/domain/social/people';

import { FollowButton } from '../FollowButton';

interface SuggestedUserCardProps {
  user: DiscoverableProfile;
  /** Already translated. */
  reason: string;
  onOpenProfile?: (user: DiscoverableProfile) => void;
}

export const SuggestedUserCard = memo(function SuggestedUserCard({
  user,
  reason,
  onOpenProfile,
}: SuggestedUserCardProps) {
  const { userId, displayName, username, avatarUrl, isVerified } = user;
  const person = { subjectType: 'user', displayName, avatarUrl } as const;

  return (
    <SubjectRow
      {...person}
      detail={username && `@${username}`}
      reason={reason}
      verified={isVerified}
      onPress={onOpenProfile && (() => onOpenProfile(user))}
    >
      <FollowButton {...person} compact subjectKey={userId} />
    </SubjectRow>
  );
});
