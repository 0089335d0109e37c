import type * as Adapter from './pageTitle';

const APP_NAME = document.title;
const PAUSE_MS = 300;

/** Covered screens stay in the page, unseen. */
function findHeading(): string | undefined {
  const heading = [...document.querySelectorAll('h1')].findLast(
    (element) => element.checkVisibility() && !element.closest('[inert]'),
  );
  return heading?.textContent || undefined;
}

function nameIt() {
  const heading = findHeading();
  document.title = heading ? `${heading} · ${APP_NAME}` : APP_NAME;
}

export const titlePageByScreen: typeof Adapter.titlePageByScreen = () => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  // The heading may wait for what the screen is about.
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
