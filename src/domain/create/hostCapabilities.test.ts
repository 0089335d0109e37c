/*
 * Checks which obstacle to invitations is reported, above all when a status and a passed start
 * time both apply.
 */
import { findInviteObstacle } from './hostCapabilities';

const NOW = new Date('2030-07-04T20:00:00Z');
/**
 * Has no obstacle, as it starts a day after `NOW`. Each case replaces only the fields that it is
 * about.
 */
const OPEN = {
  status: 'published',
  managedStatus: 'scheduled',
  reviewStatus: 'approved',
  startTime: '2030-07-05T20:00:00Z',
};
const OVER = { startTime: '2030-07-01T20:00:00Z' };

test.each([
  [{}, null],
  [{ status: 'draft', managedStatus: 'draft', ...OVER }, 'draft'],
  [{ reviewStatus: 'needs_review', managedStatus: 'needs_review' }, 'unapproved'],
  [{ status: 'sold_out', managedStatus: 'sold_out' }, 'full'],
  [{ status: 'full', managedStatus: 'full', ...OVER }, 'over'],
  [{ managedStatus: 'ended', ...OVER }, 'over'],
  [{ status: 'cancelled', managedStatus: 'cancelled', ...OVER }, 'cancelled'],
])('for an event with %j, the obstacle to invitations is: %s', (event, obstacle) => {
  expect(findInviteObstacle({ ...OPEN, ...event }, NOW)).toBe(obstacle);
});
