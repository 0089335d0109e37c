import type { BackendAddress } from './backend/backendOptions';

export function localSettings(backend: BackendAddress): Record<string, string> {
  return {
    EXPO_PUBLIC_SUPABASE_URL: backend.url,
    EXPO_PUBLIC_SUPABASE_ANON_KEY: backend.publishableKey,
    EXPO_PUBLIC_ENABLE_BACKEND_WRITES: 'true',
    EXPO_PUBLIC_LIVEKIT_URL: backend.url.replace('http', 'ws'),
    // The local backend has an inbox for codes that are sent to phones, but no Apple account and no website.
    EXPO_PUBLIC_ENABLE_PHONE_SIGN_IN: 'true',
    EXPO_PUBLIC_ENABLE_APPLE_SIGN_IN: 'false',
    EXPO_PUBLIC_AUTH_DIRECT_APP_LINKS: 'true',
    EXPO_PUBLIC_MAPBOX_API_URL: `${backend.url}/map-provider`,
    EXPO_PUBLIC_MAPBOX_LIBRARY_URL: `${backend.url}/map-provider/library`,
    EXPO_PUBLIC_YOUTUBE_BASE_URL: `${backend.url}/video-provider`,
    EXPO_PUBLIC_YOUTUBE_THUMBNAIL_BASE_URL: `${backend.url}/video-provider`,
    // The local map provider accepts any token. With a token, the app shows its real map.
    EXPO_PUBLIC_MAPBOX_ACCESS_TOKEN: 'pk.local',
  };
}
