/*
 * Checks the tab filters and the text searches on items built by the real toFollowingItem, so the
 * matching of follows is covered too. The cases concentrate on edges: several follows matching one
 * event, short team codes, and translated names.
 */
import { buildEvent } from '@dev/testing/fixtures/events';
import { initI18n } from '@i18n/i18n';

import { matchesDirectorySearch } from '@/domain/social/followDirectory';

import { applyFollowingFilters, searchFollowingItems } from './followingFilters';
import { toFollowingItem } from './followingItem';

const VENUE = { subjectType: 'venue', subjectKey: 'place-1', displayName: 'Lantern' } as const;
const MEMBER = { subjectType: 'user', subjectKey: 'ana', displayName: 'Ana' } as const;
const ARTIST = { subjectType: 'artist', subjectKey: 'a1', displayName: 'Odessa' } as const;

test.each([
  ['a followed artist at a followed venue', [ARTIST, VENUE], true],
  ['a followed member at another venue', [MEMBER], false],
])('an event by %s is listed under events at followed venues: %s', (_, follows, isKept) => {
  // One event that matches all three follows: the venue by its place id, the artist by the credit
  // and the member as its creator.
  const event = buildEvent({
    watchPlaceId: 'place-1',
    creditedArtistIds: ['a1'],
    sourcePayload: { created_by: 'ana' },
  });
  // With both follows the venue still counts, although the artist may be the one shown. With only
  // the member, some follow matches, so the rule that puts unmatched events under venues does not
  // apply.
  const items = [toFollowingItem(event, follows)];
  expect(applyFollowingFilters(items, { filter: 'venues' })).toEqual(isKept ? items : []);
});

test.each([
  ['USA', 'usa watch party', true],
  ['USA', 'Final (USA)', true],
  ['USA', 'Usain tribute', false],
  ['US', 'US watch party', false],
  ['A+B', 'A+B derby', true],
  ['A+B', 'AAB derby', false],
])('for a follower of the team %s, the event "%s" is listed under teams: %s', (code, title, isKept) => {
  // No follows are passed, so only the team code can bring the event under teams. "Usain" fails
  // because a letter follows the code, "US" is too short, and "AAB" would match if the plus sign
  // were read as a pattern.
  const items = [toFollowingItem(buildEvent({ title }))];
  expect(applyFollowingFilters(items, { filter: 'teams', teamCodes: [code] })).toEqual(isKept ? items : []);
});

test('a national team is found by its English name and by its translated name', async () => {
  const team = { subjectType: 'team', subjectKey: 'BR', displayName: 'Brazil' } as const;
  const items = [toFollowingItem(buildEvent({ title: 'Watch party', tags: ['br'] }), [team])];
  // Portuguese makes "Brasil" the translated name, while the stored name stays "Brazil".
  await initI18n('pt');
  for (const [query, isFound] of [
    ['brazil', true],
    ['Brasil', true],
    ['México', false],
  ] as const) {
    // The plain search, the combined filter and the follow directory must agree on every query.
    expect(searchFollowingItems(items, query)).toHaveLength(isFound ? 1 : 0);
    expect(applyFollowingFilters(items, { filter: 'all', searchQuery: query })).toHaveLength(isFound ? 1 : 0);
    expect(matchesDirectorySearch(team, query)).toBe(isFound);
  }
  // Initializes again without a language, so that Portuguese does not stay active for later tests.
  await initI18n();
});
