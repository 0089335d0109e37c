import { type MouseEvent, useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { TextInput } from 'react-native';

import type * as Adapter from './fieldFocus';

export const keepFieldFocused: typeof Adapter.keepFieldFocused = {
  onMouseDown: (event: MouseEvent) => event.preventDefault(),
};

export const returnToField: typeof Adapter.returnToField = (field) => field?.focus();

/**
 * The microtask lets a modal around the field run its own effect first. That effect stores the focused element, to
 * restore the focus later.
 */
export const useOpeningFocus: typeof Adapter.useOpeningFocus = (ref, autoFocus) => {
  const field = useRef<TextInput>(null);
  useImperativeHandle(ref, () => field.current as TextInput, []);
  const [isWanted] = useState(autoFocus);

  useEffect(() => {
    if (isWanted) queueMicrotask(() => field.current?.focus());
  }, [isWanted]);

  return { ref: field };
};
