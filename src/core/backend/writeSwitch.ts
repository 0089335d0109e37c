import { backendSettings } from '@config/backend';
import { isDevBuild } from '@config/settings';

/**
 * Only the value "true" turns writes on. Without a value, they are off in a development build, so that it never writes
 * by accident.
 */
export function resolveBackendWritesEnabled({
  envValue = backendSettings.writesSwitch,
  isDev = isDevBuild,
}: { envValue?: string; isDev?: boolean } = {}): boolean {
  return envValue ? envValue.toLowerCase() === 'true' : !isDev;
}

export function isBackendWritesEnabled(): boolean {
  return resolveBackendWritesEnabled();
}
