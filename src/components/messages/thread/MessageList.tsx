import { useMemo } from 'react';
import { ActivityIndicator, FlatList, Platform, StyleSheet, View } from 'react-native';

import { invertedListKeys } from '@design/keyboard/invertedListKeys';
import { resolveFrameSyncedKeyboardDismissMode } from '@design/keyboard/keyboardDismissMode';
import { LONG_LIST } from '@design/layout/longList';
import { Announcement } from '@design/states/Announcement';
import { InlineError } from '@design/states/InlineError';
import { Text } from '@design/text/Text';
import { useEditionColors } from '@design/theme/theme';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { type DmMessage, localizeMessageText } from '@/domain/messages/dmMessage';
import { formatMessageDateDivider, type ThreadRow } from '@/domain/messages/threadRows';
import { localizeMemberName } from '@/domain/profile/displayNames';
import type { useMessageThread } from '@/hooks/messages/useMessageThread';
import { useLatestArrival } from '@/hooks/reads/useLatestArrival';
import { useLoadAtEnd } from '@/hooks/reads/useLoadAtEnd';

import { MessageBubble } from './MessageBubble';

/** Keeps the visible messages in place when new ones arrive, unless the member is near the newest message. */
const MESSAGE_LIST_VISIBLE_POSITION = { minIndexForVisible: 0, autoscrollToTopThreshold: 120 };

/**
 * In a browser and on Android, screen readers read from the newest message up. They would reach a day's heading only
 * after its messages. So hide the headings from them. Each message says its day itself.
 */
const IS_READ_UPWARDS = Platform.OS !== 'ios';

const isStored = ({ status }: DmMessage) => status !== 'sending' && status !== 'failed';

/** Uses the id of the first attempt to send, so that a message keeps its row after it has been stored. */
const keyOf = ({ message }: ThreadRow) => message.clientMutationId ?? message.id;

type MessageListProps = {
  thread: Pick<ReturnType<typeof useMessageThread>, 'rows' | 'older'>;
};

export function MessageList({ thread: { rows, older } }: MessageListProps) {
  const { t, language } = useAppTranslation();
  const colors = useEditionColors();
  const newestFirst = useMemo(() => [...rows].reverse(), [rows]);
  const labels = { today: t('messaging.today'), yesterday: t('messaging.yesterday') };

  const newestOfOthers = newestFirst.find(({ isMe }) => !isMe)?.message;
  const arrival = useLatestArrival(newestOfOthers && { ...newestOfOthers, at: newestOfOthers.timestamp });

  const newestSent = newestFirst.find(({ isMe, message }) => isMe && isStored(message))?.message;
  const sent = useLatestArrival(newestSent && { ...newestSent, at: newestSent.timestamp });

  const loadAtEnd = useLoadAtEnd(rows.length, older);
  const top = older.hasFailed ? (
    <InlineError message={t('messaging.olderFailed')} onRetry={older.loadMore} />
  ) : (
    older.hasMore && <ActivityIndicator color={colors.v3Accent} style={styles.loading} />
  );

  return (
    <>
      <FlatList
        {...LONG_LIST}
        inverted
        data={newestFirst}
        keyExtractor={keyOf}
        renderItem={({ item: { startsDay, ...row } }) => {
          const day = formatMessageDateDivider(row.message.timestamp, labels, language);
          return (
            <View>
              {startsDay && (
                <Text aria-hidden={IS_READ_UPWARDS} variant="metadata" color="v3TextMuted" style={styles.day}>
                  {day}
                </Text>
              )}
              <MessageBubble {...row} day={day} />
            </View>
          );
        }}
        ListFooterComponent={<View>{top}</View>}
        onEndReached={loadAtEnd}
        onEndReachedThreshold={1}
        maintainVisibleContentPosition={MESSAGE_LIST_VISIBLE_POSITION}
        initialNumToRender={20}
        maxToRenderPerBatch={10}
        windowSize={9}
        removeClippedSubviews={false}
        // Make the list focusable, so that the arrow keys scroll it.
        tabIndex={0}
        {...invertedListKeys}
        keyboardDismissMode={resolveFrameSyncedKeyboardDismissMode()}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.content}
        testID="message-list"
      />
      <Announcement
        id={arrival?.id}
        text={
          arrival &&
          `${localizeMemberName(arrival.sender.name, t)}: ${localizeMessageText(arrival.type, arrival.content.text, t)}`
        }
      />
      <Announcement
        id={sent?.id}
        text={sent && `${t('events.v6Chat.deliveryHeading')} · ${t('events.v6Chat.deliveryAccepted')}`}
      />
    </>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: Spacing.screenPadding, paddingVertical: 12 },
  day: { marginTop: 16, marginBottom: 8, fontWeight: '600', textAlign: 'center' },
  loading: { marginVertical: 16 },
});
