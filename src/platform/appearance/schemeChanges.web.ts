// If code reads `matches` right after the scheme has changed, the query sends no change event. So only listen to this
// query, and never read it.
const unreadQuery = matchMedia('(prefers-color-scheme: dark)');

export function onPlatformSchemeChange(listener: () => void): void {
  unreadQuery.addEventListener('change', listener);
}
