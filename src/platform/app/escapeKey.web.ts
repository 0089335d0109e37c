import type * as Adapter from './escapeKey';

const listeners: (() => void)[] = [];

// A text field stops the keydown event from reaching the window, and a dialog stops the keyup event. So react to Escape
// only if both events arrive here.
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
