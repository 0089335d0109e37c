import { useState } from 'react';
import { Animated, type GestureResponderEvent, StyleSheet } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { useResponsive } from '@design/layout/useResponsive';
import { SafeSymbolView } from '@design/media/SafeSymbolView';
import { USE_NATIVE_DRIVER } from '@design/motion/animateTo';
import { useReducedMotion } from '@design/motion/useReducedMotion';
import { useEditionColors } from '@design/theme/theme';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

const BOUNCE = [
  { toValue: 1.2, damping: 8, overshootClamping: true },
  { toValue: 1, damping: 12 },
];

interface BookmarkButtonProps {
  isBookmarked: boolean;
  onPress: () => void;
  size?: number;
  inactiveColor?: string;
  testID?: string;
}

export function BookmarkButton({ isBookmarked, onPress, size, inactiveColor, testID }: BookmarkButtonProps) {
  const { t } = useAppTranslation();
  const { rw } = useResponsive();
  const colors = useEditionColors();
  const isMotionReduced = useReducedMotion();
  const [scale] = useState(() => new Animated.Value(1));

  function handlePress(press?: GestureResponderEvent) {
    press?.stopPropagation();
    if (!isMotionReduced) {
      const spring = { stiffness: 200, useNativeDriver: USE_NATIVE_DRIVER };
      Animated.sequence(BOUNCE.map((step) => Animated.spring(scale, { ...spring, ...step }))).start();
    }
    onPress();
  }

  return (
    <Touchable
      accessibilityLabel={t(isBookmarked ? 'home.removeBookmark' : 'home.saveEvent')}
      selected={isBookmarked}
      hitSlop={10}
      pressedOpacity={0.72}
      onPress={handlePress}
      style={styles.button}
      testID={testID}
    >
      <Animated.View style={{ transform: [{ scale }] }}>
        <SafeSymbolView
          name={isBookmarked ? 'bookmark.fill' : 'bookmark'}
          size={size ?? rw(6, 20, 24)}
          tintColor={isBookmarked ? colors.neonLime : (inactiveColor ?? colors.v3Text)}
        />
      </Animated.View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    minWidth: MOBILE_MIN_TOUCH_TARGET,
    minHeight: MOBILE_MIN_TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: MOBILE_MIN_TOUCH_TARGET / 2,
  },
});
