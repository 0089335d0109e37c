import type { EventVisibility } from '@/domain/events/access/eventVisibility';
import type { EventSocialCounts } from '@/domain/events/social/eventSocialCounts';
import type { EventTrustBadge } from '@/domain/events/trust/trustBadgeKeys';

import type { CreateDraft } from './createDraft';
import type { CreateExtras } from './createExtras';

/** Keeps a World Cup event linked to the World Cup when it is edited. */
type WorldCupLinkage = Pick<
  CreateDraft,
  'worldCupCreateActionId' | 'worldCupTeamCode' | 'explicitWorldCupContext'
>;

/** An event that the member created or hosts. It may exist only on this device. */
export type ManagedEvent = CreateExtras &
  WorldCupLinkage & {
    /** "server_" and the row's id, or "create_event_" and a timestamp for an event made on this device. */
    id: string;
    backendEventId?: string;
    title: string;
    description?: string;
    category: string;
    vibeTags: string[];
    imageUrl: string;
    /** Shown for an event without its own picture. */
    venueImageUrl?: string;
    mediaType?: 'image' | 'video' | 'flyer' | 'gif';
    venueName: string;
    watchPlaceId?: string;
    city: string;
    cityKey?: string;
    neighborhood?: string;
    matchId?: string;
    startTime: string;
    endTime?: string;
    /** The venue's time zone. */
    timeZone?: string;
    /** One of `ManagedEventStatus`. */
    status: string;
    visibility: EventVisibility;
    /** Published, and not waiting for review. */
    approved?: boolean;
    /** True if the guest list is full, whatever the status. */
    isFull?: boolean;
    promoted?: boolean;
    partnerSpot?: boolean;
    trustBadge?: EventTrustBadge;
    rsvpCount?: number;
    hereNowCount?: number;
    viewCount?: number;
    activityCount?: number;
    /** The counts as they were when the event was last loaded. */
    socialCounts?: EventSocialCounts;
    creatorName?: string;
    hostName?: string;
    createdByUserId?: string;
    eventSource?: string;
    eventSourceName?: string;
    /** True if the member created the event. */
    isUserOwned?: boolean;
    /** True if the member hosts an event that someone else created. */
    isHostedOnly?: boolean;
    venueOwned?: boolean;
    /** False for a summary whose details haven't been loaded. */
    detailsLoaded?: boolean;
  };
