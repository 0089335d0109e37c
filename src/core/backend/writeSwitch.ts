import { backendSettings } from '@config/backend';
import { isDevBuild } from '@config/settings';

/** Stricter than the other switches, so that a development build never writes by accident. */
export function resolveBackendWritesEnabled({
  envValue = backendSettings.writesSwitch,
  isDev = isDevBuild,
}: { envValue?: string; isDev?: boolean } = {}): boolean {
  return envValue ? envValue.toLowerCase() === 'true' : !isDev;
}

export function isBackendWritesEnabled(): boolean {
  return resolveBackendWritesEnabled();
}
