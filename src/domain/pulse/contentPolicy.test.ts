/*
 * Checks what each role may do with a post and how visible its own post may be. The actors differ
 * only in role and sign-in, and they all manage the one event `mine`, so a different result comes
 * from the role or from the event asked about.
 */
import {
  canHidePulseContent,
  canReportPulseContent,
  canRequestPulseContentRemoval,
  getPulseContentVisibility,
  type PulsePolicyActor,
  type PulsePolicyRole,
} from './contentPolicy';

const actor = (role: PulsePolicyRole): PulsePolicyActor => ({
  role,
  isAuthenticated: role !== 'guest',
  managedEventIds: ['mine'],
});

// The promoter's row is the one where the two rights differ. The last row shows that managing an
// event gives nothing without a suitable role.
test.each<[PulsePolicyRole, string, boolean, boolean]>([
  ['moderator', 'theirs', true, true],
  ['host', 'mine', true, true],
  ['host', 'theirs', false, false],
  ['promoter', 'mine', false, true],
  ['authenticated_user', 'mine', false, false],
])(
  'a %s, at an event that is %s, may hide: %s, and ask for removal: %s',
  (role, eventId, mayHide, mayAsk) => {
    expect(canHidePulseContent(actor(role), { eventId })).toBe(mayHide);
    expect(canRequestPulseContentRemoval(actor(role), { eventId })).toBe(mayAsk);
  },
);

test.each<[PulsePolicyRole, string]>([
  ['creator', 'private'],
  ['venue_manager', 'event_only'],
  ['guest', 'public'],
])('a %s who asks for a private post gets %s', (role, visibility) => {
  expect(getPulseContentVisibility(actor(role), 'private')).toBe(visibility);
});

test('a member can report what is still up, and a guest nothing', () => {
  const member = actor('authenticated_user');
  expect(canReportPulseContent(member, { status: 'active' })).toBe(true);
  // No `status` is given here, so the moderation status decides.
  expect(canReportPulseContent(member, { moderation: { moderationStatus: 'removed' } })).toBe(false);
  expect(canReportPulseContent(actor('guest'), { status: 'active' })).toBe(false);
});
