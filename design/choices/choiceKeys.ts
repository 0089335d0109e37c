import type { Role } from 'react-native';

/** Lets the arrow keys move between the choices inside. A phone's system does so by itself. */
export function arrowKeyProps(): object | undefined {
  return undefined;
}

/** For a choice: whether the tab key stops at it, or leaves it to the arrow keys. */
export function tabStopProps(_role: Role, _isTabStop: boolean): { tabIndex?: 0 | -1 } | undefined {
  return undefined;
}
