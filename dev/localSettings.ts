import type { BackendAddress } from './backend/backendOptions';

/** The app's settings for a local backend. */
export function localSettings(backend: BackendAddress): Record<string, string> {
  return {
    EXPO_PUBLIC_SUPABASE_URL: backend.url,
    EXPO_PUBLIC_SUPABASE_ANON_KEY: backend.publishableKey,
    EXPO_PUBLIC_ENABLE_BACKEND_WRITES: 'true',
    EXPO_PUBLIC_MAPBOX_API_URL: `${backend.url}/map-provider`,
    // The local map provider accepts any token; having one puts the app on its real map path.
    EXPO_PUBLIC_MAPBOX_ACCESS_TOKEN: 'pk.local',
  };
}
