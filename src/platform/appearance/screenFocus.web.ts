import { isDrawn } from './isDrawn';
import type * as Adapter from './screenFocus';

const FOCUSABLE = 'a[href], button, input, textarea, [tabindex="0"]';
const AREA = '[role=main], [aria-modal=true]';
const { DOCUMENT_POSITION_FOLLOWING, DOCUMENT_POSITION_CONTAINED_BY } = Node;

/** The last focused element of each screen, outside dialogs. */
const places = new Map<string, HTMLElement>();
let shownPath = '';
let lastFocused: HTMLElement | undefined;
let isByKeyboard = false;

const hasLostFocus = () => {
  const focused = document.activeElement;
  return !(focused instanceof HTMLElement) || focused === document.body || !isDrawn(focused);
};

/**
 * Finds the element to focus after the focused element was removed: its replacement, or the next element, or the last
 * one.
 */
function findSuccessor(removed: HTMLElement, changes: MutationRecord[]): HTMLElement | undefined {
  const change = changes.find(
    ({ target, removedNodes }) =>
      target.isConnected && [...removedNodes].some((node) => node.contains(removed)),
  );
  const area = change?.target instanceof Element && change.target.closest(AREA);
  if (!area) return undefined;

  const { target, previousSibling } = change;
  const before = previousSibling?.isConnected ? previousSibling : undefined;
  const reachable = [...area.querySelectorAll<HTMLElement>(FOCUSABLE)].filter(
    (element) => !element.matches(':disabled') && isDrawn(element),
  );
  // If a part of the screen was rendered again, find the same control by its label.
  const name = removed.getAttribute('aria-label');
  const isReplacement = (element: Element) =>
    element.getAttribute('aria-label') === name &&
    changes.some(({ addedNodes }) => [...addedNodes].some((node) => node.contains(element)));
  const follows = (element: Element) => {
    const position = (before ?? target).compareDocumentPosition(element);
    return position & DOCUMENT_POSITION_FOLLOWING && !(before && position & DOCUMENT_POSITION_CONTAINED_BY);
  };
  return (name && reachable.find(isReplacement)) || (reachable.find(follows) ?? reachable.at(-1));
}

/**
 * When a focused control is removed, browsers drop the focus. The tab key may then start again at the top of the page.
 */
function restoreFocusAfterRemoval(changes: MutationRecord[]): void {
  const place = places.get(shownPath);
  if (place && !place.isConnected) {
    const successor = findSuccessor(place, changes);
    if (successor) places.set(shownPath, successor);
    else places.delete(shownPath);
  }
  if (!lastFocused || lastFocused.isConnected) return;
  const successor = findSuccessor(lastFocused, changes) ?? places.get(shownPath);
  lastFocused = undefined;
  // Restore the focus only for keyboard users. After a tap, focusing a field would open the on-screen keyboard.
  if (isByKeyboard && hasLostFocus()) successor?.focus({ preventScroll: true });
}

document.addEventListener('focusin', ({ target }) => {
  if (!(target instanceof HTMLElement)) return;
  lastFocused = target;
  if (target.closest(AREA)?.role === 'main') places.set(shownPath, target);
});
document.addEventListener(
  'keydown',
  (event) => {
    isByKeyboard = true;
    // While Enter is held, browsers press the focused control again and again. After the first press, that may be another
    // control, such as the button of a dialog that asks before something is deleted.
    if (!event.repeat || event.key !== 'Enter' || event.target instanceof HTMLTextAreaElement) return;
    event.preventDefault();
    event.stopPropagation();
  },
  true,
);
document.addEventListener('pointerdown', () => (isByKeyboard = false), true);
new MutationObserver(restoreFocusAfterRemoval).observe(document, { childList: true, subtree: true });

export const restoreScreenFocus: typeof Adapter.restoreScreenFocus = (path) => {
  shownPath = path;
  for (const [key, element] of places) if (!element.isConnected) places.delete(key);
  // A field of the new screen may already have the focus.
  if (hasLostFocus()) places.get(path)?.focus({ preventScroll: true });
};
