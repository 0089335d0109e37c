import { restartIfReplaced } from './appUpdates';

/**
 * Loads a script that a browser fetches on first use. If a newer release has replaced it, the page reloads. Use this only
 * for something that the member has asked for, because a reload would interrupt everything else.
 */
export async function loadScript<Module>(load: () => Promise<Module>): Promise<Module> {
  try {
    return await load();
  } catch (error) {
    await restartIfReplaced();
    throw error;
  }
}
