import { isDrawn } from './isDrawn';
import type * as Adapter from './pageTitle';

const APP_NAME = document.title;
const PAUSE_MS = 300;
const HEADING_WAIT_MS = 1200;

/** Browsers are silent when the app opens another screen. So this tells screen readers its title. */
const news = document.createElement('div');
news.setAttribute('aria-live', 'polite');
news.style.cssText = 'position:absolute;width:1px;height:1px;overflow:hidden;opacity:0;pointer-events:none';
document.body.append(news);
let announcing: ReturnType<typeof setTimeout> | undefined;

/** Finds the heading of the visible screen. Covered screens are still in the page, but hidden. */
function findHeading(): string | undefined {
  const heading = [...document.querySelectorAll('h1')].findLast(
    (element) => isDrawn(element) && !element.closest('[inert]'),
  );
  return heading?.textContent || undefined;
}

function nameIt() {
  const heading = findHeading();
  const title = heading ? `${heading} · ${APP_NAME}` : APP_NAME;
  if (title === document.title) return;
  document.title = title;
  clearTimeout(announcing);
  announcing = setTimeout(
    () => {
      news.textContent = heading ?? APP_NAME;
      // Remove the text after it was spoken, so that nobody reads it again.
      announcing = setTimeout(() => (news.textContent = ''), PAUSE_MS);
    },
    // A screen without a heading may still be loading it. Don't announce the app's name before it.
    heading ? PAUSE_MS : HEADING_WAIT_MS,
  );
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
