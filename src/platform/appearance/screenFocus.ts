/**
 * When a screen is shown again, focuses the element that had the focus before, or the element that replaced it. Phones
 * do this by themselves.
 */
export function restoreScreenFocus(_path: string): void {}
