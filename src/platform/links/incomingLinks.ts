import * as Linking from 'expo-linking';

/** The link that started the app, if one did. */
export function getLaunchUrl(): Promise<string | null> {
  return Linking.getInitialURL().catch(() => null);
}

/** Links that arrive while the app is running. */
export function subscribeToIncomingLinks(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}

/** Where the app is served from; null on a phone. */
export function getPageOrigin(): string | null {
  return null;
}

/** Takes a link's credentials out of the address bar and the history. A phone has neither. */
export function forgetLinkCredentials(): void {}
