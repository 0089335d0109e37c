import * as Updates from 'expo-updates';

/** Null where there are no over-the-air updates. The id is null while the embedded bundle runs. */
export function getRunningUpdate(): { id: string | null } | null {
  return { id: Updates.updateId };
}
