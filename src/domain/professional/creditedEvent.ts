/** An event that a professional profile is named on. */
export type CreditedEvent = {
  eventId: string;
  title: string | null;
  startsAt: string;
  venueName: string | null;
  imageUrl: string | null;
};

/** The roles in which a profile puts an event on, unlike an artist or a curator. */
export const HOSTING_CREDIT_ROLES = ['promoter', 'host', 'organizer'] as const;
