// Reading `matches` right after the scheme has changed swallows the query's change event. So this query is only
// listened to, never read.
const unreadQuery = matchMedia('(prefers-color-scheme: dark)');

export function onPlatformSchemeChange(listener: () => void): void {
  unreadQuery.addEventListener('change', listener);
}
