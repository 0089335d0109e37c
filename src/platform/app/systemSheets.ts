import { Platform } from 'react-native';
import { create } from 'zustand';

/** How long an iPhone's sheet takes to slide in or away. */
const SLIDE_MS = 500;

type Sheet = { askedAt: number };

/** iOS shows its photo picker, web pages and share sheet in the app's own window, over the app's own sheets. */
const useSheets = create<{ open: readonly Sheet[] }>(() => ({ open: [] }));

export const isUnderSystemSheet = () => useSheets.getState().open.length > 0;
export const useIsUnderSystemSheet = () => useSheets(({ open }) => open.length > 0);

const close = (isGone: (sheet: Sheet) => boolean) =>
  useSheets.setState(({ open }) => ({ open: open.filter((sheet) => !isGone(sheet)) }));

/** Runs `present`, which shows a sheet or page of the system and answers when it is closed. */
export async function showSystemSheet<Answer>(present: () => Promise<Answer>): Promise<Answer> {
  if (Platform.OS !== 'ios') return present();
  const sheet = { askedAt: Date.now() };
  useSheets.setState(({ open }) => ({ open: [...open, sheet] }));
  try {
    return await present();
  } finally {
    // It answers before it has slid away.
    setTimeout(() => close((other) => other === sheet), SLIDE_MS);
  }
}

/**
 * Call it for each touch that reaches the app, which shows that no sheet of the system lies over it. The answer can come
 * minutes later, as a picked video is converted first. React Native's share sheet may never answer
 * (RCTActionSheetManager.mm, `completionWithItemsHandler`).
 */
export function noteAppTouch(): void {
  // The second half of a double tap still reaches the app, before the sheet has slid in.
  if (isUnderSystemSheet()) close(({ askedAt }) => Date.now() - askedAt > 2 * SLIDE_MS);
}
