import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

import type { ReactionSummary } from '@/domain/comments/reactions';

type ReactionRowProps = {
  /** A reaction with a count of zero is only offered as a choice. */
  reactions: readonly ReactionSummary[];
  disabled: boolean;
  onToggle: (reaction: ReactionSummary) => void;
};

export function ReactionRow({ reactions, disabled, onToggle }: ReactionRowProps) {
  const styles = useEditionStyles(sheet);
  if (reactions.length === 0) return null;

  return (
    <View style={styles.row}>
      {reactions.map(({ reaction, count, reactedByMe }) => (
        <Touchable
          key={reaction}
          selected={reactedByMe}
          disabled={disabled}
          hitSlop={6}
          onPress={() => onToggle({ reaction, count, reactedByMe })}
          style={[styles.chip, reactedByMe && styles.mine]}
        >
          <Text variant="label" color={reactedByMe ? 'v3Accent' : 'v3TextSecondary'}>
            {count > 0 ? `${reaction} ${count}` : reaction}
          </Text>
        </Touchable>
      ))}
    </View>
  );
}

const sheet = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: 2 },
  chip: {
    minHeight: 30,
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 15,
    borderWidth: 1,
    borderColor: Colors.v3Control,
    backgroundColor: Colors.v3Control,
  },
  mine: { borderColor: Colors.v3Accent },
});
