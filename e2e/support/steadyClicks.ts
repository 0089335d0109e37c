import type { BrowserContext } from '@playwright/test';

/** This function runs in the page. */
function holdPressedElement() {
  document.addEventListener(
    'pointerdown',
    ({ target, pointerId, pointerType }) => {
      if (pointerType !== 'mouse' || !(target instanceof Element)) return;
      target.setPointerCapture(pointerId);
      // Stop capturing when the pointer moves, because the member is dragging something.
      const release = () => target.hasPointerCapture(pointerId) && target.releasePointerCapture(pointerId);
      document.addEventListener('pointermove', release, { capture: true, once: true });
    },
    { capture: true },
  );
}

/**
 * Makes a mouse click stay on the control that was first pressed, like a touch. Playwright checks the element under the
 * mouse only when the button is pressed, but not when it is released. If a section loads between these two moments and
 * moves the control, the click would get lost.
 */
export const keepClicksOnTarget = (context: BrowserContext) => context.addInitScript(holdPressedElement);
