/*
 * Follows video moments from the stored row to the rails and the ranking. The tests start from one
 * row that passes the checks and change a few fields, so a different result can be traced to the
 * change. Rows go through the real `resolveVideoMomentDisplay`, so the rails and the ranking
 * receive moments as the app builds them.
 */
import { inMinutes } from '@dev/testing/fixtures/pulse';
import { initI18n } from '@i18n/i18n';

import { buildUserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';
import type { FanPassportRankingInput } from '@/domain/sports/preferences/resolveTeamPreferences';

import { buildVideoMomentSections } from './momentRails';
import { isPulseNearbyVideoMoment, rankPulseVideoMomentsByPassport } from './momentRanking';
import { resolveVideoMomentDisplay, type VideoMomentRow } from './videoMoment';

const OFFICIAL = { is_embeddable: true, channel_id: 'UCpcTrCXblq78GZrTUTLWeBw' };
/**
 * Has a channel title but no channel id, so the video can be played but isn't official.
 */
const UNOFFICIAL = { is_embeddable: true, channel_title: 'FIFA' };

/**
 * The thumbnail's address contains the same id as `external_id`. A test that changes only one of
 * them creates a mismatch.
 */
const ROW: VideoMomentRow = {
  id: 'moment',
  source_type: 'official_youtube',
  provider: 'youtube',
  external_id: 'aaaaaaaaaaa',
  title: 'World Cup goals',
  thumbnail_url: 'https://img.example/vi/aaaaaaaaaaa/0.jpg',
  city_key: 'nyc-new-jersey',
  team_home: 'Japan',
  team_away: 'Canada',
  rights_status: 'official_embed',
  moderation_status: 'approved',
  score: 1,
  metadata: OFFICIAL,
  created_at: inMinutes(-60),
  updated_at: inMinutes(-60),
  created_by: null,
  description: null,
  embed_url: null,
  playback_url: null,
  source_url: null,
  source_name: null,
  event_id: null,
  match_id: null,
  place_id: null,
  team_ids: null,
  starts_at: null,
  expires_at: null,
};

/**
 * A hidden row adds nothing to the list, so the number of moments shows how many rows were
 * accepted.
 */
const momentsOf = (...changes: Partial<VideoMomentRow>[]) =>
  changes.flatMap((change) => resolveVideoMomentDisplay({ ...ROW, ...change }) ?? []);

beforeAll(() => initI18n('en'));

test.each<[string, Partial<VideoMomentRow>]>([
  ['cannot be embedded', { metadata: {} }],
  ['is gone', { metadata: { ...OFFICIAL, is_available: false } }],
  ['has another video’s picture', { external_id: 'bbbbbbbbbbb' }],
  ['is about something else', { title: 'Cooking pasta' }],
  ['is a broadcast', { title: 'World Cup watchalong' }],
  ['awaits review', { moderation_status: 'pending' }],
])('a video that %s is not shown', (_, change) => {
  // The unchanged row goes along as a control. A length of 1 means that it was accepted and the
  // changed one wasn't; if the base row itself became invalid, the length would be 0 and the test
  // would fail.
  expect(momentsOf({}, change)).toHaveLength(1);
});

test('only an official video is an official highlight or a goal reaction', () => {
  // Both rows have the same YouTube id and differ in the moment's id and the channel, so only the
  // channel can separate their rails.
  const rails = buildVideoMomentSections(momentsOf({ id: 'official' }, { id: 'fan', metadata: UNOFFICIAL }));
  const railsOf = (momentId: string) =>
    rails.filter(({ moments }) => moments.some(({ id }) => id === momentId)).map(({ id }) => id);

  expect(railsOf('official')).toEqual(['official_highlights', 'goal_reactions']);
  expect(railsOf('fan')).toEqual(['fan_reactions_near_you', 'trending_clips']);
});

// The first case has the right city key and still isn't near, so the key alone isn't enough for an
// official video. A stadium in the title helps only if the row's city fits, as the Miami case
// shows. An event or an unofficial channel is enough with the same city key.
test.each<[Partial<VideoMomentRow>, boolean]>([
  [{}, false],
  [{ title: 'World Cup goals at MetLife' }, true],
  [{ title: 'World Cup goals at MetLife', city_key: 'miami' }, false],
  [{ event_id: 'final' }, true],
  [{ metadata: UNOFFICIAL }, true],
])('a video with %j counts as near New York: %s', (change, isNearby) => {
  const anchor = { cityKey: 'nyc-new-jersey' };
  // Comparing with a list of one also proves that the row was accepted; a hidden row would give an
  // empty list.
  expect(momentsOf(change).map((moment) => isPulseNearbyVideoMoment(moment, anchor))).toEqual([isNearby]);
});

test('a video of the member’s own team comes before one with a better score', () => {
  // The moment `own` keeps the base score of 1 against 20, so only the team preference can put it
  // first. The row has the name "Brazil" while the preference has the code `br`, so the ranking
  // must match the two.
  const moments = momentsOf({ id: 'other', score: 20 }, { id: 'own', team_home: 'Brazil' });
  const fanPassportRanking: FanPassportRankingInput = {
    primaryNationalTeamCode: 'br',
    followedNationalTeamCodes: [],
    primaryClubTeamCode: null,
    followedClubTeamCodes: [],
    globalMatchAlertsEnabled: false,
    source: 'profile',
  };
  const weights = { ...buildUserDiscoveryWeights(), hasPreferences: true, fanPassportRanking };
  expect(rankPulseVideoMomentsByPassport(moments, weights).map(({ id }) => id)).toEqual(['own', 'other']);
});
