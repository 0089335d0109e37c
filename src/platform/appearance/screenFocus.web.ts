import type * as Adapter from './screenFocus';

const lastFocused = new Map<string, HTMLElement>();
let shownPath = '';

document.addEventListener('focusin', ({ target }) => {
  if (target instanceof HTMLElement) lastFocused.set(shownPath, target);
});

export const restoreScreenFocus: typeof Adapter.restoreScreenFocus = (path) => {
  shownPath = path;
  for (const [key, element] of lastFocused) if (!element.isConnected) lastFocused.delete(key);
  const focused = document.activeElement;
  // A field of the new screen may have taken it already.
  if (focused instanceof HTMLElement && focused !== document.body && focused.checkVisibility()) return;
  lastFocused.get(path)?.focus({ preventScroll: true });
};
