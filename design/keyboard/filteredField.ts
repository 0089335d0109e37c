import { Platform, type TextInputProps } from 'react-native';

/**
 * Props for a field that removes some of the typed characters, such as a username. Android's keyboards remember the word
 * that is being written, and React Native changes the text without telling them (`maybeSetText` of `ReactEditText.kt`).
 * So after "maria." has become "maria", the next letter would make it "mariamariag". With this keyboard type, a keyboard
 * sends each character by itself.
 */
export const filteredField: Pick<TextInputProps, 'keyboardType'> =
  Platform.OS === 'android' ? { keyboardType: 'visible-password' } : {};
