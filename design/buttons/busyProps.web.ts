import { useImperativeHandle, useLayoutEffect, useRef } from 'react';
import type { View } from 'react-native';

import type * as Adapter from './busyProps';

const IGNORED_PRESSES = {
  onPress: undefined,
  onLongPress: undefined,
  onPressIn: undefined,
  onPressOut: undefined,
};

/**
 * Browsers take the focus from a disabled button and never return it. So a busy button isn't disabled: it ignores
 * presses and only announces itself as disabled. `aria-disabled` is set on the element, because React Native for Web
 * would disable the element if it were passed as a prop.
 */
export const useBusyProps: typeof Adapter.useBusyProps = ({ busy, disabled, ref }) => {
  const host = useRef<View>(null);
  useImperativeHandle(ref, () => host.current as View, []);

  useLayoutEffect(() => {
    const element = host.current;
    if (!(element instanceof HTMLElement)) return;
    if (busy || disabled) element.setAttribute('aria-disabled', 'true');
    else element.removeAttribute('aria-disabled');
  }, [busy, disabled]);

  return { ref: host, disabled: disabled && !busy, ...(busy && IGNORED_PRESSES) };
};
