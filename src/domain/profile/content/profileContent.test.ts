import { syncI18nLocaleResources, t, translatorFor } from '@i18n/i18n';

import { buildSportsInterestCluster } from '@/domain/sports/preferences/sportInterests';

import { buildProfileShareOutcome } from '../display/profileShare';
import { buildPublicProfilePassportSections } from '../public/passportSections';
import { buildProfileEventsBundle } from './eventsBundle';
import { groupOwnEvents } from './ownEvents';
import { mapPulseClipRowToProfileMediaItem } from './profileMedia';
import { mapPublishedProfilePost } from './profilePosts';
import { mapPublicProfileClipToStory, sanitizePublicProfileClips } from './publicProfileClips';
import { buildProfileSceneHistoryStats } from './sceneHistory';

const TWO_DAYS_AGO = '2026-06-08T12:00:00Z';

beforeAll(() => jest.useFakeTimers({ now: new Date('2026-06-10T12:00:00Z') }));

test.each([
  [{}, 'video'],
  [{ is_highlight: true }, 'pulse_clip'],
  [{ is_highlight: true, metadata: { media_type: 'image' } }, 'photo'],
  [{ content_kind: 'story' }, undefined],
  [{ content_kind: 'story', expires_at: '2026-06-11T00:00:00Z' }, 'photo'],
  [{ media_url: 'asset:123' }, undefined],
  [{ media_url: null }, undefined],
])('a clip row that is two days old, with %j, is shown as %s', (change, type) => {
  const row = {
    id: 'c',
    content_kind: 'clip',
    media_url: 'https://m/1',
    thumbnail_url: 'https://m/2',
    created_at: TWO_DAYS_AGO,
  };
  expect(mapPulseClipRowToProfileMediaItem({ ...row, ...change })?.type).toBe(type);
});

test.each([
  [{}, true],
  [{ creator_id: 'ben' }, false],
  [{ moderation_status: 'pending' }, false],
  [{ hidden_by_owner: true }, false],
  [{ expires_at: TWO_DAYS_AGO }, false],
  [{ expires_at: 'soon' }, false],
])('a post with %j is on the profile: %s', (change, isShown) => {
  const row = {
    id: 'p',
    creator_id: 'ana',
    status: 'active',
    visibility: 'public',
    moderation_status: 'approved',
  };
  expect(mapPublishedProfilePost({ ...row, ...change }, 'ana') !== null).toBe(isShown);
});

test('public clips become stories, except those that have expired or can’t play', () => {
  const clips = sanitizePublicProfileClips([
    { clip_id: 'photo', image_url: 'https://m/1' },
    { clipId: 'live', mediaUrl: 'https://m/2', caption: 'Live from the roof' },
    { clipId: 'old', mediaUrl: 'https://m/3', createdAt: TWO_DAYS_AGO },
    { clipId: 'no-video', contentKind: 'clip', thumbnailUrl: 'https://m/4' },
    'junk',
  ]);

  expect(clips.map(mapPublicProfileClipToStory)).toMatchObject([
    { id: 'clip_photo', name: 'Scene', caption: undefined, subLabel: 'Photo moment', mediaType: 'image' },
    { id: 'clip_live', caption: 'Live from the roof', subLabel: 'Scene Clip', mediaType: 'video' },
  ]);
});

test('scene statistics merge similar categories and leave out zeros', () => {
  const categoryCounts = [
    { category: 'Comedy', count: 4 },
    { category: 'music', count: 2 },
    { category: 'concert', count: 3 },
  ];

  expect(
    buildProfileSceneHistoryStats({ eventsAttended: 1, categoryCounts }).map(
      ({ value, label }) => `${value} ${label}`,
    ),
  ).toEqual(['1 Event Attended', '5 Music Events', '4 Scene Events']);
});

test('a profile never shows internal values or unknown codes', () => {
  const sections = buildPublicProfilePassportSections(
    {
      visibility: { showInterests: true, showTribes: false },
      interestLabels: ['int-music', 'int-food', 'int_street_food', 'meta:x'],
      tribes: ['tribe-jazz-cats'],
      teams: ['BR', 'brazil', 'host:miami', 'ZZ9', 'arsenal'],
      sceneHistoryByCategory: [
        { category: 'food_drink', count: 2 },
        { category: 'watch_party', count: 1 },
      ],
    },
    t,
  );

  expect(Object.values(sections).map((chips) => chips.map(({ label }) => label))).toEqual([
    ['Music', 'Food', 'Street Food', 'Watch Party'],
    [],
    ['Brazil', 'Arsenal'],
  ]);
});

test('each reader sees a member’s interests in their own language, whatever the member’s language', async () => {
  await syncI18nLocaleResources('es');
  const profile = {
    visibility: { showInterests: true, showTribes: false },
    interestLabels: [buildSportsInterestCluster('basketball').label],
    tribes: [],
    teams: [],
    sceneHistoryByCategory: ['food_drink', 'watch_party'].map((category) => ({ category, count: 1 })),
  };
  const read = (language: 'en' | 'es') =>
    buildPublicProfilePassportSections(profile, translatorFor(language)).interests.map(({ label }) => label);
  expect([read('en'), read('es')]).toEqual([
    ['Basketball', 'Food Drink', 'Watch Party'],
    ['Básquetbol', 'Comida y bebida', 'Fiesta para ver el partido'],
  ]);
});

test('only a public profile can be shared', () => {
  const facts = { displayName: 'pref:x', username: '@Ana_R', userId: 'id', fanPulseTotal: 7 };

  expect(buildProfileShareOutcome({ ...facts, visibility: 'event_only' }).allowed).toBe(false);
  expect(buildProfileShareOutcome({ ...facts, visibility: 'public' })).toMatchObject({
    message: expect.stringMatching(
      /^Oravine member on Oravine\nFan Pulse 7 · Your city\nhttps:.*\/u\/ana_r$/,
    ),
  });
});

test('an event with an RSVP is upcoming until it ends or is cancelled, and a hosted event is listed until it ends', () => {
  const rows = [
    { id: 'all day long', starts_at: '2026-06-10T04:00:00Z', effective_ends_at: '2026-06-10T20:00:00Z' },
    {
      id: 'festival',
      starts_at: '2026-06-08T12:00:00Z',
      effective_ends_at: '2026-06-12T12:00:00Z',
      discovery_entity_kind: 'festival',
    },
    { id: 'called off', starts_at: '2026-06-11T12:00:00Z', status: 'cancelled', review_status: 'approved' },
    { id: 'over', starts_at: TWO_DAYS_AGO },
  ];
  const ids = rows.map(({ id }) => id);
  const events = new Map(rows.map((row) => [row.id, row]));
  const { created, upcoming, past } = groupOwnEvents(
    buildProfileEventsBundle('ana', { going: ids, owned: ids }, events),
  );

  expect(upcoming.map(({ id }) => id)).toEqual(['all day long', 'festival']);
  expect(created.map(({ id, statusLabel }) => `${id}: ${statusLabel}`)).toEqual([
    'all day long: create.statusBadge.created',
    'festival: create.statusBadge.created',
    'called off: create.statusBadge.cancelled',
  ]);
  expect(past.map(({ id }) => id)).toEqual(['over']);
});

test('an event’s times use its stored time zone, even if only a part of its city is named', () => {
  const row = {
    id: 'supper',
    starts_at: '2026-06-12T19:00:00Z',
    timezone: 'Europe/London',
    visibility: 'private',
    venue_name: 'Ana’s loft',
    neighborhood: 'Peckham',
    city_name: 'London',
  };
  expect(buildProfileEventsBundle('ana', { maybe: ['supper'] }, new Map([['supper', row]]))).toMatchObject({
    maybeEvents: [{ city: 'Peckham', timeZone: 'Europe/London' }],
  });
});
