import { Animated, Easing, Platform } from 'react-native';

import { EASING } from '../tokens/motion';

/** Browsers have no native driver, and log a warning if it is requested. */
export const USE_NATIVE_DRIVER = Platform.OS !== 'web';

/** Animates an opacity or a transform. The native driver can't animate the layout, such as a width. */
export function animateTo(
  value: Animated.Value,
  toValue: number,
  duration: number,
  easing: keyof typeof EASING = 'smooth',
): Animated.CompositeAnimation {
  const [x1, y1, x2, y2] = EASING[easing];
  return Animated.timing(value, {
    toValue,
    duration,
    easing: Easing.bezier(x1, y1, x2, y2),
    useNativeDriver: USE_NATIVE_DRIVER,
    // If this animation counted as an interaction, lists in a browser would render no more rows until it has ended.
    isInteraction: false,
  });
}
