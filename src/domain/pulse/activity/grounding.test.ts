/*
 * Sends one row at a time through the RSVP grounding with a fixed context and compares the English
 * lines. Each case changes a base row, an RSVP by `ana` for `salsa`, to show one reason for
 * keeping or dropping it.
 */
import { initI18n } from '@i18n/i18n';

import { groundRsvpActivitiesFromPulseRows, type RsvpActivityJoinContext } from './grounding';

beforeAll(() => initI18n('en'));

/**
 * `ana` has an active `maybe` for `salsa`, none for `jazz`, and one for `yesterday`, which is
 * closed.
 */
const context: RsvpActivityJoinContext = {
  profilesByUserId: new Map([['ana', { displayName: 'Ana' }]]),
  eventTitlesById: new Map([
    ['salsa', 'Salsa'],
    ['jazz', 'Jazz'],
    ['garbled', 'Caf??? night'],
    ['yesterday', 'Yesterday’s Set'],
  ]),
  activeRsvpsByKey: new Map([
    ['ana::salsa', { id: 'rsvp', status: 'maybe' }],
    ['ana::yesterday', { id: 'past', status: 'going' }],
  ]),
  closedEventIds: new Set(['yesterday']),
};

// A cancellation needs no active RSVP, while a check-in without any status gives no line.
it.each([
  [{ metadata: { status: 'interested' } }, ['Ana is interested in Salsa']],
  [{ metadata: { status: 'going' } }, []],
  [{ event_id: 'jazz' }, []],
  [{ event_id: 'yesterday' }, []],
  [{ event_id: 'jazz', metadata: { action: 'Canceled' } }, ['Ana cancelled RSVP for Jazz']],
  [{ event_id: 'jazz', activity_type: 'check_in' }, []],
  [{ event_id: 'garbled', activity_type: 'plan_join' }, []],
  [
    {
      activity_type: 'plan_join',
      actor_user_id: 'nameless',
      metadata: { actor_display_name: 'Oravine Member' },
    },
    [],
  ],
])('turns a row with %j into the lines %j', (overrides, texts) => {
  // Overrides are spread last, so they replace the base fields.
  const row = { id: 'a', activity_type: 'rsvp', actor_user_id: 'ana', event_id: 'salsa', ...overrides };
  expect(
    groundRsvpActivitiesFromPulseRows([row], context).activities.map((line) => line.activityText),
  ).toEqual(texts);
});
