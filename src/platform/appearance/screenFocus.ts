/** Gives a screen that is on show again the focus that it had. A phone's system does so by itself. */
export function restoreScreenFocus(_path: string): void {}
