import { buildMyPlans, type MyPlansSnapshot } from './myPlans';

const NOW = '2026-06-11T20:00:00Z';
const EMPTY: MyPlansSnapshot = { userId: 'ana', savedEvents: [], rsvps: [], visibleRsvpEvents: [] };

test('plans are grouped, with the earliest upcoming one and the latest past one first', () => {
  const savedEvents = [
    { id: 'long ago', date: '2026-05-01T20:00Z' },
    { id: 'five hours ago', date: '2026-06-11T15:00Z' },
    { id: 'called off', date: '2026-06-12T20:00Z', isCancelled: true, isEnded: true },
    { id: 'bare day', date: '2026-06-12' },
    { id: 'tomorrow', date: '2026-06-12T20:00Z' },
    { id: 'three hours ago', date: '2026-06-11T17:00Z' },
  ];
  expect(
    buildMyPlans('ana', { ...EMPTY, savedEvents }, NOW).map(({ group, event }) => `${group}: ${event.id}`),
  ).toEqual([
    'upcoming: three hours ago',
    'upcoming: tomorrow',
    'undated: bare day',
    'cancelled: called off',
    'past: five hours ago',
    'past: long ago',
  ]);
});

test('a saved event with an RSVP is one plan, a pending request replaces the RSVP, and another member’s plans are refused', () => {
  const snapshot = {
    ...EMPTY,
    savedEvents: [{ id: 'a' }],
    visibleRsvpEvents: [{ id: 'a' }, { id: 'b' }, { id: 'c' }],
    rsvps: [
      { eventId: 'a', status: 'going' },
      { eventId: 'b', status: 'going' },
      { eventId: 'c', status: 'not_going' },
    ],
    rsvpRequests: [{ eventId: 'b', status: 'pending' }],
  };
  expect(buildMyPlans('ana', snapshot, NOW)).toMatchObject([
    { saved: true, rsvpStatus: 'going' },
    { saved: false, rsvpStatus: null, requestStatus: 'pending' },
  ]);
  expect(() => buildMyPlans('bo', snapshot, NOW)).toThrow('my_plans_account_scope_mismatch');
});
