import { Alert, Platform } from 'react-native';

import { getAppState } from '../app/appState';
import { type AlertButton, enqueueAlert } from './alertQueue';

/** Android's dialog silently drops any button past this many. */
const ANDROID_BUTTON_LIMIT = 3;

/** Android never shows a dialog that is asked for while the app is in the background, not even after the return. */
const hasDialogFor = (buttons: readonly AlertButton[] = []) =>
  Platform.OS !== 'android' || (buttons.length <= ANDROID_BUTTON_LIMIT && getAppState() === 'active');

export function showAppAlert(title: string, message?: string, buttons?: readonly AlertButton[]): void {
  const drawOwn = () => enqueueAlert(title, message, buttons);
  // Android closes a dialog that has no answer yet when the next one opens. The app then draws it by itself.
  if (hasDialogFor(buttons)) Alert.alert(title, message, buttons && [...buttons], { onDismiss: drawOwn });
  else drawOwn();
}
