import type { Ref } from 'react';

export type InlinePageHandle = {
  /**
   * Calls a function that the page has exposed, with JSON text as its argument. Does nothing if the page hasn't exposed
   * it yet.
   */
  call: (name: string, json: string) => void;
};

export type InlinePageProps = {
  ref?: Ref<InlinePageHandle>;
  html: string;
  /** The page's address in a phone's web view. */
  baseUrl: string;
  /** The frame's name for screen readers in a browser. */
  title: string;
  isRequestAllowed: (url: string) => boolean;
  onMessage: (text: string) => void;
  onLoadError?: () => void;
  onProcessGone?: () => void;
  /**
   * Pass true for a page that contains another site's player. The player may then start with sound, and plays inside
   * the page. In a browser, such players work only in a page with an origin, so the page gets the app's origin.
   */
  hasPlayer?: boolean;
  testID?: string;
};
