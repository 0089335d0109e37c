import type { EventPulseTier } from '@/domain/pulse/canonicalPulse';

import type { JsonObject } from './rowValues';
import type { EventTrustBadge } from './trust/trustBadgeKeys';

/** Latitude first. `[0, 0]` means that there is no position. */
export type LatLngTuple = [lat: number, lng: number];

export type VenuePresentationType = 'bar' | 'restaurant' | 'stadium' | 'arena' | 'rooftop' | 'club' | 'other';

export const EVENT_SCALE_BUCKETS = ['tiny', 'small_local', 'neighborhood', 'mid_size', 'large'] as const;
export type EventScaleBucket = (typeof EVENT_SCALE_BUCKETS)[number];

/** The row's `source_payload`, and copies of some of its other columns. */
export type EventSourcePayload = JsonObject;

export interface EventVenue {
  /** The watch place's id, or a made-up id if there is no place. */
  id: string;
  /** Empty if the event has no venue name. */
  name: string;
  location: {
    coordinates: LatLngTuple;
    /** A street address or the name of an area. Empty if unknown. */
    address: string;
    city: string;
    state?: string;
    /** A country name or code. */
    country: string;
  };
  verified: boolean;
  type: VenuePresentationType;
  image?: string;
  /** True if staff refused the place or haven't reviewed it, or if it has closed. Searches then show only its events. */
  isUnlisted?: true;
  /** True if the coordinates are only those of the area or the city. So they are no destination. */
  isApproximate?: true;
}

/** The event record of home, search and the map. Pulse and the event's page use `PulseCard`. Times are ISO-8601 in UTC. */
export interface DiscoveryEvent {
  id: string;
  /** The event's id in the backend. If missing, use `id`. */
  backendEventId?: string;
  /** Where the record comes from, such as "backend". */
  source?: string;
  sourceName?: string;
  sourceType?: string;
  sourceUrl?: string;
  ticketUrl?: string;
  ticketRequired?: boolean;
  /** The price as the host or the source of an import wrote it. */
  priceText?: string;
  sourcePayload?: EventSourcePayload | null;

  title: string;
  description?: string;
  /** A `MobileEventCategory` if the event comes from the backend. */
  category: string;
  /** Raw keys or labels: show them through `formatDisplayTagsForUi`. */
  tags: string[];
  vibeTags?: string[];
  featureTags?: string[];
  audienceTags?: string[];
  sceneTags?: string[];
  searchTags?: string[];
  languageTags?: string[];

  /** Empty when there is none. */
  image: string;
  imageIsFallback?: boolean;
  badge?: 'new' | 'featured';
  isFeatured?: boolean;
  /** Depends on the signed-in member. */
  isBookmarked?: boolean;

  startTime: string;
  endTime?: string;
  isAllDay?: boolean;
  /** A display status such as "live_now". The lifecycle reads `sourcePayload.watch_event_status`. */
  status?: string;
  /** When the event was last edited, exactly as the backend wrote it. */
  updatedAt?: string;
  /** If this record combines several dates of a recurring event, the number of these dates. */
  recurringSlotCount?: number;

  venue: EventVenue;
  watchPlaceId?: string;
  cityKey?: string;
  countryCode?: string;
  metroKey?: string;
  admin1Key?: string;
  boroughKey?: string;
  neighborhoodKey?: string;
  microAreaKey?: string;
  districtKey?: string;
  locationSource?: string;
  locationConfidence?: number;

  isFestivalHub?: boolean;
  discoveryEntityKind?: string;
  parentFestivalEventId?: string;

  organizerId?: string;
  organizerName?: string;
  creditedArtistIds?: string[];
  sceneIds?: string[];
  teamIds?: string[];
  teamCodes?: string[];

  goingCount: number;
  maybeCount?: number;
  hereNowCount?: number;
  likeCount?: number;
  /** 0 to 100, computed by the backend. */
  pulseScore?: number;
  pulseTier?: EventPulseTier;

  trustBadge?: EventTrustBadge;
  verifiedVenue?: boolean;
  localPick?: boolean;
  curatorPick?: boolean;
  curatorName?: string;
  communityVerifiedStatus?: string;
  recentPulseCount?: number;
  recentCheckinsCount?: number;
  reportCount?: number;
  lastPulseAt?: string;

  /** This score and the next three are ranking signals from 0 to 1. If missing, they count as 0. */
  trustScore?: number;
  localnessScore?: number;
  sourceQualityScore?: number;
  influencerBaitScore?: number;
  eventScaleBucket?: EventScaleBucket;
}
