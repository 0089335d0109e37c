import * as Updates from 'expo-updates';

/** True once an over-the-air update has been downloaded and waits for a restart. */
export function useIsUpdateReady(): boolean {
  const { isUpdatePending } = Updates.useUpdates();
  return Updates.isEnabled && isUpdatePending;
}

export function restartWithUpdate(): Promise<void> {
  return Updates.reloadAsync();
}

/** Does nothing on a phone, because an installed app contains all its scripts. */
export async function restartIfReplaced(): Promise<void> {}
