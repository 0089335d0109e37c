import * as Updates from 'expo-updates';

/** Null in a browser, which has no over-the-air updates. The `id` is null in builds without them. */
export function getRunningUpdate(): { id: string | null } | null {
  return { id: Updates.updateId };
}
