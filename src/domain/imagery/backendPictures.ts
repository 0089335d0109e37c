import { backendSettings } from '@config/backend';

/** The app's own backend is trusted as configured, even over plain http on a host without a dot. */
export function isOwnBackendUrl(url: string): boolean {
  return backendSettings.url !== '' && url.startsWith(`${backendSettings.url}/`);
}
