/*
 * Checks when the private event screen replaces an event, and how much of a place the location
 * line reveals. The two tables combine events, viewers and places, so that visibility, the
 * viewer's role and the kind of place are tested together. The last test runs a shared list of
 * addresses through the guess about homes.
 */
import { ADDRESSES } from '@dev/testing/fixtures/addresses';

import { shouldShowPrivateEventGate, type EventAccessSubject, type EventViewerAccess } from './eventAccess';
import {
  formatAccessAwareLocationLine,
  inferResidentialLocation,
  type EventPlaceContext,
} from './locationAccess';

const PRIVATE = { visibility: 'private' };
const UNLISTED = { visibility: 'unlisted' };

// The unknown word `secret` counts as public, so nobody is kept out. The last two cases show that
// tags win over a plain visibility, and that a row wins over the other fields of the subject.
test.each<[EventAccessSubject, boolean, EventViewerAccess, boolean]>([
  [{ visibility: 'secret' }, false, {}, false],
  [UNLISTED, false, {}, true],
  [UNLISTED, true, {}, false],
  [PRIVATE, true, {}, true],
  [PRIVATE, true, { hasRsvp: true }, false],
  [PRIVATE, true, { isCoHost: true }, false],
  [{ visibility: 'public', audienceTags: ['private'] }, true, {}, true],
  [{ ...PRIVATE, row: { audience_tags: ['unlisted'] } }, true, {}, false],
])(
  'the private event screen replaces an event with %j (signed in: %p, viewer: %j): %p',
  (subject, isSignedIn, viewer, gated) => {
    expect(shouldShowPrivateEventGate('event', isSignedIn, subject, viewer)).toBe(gated);
  },
);

const HOME = { venueName: '12 Oak Lane', city: 'Denver', isResidential: true };

// Being invited shows only the city of a home, while an approved attendee sees its address. A city
// that is already part of the venue name isn't repeated.
test.each<[EventAccessSubject, EventViewerAccess, EventPlaceContext, string]>([
  [{}, {}, { venueName: 'Blue Bar', city: 'Austin' }, 'Blue Bar · Austin'],
  [{}, {}, { venueName: 'Austin Music Hall', city: 'Austin' }, 'Austin Music Hall'],
  [{}, { isHost: true }, { isVirtual: true, venueName: 'Blue Bar' }, 'Online'],
  [UNLISTED, { isInvited: true }, HOME, 'Denver'],
  [UNLISTED, { isApprovedAttendee: true }, HOME, '12 Oak Lane · Denver'],
  [
    PRIVATE,
    {},
    { venueName: 'Loft at 9 Elm St', neighborhood: 'LoDo', city: 'Denver' },
    'Loft at [address hidden] · LoDo',
  ],
  [PRIVATE, {}, { venueName: '123 Main St' }, 'Private location'],
])('for event %j, viewer %j and place %j, the location line is "%s"', (subject, viewer, place, line) => {
  expect(formatAccessAwareLocationLine(subject, viewer, place)).toBe(line);
});

test.each(ADDRESSES)(
  'the address "%s" is a home: %p, but never if it belongs to a listed place',
  (venueAddress, isHome) => {
    expect(inferResidentialLocation({ venueAddress })).toBe(isHome);
    // The id of a listed place settles the question before the address is looked at.
    expect(inferResidentialLocation({ venueAddress, watchPlaceId: 'listed' })).toBe(false);
  },
);
