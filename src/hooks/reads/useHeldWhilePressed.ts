import { useState } from 'react';

/** Answers the value as it was when a finger came down, until it is lifted or the subject changes. */
export function useHeldWhilePressed<T>(value: T, subject: string) {
  const [held, setHeld] = useState<{ value: T; subject: string } | null>(null);
  const hold = () => setHeld((current) => current ?? { value, subject });
  const release = () => setHeld(null);
  const handlers = {
    onTouchStart: hold,
    onTouchEnd: release,
    onTouchCancel: release,
    onPointerDown: hold,
    onPointerUp: release,
    onPointerCancel: release,
  };
  return [held?.subject === subject ? held.value : value, handlers] as const;
}
