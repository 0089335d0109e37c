import type { ListedMember } from '@/domain/profile/listedMember';

import type { RsvpIntent } from './rsvp';

/** A person who is going, interested or here. */
export type EventAttendee = ListedMember & {
  status: RsvpIntent | 'here';
  /** The number of people that this guest brings along. */
  companionCount?: number;
  /** When the check-in expires. */
  expiresAt?: string | null;
};
