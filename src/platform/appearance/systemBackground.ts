import * as SystemUI from 'expo-system-ui';

/** The colour behind the app, which shows during transitions and under the keyboard. */
export function setSystemBackground(color: string): void {
  SystemUI.setBackgroundColorAsync(color).catch(() => undefined);
}
