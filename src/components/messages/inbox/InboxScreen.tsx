import { useFocusEffect, useRouter } from 'expo-router';
import { type ReactElement, type ReactNode, useCallback, useEffect, useMemo, useState } from 'react';

import { IconButton } from '@design/buttons/IconButton';
import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen, type ListEmptyState } from '@/components/lists/FilterListScreen';
import { groupBy } from '@/core/values/lists';
import type { Conversation } from '@/domain/messages/conversation';
import {
  classifyConversationTab,
  countUnread,
  filterConversationsBySearch,
  type InboxTab,
} from '@/domain/messages/inboxList';
import { mergeMessageSearchUsers, type MessageSearchUser, userIdOf } from '@/domain/messages/messagePeople';
import { collectFollowedUserIds } from '@/domain/social/followList';
import { useConversations } from '@/hooks/messages/useConversations';
import { useMessageContacts } from '@/hooks/messages/useMessageContacts';
import { useStartDirectMessage } from '@/hooks/messages/useStartDirectMessage';
import { useHasSettled } from '@/hooks/reads/useHasSettled';
import { useStableOrder } from '@/hooks/reads/useStableOrder';
import { useUserFollows } from '@/hooks/social/useUserFollows';
import { isCrewMessagingEnabled } from '@/services/event-room/chatState';
import { isDmsFeatureEnabled } from '@/services/messages/availability';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { SignInToMessage } from '../SignInToMessage';
import { AccountHandle } from './AccountHandle';
import { ConversationRow } from './ConversationRow';
import { InboxQuickPeopleRow } from './InboxQuickPeopleRow';
import { MyEventRoomsList } from './MyEventRoomsList';

const TABS = [
  ['primary', 'inbox.primaryTab'],
  ['requests', 'inbox.requestsTab'],
  ['event_chats', 'inbox.eventChatsTab'],
] as const;
const QUICK_PEOPLE = 12;
const NOBODY: MessageSearchUser[] = [];

export function InboxScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { viewerId } = useConversations();
  const frame = (content: ReactNode) => (
    <Screen title={t('inbox.title')} onBack={() => goBackOrHome(router)} testID="inbox">
      {content}
    </Screen>
  );

  if (!isDmsFeatureEnabled())
    return frame(
      <EmptyState variant="card" title={t('inbox.unavailableTitle')} body={t('inbox.unavailableBody')} />,
    );
  return viewerId ? <MemberInbox viewerId={viewerId} /> : frame(<SignInToMessage />);
}

function MemberInbox({ viewerId }: { viewerId: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { conversations, phase, hasFailed, refresh } = useConversations();
  const { follows, isKnown: areFollowsKnown, error: followsError, ...followed } = useUserFollows();
  const { ensureHydrated } = followed;
  const { recent, mutual, isLoading: arePeopleLoading } = useMessageContacts();
  const arePeopleKnown = useHasSettled(arePeopleLoading);
  const people = useStableOrder(arePeopleKnown ? mergeMessageSearchUsers(recent, mutual) : NOBODY, userIdOf);
  const { startDirectMessage, startingUserId } = useStartDirectMessage();
  const [tab, setTab] = useState<InboxTab>('primary');
  const [query, setQuery] = useState('');

  useEffect(() => {
    void ensureHydrated();
  }, [ensureHydrated]);
  // Reload the list whenever it comes into view. If somebody has blocked the member, their chat must disappear, but the
  // app isn't notified of the block.
  useFocusEffect(useCallback(() => void refresh(), [refresh]));

  const byTab = useMemo(() => {
    const followedUserIds = areFollowsKnown ? collectFollowedUserIds(follows) : null;
    return groupBy(conversations, (conversation) => classifyConversationTab(conversation, followedUserIds));
  }, [areFollowsKnown, conversations, follows]);
  const shown = useMemo(() => byTab.get(tab) ?? [], [byTab, tab]);
  const found = useMemo(() => filterConversationsBySearch(shown, query), [shown, query]);

  const openConversation = useCallback(
    ({ id }: Conversation) => router.push({ pathname: '/thread/[id]', params: { id } }),
    [router],
  );
  const compose = () => router.push('/inbox/new');
  const readAgain = () => Promise.all([refresh(), areFollowsKnown || followed.refresh()]);

  const empties: Record<InboxTab, ListEmptyState | undefined> = {
    primary: {
      icon: 'chatbubbles-outline',
      title: t(conversations.length > 0 ? 'inbox.primaryEmptyTitle' : 'inbox.emptyTitle'),
      body: t(conversations.length > 0 ? 'inbox.primaryEmptyBody' : 'inbox.emptyBody'),
      actionLabel: t('inbox.emptyCta'),
      onAction: compose,
    },
    requests: {
      icon: 'mail-unread-outline',
      title: t('inbox.requestsEmptyTitle'),
      body: t('inbox.requestsEmptyBody'),
    },
    // This tab needs no empty state, because the event rooms are listed above.
    event_chats: undefined,
  };
  const failed: ListEmptyState = {
    icon: 'cloud-offline-outline',
    title: t('inbox.errorTitle'),
    body: t('inbox.errorBody'),
    actionLabel: t('common.retry'),
    onAction: () => void readAgain(),
  };
  const noMatch: ListEmptyState = {
    icon: 'search',
    title: t('inbox.noMatchTitle'),
    body: t('inbox.noMatchBody'),
  };

  const headers: Partial<Record<InboxTab, ReactElement>> = {
    primary: (
      <InboxQuickPeopleRow
        people={arePeopleKnown ? people.slice(0, QUICK_PEOPLE) : null}
        startingUserId={startingUserId}
        onPressPerson={(userId) => void startDirectMessage(userId, { serverEligible: true })}
      />
    ),
    event_chats: (
      <>
        {isCrewMessagingEnabled() && (
          <ListRow
            icon="people-outline"
            title={t('crews.title')}
            subtitle={t('crews.subtitle')}
            onPress={() => router.push('/inbox/crews')}
            testID="inbox-crews"
          />
        )}
        <MyEventRoomsList isPreview />
      </>
    ),
  };

  return (
    <FilterListScreen
      title={t('inbox.title')}
      actions={
        <IconButton
          icon="create-outline"
          accessibilityLabel={t('inbox.composeA11y')}
          onPress={compose}
          testID="inbox-compose"
        />
      }
      toolbar={<AccountHandle unreadCount={countUnread(conversations)} />}
      filters={TABS.map(([id, key]) => ({
        id,
        label: t(key),
        accessibilityHint: id === 'requests' ? t('inbox.requestsEmptyBody') : undefined,
        count: countUnread(byTab.get(id) ?? []) || undefined,
      }))}
      selectedFilter={tab}
      onFilterChange={setTab}
      searchQuery={query}
      onSearchQueryChange={setQuery}
      searchLabel={t('inbox.searchPlaceholder')}
      items={found}
      keyExtractor={({ id }) => id}
      renderItem={(conversation) => (
        <ConversationRow conversation={conversation} currentUserId={viewerId} onPress={openConversation} />
      )}
      // Wait for the follows, because chats with people whom the member doesn't follow are in another tab.
      isLoading={
        phase === 'cold_loading' ||
        phase === 'idle' ||
        (conversations.length > 0 && !areFollowsKnown && !followsError)
      }
      onRefresh={readAgain}
      isOutdated={(hasFailed || (!areFollowsKnown && followsError !== null)) && conversations.length > 0}
      empty={phase === 'error' ? failed : query.trim() ? noMatch : empties[tab]}
      listHeaderComponent={query.trim() ? null : headers[tab]}
      testID="inbox"
    />
  );
}
