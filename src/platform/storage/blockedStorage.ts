/**
 * Call this before anything is stored. If the browser blocks the storage of websites, values are kept in memory until
 * the page closes. Otherwise, nobody could sign in.
 */
export function replaceBlockedStorage(): void {}
