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
 * A browser takes the focus from a button that is disabled, and never gives it back. So a busy one stays as it is, only
 * says that it is disabled, and ignores presses. As a property, `aria-disabled` would disable the element itself.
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
