/** A page cannot tell which apps are installed, so it vouches only for the standard schemes. */
export async function canOpenUrl(url: string): Promise<boolean> {
  return /^(https?|mailto|tel|sms):/i.test(url);
}

export async function openUrl(url: string): Promise<void> {
  window.open(url, /^https?:/i.test(url) ? '_blank' : '_self', 'noopener,noreferrer');
}

export const openInAppBrowser = openUrl;
