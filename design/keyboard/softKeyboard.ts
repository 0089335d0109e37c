import { Keyboard, type TextInputProps } from 'react-native';

export const closeSoftKeyboard = () => Keyboard.dismiss();

/** Props that keep the focus in a single-line field after Enter. On phones, Return closes the keyboard instead. */
export const stayOnEnter: Pick<TextInputProps, 'blurOnSubmit'> = {};
