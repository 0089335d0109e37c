import type { Role } from 'react-native';

/** The props that let the space bar work a control. A phone's system does so by itself. */
export function spaceKeyProps(_role: Role): object | undefined {
  return undefined;
}
