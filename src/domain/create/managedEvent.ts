import type { EventVisibility } from '@/domain/events/access/eventVisibility';
import type { EventSocialCounts } from '@/domain/events/social/eventSocialCounts';
import type { EventTrustBadge } from '@/domain/events/trust/trustBadgeKeys';

import type { CreateDraft } from './createDraft';
import type { CreateExtras } from './createExtras';

/** Editing a World Cup event keeps it one. */
type WorldCupLinkage = Pick<
  CreateDraft,
  'worldCupCreateActionId' | 'worldCupTeamCode' | 'explicitWorldCupContext'
>;

/** An event as its owner manages it: one that the member created, on this device or the backend, or hosts. */
export type ManagedEvent = CreateExtras &
  WorldCupLinkage & {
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
    /** The clock on the venue's wall. */
    timeZone?: string;
    /** A `ManagedEventStatus` where a row was mapped; feeds hold other words too. */
    status: string;
    visibility: EventVisibility;
    /** Published, and not waiting for review. */
    approved?: boolean;
    /** No place is left, whatever its status says. */
    isFull?: boolean;
    promoted?: boolean;
    partnerSpot?: boolean;
    trustBadge?: EventTrustBadge;
    rsvpCount?: number;
    hereNowCount?: number;
    viewCount?: number;
    activityCount?: number;
    /** As they stood when the event was last listed. */
    socialCounts?: EventSocialCounts;
    creatorName?: string;
    hostName?: string;
    createdByUserId?: string;
    eventSource?: string;
    eventSourceName?: string;
    /** The member created the event, so every action is theirs. */
    isUserOwned?: boolean;
    /** The member hosts an event that someone else created, so only a host's actions are theirs. */
    isHostedOnly?: boolean;
    venueOwned?: boolean;
    /** False for a summary, until its detail fields have been read. */
    detailsLoaded?: boolean;
  };
