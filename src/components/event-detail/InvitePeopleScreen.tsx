import { useRouter } from 'expo-router';
import { useState } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';

import { Screen } from '@design/layout/Screen';
import { useListStart } from '@design/layout/useListStart';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventNotFoundState } from '@/components/events/EventNotFoundState';
import { ListSearchField } from '@/components/lists/ListSearchField';
import { UserListRow, UserListRowActionButton } from '@/components/lists/UserListRow';
import {
  type InviteEntry,
  inviteReasonI18nKey,
  inviteSectionI18nKey,
} from '@/domain/event-detail/inviteCandidates';
import { findInviteRefusal } from '@/domain/event-detail/inviteRefusal';
import { useEventDetail } from '@/hooks/event-detail/useEventDetail';
import { useEventInviteCandidates } from '@/hooks/event-detail/useEventInviteCandidates';
import { type InviteSender, useSendEventInvites } from '@/hooks/event-detail/useSendEventInvites';
import { useHeldWhilePressed } from '@/hooks/reads/useHeldWhilePressed';
import { useOpenMember } from '@/hooks/shell/useOpenMember';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

export function InvitePeopleScreen(sender: InviteSender) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { event, isLoading, isUnavailable, reload } = useEventDetail(sender);
  if (!event && !isLoading && !isUnavailable) return <EventNotFoundState />;

  const refusal = event && findInviteRefusal(event);
  return (
    <Screen
      title={event?.title ?? sender.eventTitle}
      onBack={() => goBackOrHome(router)}
      // The loaded list has its own scroll view.
      scroll={isLoading || isUnavailable || Boolean(refusal)}
      testID="invite-people"
    >
      {isLoading ? (
        <LoadingState variant="spinner" />
      ) : isUnavailable ? (
        <EmptyState
          variant="card"
          icon="cloud-offline-outline"
          title={t('errors.eventUnavailableTitle')}
          body={t('eventDetail.unreachable')}
          actionLabel={t('common.tryAgain')}
          onAction={reload}
        />
      ) : refusal ? (
        <EmptyState
          variant="card"
          icon="lock-closed-outline"
          title={t(refusal.title)}
          body={t(refusal.body)}
        />
      ) : (
        <InviteList {...sender} />
      )}
    </Screen>
  );
}

function InviteList(sender: InviteSender) {
  const { t } = useAppTranslation();
  const openMember = useOpenMember();
  const [query, setQuery] = useState('');
  const listRef = useListStart(query);
  const { hostRoles, alreadyGoingUserIds, isLoading, hasFailed, retry, ...candidates } =
    useEventInviteCandidates(sender.eventId, query);
  const { outcomes, failures, sendingUserId, onInvite, retryFailed } = useSendEventInvites(sender);
  const [sections, holdWhilePressed] = useHeldWhilePressed(
    candidates.sections,
    query,
    sendingUserId !== null,
  );

  function renderEntry({ item }: { item: InviteEntry }) {
    const { userId } = item;
    const outcome = outcomes.get(userId);
    const failure = outcome?.kind === 'failed' ? outcome : null;
    const role = hostRoles.get(userId);
    const isGoing = alreadyGoingUserIds.has(userId) || outcome?.kind === 'already_going';
    const sentLabel = isGoing ? 'events.invite.buttonGoing' : 'events.invite.buttonSent';
    return (
      <UserListRow
        user={{ ...item, subtitle: t(inviteReasonI18nKey(item.reason)) }}
        onPressProfile={() => openMember({ ...item, eventId: sender.eventId, eventTitle: sender.eventTitle })}
        testID={`invite-user-row-${userId}`}
        rightAction={
          <UserListRowActionButton
            name={item.displayName}
            label={t(failure?.retryable ? 'events.invite.buttonRetry' : 'events.invite.buttonInvite')}
            sentLabel={t(role ? `eventRoom.people.roles.${role}` : sentLabel)}
            sent={role !== undefined || isGoing || item.alreadyInvited || outcome?.kind === 'sent'}
            loading={sendingUserId === userId}
            disabled={failure?.retryable === false}
            onPress={() => void onInvite(userId)}
            testID={`invite-user-${userId}`}
          />
        }
      />
    );
  }

  return (
    <>
      <View style={styles.top}>
        <ListSearchField query={query} onQueryChange={setQuery} label={t('events.invite.search')} />
        <InlineError message={hasFailed ? t('events.invite.loadFailed') : null} onRetry={retry} />
        <InlineError
          title={
            failures.some(({ isUnanswered }) => isUnanswered)
              ? t('errors.unansweredTitle')
              : t('events.invite.failed', { count: failures.length })
          }
          message={failures.at(-1)?.message}
          onRetry={failures.some(({ retryable }) => retryable) ? () => void retryFailed() : undefined}
        />
      </View>
      <SectionList
        ref={listRef}
        {...holdWhilePressed}
        sections={sections}
        keyExtractor={({ userId }) => userId}
        renderItem={renderEntry}
        renderSectionHeader={({ section }) => (
          <View style={styles.heading}>
            <OvEyebrow>{t(inviteSectionI18nKey(section.section))}</OvEyebrow>
          </View>
        )}
        stickySectionHeadersEnabled={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
        ListEmptyComponent={
          isLoading ? (
            <LoadingState variant="spinner" />
          ) : (
            <EmptyState title={t('events.invite.emptyTitle')} body={t('events.invite.emptyBody')} />
          )
        }
      />
    </>
  );
}

const styles = StyleSheet.create({
  top: { gap: 10, paddingHorizontal: Spacing.screenPadding },
  heading: { paddingTop: 20 },
  list: { paddingHorizontal: Spacing.screenPadding, paddingBottom: 40 },
});
