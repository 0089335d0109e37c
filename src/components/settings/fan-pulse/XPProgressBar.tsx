/*
 * Shows progress towards the next amount of XP as a bar with the numbers below. One share drives
 * both the width of the fill and the value announced to assistive technology, and later changes of
 * it are animated.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { animateTo } from '@design/motion/animateTo';
import { useReducedMotion } from '@design/motion/useReducedMotion';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { DURATION } from '@design/tokens/motion';

export function XPProgressBar({ currentXP, requiredXP }: { currentXP: number; requiredXP: number }) {
  const styles = useEditionStyles(sheet);
  // 150 of 200 gives 0.75, announced as 75. A requirement of 0 is divided as 1, and the cap at 1
  // keeps the fill inside its track, while the label still shows the real numbers.
  const share = Math.min(currentXP / Math.max(requiredXP, 1), 1);
  const label = `${currentXP} / ${requiredXP} XP`;
  const duration = useReducedMotion() ? 0 : DURATION.profileXpBar;
  // Starts at the current share, so the bar does not grow from zero when it first appears.
  const [scaleX] = useState(() => new Animated.Value(share));

  useEffect(() => {
    const growth = animateTo(scaleX, share, duration);
    growth.start();
    return () => growth.stop();
  }, [scaleX, share, duration]);

  return (
    <View style={styles.progress}>
      <View
        role="progressbar"
        aria-label={label}
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={Math.round(share * 100)}
        style={styles.track}
      >
        <Animated.View style={[styles.fill, { transform: [{ scaleX }] }]} />
      </View>
      <Text variant="metadata" color="v3TextSecondary">
        {label}
      </Text>
    </View>
  );
}

/**
 * Scaling works from the centre by default. The left origin makes the fill grow from the start of
 * the track.
 */
const sheet = StyleSheet.create({
  progress: { gap: 6 },
  track: { height: 10, borderRadius: 5, overflow: 'hidden', backgroundColor: Colors.v3Control },
  fill: { height: '100%', transformOrigin: 'left', backgroundColor: Colors.createPurple },
});
