export function useIsUpdateReady(): boolean {
  return false;
}

export async function restartWithUpdate(): Promise<void> {
  window.location.reload();
}

/**
 * Reloads the page if a newer release has replaced it, because the scripts of the old release can't be fetched any
 * more. In this case, the promise never resolves. If the page is up to date, this does nothing.
 */
export async function restartIfReplaced(): Promise<void> {
  const script = document.querySelector('script[src*="/entry-"]')?.getAttribute('src');
  const page = await fetch('/', { cache: 'no-store' })
    .then((response) => (response.ok ? response.text() : null))
    .catch(() => null);
  if (!script || !page?.includes('/entry-') || page.includes(script)) return;
  window.location.reload();
  await new Promise(() => {});
}
