import { device } from '@dev/testing/device';
import { ANA_ID, BEN_ID } from '@dev/testing/session';

import { isRecord } from '../values/read';

type Message = { id: string; text: string };
type Chats = { drafts: Record<string, string>; threads: Record<string, { messages: Message[] }> };

const isChats = <Part>(data: unknown): data is Part => isRecord(data);
const EMPTY: Chats = { drafts: {}, threads: {} };
const saying = (...texts: string[]) => ({ messages: texts.map((text) => ({ id: text, text })) });

async function openTab(userId = ANA_ID) {
  device.openTab();
  const { setSignedInUser } = await import('@dev/testing/session');
  setSignedInUser(userId);
  const { createOwnedCopy } = await import('./ownedCopy');
  const copy = createOwnedCopy<Chats>({
    feature: 'test',
    fields: {
      drafts: { key: 'test:drafts', isData: isChats, isOnlyHere: true },
      threads: { key: 'test:threads', isData: isChats, isOnlyHere: true },
    },
  });
  const data = await copy.read(EMPTY);
  copy.reset(data);
  return {
    data,
    setSignedInUser,
    async save(change: Partial<Chats>) {
      copy.save({ ...data, ...change });
      await new Promise(setImmediate);
    },
  };
}

beforeEach(() => device.storage.clear());

test('a tab keeps what another tab has stored, and removes only what it removed itself', async () => {
  const before = { drafts: { ben: 'Hi' }, threads: { ben: saying('old', 'read') } };
  await (await openTab()).save(before);
  const [one, two] = [await openTab(), await openTab()];

  await one.save({ drafts: { ben: 'Hi', eva: 'Hello' }, threads: { ben: saying('old', 'read', 'unsent') } });
  await two.save({ drafts: {}, threads: { ben: saying('read', 'new'), eva: saying('first') } });
  expect((await openTab()).data).toEqual({
    drafts: { eva: 'Hello' },
    threads: { ben: saying('read', 'unsent', 'new'), eva: saying('first') },
  });
});

test('edits that are still waiting when the account changes are not stored for the next member', async () => {
  const { save, setSignedInUser } = await openTab();
  const saving = save({ drafts: { ben: 'From Ana' } });
  setSignedInUser(BEN_ID);
  await saving;
  expect(device.storage.size).toBe(0);
});
