export const mustOpenAtOnce = true;

/**
 * Opens only links with a standard scheme, and rejects others, because a page can't find out which apps are installed.
 */
export async function openUrl(url: string): Promise<void> {
  if (!/^(https?|mailto|tel|sms):/i.test(url)) throw new Error('No app is known to answer');
  window.open(url, /^https?:/i.test(url) ? '_blank' : '_self', 'noopener,noreferrer');
}

export const openInAppBrowser = openUrl;
