/*
 * Checks which badge wins when an event has several kinds of evidence, how trust points add up,
 * and when a host may ask for verification.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import {
  canManagedEventRequestVerification,
  mapVerificationStatusToTrustBadge,
  resolveEventTrustBadge,
  type TrustBadgeInput,
} from './trustBadge';
import { scoreEventTrustSignals } from './trustSignals';

// Most rows set two signals against each other to fix their order: a pending review beats an
// official status, and a stored badge beats 30 guests. The last rows cover imported listings,
// which get null where a user's own event would get "user_event".
test.each<[TrustBadgeInput, string | null]>([
  [{ reviewStatus: 'needs_city_review', verificationStatus: 'official' }, 'pending_review'],
  [{ verificationStatus: 'Official_Verified' }, 'official_fan_zone'],
  [{ venueVerifiedAt: '2026-01-01', partnerSpot: true }, 'venue_verified'],
  [{ venueVerified: true, partnerSpot: true }, 'partner_spot'],
  [{ trustBadge: 'partner_spot', goingCount: 30 }, 'partner_spot'],
  [{ verificationStatus: 'rejected', goingCount: 25 }, 'community_confirmed'],
  [{ checkinCount: 5 }, 'community_confirmed'],
  [{ source: 'api', trustBadge: 'user_event', goingCount: 10 }, 'community_event'],
  [{ source: 'Manual_Entry' }, 'user_event'],
  [{ sourceName: 'City Events Feed' }, null],
  [{ userCreated: false, source: 'user' }, null],
])('an event with %j gets the badge %p', (input, badge) => {
  expect(resolveEventTrustBadge(input)).toBe(badge);
});

// The first row adds 16 for check-ins, 18 for pulses, 14 for the local pick, 7 for trust and 8 for
// source quality, then loses 8 for reports: 55. The next two rows reach the caps of 24 and 20. In
// the last, a pulse count of 0 gives way to the payload's 4, but a local pick of false doesn't
// give way to true.
test.each([
  [
    {
      recentCheckinsCount: 3,
      recentPulseCount: 2,
      pulseScore: 40,
      localPick: true,
      trustScore: 0.5,
      sourceQualityScore: 1,
      reportCount: 2,
    },
    55,
  ],
  [{ hereNowCount: 9 }, 24],
  [{ reportCount: 10 }, -20],
  [{ recentPulseCount: 0, localPick: false, sourcePayload: { recent_pulse_count: 4, local_pick: true } }, 16],
])('an event with %j gets %p points for trust', (fields, score) => {
  expect(scoreEventTrustSignals(buildEvent(fields))).toBe(score);
});

// The review status is trimmed and lower-cased, but the verification status must match exactly, so
// "Official" falls back to "user_event".
test.each([
  ['official', undefined, 'official_fan_zone'],
  ['official', ' Pending_Review ', 'pending_review'],
  ['pending', 'approved', 'verification_pending'],
  ['Official', undefined, 'user_event'],
])('the verification %s with the review status %s gives the badge %s', (verification, review, badge) => {
  expect(mapVerificationStatusToTrustBadge(verification, review)).toBe(badge);
});

test.each([
  [{}, true],
  [{ trustBadge: 'community_event' }, true],
  [{ trustBadge: 'pending_review' }, false],
  [{ status: 'draft' }, false],
  [{ backendEventId: null }, false],
])('a host may ask to have an event with %j verified: %s', (fields, mayAsk) => {
  expect(canManagedEventRequestVerification({ backendEventId: 'e1', status: 'published', ...fields })).toBe(
    mayAsk,
  );
});
