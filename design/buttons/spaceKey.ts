import type { Role } from 'react-native';

/** Props that let the space bar press a control. Phones do this by themselves. */
export function spaceKeyProps(_role: Role): object | undefined {
  return undefined;
}
