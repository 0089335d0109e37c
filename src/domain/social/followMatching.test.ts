import { buildEvent } from '@dev/testing/fixtures/events';

import type { FollowSubject, FollowSubjectType } from './followItem';
import { eventMatchesFollow, findMatchingFollow } from './followMatching';

const follow = (
  subjectType: FollowSubjectType,
  subjectKey: string,
  displayName = subjectKey,
): FollowSubject => ({
  subjectType,
  subjectKey,
  displayName,
});

test.each([
  ['a venue by its place', follow('venue', 'place-1'), { watchPlaceId: 'place-1' }, true],
  ['a member as creator', follow('user', 'ana'), { sourcePayload: { created_by: ' ana ' } }, true],
  ['a team by its name', follow('team', 'CA'), { description: 'Canada kicks off' }, true],
  ['a team code as a tag', follow('team', 'CA'), { tags: ['ca'] }, true],
  ['a team code inside a word', follow('team', 'CA'), { title: 'Candlelight' }, false],
  [
    'an artist in the line-up',
    follow('artist', 'a1', 'Beyoncé!'),
    { sourcePayload: { lineup: ['BEYONCE'] } },
    true,
  ],
  ['an artist only in the title', follow('artist', 'a1', 'Queen'), { title: 'Queen' }, false],
  ['an artist whose name has no letters', follow('artist', 'a1', '!!!'), { tags: ['artist:???'] }, false],
])('%s: the follow %j matches an event with %j: %s', (_, subject, event, matches) => {
  expect(eventMatchesFollow(buildEvent(event), subject)).toBe(matches);
});

test('an event that matches a followed artist and venue is shown under the artist', () => {
  const artist = follow('artist', 'a1');
  const event = buildEvent({ watchPlaceId: 'place-1', creditedArtistIds: ['a1'] });
  expect(findMatchingFollow(event, [follow('venue', 'place-1'), artist])).toBe(artist);
});
