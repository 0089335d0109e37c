const RELEASED = /NativeSharedObjectNotFoundException|Unable to find the native shared object/i;

/** A screen's clean-up can run after its native player has been released. Any other failure is thrown on. */
export function runVideoPlayerCommand(command: () => void): void {
  try {
    command();
  } catch (error) {
    if (!RELEASED.test(error instanceof Error ? error.message : String(error))) throw error;
  }
}
