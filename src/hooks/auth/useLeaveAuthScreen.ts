import { type Href, useRouter } from 'expo-router';

/** Goes back, or to `fallback` from a screen that a link or a reload opened without history. */
export function useLeaveAuthScreen(fallback: Href): () => void {
  const router = useRouter();
  return () => (router.canGoBack() ? router.back() : router.replace(fallback));
}
