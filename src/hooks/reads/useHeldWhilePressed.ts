import { useState } from 'react';

type Held<T> = { value: T; subject: string } | null;

/**
 * Keeps the value unchanged while a finger is on the screen, so that a tap hits what the member saw. Also keeps it
 * while `isBusy`, because the pressed action may take a while.
 */
export function useHeldWhilePressed<T>(value: T, subject: string, isBusy = false) {
  const [pressed, setPressed] = useState<Held<T>>(null);
  const [awaited, setAwaited] = useState<Held<T>>(null);
  const held = awaited ?? pressed;
  const shown = held?.subject === subject ? held.value : value;
  if (isBusy !== (awaited !== null)) setAwaited(isBusy ? { value: shown, subject } : null);

  const hold = () => setPressed((current) => current ?? { value, subject });
  const release = () => setPressed(null);
  const handlers = {
    onTouchStart: hold,
    onTouchEnd: release,
    onTouchCancel: release,
    onPointerDown: hold,
    onPointerUp: release,
    onPointerCancel: release,
  };
  return [shown, handlers] as const;
}
