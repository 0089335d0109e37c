const RELEASED = /NativeSharedObjectNotFoundException|Unable to find the native shared object/i;

/** Ignores the error if the native player has already been released, which can happen while a screen is closing. */
export function runVideoPlayerCommand(command: () => void): void {
  try {
    command();
  } catch (error) {
    if (!RELEASED.test(error instanceof Error ? error.message : String(error))) throw error;
  }
}
