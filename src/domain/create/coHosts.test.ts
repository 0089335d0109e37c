import { ANA_ID, BEN_ID } from '@dev/testing/session';

import {
  addCreateCoHostPerson,
  filterCreateCoHostCandidates,
  listedEventHostUserIds,
  resolveCreateCoHostPeople,
} from './coHosts';

const ana = { userId: ANA_ID, displayName: 'Ana' };

test('nobody is listed twice, and nobody without an id', () => {
  expect(addCreateCoHostPerson([ana], { userId: BEN_ID, displayName: '@ana' })).toEqual([ana]);
  expect(addCreateCoHostPerson([ana], { userId: ' ', displayName: 'Bo' })).toEqual([ana]);
});

test('who is listed by name only is found, but hosts nothing', () => {
  const people = resolveCreateCoHostPeople({ coHosts: 'Ana, Bo' });
  const bo = { userId: BEN_ID, displayName: 'Robert', username: '@bo' };
  const cleo = { userId: ANA_ID, displayName: 'Cleo' };

  expect(filterCreateCoHostCandidates([bo, cleo], 'Ana, Bo')).toEqual([cleo]);
  expect(listedEventHostUserIds({ ownerUserId: BEN_ID, people })).toEqual([]);
  expect(listedEventHostUserIds({ ownerUserId: BEN_ID, people: [ana, ana, bo] })).toEqual([ANA_ID]);
});
