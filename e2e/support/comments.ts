import type { Page } from '@playwright/test';

import { fill, press } from './entry';

export const comment = (page: Page, text: string) => page.getByTestId('comment').filter({ hasText: text });

export async function sayInRoom(page: Page, text: string) {
  await fill(page, 'Message the room', text);
  await press(page, 'Send');
}
