import { type MouseEvent, useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { TextInput } from 'react-native';

import type * as Adapter from './fieldFocus';

export const keepFieldFocused: typeof Adapter.keepFieldFocused = {
  onMouseDown: (event: MouseEvent) => event.preventDefault(),
};

export const returnToField: typeof Adapter.returnToField = (field) => field?.focus();

/** A modal around the field first notes where the focus was, to give it back, and does so in an effect of its own. */
export const useOpeningFocus: typeof Adapter.useOpeningFocus = (ref, autoFocus) => {
  const field = useRef<TextInput>(null);
  useImperativeHandle(ref, () => field.current as TextInput, []);
  const [isWanted] = useState(autoFocus);

  useEffect(() => {
    if (isWanted) queueMicrotask(() => field.current?.focus());
  }, [isWanted]);

  return { ref: field };
};
