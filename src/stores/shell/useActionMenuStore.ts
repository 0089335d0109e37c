import { create } from 'zustand';

import type { AlertButton } from '@/platform/feedback/alertQueue';
import { showAppAlert } from '@/platform/feedback/alerts';

export const ANDROID_ALERT_MAX_BUTTONS = 3;

export type ActionMenuButton = AlertButton;
export type ActionMenuRequest = { title: string; message?: string; buttons: readonly ActionMenuButton[] };

export const useActionMenuStore = create<{ request: ActionMenuRequest | null }>(() => ({ request: null }));

export function showActionMenu(
  title: string,
  message: string | undefined,
  buttons: readonly ActionMenuButton[],
): void {
  if (buttons.length <= ANDROID_ALERT_MAX_BUTTONS) showAppAlert(title, message, buttons);
  else useActionMenuStore.setState({ request: { title, message, buttons } });
}

export function dismissActionMenu(): void {
  useActionMenuStore.setState({ request: null });
}
