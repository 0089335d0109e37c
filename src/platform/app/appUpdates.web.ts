const LEAVING_MS = 10_000;
const RELOADED_SCRIPT_KEY = 'oravine.reloaded_script';

/** Null if the browser blocks the storage of this site. Even reading `sessionStorage` throws then. */
function findStorage(): Storage | null {
  try {
    return sessionStorage;
  } catch {
    return null;
  }
}

const storage = findStorage();
/** The old script that this page was reloaded to replace. */
const reloadedScript = storage?.getItem(RELOADED_SCRIPT_KEY);

export function useIsUpdateReady(): boolean {
  return false;
}

export async function restartWithUpdate(): Promise<void> {
  window.location.reload();
}

/**
 * Reloads the page if a newer release has replaced it, because the scripts of the old release can't be fetched any
 * more. If the page is up to date, this does nothing.
 */
export async function restartIfReplaced(): Promise<void> {
  const script = document.querySelector('script[src*="/entry-"]')?.getAttribute('src');
  const page = await fetch('/', { cache: 'no-store' })
    .then((response) => (response.ok ? response.text() : null))
    .catch(() => null);
  if (!script || !page?.includes('/entry-') || page.includes(script)) return;
  // If the host still serves the old page at this address, another reload wouldn't help. Without storage, the page can't
  // tell, and might reload forever.
  if (!storage || script === reloadedScript) return;

  storage.setItem(RELOADED_SCRIPT_KEY, script);
  window.location.reload();
  // Show nothing new until the page is gone. It stays if the browser asked first, for example because of an upload, and
  // the member chose to stay.
  await new Promise((resolve) => setTimeout(resolve, LEAVING_MS));
}
