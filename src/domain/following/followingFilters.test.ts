import { buildEvent } from '@dev/testing/fixtures/events';

import { applyFollowingFilters } from './followingFilters';
import { toFollowingItem } from './followingItem';

test.each([
  ['USA', 'usa watch party', true],
  ['USA', 'Final (USA)', true],
  ['USA', 'Usain tribute', false],
  ['US', 'US watch party', false],
  ['A+B', 'A+B derby', true],
  ['A+B', 'AAB derby', false],
])('the team code %s in "%s" counts: %s', (code, title, isKept) => {
  const items = [toFollowingItem(buildEvent({ title }))];
  expect(applyFollowingFilters(items, { filter: 'teams', teamCodes: [code] })).toEqual(isKept ? items : []);
});
