import { type ComponentProps, useState } from 'react';
import {
  Animated,
  type GestureResponderEvent,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { useResponsive } from '@design/layout/useResponsive';
import { SafeSymbolView } from '@design/media/SafeSymbolView';
import { USE_NATIVE_DRIVER } from '@design/motion/animateTo';
import { useReducedMotion } from '@design/motion/useReducedMotion';
import { Text } from '@design/text/Text';

import { formatCount } from '@/core/format/counts';
import { safeImpactHaptic } from '@/platform/feedback/haptics';

const BOUNCE = [
  { toValue: 1.3, damping: 8, overshootClamping: true },
  { toValue: 1, damping: 12 },
];

export interface EngagementButtonOptions {
  onPress: () => void;
  size?: number;
  showCount?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

interface EngagementButtonProps extends EngagementButtonOptions {
  symbol: ComponentProps<typeof SafeSymbolView>['name'];
  color: string;
  accessibilityLabel: string;
  count?: number;
  /** Pass this only if the button is a toggle. */
  selected?: boolean;
}

export function EngagementButton({
  symbol,
  color,
  count = 0,
  showCount = true,
  size,
  style,
  onPress,
  ...props
}: EngagementButtonProps) {
  const { rw } = useResponsive();
  const isMotionReduced = useReducedMotion();
  const [scale] = useState(() => new Animated.Value(1));

  function acknowledge() {
    safeImpactHaptic();
    if (isMotionReduced) return;
    const spring = { stiffness: 200, useNativeDriver: USE_NATIVE_DRIVER, isInteraction: false };
    Animated.sequence(BOUNCE.map((step) => Animated.spring(scale, { ...spring, ...step }))).start();
  }

  function handlePress(press?: GestureResponderEvent) {
    press?.stopPropagation();
    if (props.selected !== undefined) acknowledge();
    onPress();
  }

  return (
    <Touchable
      {...props}
      hitSlop={10}
      pressedOpacity={0.72}
      onPress={handlePress}
      style={[styles.button, style]}
    >
      <Animated.View style={{ transform: [{ scale }] }}>
        <SafeSymbolView name={symbol} size={size ?? rw(6, 20, 24)} tintColor={color} />
      </Animated.View>
      {showCount && count > 0 && (
        <Text variant="label" style={{ color }}>
          {formatCount(count)}
        </Text>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minWidth: 44,
    minHeight: 44,
    paddingHorizontal: 6,
  },
});
