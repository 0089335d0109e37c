import { useState } from 'react';

type Held<T> = { value: T; subject: string } | null;

/**
 * Answers the value as it was when a finger came down, until it is lifted or the subject changes. What was pressed may
 * take a while, and the value is held for as long as it `isBusy`.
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
