import { useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';

import { EASING } from '../tokens/motion';
import type { PulseProps } from './Pulse';

/** The browser runs this animation itself. A timer would redraw the page sixty times a second. */
export function Pulse({
  from,
  to,
  halfPeriodMs,
  curve = EASING.smooth,
  isRunning = true,
  style,
  ...view
}: PulseProps) {
  const ref = useRef<View>(null);
  const easing = `cubic-bezier(${curve.join()})`;

  useLayoutEffect(() => {
    const element = ref.current;
    if (!isRunning || !(element instanceof HTMLElement)) return undefined;
    const fade = element.animate([{ opacity: from, easing }, { opacity: to, easing }, { opacity: from }], {
      duration: 2 * halfPeriodMs,
      iterations: Infinity,
    });
    return () => fade.cancel();
  }, [isRunning, from, to, halfPeriodMs, easing]);

  return <View ref={ref} {...view} style={[style, { opacity: from }]} />;
}
