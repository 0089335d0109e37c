import { Alert, Platform } from 'react-native';

import { type AlertButton, enqueueAlert } from './alertQueue';

/** Android's dialog silently drops any button past this many. */
const ANDROID_BUTTON_LIMIT = 3;

export function showAppAlert(title: string, message?: string, buttons?: readonly AlertButton[]): void {
  if (Platform.OS === 'android' && buttons && buttons.length > ANDROID_BUTTON_LIMIT) {
    enqueueAlert(title, message, buttons);
  } else {
    Alert.alert(title, message, buttons && [...buttons]);
  }
}
