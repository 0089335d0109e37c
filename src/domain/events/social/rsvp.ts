/**
 * Lists the allowed RSVP values once and derives the types from the lists.
 */
export const RSVP_INTENTS = ['going', 'maybe'] as const;
export type RsvpIntent = (typeof RSVP_INTENTS)[number];

export const RSVP_APPROVAL_STATUSES = ['auto_approved', 'pending', 'approved', 'denied'] as const;
export type RsvpApprovalStatus = (typeof RSVP_APPROVAL_STATUSES)[number];
