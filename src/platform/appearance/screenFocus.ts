/**
 * Call this when a screen is shown again. In a browser, it then focuses the element that had the focus before, or the
 * element that replaced it.
 */
export function restoreScreenFocus(_path: string): void {}
