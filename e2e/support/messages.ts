import { expect, type Page } from '@playwright/test';

import type { Member } from '@dev/backend/testing/backendKit';

import { fill, press } from './entry';
import type { MemberTraits } from './members';

export const openToAll = (name: string): MemberTraits => ({
  profile: { display_name: name, direct_message_audience: 'everyone' },
});

export const messages = (page: Page) => page.getByTestId('message-list');

export async function openChat(from: Member, to: Member): Promise<string> {
  const { data } = await from.client
    .rpc('get_or_create_direct_dm_conversation', { p_other_user_id: to.id })
    .throwOnError();
  return data;
}

export async function write(page: Page, text: string) {
  await fill(page, 'Message…', text);
  await press(page, 'Send message');
  await expect(messages(page)).toContainText(text);
}
