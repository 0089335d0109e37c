import { Alert, Platform } from 'react-native';

import { getAppState } from '../app/appState';
import { type AlertButton, enqueueAlert } from './alertQueue';

/** Android's dialogs can show only this many buttons, and silently drop the others. */
const ANDROID_BUTTON_LIMIT = 3;

/** Android loses a dialog that is requested while the app is in the background (`DialogModule.showNewAlert`). */
const hasDialogFor = (buttons: readonly AlertButton[] = []) =>
  Platform.OS !== 'android' || (buttons.length <= ANDROID_BUTTON_LIMIT && getAppState() === 'active');

export function showAppAlert(title: string, message?: string, buttons?: readonly AlertButton[]): void {
  const drawOwn = () => enqueueAlert(title, message, buttons);
  // Android closes an unanswered dialog when the next one opens. The app then draws the closed one itself.
  if (hasDialogFor(buttons)) Alert.alert(title, message, buttons && [...buttons], { onDismiss: drawOwn });
  else drawOwn();
}
