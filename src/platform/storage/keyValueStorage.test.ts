import { device } from '@dev/testing/device';

import { COPY_PREFIXES, keyValueStorage } from './keyValueStorage';

test("on a full device, cached copies of backend data are deleted to make room for the member's own data", async () => {
  device.storageLimit = 200;
  await keyValueStorage.setItem('draft', 'A night out');
  await keyValueStorage.setItem(`${COPY_PREFIXES.feeds}miami`, 'x'.repeat(60));
  await keyValueStorage.setItem(`${COPY_PREFIXES.appData}miami`, 'x'.repeat(60));

  await keyValueStorage.setItem('lock', 'x'.repeat(60));
  expect([...device.storage.keys()]).toEqual(['draft', 'lock']);
  await expect(keyValueStorage.setItem('too long', 'x'.repeat(200))).rejects.toThrow('full');
  expect(device.storage.get('draft')).toBe('A night out');
});
