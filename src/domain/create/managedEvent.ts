import type { EventTrustBadge } from '@/domain/events/trust/trustBadgeKeys';

/** An event as its owner manages it: one that the member created, on this device or the backend, or hosts. */
export type ManagedEvent = {
  /** "server_" and the row's id, or "create_event_" and a time for one made on this device. */
  id: string;
  backendEventId?: string;
  title: string;
  description?: string;
  category: string;
  vibeTags: string[];
  imageUrl: string;
  mediaType?: 'image' | 'video' | 'flyer' | 'gif';

  venueName: string;
  watchPlaceId?: string;
  city: string;
  cityKey?: string;
  neighborhood?: string;
  matchId?: string;
  startTime: string;
  endTime?: string;

  /** As the owner sees it: "draft", "needs_review", "scheduled", "starting_soon", "live", "ended" and so on. */
  status: string;
  visibility: 'public' | 'unlisted' | 'private';
  /** Published, and not waiting for review. */
  approved?: boolean;
  promoted?: boolean;
  partnerSpot?: boolean;
  trustBadge?: EventTrustBadge;

  rsvpCount?: number;
  hereNowCount?: number;
  viewCount?: number;
  activityCount?: number;

  creatorName?: string;
  hostName?: string;
  createdByUserId?: string;
  eventSource?: string;
  eventSourceName?: string;
  isUserOwned?: boolean;
  isHostedOnly?: boolean;
  venueOwned?: boolean;
  /** False for a summary, until its detail fields have been read. */
  detailsLoaded?: boolean;
};
