import { backendSettings } from '@config/backend';

/** Accepts the configured backend's address as it is, even with plain http and a host name without a dot. */
export function isOwnBackendUrl(url: string): boolean {
  return backendSettings.url !== '' && url.startsWith(`${backendSettings.url}/`);
}
