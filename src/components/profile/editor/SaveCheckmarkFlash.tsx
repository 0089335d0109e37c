import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { Icon } from '@design/media/Icon';
import { animateTo } from '@design/motion/animateTo';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { DURATION } from '@design/tokens/motion';

const APPEAR_MS = 120;
const STAY_MS = 320;

/** Give it a new `key` to show it again. */
export function SaveCheckmarkFlash() {
  const styles = useEditionStyles(sheet);
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const flash = Animated.sequence([
      animateTo(opacity, 1, APPEAR_MS),
      Animated.delay(STAY_MS),
      animateTo(opacity, 0, 2 * DURATION.buttonTap),
    ]);
    flash.start();
    return () => flash.stop();
  }, [opacity]);
  const scale = opacity.interpolate({ inputRange: [0, 1], outputRange: [0.85, 1] });

  return (
    <View aria-hidden pointerEvents="none" style={styles.frame} testID="save-checkmark-flash">
      <Animated.View style={[styles.badge, { opacity, transform: [{ scale }] }]}>
        <Icon name="checkmark" size={34} color="v3OnCreate" />
      </Animated.View>
    </View>
  );
}

const sheet = StyleSheet.create({
  frame: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 72,
    height: 72,
    borderRadius: 36,
    borderWidth: 2,
    borderColor: Colors.v3Text,
    backgroundColor: Colors.v3Create,
  },
});
