import { textSetting, urlSetting } from './settings';

export const backendSettings = {
  url: urlSetting('SUPABASE_URL', process.env.EXPO_PUBLIC_SUPABASE_URL),
  anonKey: textSetting('SUPABASE_ANON_KEY', process.env.EXPO_PUBLIC_SUPABASE_ANON_KEY),
  /** Kept as text, because `writeSwitch.ts` accepts only "true", and not "yes" or "1" as for the other switches. */
  writesSwitch: textSetting('ENABLE_BACKEND_WRITES', process.env.EXPO_PUBLIC_ENABLE_BACKEND_WRITES),
  /** The addresses of hosted projects are subdomains of this domain. */
  hostedDomain: textSetting(
    'SUPABASE_HOSTED_DOMAIN',
    process.env.EXPO_PUBLIC_SUPABASE_HOSTED_DOMAIN,
    'supabase.co',
  ),
};
