import { isDrawn } from './isDrawn';
import type * as Adapter from './pageTitle';

const APP_NAME = document.title;
const PAUSE_MS = 300;

/** Finds the heading of the visible screen. Covered screens are still in the page, but hidden. */
function findHeading(): string | undefined {
  const heading = [...document.querySelectorAll('h1')].findLast(
    (element) => isDrawn(element) && !element.closest('[inert]'),
  );
  return heading?.textContent || undefined;
}

function nameIt() {
  const heading = findHeading();
  document.title = heading ? `${heading} · ${APP_NAME}` : APP_NAME;
}

export const titlePageByScreen: typeof Adapter.titlePageByScreen = () => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  // The heading may appear later, when the screen's content has loaded.
  const observer = new MutationObserver(() => {
    timer ??= setTimeout(() => {
      timer = undefined;
      nameIt();
    }, PAUSE_MS);
  });

  observer.observe(document.body, { childList: true, characterData: true, subtree: true });
  nameIt();
  return () => {
    observer.disconnect();
    clearTimeout(timer);
  };
};
