import * as Linking from 'expo-linking';

export function getLaunchUrl(): Promise<string | null> {
  return Linking.getInitialURL().catch(() => null);
}

export function subscribeToIncomingLinks(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}

/** The origin that serves the app, or null on a phone. */
export function getPageOrigin(): string | null {
  return null;
}

/** Removes a link's credentials from the address bar and the browser's history. Phones have neither. */
export function forgetLinkCredentials(): void {}
