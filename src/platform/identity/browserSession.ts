import * as WebBrowser from 'expo-web-browser';

import { showSystemSheet } from '../app/systemSheets';

export type BrowserSessionEnding = { type: 'success'; url: string } | { type: 'cancelled' | 'failed' };

export async function openBrowserSession(url: string, redirectUrl: string): Promise<BrowserSessionEnding> {
  const result = await showSystemSheet(() => WebBrowser.openAuthSessionAsync(url, redirectUrl));
  if (result.type === 'success') return { type: 'success', url: result.url };

  const { CANCEL, DISMISS } = WebBrowser.WebBrowserResultType;
  return { type: result.type === CANCEL || result.type === DISMISS ? 'cancelled' : 'failed' };
}
