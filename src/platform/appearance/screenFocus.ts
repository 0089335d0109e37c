/** Gives a screen that is on show again the focus that it had, or what stands there now. A phone's system does so by itself. */
export function restoreScreenFocus(_path: string): void {}
