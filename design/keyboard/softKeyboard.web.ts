import { Keyboard } from 'react-native';

import type * as Adapter from './softKeyboard';

/** Only by taking the focus from the field can a page close the keyboard, which is a loss where none is on screen. */
const hasSoftKeyboard = matchMedia('(pointer: coarse)').matches;

export const closeSoftKeyboard: typeof Adapter.closeSoftKeyboard = () => {
  if (hasSoftKeyboard) Keyboard.dismiss();
};

export const stayOnEnter: typeof Adapter.stayOnEnter = { blurOnSubmit: hasSoftKeyboard };
