import * as Updates from 'expo-updates';

/** Null on platforms without over-the-air updates. The id is null in builds that don't use them. */
export function getRunningUpdate(): { id: string | null } | null {
  return { id: Updates.updateId };
}
