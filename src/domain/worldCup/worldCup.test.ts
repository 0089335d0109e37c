import { buildEvent, FIXTURE_NOW } from '@dev/testing/fixtures/events';
import { buildPlace } from '@dev/testing/fixtures/places';

import { DEFAULT_WORLD_CUP_WATCH_PREFERENCES } from '@/domain/sports/preferences/watchPreferences';

import {
  eventToWorldCupEventCard,
  resolveWorldCupDisplayTitle,
  watchPlaceToWorldCupPlaceCard,
} from './buildCards';
import { sortWorldCupCardsByTeamPreference } from './cardRanking';
import { buildCountryHubCards, filterCountryHubBrowseCards } from './countryHubs';
import { collectFanGatherings } from './fanGatherings';
import type { WorldCupHubCacheRow } from './hubCacheRow';
import { buildWorldCupModeFeed, type WorldCupHub } from './modeFeed';
import { getUserTeamPreferences } from './teamPreferences';
import {
  getWorldCupMatchById,
  moveWorldCupMatches,
  resolveWorldCupMatchStatus,
  worldCupMatches2026,
} from './tournament/matches';
import { collectWhereToWatch } from './whereToWatch';
import { resolveWorldCupCardNavigation } from './worldCupCard';

beforeAll(() => jest.useFakeTimers({ now: FIXTURE_NOW }));

const CITY = 'nyc-new-jersey';
const NEXT_WEEK = Date.parse('2026-06-18T19:00:00Z');
const id = (number: number) => `11111111-1111-4111-8111-${String(number).padStart(12, '0')}`;

function buildParty(number: number, title: string, overrides: Parameters<typeof buildEvent>[0] = {}) {
  return buildEvent({
    id: id(number),
    title,
    category: 'watch_party',
    sourcePayload: { is_world_cup_event: true, event_category: 'watch_party' },
    ...overrides,
  });
}

function buildRow(overrides: Partial<WorldCupHubCacheRow>): WorldCupHubCacheRow {
  const empty = {
    cityKey: null,
    matchId: null,
    teamCode: null,
    placeId: null,
    eventId: null,
    subtitle: null,
  };
  const facts = { title: null, score: null, reason: null, energyLabel: null, rank: null, adminBoost: null };
  return { id: 'row', section: 'country_hub', ...empty, ...facts, ...overrides };
}

const brazil = buildParty(1, 'Brazil watch party downtown', { goingCount: 5 });
const mexico = buildParty(2, 'Mexico v South Africa on the big screen', {
  goingCount: 60,
  sourcePayload: { match_id: 'wc2026-001', event_category: 'watch_party' },
});
const tomorrow = buildParty(3, 'Argentina watch party', {
  startTime: '2026-06-13T00:00:00.000Z',
  endTime: '2026-06-13T03:00:00.000Z',
});
const bar = buildPlace({ id: id(9), name: 'Blue Anchor', verification: 'verified' });
const hub: WorldCupHub = {
  matches: worldCupMatches2026,
  events: [brazil, mexico, tomorrow],
  places: [bar],
  candidates: [],
  hubCacheRows: [],
  socialSignals: new Map(),
};

test.each([
  ['Watch Party', 'watch_party', 'Brazil watch party at Copper Room'],
  ['World Cup 2026: Fan Zone', 'fan_zone', 'Public viewing spot: Copper Room'],
  ['World Cup 2026: Samba on the pier', 'sports', 'Samba on the pier'],
])('a party named "%s" gets a title that describes it', (title, category, expected) => {
  const event = buildEvent({ title, category, tags: ['Brazil'] });
  expect(resolveWorldCupDisplayTitle(event)).toBe(expected);
});

test('a card opens only pages that exist', () => {
  expect(resolveWorldCupCardNavigation({ route: { type: 'event', eventId: brazil.id } })).toEqual({
    pathname: '/event/[id]',
    params: { id: brazil.id },
  });
  expect(eventToWorldCupEventCard(brazil)?.route).toEqual({ type: 'event', eventId: brazil.id });
  expect(eventToWorldCupEventCard(buildParty(4, 'Brazil', { id: 'demo-1' }))).toBeNull();
  expect(resolveWorldCupCardNavigation({ route: { type: 'match', matchId: 'wc2026-999' } })).toBeNull();
  const scene = { type: 'team_scene', teamId: ' br ', cityKey: ' Miami ' } as const;
  expect(resolveWorldCupCardNavigation({ route: scene })).toMatchObject({
    params: { code: 'BR', cityKey: 'miami' },
  });

  const candidate = buildPlace({ id: 'candidate-1', cityKey: 'la-jolla', cityName: 'La Jolla' });
  const ofCandidate = watchPlaceToWorldCupPlaceCard(candidate, [], { relaxed: true });
  expect(ofCandidate?.route).toEqual({ type: 'city_pulse', cityKey: 'san-diego' });
});

test('a live party of a followed team comes before a later party of the primary team', () => {
  const live = buildParty(5, 'Mexico fans are on', { status: 'live_now' });
  const cards = [tomorrow, brazil, live].flatMap((event) => eventToWorldCupEventCard(event) ?? []);
  const sorted = sortWorldCupCardsByTeamPreference(cards, {
    primaryTeamCode: 'BR',
    followedTeamCodes: ['MX'],
  });
  expect(sorted.map(({ rankingReason }) => rankingReason)).toEqual([
    'followed_team',
    'primary_team',
    'nearby_real_event',
  ]);
});

test.each([
  ['fc-dallas', 'Brazil fans in Dallas', 'nearby_real_event'],
  ['fc-dallas', 'FC Dallas fans watch Brazil', 'primary_club_team'],
  ['fc-juarez', 'Brazil at the Juárez fan club', 'primary_club_team'],
  ['nice', 'Brazil on Venice Beach', 'nearby_real_event'],
])('to a fan of %s, the party "%s" is shown with the reason "%s"', (primaryClubTeamCode, title, reason) => {
  const card = eventToWorldCupEventCard(buildParty(6, title));
  const sorted = sortWorldCupCardsByTeamPreference(card ? [card] : [], { primaryClubTeamCode });
  expect(sorted.map(({ rankingReason }) => rankingReason)).toEqual([reason]);
});

test('a match is live for two hours from its kickoff', () => {
  const match = getWorldCupMatchById('wc2026-001');
  if (!match) throw new Error('no opening match');
  const at = (time: string) => resolveWorldCupMatchStatus(match, new Date(`2026-06-11T${time}:00Z`));
  expect([at('12:00'), at('18:59'), at('19:00'), at('21:00'), at('21:01')]).toEqual([
    'upcoming',
    'upcoming',
    'live',
    'live',
    'final',
  ]);
});

test('every team has a hub, the member’s teams come first, and "nearby" shows the teams with events or verified places', () => {
  const verified = buildRow({ teamCode: 'JP', placeId: id(9), title: 'Sake House' });
  const unbacked = buildRow({ teamCode: 'KR', title: 'Seoul Brothers' });
  const cards = buildCountryHubCards({
    events: hub.events,
    hubCacheRows: [verified, unbacked],
    preferences: { primaryTeamCode: 'FR' },
    cityKey: CITY,
  });
  expect(cards).toHaveLength(48);
  expect(cards[0]).toMatchObject({ teamCode: 'FR', isBacked: false, subtitle: 'Explore France fan scenes' });
  const nearby = filterCountryHubBrowseCards(cards, 'nearby');
  expect(Object.fromEntries(nearby.map(({ teamCode, subtitle }) => [teamCode, subtitle]))).toEqual({
    MX: '1 watch party near you · Top: Copper Room',
    ZA: '1 watch party near you · Top: Copper Room',
    BR: '1 watch party near you · Top: Copper Room',
    AR: '1 watch party near you · Top: Copper Room',
    JP: 'Verified spot · Sake House',
  });
});

test('a tab without its own parties shows the next best places, with a banner', () => {
  const suggested = {
    id: 'suggested',
    venueName: 'Away End',
    address: '12 Pier Road, New York',
    cityName: 'New York',
    cityKey: CITY,
    lat: null,
    lng: null,
    venueType: 'sports_bar',
    caption: 'Two floors of screens.',
  };
  const input = {
    events: [tomorrow],
    places: [bar],
    candidates: [suggested],
    preferences: { followedTeamCodes: ['AR'] },
    cityKey: CITY,
  };
  const listTab = collectWhereToWatch(input);
  const tonight = listTab('tonight');
  expect(tonight.items).toMatchObject([
    { title: 'Away End', subtitle: suggested.address, card: { reasonText: suggested.caption } },
    { title: 'Blue Anchor' },
  ]);
  expect(tonight.fallbackBanner?.title).toBe('No watch parties tonight');
  expect(listTab('upcoming')).toMatchObject({ items: [{ title: tomorrow.title }], fallbackBanner: null });
  expect(listTab('my_teams')).toMatchObject({
    items: [{ rankingReason: 'followed_team' }],
    fallbackBanner: null,
  });

  const elsewhere = collectWhereToWatch({ ...input, cityKey: 'miami' })('nearby');
  expect(elsewhere.items.map(({ rankingReason }) => rankingReason)).toEqual(['global_trending']);
  expect(collectWhereToWatch({ events: [], preferences: {}, cityKey: CITY })('for_you').items).toEqual([]);
});

test('gatherings of the member’s teams come first, and two teams at one party keep separate hubs', () => {
  const listTab = collectFanGatherings({
    events: hub.events,
    places: [bar],
    hubCacheRows: [],
    preferences: { primaryTeamCode: 'BR' },
    cityKey: CITY,
  });
  expect(listTab('for_you').items.slice(0, 2)).toMatchObject([
    { sourceType: 'event', teamCode: 'BR' },
    { sourceType: 'country_hub', teamCode: 'BR' },
  ]);
  expect(listTab('countries').items.filter(({ isVerified }) => isVerified)).toHaveLength(4);
});

test('the feed shows the events of its city, and news about the member’s team', () => {
  const alert = buildRow({ section: 'hero_alert', teamCode: 'BR', title: 'Samba band at Pier 17 from noon' });
  const hubCacheRows = [alert, buildRow({ section: 'hero_alert', teamCode: 'JP', title: 'Not for them' })];
  const build = (matches = hub.matches) =>
    buildWorldCupModeFeed({
      hub: { ...hub, hubCacheRows, matches },
      preferences: { primaryTeamCode: 'BR' },
      cityKey: CITY,
      cityName: 'New York',
    });
  const feed = build();
  expect(feed.matches).toMatchObject([{ id: 'wc2026-001', watchPartyCount: 1, matchStatus: 'upcoming' }, {}]);
  expect(feed.summary.counts).toMatchObject({
    watchPartiesTonight: 2,
    liveNowCount: 0,
    supporterSceneCount: 4,
  });
  expect(feed.summary.personalizedLiveBullets).toEqual([
    'Brazil fans have 1 gathering near New York · Copper Room',
    'Samba band at Pier 17 from noon',
    'Mexico plays tonight — 2 watch parties near you',
    expect.stringMatching(/public viewing spots? near New York/),
  ]);
  const nextWeek = moveWorldCupMatches(new Map(hub.matches.map((match) => [match.id, NEXT_WEEK])));
  expect(build(nextWeek).summary.personalizedLiveBullets.join()).not.toContain('tonight');
  expect(feed.sections.hottest_scenes.map(({ title }) => title)).toEqual([
    brazil.title,
    mexico.title,
    tomorrow.title,
  ]);
  expect(feed.sections.official_fan_zones.length).toBe(feed.summary.counts.officialFanZoneCount);
  const pictures = feed.sections.official_fan_zones.map(({ fallbackImageKey }) => fallbackImageKey);
  expect(new Set(pictures).size).toBe(pictures.length);
});

test.each([
  ['2026-07-06T03:00:00Z', 1],
  ['2026-07-06T05:00:00Z', 0],
])('a fan zone is listed until its last day is over: at %s, Miami has %i', (now, count) => {
  const feed = buildWorldCupModeFeed({
    hub,
    preferences: {},
    cityKey: 'miami',
    cityName: 'Miami',
    now: new Date(now),
  });
  expect(feed.sections.official_fan_zones).toHaveLength(count);
});

test('teams come from the profile, then from follows, then from onboarding', () => {
  const [a, b, c] = ['AR', 'BR', 'CA'].map((code) => ({ code, label: code }));
  const worldCupTeams = { modeEnabled: true, primaryTeam: a, followedTeams: [] };
  const onboarding = { primaryTeam: b, followedTeams: [b, c].flatMap((team) => team ?? []) };
  const codes = (teams: ReturnType<typeof getUserTeamPreferences>) =>
    teams.nationalTeams.map(({ code }) => code);

  const merged = getUserTeamPreferences({
    profile: { worldCupTeams: { ...worldCupTeams, preferences: DEFAULT_WORLD_CUP_WATCH_PREFERENCES } },
    onboarding,
  });
  expect(codes(merged)).toEqual(['AR', 'BR', 'CA']);
  const follows = [{ subjectType: 'team', subjectKey: 'BR' } as const];
  expect(getUserTeamPreferences({ follows, onboarding: { primaryTeam: b } })).toMatchObject({
    primaryTeam: undefined,
    followedTeams: [{ code: 'BR' }],
  });
});
