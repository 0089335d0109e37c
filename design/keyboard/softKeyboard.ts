import { Keyboard, type TextInputProps } from 'react-native';

export const closeSoftKeyboard = () => Keyboard.dismiss();

/** For a field of one line. A phone closes its keyboard with Return. */
export const stayOnEnter: Pick<TextInputProps, 'blurOnSubmit'> = {};
