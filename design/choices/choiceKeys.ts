import type { Role } from 'react-native';

/**
 * Lets the arrow keys move between the choices inside. A phone's system does so by itself. With `choosesAtOnce`, the
 * radio button that they reach is chosen too.
 */
export function arrowKeyProps(_choosesAtOnce: boolean): object | undefined {
  return undefined;
}

/** For a choice: whether the tab key stops at it, or leaves it to the arrow keys. */
export function tabStopProps(_role: Role, _isTabStop: boolean): { tabIndex?: 0 | -1 } | undefined {
  return undefined;
}
