/*
 * Describes a listed member together with how they take part in an event.
 */
import type { ListedMember } from '@/domain/profile/listedMember';

import type { RsvpIntent } from './rsvp';

export type EventAttendee = ListedMember & {
  status: RsvpIntent | 'here';
  companionCount?: number;
  /** When the check-in expires. */
  expiresAt?: string | null;
};
