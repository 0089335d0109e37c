/*
 * Checks how a stored row and a fixed clock turn into the status that an owner sees. The cases lay
 * a few fields over a published, approved event, so they show which field wins when status, review
 * status, merge link and times disagree.
 */
import { resolveManagedStatus } from './managedStatus';

const NOW = new Date('2030-07-04T20:00:00Z');
/**
 * Starts one hour after NOW, inside the two-hour window, so the case without overrides gives
 * "starting_soon".
 */
const PUBLISHED = { status: 'published', review_status: 'approved', starts_at: '2030-07-04T21:00:00Z' };

// The start at 22:00:00.001 is one millisecond past the two-hour window, and the start at 20:00:00
// equals NOW, which already counts as live.
test.each([
  [{}, 'starting_soon'],
  [{ starts_at: '2030-07-04T22:00:00.001Z' }, 'scheduled'],
  [{ starts_at: '2030-07-04T20:00:00Z' }, 'live'],
  [{ starts_at: '2030-07-04T12:00:00Z' }, 'ended'],
  [{ starts_at: '2030-07-04T12:00:00Z', ends_at: '2030-07-04T22:00:00Z' }, 'live'],
  [{ starts_at: null }, 'scheduled'],
  [{ review_status: ' USER_SUBMITTED ' }, 'needs_review'],
  [{ status: 'pending_review', review_status: 'rejected' }, 'refused'],
  [{ status: 'removed', review_status: 'needs_review' }, 'removed'],
  [{ duplicate_of_event_id: 'other' }, 'merged'],
  [{ status: 'full', review_status: 'rejected' }, 'refused'],
  [{ status: 'full', review_status: 'needs_review' }, 'full'],
  [{ status: 'cancelled', review_status: 'needs_review' }, 'cancelled'],
  [{ status: 'draft', review_status: 'needs_review' }, 'draft'],
])('the owner of an event with %j sees the status %s', (row, status) => {
  expect(resolveManagedStatus({ ...PUBLISHED, ...row }, NOW)).toBe(status);
});
