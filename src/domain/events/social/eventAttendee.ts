import type { RsvpIntent } from './rsvp';

/** A person who is going, interested or here. */
export type EventAttendee = {
  userId: string;
  displayName: string;
  username: string | null;
  avatarUrl: string | null;
  isVerified: boolean;
  status: RsvpIntent | 'here';
  /** When a check-in stops counting. */
  expiresAt?: string | null;
};
