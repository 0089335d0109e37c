import type { KeyboardEvent } from 'react';
import type { Role } from 'react-native';

import type * as Adapter from './spaceKey';

// React Native for Web handles the space bar only for buttons.
const ROLES_LEFT_OUT: readonly Role[] = ['checkbox', 'radio', 'switch', 'tab'];

function onKeyDown(event: KeyboardEvent<HTMLElement>): void {
  if (event.key !== ' ' || event.target !== event.currentTarget) return;
  event.preventDefault();
  if (!event.repeat) event.currentTarget.click();
}

export const spaceKeyProps: typeof Adapter.spaceKeyProps = (role) =>
  ROLES_LEFT_OUT.includes(role) ? { onKeyDown } : undefined;
