import { View } from 'react-native';

import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { SubjectRow } from '@/components/lists/SubjectRow';
import { SubjectRowsSkeleton } from '@/components/lists/SubjectRowsSkeleton';
import { FollowButton } from '@/components/social/FollowButton';
import { localizeSuggestedFollowReason } from '@/domain/social/suggestions/reasonText';
import { useContactMatchedUsers } from '@/hooks/following/useContactMatchedUsers';
import { useOpenMember } from '@/hooks/shell/useOpenMember';
import type { ContactMatchedUser } from '@/services/social/contacts/contactMatching';

export function ContactFriendsSection() {
  const { t } = useAppTranslation();
  const { users, isLoading } = useContactMatchedUsers();
  if (!isLoading && users.length === 0) return null;

  return (
    <View>
      <SectionHeader title={t('following.fromYourContacts')} />
      {users.length === 0 && <SubjectRowsSkeleton count={2} hasReasons testID="contact-friends-loading" />}
      {users.map((user) => (
        <ContactMatchedUserCard key={user.userId} user={user} />
      ))}
    </View>
  );
}

function ContactMatchedUserCard({ user }: { user: ContactMatchedUser }) {
  const { t } = useAppTranslation();
  const openMember = useOpenMember();
  const { userId, displayName, username, avatarUrl, reason } = user;

  return (
    <SubjectRow
      subjectType="user"
      displayName={displayName}
      avatarUrl={avatarUrl}
      detail={username && `@${username}`}
      reason={localizeSuggestedFollowReason(reason, t)}
      onPress={() => openMember(user)}
    >
      <FollowButton
        compact
        subjectType="user"
        subjectKey={userId}
        displayName={displayName}
        avatarUrl={avatarUrl}
        testID={`follow-contact-${userId}`}
      />
    </SubjectRow>
  );
}
