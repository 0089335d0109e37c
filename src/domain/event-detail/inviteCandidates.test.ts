/*
 * Checks filtering, removal of duplicates and section order together.
 */
import { buildInviteCandidateSections, type InviteReason } from './inviteCandidates';

const person = (userId: string, reason: InviteReason, displayName = 'Robin Vale') => ({
  userId,
  displayName,
  reason,
});

test('each person is offered once with their strongest reason, unless they can’t be invited', () => {
  const sections = buildInviteCandidateSections(
    [
      person('ana', 'following'),
      person('bo', 'previously_invited'),
      person('bo', 'follower'),
      person('cy', 'mutual'),
      person('me', 'search'),
      person('blocked', 'mutual'),
      person('nameless', 'search', 'Oravine member'),
    ],
    { viewerUserId: 'me', blockedUserIds: new Set(['blocked']) },
  );
  // Bo appears under followers because rank 2 beats rank 4. Cy comes before Ana, since mutual
  // outranks following within the same section. The search section is missing because both of its
  // people were filtered out.
  expect(sections.map(({ section, data }) => [section, ...data.map(({ userId }) => userId)])).toEqual([
    ['following', 'cy', 'ana'],
    ['followers', 'bo'],
  ]);
});
