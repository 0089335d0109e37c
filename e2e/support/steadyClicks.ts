import type { BrowserContext } from '@playwright/test';

/** Runs in the page. */
function holdPressedElement() {
  document.addEventListener(
    'pointerdown',
    ({ target, pointerId, pointerType }) => {
      if (pointerType !== 'mouse' || !(target instanceof Element)) return;
      target.setPointerCapture(pointerId);
      // A pointer that moves is dragging, and goes where it points.
      const release = () => target.hasPointerCapture(pointerId) && target.releasePointerCapture(pointerId);
      document.addEventListener('pointermove', release, { capture: true, once: true });
    },
    { capture: true },
  );
}

/**
 * Playwright checks what lies under the mouse when the button goes down, and not when it comes up. A section that
 * loads between the two moves the control away, and the click is silently lost. A finger keeps the control that it
 * first touched; this makes a click do the same.
 */
export const keepClicksOnTarget = (context: BrowserContext) => context.addInitScript(holdPressedElement);
