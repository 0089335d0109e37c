/*
 * Checks that picked teams are told apart from teams the member really follows.
 */
import type { FollowItem } from '@/domain/social/followItem';

import { buildFollowInterestSubjects } from './interestSubjects';

const follow = (subjectKey: string, displayName: string): FollowItem => ({
  id: subjectKey,
  subjectType: 'team',
  subjectKey,
  displayName,
  avatarUrl: null,
  createdAt: '2026-12-01T00:00:00Z',
});

test('a chosen team counts as followed only if the member follows it, under any of its keys', () => {
  // Portugal is followed under the code it was picked by. Barcelona is followed under a UUID but
  // picked as "barcelona", and must still be recognized. Brazil has no follow, so it alone
  // remains.
  const subjects = buildFollowInterestSubjects({
    userFollows: [follow('PT', 'Portugal'), follow('7b0e7b3e-52f5-4d8f-9d3b-111111111111', 'Barcelona')],
    primaryTeam: { code: 'BR', label: 'Brazil' },
    followedTeams: [{ code: 'PT', label: 'Portugal' }],
    clubTeams: [{ code: 'barcelona', label: 'Barcelona' }],
  });
  expect(subjects.filter(({ isOnlyPicked }) => isOnlyPicked).map(({ displayName }) => displayName)).toEqual([
    'Brazil',
  ]);
});
