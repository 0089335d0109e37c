/** A page cannot tell which apps are installed, so it opens only the standard schemes, and rejects the others. */
export async function openUrl(url: string): Promise<void> {
  if (!/^(https?|mailto|tel|sms):/i.test(url)) throw new Error('No app is known to answer');
  window.open(url, /^https?:/i.test(url) ? '_blank' : '_self', 'noopener,noreferrer');
}

export const openInAppBrowser = openUrl;
