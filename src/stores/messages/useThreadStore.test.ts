import { device } from '@dev/testing/device';
import { ANA_ID, BEN_ID } from '@dev/testing/session';

import type { DmMessage } from '@/domain/messages/dmMessage';

const CHATS = Array.from({ length: 24 }, (_, index) => `chat-${index}`);
const [CHAT = ''] = CHATS;

const say = (conversationId: string, id: string, minute = 0): { message: DmMessage } => ({
  message: {
    id,
    conversationId,
    sender: { id: BEN_ID, name: 'Ben', avatar: '' },
    type: 'text',
    content: { text: id },
    status: 'sent',
    timestamp: new Date(minute * 60_000).toISOString(),
  },
});

async function openTab() {
  device.openTab();
  (await import('@dev/testing/session')).setSignedInUser(ANA_ID);
  const { useThreadStore } = await import('./useThreadStore');
  const tab = useThreadStore.getState();
  await tab.recallThreads();
  return {
    ...tab,
    listTexts: () => useThreadStore.getState().recent[CHAT]?.messages.map(({ content }) => content.text),
  };
}

const untilStored = () => new Promise(setImmediate);

beforeEach(() => {
  device.storage.clear();
  // The chat that was changed longest ago is removed first.
  let now = Date.now();
  jest.spyOn(Date, 'now').mockImplementation(() => (now += 1));
});

test('an unsent message stays when another browser tab makes room for a newer chat', async () => {
  const first = await openTab();
  for (const chat of CHATS) first.receiveNews(chat, say(chat, `Hi from ${chat}`));
  await untilStored();
  const [one, two] = [await openTab(), await openTab()];

  await one.send(CHAT, { text: 'On my way' });
  await untilStored();
  for (const chat of ['newer', 'newest']) two.receiveNews(chat, say(chat, chat));
  await untilStored();
  expect((await openTab()).listTexts()).toEqual([`Hi from ${CHAT}`, 'On my way']);
});

test('older messages that another browser tab has stored leave no gap in a chat', async () => {
  const [one, two] = [await openTab(), await openTab()];
  one.receiveNews(CHAT, say(CHAT, 'Monday', 1));
  await one.send(CHAT, { text: 'On my way' });
  await untilStored();
  two.receiveNews(CHAT, say(CHAT, 'Friday', 9));
  await untilStored();
  expect((await openTab()).listTexts()).toEqual(['Friday', 'On my way']);
});
