import { ANA_ID, BEN_ID } from '@dev/testing/session';

import {
  addCreateCoHostPerson,
  filterCreateCoHostCandidates,
  listedEventHostUserIds,
  resolveCreateCoHostPeople,
} from './coHosts';

const ana = { userId: ANA_ID, displayName: 'Ana' };

test('a person isn’t added as a co-host if their name is already listed or if they have no id', () => {
  expect(addCreateCoHostPerson([ana], { userId: BEN_ID, displayName: '@ana' })).toEqual([ana]);
  expect(addCreateCoHostPerson([ana], { userId: ' ', displayName: 'Bo' })).toEqual([ana]);
});

test('a listed co-host isn’t suggested again, and each co-host with an id is recorded once, except the owner', () => {
  const people = resolveCreateCoHostPeople({ coHosts: 'Ana, Bo' });
  const bo = { userId: BEN_ID, displayName: 'Robert', username: '@bo' };
  const cleo = { userId: ANA_ID, displayName: 'Cleo' };

  expect(filterCreateCoHostCandidates([bo, cleo], 'Ana, Bo')).toEqual([cleo]);
  expect(listedEventHostUserIds({ ownerUserId: BEN_ID, people })).toEqual([]);
  expect(listedEventHostUserIds({ ownerUserId: BEN_ID, people: [ana, ana, bo] })).toEqual([ANA_ID]);
});
