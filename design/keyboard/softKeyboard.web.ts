import { Keyboard } from 'react-native';

import type * as Adapter from './softKeyboard';

/**
 * A web page can close the keyboard only by removing the focus from the field. Don't do that on devices without an
 * on-screen keyboard.
 */
const hasSoftKeyboard = matchMedia('(pointer: coarse)').matches;

export const closeSoftKeyboard: typeof Adapter.closeSoftKeyboard = () => {
  if (hasSoftKeyboard) Keyboard.dismiss();
};

export const stayOnEnter: typeof Adapter.stayOnEnter = { blurOnSubmit: hasSoftKeyboard };
