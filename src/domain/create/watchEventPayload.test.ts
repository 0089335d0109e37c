import { ANA_ID, BEN_ID } from '@dev/testing/session';

import type { CreateDraft } from './createDraft';
import { buildInitialDraft } from './initialDraft';
import { resolveCreatorTrustLevel, resolveEventPublishDecision } from './publishDecision';
import { buildCreateSourcePayloadExtras, readCreateSourcePayloadExtras } from './sourcePayloadExtras';
import { buildWatchEventInsertPayload } from './watchEventPayload';

const DRAFT: CreateDraft = {
  ...buildInitialDraft(),
  title: ' Jazz night ',
  description: '',
  category: 'music',
  vibeTags: ['rooftop', ' TBD ', 'Music'],
  venueName: 'Zilker Park',
  city: 'Austin',
  cityKey: 'austin-tx-us',
  date: '2030-07-04',
  startTime: '22:00',
  endTime: '02:00',
  mediaUrl: '',
  mediaType: 'image',
  visibility: 'unlisted',
};
const decision = resolveEventPublishDecision('community');
const build = (changes: Partial<CreateDraft>) =>
  buildWatchEventInsertPayload({ ...DRAFT, ...changes }, ANA_ID, { ...decision, rowStatus: decision.status });

test('the draft of an overnight event becomes a row, with its times read in the city’s time zone', () => {
  expect(build({ eventCapacity: '40', rsvpDeadline: '2030-07-04' })).toMatchObject({
    title: 'Jazz night',
    vibe_tags: ['rooftop'],
    starts_at: '2030-07-05T03:00:00.000Z',
    ends_at: '2030-07-05T07:00:00.000Z',
    timezone: 'America/Chicago',
    audience_tags: ['unlisted'],
    visibility: 'event_only',
    city_key: 'austin',
    event_category: 'local_event',
    source: null,
    source_payload: { category: 'music', eventCapacity: '40' },
    listed_capacity: 40,
    rsvp_closes_at: '2030-07-05T04:59:00.000Z',
  });
});

test('an event in Portland, Maine is not stored under the Portland in Oregon', () => {
  const where = {
    city: 'Portland',
    cityKey: 'portland-maine-united-states',
    venueLat: 43.66,
    venueLng: -70.26,
  };
  expect(build(where)).toMatchObject({
    city_key: 'portland-maine-united-states',
    city_name: 'Portland',
    starts_at: '2030-07-05T02:00:00.000Z',
  });
});

test.each<[string, Partial<CreateDraft>, boolean]>([
  ['without a start', { startTime: '' }, false],
  ['without an end', { endTime: '' }, true],
  ['with an invalid match', { matchId: 'final' }, false],
  ['for a watch party without a place', { category: 'watch_party', matchId: BEN_ID, venueName: '' }, false],
  ['for a World Cup party without a match or team', { worldCupCreateActionId: 'watch_party' }, false],
  [
    'for a World Cup party with a team',
    { worldCupCreateActionId: 'watch_party', worldCupTeamCode: 'mx' },
    true,
  ],
  [
    'for a venue promotion without the venue',
    { worldCupCreateActionId: 'venue_promo', worldCupTeamCode: 'MX' },
    false,
  ],
  ['for a meetup of supporters', { worldCupCreateActionId: 'fan_meetup' }, true],
  ['for a matchday without the match', { category: 'watch_party', eventSubtype: 'Soccer matchday' }, false],
])('a draft %s (%j) can be published: %s', (_, changes, isPublishable) => {
  expect(build(changes) !== null).toBe(isPublishable);
});

test('the editor restores an event’s extra details, and a suggested theme stays a suggestion', () => {
  const extras = {
    eventPlaylist: 'https://example.com/mix',
    hostNotes: 'Bring ice',
    coHostPeople: [{ userId: BEN_ID, displayName: 'Ben' }],
    coHosts: 'Ben',
    effectId: 'none',
    coverSource: 'pexels',
    coverAttribution: { provider: 'pexels', creatorName: 'Kim' },
    venueAddress: '12 Oak Lane',
    venueLat: 0,
  } as const;
  const payload = buildCreateSourcePayloadExtras({
    ...extras,
    coHostPeople: [...extras.coHostPeople, { userId: '', displayName: 'Someone' }],
    vibeTags: ['Rooftop'],
  });

  expect(payload.presentation).toMatchObject({ themeId: 'sunset', explicitTheme: false });
  expect(readCreateSourcePayloadExtras(JSON.parse(JSON.stringify(payload)))).toEqual(extras);
  expect(readCreateSourcePayloadExtras([])).toEqual({});
});

test.each([
  ['admin', { verification: ' OFFICIAL_FAN_ZONE ' }, 'published', 'partner_spot', 'partner_venue'],
  ['admin', null, 'published', 'verified_host', 'admin'],
  ['promoter', null, 'published', 'partner_spot', 'partner'],
  ['venue_owner', null, 'pending_review', 'pending_review', null],
  [undefined, null, 'pending_review', 'pending_review', null],
])(
  'an event that a member with the role %s publishes at the place %j gets the status %s',
  (role, place, status, trustBadge, officialSource) => {
    expect(resolveEventPublishDecision(resolveCreatorTrustLevel(role), place, ' ')).toMatchObject({
      status,
      trustBadge,
      officialSource,
    });
  },
);
