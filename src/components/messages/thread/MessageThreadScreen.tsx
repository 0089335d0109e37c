import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { nameConversation } from '@/domain/messages/conversation';
import { useMessageThread } from '@/hooks/messages/useMessageThread';
import { useThreadSafetyMenu } from '@/hooks/messages/useThreadSafetyMenu';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { useConversationStore } from '@/stores/messages/useConversationStore';

import { MessageComposer } from '../MessageComposer';
import { SignInToMessage } from '../SignInToMessage';
import { MessageList } from './MessageList';
import { ThreadHeader } from './ThreadHeader';

export function MessageThreadScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const conversationId = useRouteParam('id') ?? '';
  const thread = useMessageThread(conversationId);
  const openSafetyMenu = useThreadSafetyMenu(thread.conversation);
  const { conversation, rows, status, error } = thread;
  // The inbox may already have the conversation's name while the thread is loading.
  const listed = useConversationStore(({ conversations }) =>
    conversations.find(({ id }) => id === conversationId),
  );

  function renderBody() {
    if (!thread.viewerId) return <SignInToMessage />;
    if (rows.length > 0) return <MessageList thread={thread} />;
    if (status === 'loading' || status === 'refreshing') return <LoadingState variant="spinner" />;
    if (conversation) {
      const name = nameConversation(conversation, t);
      return (
        <View style={styles.centred}>
          <EmptyState title={t('messaging.emptyTitle', { name })} body={t('messaging.emptyBody')} />
        </View>
      );
    }
    return error?.recoverable ? (
      <EmptyState
        variant="card"
        icon="cloud-offline-outline"
        title={t('messaging.loadFailedTitle')}
        body={t('messaging.loadFailedBody')}
        actionLabel={t('common.tryAgain')}
        onAction={() => void thread.reload()}
        style={styles.state}
      />
    ) : (
      <EmptyState
        variant="card"
        icon="lock-closed-outline"
        title={t('messaging.unavailableTitle')}
        body={t('messaging.unavailableBody')}
        style={styles.state}
      />
    );
  }

  return (
    <Screen scroll={false} testID="message-thread">
      <ThreadHeader
        conversation={conversation ?? listed ?? null}
        onBack={() => goBackOrHome(router)}
        onOpenSafety={openSafetyMenu}
      />
      <InlineError
        message={
          conversation && (status === 'outdated' || (error && rows.length > 0))
            ? t('messaging.outdated')
            : null
        }
        onRetry={() => void thread.reload()}
        style={styles.notice}
      />
      <View style={styles.body}>{renderBody()}</View>
      {thread.viewerId && conversation && <MessageComposer conversationId={conversation.id} />}
    </Screen>
  );
}

const styles = StyleSheet.create({
  body: { flex: 1 },
  centred: { flex: 1, justifyContent: 'center', paddingHorizontal: Spacing.screenPadding },
  state: { marginHorizontal: Spacing.screenPadding },
  notice: { marginHorizontal: Spacing.screenPadding, marginBottom: 8 },
});
