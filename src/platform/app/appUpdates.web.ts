export function useIsUpdateReady(): boolean {
  return false;
}

export async function restartWithUpdate(): Promise<void> {
  window.location.reload();
}

/**
 * A page that a newer release has replaced can't fetch the scripts that it still lacks, so it starts afresh and never
 * answers. Otherwise this does nothing.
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
