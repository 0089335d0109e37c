/*
 * Checks the rules for suggestions by running the real functions on small inputs: eligibility and
 * reasons, merging, team suggestions and the ranking of a people search. `VIEWER` and `person`
 * give a baseline that is accepted as it stands, and most cases change only the fields that matter
 * to them.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import { rankPeopleSearchResults } from '@/domain/search/peopleSearch';

import { applySuggestedUserEligibility, filterSuggestedUsersByMarketRelevance } from './eligibility';
import { mergeSuggestedFollows } from './mergeSuggestions';
import { buildSuggestion, type SuggestedUser, type SuggestedUserViewerContext } from './suggestion';
import {
  buildLocalProTeamSuggestions,
  buildPreferredTeamSuggestions,
  suggestTeamsOfEvent,
  withFewLocalTeams,
} from './teamSuggestions';

/**
 * This viewer is in Miami, follows Brazil's team and hasn't opted in to contacts, which decides
 * the cases about cities, teams and contacts below.
 */
const VIEWER: SuggestedUserViewerContext = {
  viewerUserId: 'me',
  viewerBackendCityKey: 'miami',
  viewerCityName: 'Miami',
  viewerTeamCodes: new Set(['BR']),
  travelModeDiscoveryActive: false,
  viewerPersona: 'member',
  contactsOptedIn: false,
  followedUserIds: new Set(['followed']),
  blockedUserIds: new Set(),
};

/**
 * The defaults pass every check for `VIEWER`: the member is local, and 50 points are above the 40
 * that an ordinary reason needs.
 */
function person(overrides: Partial<SuggestedUser> = {}): SuggestedUser {
  return {
    userId: 'ana',
    displayName: 'Ana',
    username: null,
    avatarUrl: null,
    city: 'Miami',
    primaryTeam: null,
    isVerified: false,
    isFollowing: false,
    reason: 'Fan near you',
    score: 50,
    ...overrides,
  };
}

test.each<[Partial<SuggestedUser>, string | undefined]>([
  [{}, 'Active in Miami'],
  [{ reason: 'Fan you may know' }, 'Popular in Miami'],
  [{ score: 30 }, undefined],
  [{ city: 'Toronto' }, undefined],
  [{ city: 'Toronto', reason: 'Going to the same event', score: 15 }, 'Going to the same event'],
  [{ city: 'Toronto', reason: 'Going to the same event', score: 14 }, undefined],
  [{ city: 'Toronto', reason: 'Also follows BR', score: 40 }, 'Also follows Brazil'],
  [{ reason: 'Also follows France' }, undefined],
  [{ reason: 'In your contacts' }, undefined],
  [{ userId: 'followed' }, undefined],
  [{ username: 'beta_tester' }, undefined],
])('the reason to suggest a person with %j is: %s', (traits, reason) => {
  // A rejected person leaves an empty list, so `?.` gives undefined, the expected value of those
  // cases.
  expect(applySuggestedUserEligibility([person(traits)], VIEWER)[0]?.reason).toBe(reason);
});

test('the list has one entity after every two people, and each kind of entity is included', () => {
  // All four have the name Ana and still stay in the list, because people are identified by id and
  // not by name.
  const people = ['a', 'b', 'c', 'd'].map((userId) => person({ userId }));
  const entity = (kind: 'venue' | 'organizer', displayName: string, score: number) =>
    buildSuggestion(kind, displayName, { displayName, score, reason: '' });
  // ` LOFT` equals `Loft` once trimmed and in lower case, so only the first of the two remains.
  const entities = [
    entity('venue', 'Loft', 9),
    entity('venue', ' LOFT', 8),
    entity('venue', 'Pier', 7),
    entity('organizer', 'Crew', 1),
  ];
  const keys = (limit: number) =>
    mergeSuggestedFollows(people, entities, limit).map(({ subjectKey }) => subjectKey);

  // The first six would end with Pier and lack an organizer. Venues have two places and need only
  // one, so Crew replaces Pier, the last venue. With a limit of 12 all seven items fit and nothing
  // is replaced.
  expect(keys(6)).toEqual(['a', 'b', 'Loft', 'c', 'd', 'Crew']);
  expect(keys(12)).toEqual(['a', 'b', 'Loft', 'c', 'd', 'Pier', 'Crew']);
});

test.each([
  ['Inter Miami vs. Orlando City', ['local:miami:inter-miami']],
  ['Celtics @ Miami Heat: Game 3', ['local:miami:miami-heat']],
  ['Brazil vs Orlando City', ['BR']],
  ['Morning run', []],
])('the teams suggested for "%s" are %j', (title, keys) => {
  // The category, tags and city are the same in every case, so only the title decides. For this
  // Miami event, Orlando City and the Celtics aren't suggested, while Brazil is, by its code.
  const event = buildEvent({ title, category: 'sports', tags: [], cityKey: 'miami' });
  expect(suggestTeamsOfEvent(event, 0, new Set()).map(({ subjectKey }) => subjectKey)).toEqual(keys);
});

test('the city’s teams are suggested for its whole metro, except those already followed', () => {
  const first = (followed: string[]) => buildLocalProTeamSuggestions(' Brooklyn ', new Set(followed))[0];
  expect(first([])).toMatchObject({ displayName: 'New York Giants', score: 120 });
  // The id of the first result is passed back as followed, so the next team moves up with the same
  // score. The set holds whole ids, not subject keys.
  expect(first([first([])?.id ?? ''])).toMatchObject({ displayName: 'New York Jets', score: 120 });
});

test('one suggestion in eight may be a team of the city, but none if the member’s own teams are suggested', () => {
  const local = buildLocalProTeamSuggestions('miami', new Set());
  const own = buildPreferredTeamSuggestions(
    { nationalTeams: [{ code: 'BR', label: 'Brazil' }], clubTeams: [], americanFootballFavoriteIds: [] },
    new Set(),
    'miami',
  );
  // A limit of 16 allows 16 / 8 = 2 local teams.
  expect(withFewLocalTeams(local, 16)).toEqual(local.slice(0, 2));
  // One own team is enough to remove all local teams, although the limit would leave room for two.
  expect(withFewLocalTeams([...own, ...local], 16)).toEqual(own);
});

test('a search for people ranks an exact username, an exact name, the start of a word and the middle of a word in this order', () => {
  // Listed from the worst match to the best, so the expected result is the exact reverse. The
  // first person matches neither by name nor by username but still stays in the result, at the
  // end.
  const found = [
    person({ displayName: 'Found by city' }),
    person({ displayName: 'Mariana' }),
    person({ displayName: 'Luz Ánaya' }),
    person({ displayName: 'Ana' }),
    person({ displayName: 'Handle', username: 'ana' }),
  ];
  // The query also shows that leading `@` signs are ignored and that `ana` finds `Ánaya` despite
  // the accent. The limit equals the number of people, so none is cut off.
  const ranked = rankPeopleSearchResults(found, '@@ana', { includeInternalAccounts: false, limit: 5 });
  expect(ranked).toEqual([...found].reverse());
});

test('if nothing is known about the viewer, a person with a low score is suggested only for a reason such as mutual follows', () => {
  // The scores lie at the thresholds: 15 is just enough for mutual follows, while an ordinary
  // reason fails at 39 and passes at 40. The last person has the highest score but is already
  // followed.
  const users = [
    person({ userId: 'mutual', score: 15, reason: '2 mutual follows' }),
    person({ userId: 'stranger', score: 39, reason: 'Fan you may know' }),
    person({ userId: 'popular', score: 40, reason: 'Fan you may know' }),
    person({ userId: 'followed', score: 90, isFollowing: true }),
  ];
  expect(filterSuggestedUsersByMarketRelevance(users).map(({ userId }) => userId)).toEqual([
    'popular',
    'mutual',
  ]);
});
