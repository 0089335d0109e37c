import { backendSettings } from '@config/backend';
import { isDevBuild } from '@config/settings';

/**
 * The value "true" turns writes on, and any other value turns them off. Without a value, they are on in a release
 * build, and off in a development build, so that it never writes by accident.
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
