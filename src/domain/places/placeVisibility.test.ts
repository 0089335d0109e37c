import { isLaunchMapVisibleWatchPlace } from './placeVisibility';

test.each([
  [{}, false],
  [{ verification_level: 2 }, true],
  [{ source_name: 'Ticketmaster Discovery API' }, true],
  [{ verification: 'community_confirmed' }, true],
  [{ verification_level: 3, submission_status: 'pending_review' }, false],
])('a place with %j is on the launch map: %s', (fields, isVisible) => {
  expect(isLaunchMapVisibleWatchPlace({ submission_status: 'active', ...fields })).toBe(isVisible);
});
