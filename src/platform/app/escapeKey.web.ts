import type * as Adapter from './escapeKey';

const listeners: (() => void)[] = [];

// A field keeps what is pressed in it from getting here, and a dialog what is let go.
let isPressed = false;
window.addEventListener('keydown', () => (isPressed = false), true);
window.addEventListener('keydown', ({ key, isComposing }) => (isPressed = key === 'Escape' && !isComposing));
window.addEventListener('keyup', ({ key }) => {
  if (isPressed && key === 'Escape') listeners.at(-1)?.();
});

export const onEscape: typeof Adapter.onEscape = (listener) => {
  listeners.push(listener);
  return () => void listeners.splice(listeners.indexOf(listener), 1);
};

export const onEscapeOrBack: typeof Adapter.onEscapeOrBack = onEscape;
