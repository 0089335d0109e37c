import type { Role } from 'react-native';

/**
 * Props that let the arrow keys move between the choices inside a view. Phones do this by themselves. With
 * `choosesAtOnce`, the arrow keys also choose the radio button that they reach. In a grid, Up and Down move by
 * `rowLength`.
 */
export function arrowKeyProps(_choosesAtOnce: boolean, _rowLength?: number): object | undefined {
  return undefined;
}

/** Props for a single choice: whether the tab key stops at it, or only the arrow keys reach it. */
export function tabStopProps(_role: Role, _isTabStop: boolean): { tabIndex?: 0 | -1 } | undefined {
  return undefined;
}
