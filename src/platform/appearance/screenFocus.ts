/**
 * Call this when a screen is shown again. In a browser, this focuses the element that had the focus before, or the
 * element that replaced it. On phones, it does nothing.
 */
export function restoreScreenFocus(_path: string): void {}
