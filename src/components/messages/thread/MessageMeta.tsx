import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { LiveText } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CLOCK_TIME, resolveFormatterLocale } from '@/core/format/dateText';
import { getDateTimeFormat } from '@/core/time/formatters';
import type { DmMessage } from '@/domain/messages/dmMessage';
import { useConversationStore } from '@/stores/messages/useConversationStore';
import { useThreadStore } from '@/stores/messages/useThreadStore';

function FailedSend({ message }: { message: DmMessage }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { retryMessage, discardMessage } = useThreadStore.getState();
  const { userMessage, canRetry = true } = message.failure ?? {};

  function edit() {
    const { conversationId, content } = message;
    const { drafts, setDraft } = useConversationStore.getState();
    setDraft(conversationId, [content.text, drafts[conversationId]].filter(Boolean).join('\n'));
    discardMessage(message);
  }

  return (
    <View style={styles.failed} testID="message-failed">
      <LiveText variant="metadata" color="createError" role="alert">
        {userMessage ? userMessage : t('messaging.notSent')}
      </LiveText>
      <View style={styles.actions}>
        {(canRetry || message.type === 'text') && (
          <Touchable hitSlop={10} onPress={() => (canRetry ? void retryMessage(message) : edit())}>
            <Text variant="label" color="v3Accent">
              {t(canRetry ? 'common.retry' : 'common.edit')}
            </Text>
          </Touchable>
        )}
        <Touchable hitSlop={10} onPress={() => discardMessage(message)}>
          <Text variant="label" color="v3TextSecondary">
            {t('common.remove')}
          </Text>
        </Touchable>
      </View>
    </View>
  );
}

type MessageMetaProps = { message: DmMessage; isRead: boolean; showTimestamp: boolean };

export function MessageMeta({ message, isRead, showTimestamp }: MessageMetaProps) {
  const { t, language } = useAppTranslation();
  if (message.status === 'failed') return <FailedSend message={message} />;
  if (message.status === 'sending') {
    return (
      <Text variant="metadata" color="v3TextMuted">
        {t('messaging.sending')}
      </Text>
    );
  }
  if (!showTimestamp) return null;

  const clock = getDateTimeFormat(resolveFormatterLocale(language), CLOCK_TIME);
  return (
    <View style={styles.meta}>
      <Text variant="metadata" color="v3TextMuted">
        {clock.format(Date.parse(message.timestamp))}
      </Text>
      {isRead && (
        <View accessible role="img" aria-label={t('messaging.read')}>
          <Icon name="checkmark-done" size={14} color="v3Accent" />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  meta: { flexDirection: 'row', alignItems: 'center', gap: 4, marginBottom: 4 },
});

const sheet = StyleSheet.create({
  failed: {
    gap: 6,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: Colors.createError,
  },
  actions: { flexDirection: 'row', gap: 20 },
});
