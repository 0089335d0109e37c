const LEAVING_MS = 10_000;
const RELOADED_SCRIPT_KEY = 'oravine.reloaded_script';
/** The old script that this page was reloaded to replace. */
const reloadedScript = sessionStorage.getItem(RELOADED_SCRIPT_KEY);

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
  // The host still serves the old page at this address, so another reload wouldn't help.
  if (script === reloadedScript) return;

  sessionStorage.setItem(RELOADED_SCRIPT_KEY, script);
  window.location.reload();
  // Show nothing new until the page is gone. It stays if the browser asked first, for example because of an upload, and
  // the member chose to stay.
  await new Promise((resolve) => setTimeout(resolve, LEAVING_MS));
}
