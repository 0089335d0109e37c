import { router } from 'expo-router';
import { memo, useMemo } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { SubjectRow } from '@/components/lists/SubjectRow';
import { isUuid } from '@/core/text/uuid';
import type { FollowItem, FollowSubjectType } from '@/domain/social/followItem';
import { useDirectoryList } from '@/hooks/social/useDirectoryList';
import { openerOfSubject } from '@/services/shell/navigation/openProfile';
import { fetchUserFollowingItems } from '@/services/social/followLists';

import { FollowButton } from '../FollowButton';
import { findFriends, SocialDirectory } from './SocialDirectory';

const TYPE_TABS = [
  ['user', 'people'],
  ['venue', 'venues'],
  ['team', 'teams'],
  ['organizer', 'organizers'],
  ['artist', 'artists'],
] as const;

/**
 * For these types, a key that is a UUID is the id of a public entity. `organizer` includes promoters. A team that has a
 * code uses the code as its key.
 */
const KEYED_BY_ENTITY: readonly FollowSubjectType[] = [
  'artist',
  'event_series',
  'organization',
  'organizer',
  'person',
  'team',
];

const subjectKeyOf = ({ subjectKey }: FollowItem) => subjectKey;

const FollowRow = memo(function FollowRow({ item, isViewer }: { item: FollowItem; isViewer: boolean }) {
  const { t } = useAppTranslation();
  const { subjectType, subjectKey, displayName, avatarUrl, username, isVerified } = item;
  const subject = { subjectType, displayName, avatarUrl };
  const publicEntityId = KEYED_BY_ENTITY.includes(subjectType) && isUuid(subjectKey) ? subjectKey : null;
  const detail =
    subjectType === 'user' ? username && `@${username}` : t(`following.v6Directory.types.${subjectType}`);

  return (
    <SubjectRow {...subject} detail={detail} verified={isVerified} onPress={openerOfSubject(router, item)}>
      {!isViewer && (
        <FollowButton {...subject} compact subjectKey={subjectKey} publicEntityId={publicEntityId} />
      )}
    </SubjectRow>
  );
});

/** A row stays after unfollowing, so that the member can follow again. */
export function FollowingListScreen({ targetUserId }: { targetUserId?: string }) {
  const { t } = useAppTranslation();
  const list = useDirectoryList(targetUserId, fetchUserFollowingItems, subjectKeyOf);

  const tabs = useMemo(() => {
    const title = t('following.lists.emptyFollowingTitle');
    const empty = targetUserId
      ? { title }
      : {
          title,
          body: t('following.lists.emptyFollowingBody'),
          actionLabel: t('following.suggested.emptyFindPeople'),
          onAction: findFriends,
        };
    const typed = TYPE_TABS.map(([id, label]) => ({
      id,
      label: t(`following.suggestedFilters.${label}`),
      rows: list.rows.filter(({ subjectType }) => subjectType === id),
      empty,
    }));
    return [
      { id: 'all', label: t('following.lists.tabAll'), rows: list.rows, empty },
      ...typed.filter(({ rows }) => rows.length > 0),
    ];
  }, [list.rows, t, targetUserId]);

  return (
    <SocialDirectory
      active="following"
      targetUserId={targetUserId}
      list={list}
      tabs={tabs}
      keyExtractor={({ id }) => id}
      renderRow={(item) => <FollowRow item={item} isViewer={item.subjectKey === list.viewerId} />}
    />
  );
}
