import {
  selectOrganizerDeskIdentity,
  selectOrganizerPerformanceEvents,
  selectUpcomingPulseEvents,
} from './organizerDesk';
import { resolveOrganizerMode, snapshotForSelectedDesk } from './organizerMode';
import { organizerEventPulse } from './organizerPulse';
import { parseStoredProfessionalHome, serializeProfessionalHomeSelection } from './professionalHomes';
import { mapVenuePromoAccessStatusRpc } from './venuePromoAccess';

const promoter = { id: 'p', name: 'Ana Presents', isVerified: false };
const membership = {
  organizerId: 'o',
  entityId: 'e',
  entityType: 'organizer' as const,
  name: 'Night Shift',
  isVerified: false,
};

test.each([
  ['person', { actingAs: 'person' }, 'person'],
  ['pending claim', { actingAs: 'person', pendingClaimCount: 1 }, 'claim'],
  ['unverified promoter', { actingAs: 'p', upcomingEventCount: 2, followerCount: 5 }, 'verification'],
  ['member without events', { actingAs: 'e', followerCount: 5 }, 'unlocked'],
  ['member whose figures failed', { actingAs: 'e', upcomingEventCount: 1 }, 'managing'],
  ['member with an audience', { actingAs: 'e', upcomingEventCount: 1, followerCount: 5 }, 'audience'],
])('a %s with %j is at the stage "%s"', (_, { actingAs, ...counts }, stage) => {
  const reference = actingAs === 'person' ? { kind: 'person' } : { kind: 'entity', entityId: actingAs };
  const identity = selectOrganizerDeskIdentity(reference, promoter, [membership]);
  const desk = { pendingClaimCount: 0, upcomingEventCount: 0, followerCount: null, ...counts, identity };
  expect(resolveOrganizerMode(snapshotForSelectedDesk(desk)).stage).toBe(stage);
});

test('an organizer’s desk lists current, next and past events in this order, and shows a pulse only if it was loaded', () => {
  const events = [null, '2026-01-01', '2026-01-05', '2026-01-02', '2026-01-04'].map((startsAt) => ({
    startsAt,
    endsAt: startsAt,
  }));
  const isOn = { startsAt: '2025-12-31', endsAt: '2026-01-04' };
  const shown = selectOrganizerPerformanceEvents([...events, isOn], Date.parse('2026-01-03'), 5);
  expect(shown.map(({ startsAt }) => startsAt)).toEqual([
    '2025-12-31',
    '2026-01-04',
    '2026-01-05',
    '2026-01-02',
    '2026-01-01',
  ]);
  const calledOff = { startsAt: '2026-01-06', takesPlace: false };
  const next = selectUpcomingPulseEvents([calledOff, isOn, ...events], Date.parse('2026-01-03'));
  expect(next.map(({ startsAt }) => startsAt)).toEqual(['2026-01-04', '2026-01-05']);
  expect(organizerEventPulse('a', new Map([['a', 0]]), false)).toEqual({ state: 'score', score: 0 });
  expect(organizerEventPulse('a', new Map([['a', 5]]), true)).toEqual({ state: 'unavailable' });
});

test('a stored choice of a professional profile is used only if it is complete and in the current format', () => {
  const selection = { role: 'curator' as const, entityId: 'c' };
  const stored: unknown = JSON.parse(serializeProfessionalHomeSelection(selection));
  expect(parseStoredProfessionalHome(stored)).toEqual(selection);
  for (const odd of [
    { version: 2, selection },
    { version: 1, selection: { role: 'curator', entityId: ' ' } },
    [stored],
  ])
    expect(parseStoredProfessionalHome(odd)).toBeNull();
});

test('a member’s access to promote venues comes from their strongest role, and a guest has no access', () => {
  const grantOf = (status: object) => mapVenuePromoAccessStatusRpc({ is_authenticated: true, ...status });
  expect(grantOf({ platform_roles: [' Admin '], owns_watch_place: true })).toMatchObject({ grant: 'admin' });
  expect(grantOf({ platform_roles: ['promoter'], venue_membership_roles: ['Owner'] })).toMatchObject({
    grant: 'venue_owner',
  });
  expect(grantOf({ can_create_venue_promo: true })).toMatchObject({ allowed: true, grant: null });
  expect(grantOf({ is_authenticated: false, owns_watch_place: true })).toMatchObject({ allowed: false });
});
