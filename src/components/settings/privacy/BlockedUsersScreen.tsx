import { useIsFocused, useRouter } from 'expo-router';
import { FlatList, StyleSheet } from 'react-native';

import { SecondaryButton } from '@design/buttons/SecondaryButton';
import { LONG_LIST } from '@design/layout/longList';
import { Screen } from '@design/layout/Screen';
import { Avatar } from '@design/media/Avatar';
import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { ListRow } from '@design/surfaces/ListRow';
import { OvHero } from '@design/surfaces/OvHero';
import { OvEyebrow } from '@design/text/Eyebrow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { trackUserUnblocked } from '@/core/analytics/events';
import { localizeMemberName } from '@/domain/profile/displayNames';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { showAppAlert } from '@/platform/feedback/alerts';
import { type BlockedUser, fetchBlockedUsers } from '@/services/profile/blockedUsers';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { unblockMember } from '@/stores/messages/blockMember';
import { showToast } from '@/stores/shell/useAppToastStore';

export function BlockedUsersScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const {
    data: users = [],
    status,
    reload,
    change,
  } = useScopedRead('blocked-users', fetchBlockedUsers, { isInView: useIsFocused() });
  const { running, attempt } = useSingleAttempt();

  const unblock = ({ userId, displayName }: BlockedUser) =>
    attempt(userId, async () => {
      const result = await unblockMember(userId);
      if (!result.ok) {
        // If only the response was lost, the member is already unblocked. Reload the list to check.
        void reload();
        const { userMessage } = result.error;
        return showToast(userMessage || t('profile.blockedUsers.unblockFailed'));
      }
      trackUserUnblocked(userId, 'blocked_users_list');
      change((shown) => shown.filter((user) => user.userId !== userId));
      showToast(t('profile.blockedUsers.unblocked', { name: displayName }));
    });

  function confirm(user: BlockedUser) {
    showAppAlert(
      t('profile.blockedUsers.unblockConfirmTitle', { name: user.displayName }),
      t('profile.blockedUsers.unblockConfirmBody'),
      [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('profile.blockedUsers.unblock'), onPress: () => void unblock(user) },
      ],
    );
  }

  function renderEmpty() {
    if (status === 'loading') return <LoadingState bleeds />;
    return status === 'failed' ? (
      <EmptyState
        variant="card"
        icon="cloud-offline-outline"
        eyebrow={t('settings.blocked.listEyebrow')}
        title={t('settings.blocked.loadFailedTitle')}
        body={t('settings.blocked.loadFailedBody')}
        actionLabel={t('settings.blocked.refresh')}
        onAction={() => void reload()}
      />
    ) : (
      <EmptyState
        variant="card"
        icon="happy-outline"
        eyebrow={t('settings.blocked.listEyebrow')}
        title={t('profile.blockedUsers.noBlockedTitle')}
        body={t('profile.blockedUsers.noBlockedBody')}
      />
    );
  }

  return (
    <Screen
      scroll={false}
      title={t('profile.blockedUsers.title')}
      onBack={() => goBackOrHome(router)}
      testID="blocked-users-screen"
    >
      <FlatList
        {...LONG_LIST}
        data={users}
        keyExtractor={(user) => user.userId}
        contentContainerStyle={styles.content}
        ListHeaderComponentStyle={styles.header}
        ListHeaderComponent={
          <>
            <OvHero
              eyebrow={t('settings.blocked.heroEyebrow')}
              title={t('settings.blocked.heroTitle')}
              body={t('settings.blocked.heroBody')}
            />
            {users.length > 0 && <OvEyebrow>{t('settings.blocked.listEyebrow')}</OvEyebrow>}
          </>
        }
        ListEmptyComponent={renderEmpty()}
        renderItem={({ item }) => (
          <ListRow
            leading={<Avatar uri={item.avatarUrl} name={item.displayName} size={44} />}
            title={localizeMemberName(item.displayName, t)}
            subtitle={item.username && `@${item.username}`}
            numberOfLines={1}
            action={
              <SecondaryButton
                label={t('profile.blockedUsers.unblock')}
                accessibilityLabel={`${t('profile.blockedUsers.unblock')} ${item.displayName}`}
                busy={running === item.userId}
                onPress={() => confirm(item)}
              />
            }
          />
        )}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingBottom: 32 },
  header: { gap: 16, paddingBottom: 12 },
});
