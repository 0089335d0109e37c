// Whoever reads a query just after the scheme has changed uses up its event, so this one is never read.
const unreadQuery = matchMedia('(prefers-color-scheme: dark)');

export function onPlatformSchemeChange(listener: () => void): void {
  unreadQuery.addEventListener('change', listener);
}
