import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionColors, useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatPlayTime } from '@/core/format/playTime';
import type { DmMessageContent } from '@/domain/messages/dmMessage';
import { useVoicePlayback } from '@/hooks/messages/useVoicePlayback';

import { PlayTrack } from './PlayTrack';

type VoiceMessageBubbleProps = { content: DmMessageContent; isMe: boolean; writtenBy: string };

export function VoiceMessageBubble({ content, isMe, writtenBy }: VoiceMessageBubbleProps) {
  const { t } = useAppTranslation();
  const colors = useEditionColors();
  const styles = useEditionStyles(sheet);
  const { isPlaying, isLoading, positionMs, durationMs, toggle } = useVoicePlayback(content);
  const totalMs = content.duration ?? durationMs;
  const ink = isMe ? 'v3OnAccent' : 'v3Text';

  return (
    <View style={[styles.bubble, isMe ? styles.own : styles.others]} testID="voice-message-bubble">
      <Touchable
        hitSlop={10}
        accessibilityLabel={t(isPlaying || isLoading ? 'inbox.voice.pauseA11y' : 'inbox.voice.playA11y')}
        accessibilityValue={{ text: writtenBy }}
        onPress={() => void toggle()}
        style={styles.button}
      >
        {isLoading ? (
          <ActivityIndicator aria-hidden size="small" color={colors[ink]} />
        ) : (
          <Icon name={isPlaying ? 'pause' : 'play'} size={20} color={ink} />
        )}
      </Touchable>
      <PlayTrack progress={totalMs > 0 ? positionMs / totalMs : 0} color={ink} />
      <Text variant="metadata" color={ink} style={styles.time}>
        {formatPlayTime(isPlaying ? totalMs - positionMs : totalMs)}
      </Text>
    </View>
  );
}

const sheet = StyleSheet.create({
  bubble: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    width: 220,
    maxWidth: '100%',
    minHeight: 48,
    paddingLeft: 8,
    paddingRight: 14,
    borderRadius: 24,
  },
  own: { backgroundColor: Colors.v3Accent },
  others: { backgroundColor: Colors.v3Control },
  button: { alignItems: 'center', justifyContent: 'center', width: 32, height: 32 },
  time: { minWidth: 30, textAlign: 'right', fontVariant: ['tabular-nums'] },
});
