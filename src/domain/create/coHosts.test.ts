import { ANA_ID, BEN_ID } from '@dev/testing/session';

import {
  addCreateCoHostPerson,
  filterCreateCoHostCandidates,
  listedEventHostUserIds,
  resolveCreateCoHostPeople,
} from './coHosts';

const ana = { userId: ANA_ID, displayName: 'Ana' };

test('each host is listed once, and people without an id are left out', () => {
  expect(addCreateCoHostPerson([ana], { userId: BEN_ID, displayName: '@ana' })).toEqual([ana]);
  expect(addCreateCoHostPerson([ana], { userId: ' ', displayName: 'Bo' })).toEqual([ana]);
});

test('a person listed by name only isn’t suggested again, and isn’t recorded as a host', () => {
  const people = resolveCreateCoHostPeople({ coHosts: 'Ana, Bo' });
  const bo = { userId: BEN_ID, displayName: 'Robert', username: '@bo' };
  const cleo = { userId: ANA_ID, displayName: 'Cleo' };

  expect(filterCreateCoHostCandidates([bo, cleo], 'Ana, Bo')).toEqual([cleo]);
  expect(listedEventHostUserIds({ ownerUserId: BEN_ID, people })).toEqual([]);
  expect(listedEventHostUserIds({ ownerUserId: BEN_ID, people: [ana, ana, bo] })).toEqual([ANA_ID]);
});
