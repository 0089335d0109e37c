import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Rail } from '@design/layout/Rail';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET, Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { LIVE_STREAM_EMOJIS, type LiveStreamReaction } from '@/domain/live/reactions';

export function LiveReactionRow({ reactions }: { reactions: LiveStreamReaction[] }) {
  const { t } = useAppTranslation();
  return (
    <View role="group" aria-label={t('live.viewer.reactions')} style={styles.row} testID="live-reactions">
      {reactions.map(({ id, emoji, createdAtMs }) => (
        <Text key={`${id}:${createdAtMs}`} color="v3PhotoText" style={styles.reaction}>
          {emoji}
        </Text>
      ))}
    </View>
  );
}

export function LiveReactionButtons({ onReact }: { onReact: (emoji: string) => void }) {
  const { t } = useAppTranslation();
  const buttons = useEditionStyles(sheet);
  return (
    <Rail gap={8}>
      {LIVE_STREAM_EMOJIS.map((emoji, index) => (
        <Touchable
          key={emoji}
          accessibilityLabel={t('live.viewer.react', { emoji })}
          onPress={() => onReact(emoji)}
          style={buttons.button}
          testID={`live-react-${index}`}
        >
          <Text color="v3PhotoText" style={styles.emoji}>
            {emoji}
          </Text>
        </Touchable>
      ))}
    </Rail>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 4, minHeight: 36 },
  reaction: { fontSize: 28, lineHeight: 36 },
  emoji: { fontSize: 20, lineHeight: 26 },
});

const sheet = StyleSheet.create({
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    width: MOBILE_MIN_TOUCH_TARGET,
    height: MOBILE_MIN_TOUCH_TARGET,
    borderRadius: Spacing.pillRadius,
    backgroundColor: Colors.overlayMedium,
  },
});
