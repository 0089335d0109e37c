import { useCallback, useLayoutEffect, useRef } from 'react';
import { Keyboard, Platform } from 'react-native';

/** Longer than a correction takes to arrive, and too short to notice. */
const CORRECTION_MS = 20;

/**
 * Pressing a button or Return makes an iPhone accept the correction that its keyboard offers for the last word. The field
 * reports this change only after the press. So while the keyboard is open, this waits for the change. Then it calls the
 * handler of the latest render, which has the corrected text. React Native has emptied the event by then, so the handler
 * must not read it.
 */
export function useAfterCorrection<Event>(
  handler: ((event: Event) => void) | null | undefined,
): ((event: Event) => void) | undefined {
  const latest = useRef(handler);
  useLayoutEffect(() => {
    latest.current = handler;
  });

  const handle = useCallback((event: Event) => {
    const run = () => latest.current?.(event);
    if (Platform.OS === 'ios' && Keyboard.isVisible()) setTimeout(run, CORRECTION_MS);
    else run();
  }, []);
  return handler ? handle : undefined;
}
