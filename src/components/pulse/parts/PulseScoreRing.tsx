/*
 * Draws a score above the word PULSE inside a fixed-size ring.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

export function PulseScoreRing({ score }: { score: number | string }) {
  const styles = useEditionStyles(sheet);
  return (
    <View style={styles.ring}>
      <Text variant="cardTitle" maxFontSizeMultiplier={1.2} style={styles.score}>
        {score}
      </Text>
      <Text variant="eyebrow" color="v3Accent" allowFontScaling={false} style={styles.word}>
        PULSE
      </Text>
    </View>
  );
}

/**
 * The radius is half of the width, which makes the square a circle. It doesn't grow with the text,
 * so the score's scaling is capped at 1.2 and the word isn't scaled.
 */
const sheet = StyleSheet.create({
  ring: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    borderWidth: 2,
    borderColor: Colors.v3Accent,
  },
  score: { fontWeight: '800', lineHeight: 18 },
  word: { fontSize: 8, lineHeight: 10, letterSpacing: 0.8 },
});
