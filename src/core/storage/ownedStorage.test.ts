import { device } from '@dev/testing/device';
import { ANA_ID, BEN_ID, setSignedInUser } from '@dev/testing/session';

import { clearOwnedAsyncJson, readOwnedAsyncJson, writeOwnedAsyncJson } from './ownedStorage';

const read = () => readOwnedAsyncJson({ key: 'drafts', fallback: 'nothing', isData: Array.isArray });

beforeEach(() => {
  device.storage.clear();
  setSignedInUser(ANA_ID);
});

test('a record can be read and cleared only by its owner', async () => {
  await writeOwnedAsyncJson('drafts', ['hello']);

  setSignedInUser(BEN_ID);
  expect(await read()).toBe('nothing');
  await clearOwnedAsyncJson('drafts', { ownerId: BEN_ID });

  setSignedInUser(ANA_ID);
  expect(await read()).toEqual(['hello']);
  await clearOwnedAsyncJson('drafts', { ownerId: ANA_ID });
  expect(device.storage.size).toBe(0);
});

test('a read or write does nothing if the account changes before it is done', async () => {
  await writeOwnedAsyncJson('drafts', ['first']);
  const reading = read();
  const writing = writeOwnedAsyncJson('drafts', ['second']);
  setSignedInUser(BEN_ID);

  expect(await reading).toBe('nothing');
  await writing;
  expect(device.storage.get('drafts')).toContain('first');
});

test.each(['{"ownerId":', 'null', '7', `{"ownerId":"${ANA_ID}","data":{}}`])(
  'a damaged record such as %s counts as missing',
  async (text) => {
    device.storage.set('drafts', text);
    expect(await read()).toBe('nothing');
    await clearOwnedAsyncJson('drafts', { ownerId: ANA_ID });
    expect(device.storage.size).toBe(0);
  },
);
