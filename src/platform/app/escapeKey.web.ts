import type * as Adapter from './escapeKey';

const listeners: (() => void)[] = [];

// A dialog listens on the document, and lets the key get no further.
window.addEventListener('keydown', ({ key, isComposing }) => {
  if (key === 'Escape' && !isComposing) listeners.at(-1)?.();
});

export const onEscape: typeof Adapter.onEscape = (listener) => {
  listeners.push(listener);
  return () => void listeners.splice(listeners.indexOf(listener), 1);
};

export const onEscapeOrBack: typeof Adapter.onEscapeOrBack = onEscape;
