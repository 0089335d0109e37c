import * as Updates from 'expo-updates';

/**
 * Null on platforms without over-the-air updates. The id is null while the app runs the bundle that it was installed
 * with.
 */
export function getRunningUpdate(): { id: string | null } | null {
  return { id: Updates.updateId };
}
