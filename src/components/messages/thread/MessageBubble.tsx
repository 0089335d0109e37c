import { useRouter } from 'expo-router';
import { memo } from 'react';
import { Platform, StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { groupProps } from '@design/states/groupProps';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MAX_MESSAGE_LINES } from '@/domain/messages/chatPolicy';
import { type DmMessage, SHARED_CLIP_TEXT } from '@/domain/messages/dmMessage';
import type { ThreadRow } from '@/domain/messages/threadRows';
import { localizeMemberName } from '@/domain/profile/displayNames';
import { openPublicUserProfile } from '@/services/shell/navigation/openProfile';

import { ImageMessage } from './ImageMessage';
import { MessageMeta } from './MessageMeta';
import { PostMessageBubble } from './PostMessageBubble';
import { SharedEventMessageCard } from './SharedEventMessageCard';
import { SharedPulseClipMessageCard } from './SharedPulseClipMessageCard';
import { VideoMessageBubble } from './VideoMessageBubble';
import { VoiceMessageBubble } from './VoiceMessageBubble';

const AVATAR_SIZE = 28;

type AuthorProps = {
  isMe: boolean;
  /**
   * For example "Ana, Today". A phone's screen reader reads this text before each part of a message, because it doesn't
   * announce groups.
   */
  writtenBy: string;
};

function TextBubble({ text, isMe, writtenBy }: { text: string } & AuthorProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const label = Platform.OS === 'web' ? undefined : t('common.labelled', { label: writtenBy, value: text });
  return (
    <View style={[styles.bubble, isMe ? styles.own : styles.others]} testID="message-text">
      <Text
        accessibilityLabel={label}
        variant="body"
        color={isMe ? 'v3OnAccent' : 'v3Text'}
        numberOfLines={MAX_MESSAGE_LINES}
      >
        {text}
      </Text>
    </View>
  );
}

function MessageContent({ message, ...author }: { message: DmMessage } & AuthorProps) {
  const { type, content } = message;

  if (type === 'image') return <ImageMessage content={content} {...author} />;
  if (type === 'voice') return <VoiceMessageBubble content={content} {...author} />;
  if (type === 'video') return <VideoMessageBubble content={content} writtenBy={author.writtenBy} />;
  if (type === 'pulse_clip_share')
    return (
      <>
        <SharedPulseClipMessageCard content={content} {...author} />
        {content.text !== SHARED_CLIP_TEXT && <TextBubble text={content.text} {...author} />}
      </>
    );
  if (type === 'event_share')
    return content.postId ? (
      <PostMessageBubble content={content} postId={content.postId} {...author} />
    ) : (
      <SharedEventMessageCard content={content} {...author} />
    );
  return <TextBubble text={content.text} {...author} />;
}

function Sender({ sender }: Pick<DmMessage, 'sender'>) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const name = localizeMemberName(sender.name, t);
  return (
    <Touchable
      hitSlop={10}
      accessibilityLabel={t('a11y.viewProfileOf', { name })}
      onPress={() =>
        openPublicUserProfile(router, {
          userId: sender.id,
          displayName: sender.name,
          avatarUrl: sender.avatar,
        })
      }
    >
      <Avatar uri={sender.avatar} name={name} size={AVATAR_SIZE} />
    </Touchable>
  );
}

type MessageBubbleProps = Omit<ThreadRow, 'startsDay'> & {
  /** For example "Yesterday", for people who can't see the day's heading. */
  day: string;
};

export const MessageBubble = memo(function MessageBubble({
  message,
  isMe,
  isRead,
  showTimestamp,
  showAvatar,
  showName,
  day,
}: MessageBubbleProps) {
  const { t } = useAppTranslation();
  if (message.type === 'system') {
    return (
      <Text variant="metadata" color="v3TextMuted" style={styles.system}>
        {translateKnownCopy(message.content.text, t)}
      </Text>
    );
  }

  const senderName = localizeMemberName(message.sender.name, t);
  const writtenBy = `${isMe ? t('common.you') : senderName}, ${day}`;
  return (
    <View {...groupProps('group', writtenBy)} style={[styles.row, isMe && styles.ownRow]} testID="message">
      {!isMe && <View style={styles.avatar}>{showAvatar && <Sender sender={message.sender} />}</View>}
      <View style={[styles.column, isMe && styles.ownColumn]}>
        {showName && (
          <Text
            aria-hidden={Platform.OS !== 'web'}
            variant="metadata"
            color="v3TextSecondary"
            numberOfLines={1}
          >
            {senderName}
          </Text>
        )}
        <MessageContent message={message} isMe={isMe} writtenBy={writtenBy} />
        <MessageMeta message={message} isRead={isRead} showTimestamp={showTimestamp} />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  system: { marginVertical: 8, textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 8, marginTop: 4 },
  ownRow: { justifyContent: 'flex-end' },
  avatar: { width: AVATAR_SIZE },
  column: { alignItems: 'flex-start', gap: 3, maxWidth: '82%' },
  ownColumn: { alignItems: 'flex-end' },
});

const sheet = StyleSheet.create({
  bubble: { maxWidth: '100%', paddingVertical: 9, paddingHorizontal: 14, borderRadius: 20 },
  own: { borderBottomRightRadius: 6, backgroundColor: Colors.v3Accent },
  others: { borderBottomLeftRadius: 6, backgroundColor: Colors.v3Control },
});
