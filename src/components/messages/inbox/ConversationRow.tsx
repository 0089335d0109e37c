import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { type Conversation, nameConversation } from '@/domain/messages/conversation';
import { formatConversationPreview } from '@/domain/messages/inboxList';
import { useRelativeTime } from '@/hooks/shell/useRelativeTime';

import { UnreadBadge } from './UnreadBadge';

type ConversationRowProps = {
  conversation: Conversation;
  currentUserId: string | null;
  onPress: (conversation: Conversation) => void;
};

export const ConversationRow = memo(function ConversationRow({
  conversation,
  currentUserId,
  onPress,
}: ConversationRowProps) {
  const { t } = useAppTranslation();
  const { type, participants, lastMessage, unreadCount, isMuted } = conversation;
  const [other] = participants;
  const name = nameConversation(conversation, t);
  const preview = formatConversationPreview(conversation, currentUserId, t);
  const isUnread = unreadCount > 0;
  const sentAt = useRelativeTime(lastMessage.timestamp);

  return (
    <Touchable
      accessibilityLabel={[name, isUnread && t('inbox.unread', { count: unreadCount }), preview, sentAt]
        .filter(Boolean)
        .join(', ')}
      onPress={() => onPress(conversation)}
      style={styles.row}
      testID="conversation"
    >
      <Avatar uri={type === 'group' ? null : other?.avatar} name={name} size={52} />
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text variant="cardTitle" numberOfLines={1} style={styles.fill}>
            {name}
          </Text>
          {isMuted && <Icon name="notifications-off-outline" size={14} color="v3TextMuted" />}
          <Text variant="metadata" color={isUnread ? 'v3Accent' : 'v3TextMuted'}>
            {sentAt}
          </Text>
        </View>
        <View style={styles.line}>
          <Text
            variant="supporting"
            color={isUnread ? 'v3Text' : 'v3TextSecondary'}
            numberOfLines={1}
            style={[styles.fill, isUnread && styles.unread]}
          >
            {preview}
          </Text>
          <UnreadBadge count={unreadCount} />
        </View>
      </View>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 72, paddingVertical: 10 },
  texts: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 20 },
  fill: { flex: 1 },
  unread: { fontWeight: '600' },
});
