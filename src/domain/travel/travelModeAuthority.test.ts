import { retainLocalTravelModeAuthority } from './travelModeAuthority';

const on = (city: string, revision: number) => ({ isActive: true, city, revision });
const PENDING_OFF = { isActive: false, revision: 4, pendingOffRevision: 4, syncPending: true };

test.each([
  [
    'an older "on" cannot undo a turn-off',
    on('Miami', 4),
    PENDING_OFF,
    { isActive: false, pendingOffRevision: 4, syncStatus: 'pending' },
  ],
  ['a newer "on" can', on('Miami', 5), PENDING_OFF, { isActive: true, pendingOffRevision: undefined }],
  [
    'a remote "off" confirms it',
    { isActive: false, revision: 4 },
    PENDING_OFF,
    { pendingOffRevision: undefined, syncStatus: 'synced' },
  ],
  ['unsynced work stays', on('Miami', 9), { ...on('Toronto', 1), syncPending: true }, { city: 'Toronto' }],
  ['a higher revision wins', on('Miami', 2), on('Toronto', 1), { city: 'Miami' }],
  ['equal revisions stay local', on('Miami', 1), on('Toronto', 1), { city: 'Toronto' }],
])('%s', (_rule, remote, local, kept) => {
  expect(retainLocalTravelModeAuthority(remote, local)).toMatchObject(kept);
});
