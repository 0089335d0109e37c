import type { Ref } from 'react';

export type InlinePageHandle = {
  /** Calls a function that the page has exposed, with JSON text as its argument. Does nothing before then. */
  call: (name: string, json: string) => void;
};

export type InlinePageProps = {
  ref?: Ref<InlinePageHandle>;
  html: string;
  /** The address that a phone's web view shows the page under. */
  baseUrl: string;
  /** Names the frame for a browser's screen reader. */
  title: string;
  isRequestAllowed: (url: string) => boolean;
  onMessage: (text: string) => void;
  onLoadError?: () => void;
  onProcessGone?: () => void;
  /**
   * For a page around another site's player: it may start with sound, inside the page. In a browser such a player answers
   * only a page with an origin, so the page gets the app's.
   */
  hasPlayer?: boolean;
  testID?: string;
};
