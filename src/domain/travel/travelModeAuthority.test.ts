import { retainLocalTravelModeAuthority } from './travelModeAuthority';

const on = (city: string, revision: number) => ({ isActive: true, city, revision });
const PENDING_OFF = { isActive: false, revision: 4, pendingOffRevision: 4, syncPending: true };

test.each([
  [
    'an older trip from the backend can’t undo turning the mode off',
    on('Miami', 4),
    PENDING_OFF,
    { isActive: false, pendingOffRevision: 4, syncStatus: 'pending' },
  ],
  [
    'a newer trip from the backend turns the mode on again',
    on('Miami', 5),
    PENDING_OFF,
    { isActive: true, pendingOffRevision: undefined },
  ],
  [
    'the backend confirms that the mode is off',
    { isActive: false, revision: 4 },
    PENDING_OFF,
    { pendingOffRevision: undefined, syncStatus: 'synced' },
  ],
  [
    'changes that aren’t synced yet are kept',
    on('Miami', 9),
    { ...on('Toronto', 1), syncPending: true },
    { city: 'Toronto' },
  ],
  ['the trip with the higher revision is used', on('Miami', 2), on('Toronto', 1), { city: 'Miami' }],
  [
    'if the revisions are equal, the trip on the device is used',
    on('Miami', 1),
    on('Toronto', 1),
    { city: 'Toronto' },
  ],
  [
    'a trip that the device has ended because of its wrong clock comes back',
    on('Miami', 1),
    { isActive: false, revision: 1 },
    { city: 'Miami' },
  ],
])('%s', (_rule, remote, local, kept) => {
  expect(retainLocalTravelModeAuthority(remote, local)).toMatchObject(kept);
});
