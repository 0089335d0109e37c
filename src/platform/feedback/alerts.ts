import { Alert, Platform } from 'react-native';

import { useIsAppCovered } from '../app/appCover';
import { getAppState } from '../app/appState';
import { type AlertButton, enqueueAlert } from './alertQueue';

/** Android's dialogs can show only this many buttons, and silently drop the others. */
const ANDROID_BUTTON_LIMIT = 3;

/**
 * Don't request a system dialog while the app is in the background. Android loses it (`DialogModule.showNewAlert`), and
 * iOS would show it above the app lock when the member returns. An iPhone's app in view is "inactive" under a prompt.
 */
const hasDialogFor = (buttons: readonly AlertButton[] = []) =>
  ['active', 'inactive'].includes(getAppState()) &&
  (Platform.OS !== 'android' || buttons.length <= ANDROID_BUTTON_LIMIT);

export function showAppAlert(title: string, message?: string, buttons?: readonly AlertButton[]): void {
  const drawOwn = () => enqueueAlert(title, message, buttons);
  // The system's dialog would open above the app lock, while the app's own alert waits until the lock is gone.
  const isCovered = useIsAppCovered.getState();
  // Android closes an unanswered dialog when the next one opens. The app then draws the closed one itself.
  if (!isCovered && hasDialogFor(buttons))
    Alert.alert(title, message, buttons && [...buttons], { onDismiss: drawOwn });
  else drawOwn();
}
