import { useRouter } from 'expo-router';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Screen } from '@design/layout/Screen';
import { Icon } from '@design/media/Icon';
import { Notice } from '@design/states/Notice';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useEditionColors } from '@design/theme/theme';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen, type ListEmptyState } from '@/components/lists/FilterListScreen';
import { SubjectRow } from '@/components/lists/SubjectRow';
import { FollowButton } from '@/components/social/FollowButton';
import { joinLine } from '@/domain/events/labels/displayText';
import { type MessageSearchUser, mergeMessageSearchUsers, userIdOf } from '@/domain/messages/messagePeople';
import { hasMeaningfulProfileUsername, localizeMemberName } from '@/domain/profile/displayNames';
import {
  formatSuggestedFollowReason,
  localizeSuggestedFollowReason,
} from '@/domain/social/suggestions/reasonText';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useStartDirectMessage } from '@/hooks/messages/useStartDirectMessage';
import { useHasSettled } from '@/hooks/reads/useHasSettled';
import { useStableOrder } from '@/hooks/reads/useStableOrder';
import { useUserSearch } from '@/hooks/search/useUserSearch';
import { useOpenMember } from '@/hooks/shell/useOpenMember';
import { useSuggestedUsers } from '@/hooks/social/suggestions/useSuggestedUsers';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { SignInToMessage } from '../SignInToMessage';

const SUGGESTIONS = 20;
const PROFILE_EDITOR = '/modal/edit-fan-passport';
const EVENT_CHATS = '/inbox/event-chats';

export function NewMessageScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  if (useConfirmedMemberId()) return <PeopleToMessage />;
  return (
    <Screen title={t('inbox.newMessageTitle')} onBack={() => goBackOrHome(router)} testID="new-message">
      <SignInToMessage />
    </Screen>
  );
}

/** Lists the people whom the member knows, and adds suggested strangers as soon as those have loaded. */
function useNewMessageSuggestions({
  recent,
  mutual,
  followed,
  isLoading,
}: ReturnType<typeof useUserSearch>['contacts']) {
  const { t } = useAppTranslation();
  const suggested = useSuggestedUsers(SUGGESTIONS);
  const hasSettled = useHasSettled(false, isLoading);
  const strangers = suggested.users.map(({ reason, ...person }): MessageSearchUser => ({
    ...person,
    subtitle: localizeSuggestedFollowReason(formatSuggestedFollowReason(reason), t),
  }));
  return {
    suggestions: hasSettled ? mergeMessageSearchUsers(recent, mutual, followed, strangers) : [],
    isLoading: !hasSettled || suggested.isLoading,
    hasFailed: suggested.error !== null,
    reload: suggested.refresh,
  };
}

function PeopleToMessage() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const openMember = useOpenMember();
  const colors = useEditionColors();
  const [query, setQuery] = useState('');
  const search = useUserSearch(query);
  const offered = useNewMessageSuggestions(search.contacts);
  const { startDirectMessage, startingUserId } = useStartDirectMessage();
  const passport = useProfileStore(({ profile }) => profile?.fanPassport);
  const { isSearching } = search;

  const found = isSearching ? search.users : offered.suggestions;
  const ordered = useStableOrder(found, userIdOf, isSearching ? query : '');
  const people = isSearching ? ordered : ordered.slice(0, SUGGESTIONS);
  const isLoading = search.isLoading || (!isSearching && offered.isLoading);
  const hasFailed = search.hasFailed || (!isSearching && offered.hasFailed);

  async function reload() {
    await Promise.all([search.reload(), isSearching || offered.reload()]);
  }

  function describeEmpty(): ListEmptyState {
    if (hasFailed) {
      return {
        icon: 'cloud-offline-outline',
        title: t('inbox.suggestionsErrorTitle'),
        actionLabel: t('common.retry'),
        onAction: () => void reload(),
      };
    }
    return isSearching
      ? { icon: 'search', title: t('inbox.noResultsTitle'), body: t('inbox.noResultsBody') }
      : { icon: 'people-outline', title: t('inbox.emptyFollowsTitle'), body: t('inbox.emptyFollowsBody') };
  }

  const header = (
    <View style={styles.header}>
      {!isSearching && (
        <ListRow
          icon="chatbubbles-outline"
          title={t('inbox.eventChatTitle')}
          subtitle={t('inbox.eventChatHelper')}
          onPress={() => router.push(EVENT_CHATS)}
          testID="new-message-event-chat"
        />
      )}
      {!isSearching && passport && !hasMeaningfulProfileUsername(passport.username) && (
        <Notice
          icon="at"
          title={t('inbox.claimHandleTitle')}
          message={t('inbox.claimHandleBody')}
          actionLabel={t('inbox.claimHandleCta')}
          onAction={() => router.push(PROFILE_EDITOR)}
        />
      )}
      {query.trim().length === 1 && (
        <Text variant="supporting" color="v3TextSecondary">
          {t('inbox.searchHint')}
        </Text>
      )}
      {people.length > 0 && (
        <Text role="heading" variant="cardTitle">
          {t(isSearching ? 'inbox.searchResultsTitle' : 'inbox.suggestionsTitle')}
        </Text>
      )}
      {people.length > 0 && !hasFailed && people.every(({ canMessage }) => canMessage === false) && (
        <Text variant="supporting" color="v3TextSecondary">
          {t('inbox.followToMessage')}
        </Text>
      )}
    </View>
  );

  return (
    <FilterListScreen
      title={t('inbox.newMessageTitle')}
      searchQuery={query}
      onSearchQueryChange={setQuery}
      searchLabel={t('inbox.newSearchPlaceholder')}
      items={people}
      keyExtractor={({ userId }) => userId}
      renderItem={({
        userId,
        displayName,
        username: handle,
        avatarUrl,
        isVerified,
        subtitle,
        canMessage = true,
      }) => {
        const person = { displayName, avatarUrl };
        const openProfile = () => openMember({ ...person, userId, username: handle });
        const row = {
          ...person,
          subjectType: 'user',
          detail: joinLine(handle && `@${handle.replace(/^@/, '')}`, translateKnownCopy(subtitle, t)),
          verified: isVerified,
        } as const;
        if (!canMessage) {
          return (
            <SubjectRow {...row} onPress={openProfile}>
              {/* Many members accept messages only from their followers, so offer to follow this member. */}
              <FollowButton {...person} compact subjectType="user" subjectKey={userId} />
            </SubjectRow>
          );
        }
        const isStarting = startingUserId === userId;
        return (
          <SubjectRow
            {...row}
            pressLabel={t('inbox.personContext.messageA11y', { name: localizeMemberName(displayName, t) })}
            busy={isStarting}
            onPress={() => void startDirectMessage(userId, { serverEligible: true })}
            onPressAvatar={openProfile}
            trailing={
              isStarting ? (
                <ActivityIndicator aria-hidden color={colors.v3Accent} />
              ) : (
                <Icon name="chatbubble-outline" size={22} color="v3Accent" />
              )
            }
          />
        );
      }}
      isLoading={isLoading && people.length === 0}
      onRefresh={reload}
      isOutdated={hasFailed && people.length > 0}
      empty={describeEmpty()}
      listHeaderComponent={header}
      testID="new-message"
    />
  );
}

const styles = StyleSheet.create({
  header: { gap: 12, paddingBottom: 4 },
});
