import { memo, useMemo } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { SubjectRow } from '@/components/lists/SubjectRow';
import { filterFollowersByTab, type ProfileFollowUser } from '@/domain/social/followDirectory';
import { collectFollowedUserIds } from '@/domain/social/followList';
import { useOpenMember } from '@/hooks/shell/useOpenMember';
import { useDirectoryList } from '@/hooks/social/useDirectoryList';
import { fetchUserFollowersList } from '@/services/social/followLists';

import { FollowButton } from '../FollowButton';
import { SocialDirectory } from './SocialDirectory';

const TABS = [
  { id: 'all', label: 'tabAll', empty: 'emptyFollowers' },
  { id: 'following', label: 'tabFollowing', empty: 'emptyMutual' },
  { id: 'not_following', label: 'tabNotFollowing', empty: 'emptyNotFollowing' },
] as const;

const userIdOf = ({ userId }: ProfileFollowUser) => userId;

const FollowerRow = memo(function FollowerRow({
  item,
  isViewer,
}: {
  item: ProfileFollowUser;
  isViewer: boolean;
}) {
  const { t } = useAppTranslation();
  const openMember = useOpenMember();
  const { userId, displayName, username, avatarUrl, isVerified } = item;
  const person = { subjectType: 'user', displayName, avatarUrl } as const;
  const detail = username
    ? `@${username}`
    : t('following.lists.profileIdentityFallback', { name: displayName });

  return (
    <SubjectRow {...person} detail={detail} verified={isVerified} onPress={() => openMember(item)}>
      {!isViewer && <FollowButton {...person} compact subjectKey={userId} />}
    </SubjectRow>
  );
});

export function FollowersListScreen({ targetUserId }: { targetUserId?: string }) {
  const { t } = useAppTranslation();
  const list = useDirectoryList(targetUserId, fetchUserFollowersList, userIdOf);

  const tabs = useMemo(() => {
    const followedUserIds = collectFollowedUserIds(list.viewerFollows);
    return TABS.map(({ id, label, empty }) => ({
      id,
      label: t(`following.lists.${label}`),
      rows: filterFollowersByTab(list.rows, id, followedUserIds),
      empty: { title: t(`following.lists.${empty}Title`), body: t(`following.lists.${empty}Body`) },
    }));
  }, [list.rows, list.viewerFollows, t]);

  return (
    <SocialDirectory
      active="followers"
      targetUserId={targetUserId}
      list={list}
      tabs={tabs}
      keyExtractor={userIdOf}
      renderRow={(item) => <FollowerRow item={item} isViewer={item.userId === list.viewerId} />}
    />
  );
}
