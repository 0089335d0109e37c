import { Platform } from 'react-native';
import { create } from 'zustand';

/** How long a system sheet takes to slide in or out on iOS. */
const SLIDE_MS = 500;

type Sheet = { askedAt: number };

/**
 * The open system sheets. iOS shows its photo picker, web pages and share sheet in the app's own window, above the
 * app's sheets.
 */
const useSheets = create<{ open: readonly Sheet[] }>(() => ({ open: [] }));

export const isUnderSystemSheet = () => useSheets.getState().open.length > 0;
export const useIsUnderSystemSheet = () => useSheets(({ open }) => open.length > 0);

const close = (isGone: (sheet: Sheet) => boolean) =>
  useSheets.setState(({ open }) => ({ open: open.filter((sheet) => !isGone(sheet)) }));

/** Runs `present`, which opens a sheet or page of the system and resolves when that is closed. */
export async function showSystemSheet<Answer>(present: () => Promise<Answer>): Promise<Answer> {
  if (Platform.OS !== 'ios') return present();
  const sheet = { askedAt: Date.now() };
  useSheets.setState(({ open }) => ({ open: [...open, sheet] }));
  try {
    return await present();
  } finally {
    // `present` resolves before the sheet has finished sliding out.
    setTimeout(() => close((other) => other === sheet), SLIDE_MS);
  }
}

/**
 * Call this for each touch that reaches the app. A touch proves that no system sheet covers the app, while a sheet's
 * own answer can be late or missing:
 * - A picked video is converted before the picker answers, which can take minutes.
 * - React Native's share sheet may never answer (RCTActionSheetManager.mm, `completionWithItemsHandler`).
 */
export function noteAppTouch(): void {
  // Ignore the second half of a double tap, which reaches the app before the sheet has slid in.
  if (isUnderSystemSheet()) close(({ askedAt }) => Date.now() - askedAt > 2 * SLIDE_MS);
}
