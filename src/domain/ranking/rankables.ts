import type { LatLng } from '@/core/geo/distance';
import type { MaybeText } from '@/core/text/maybeText';
import type { MapPin } from '@/domain/map/pins/mapPin';

// The fields of places, pulse cards, map pins and notifications that ranking uses.

export interface RankablePlace {
  id: string;
  name: string;
  venueType?: MaybeText;
  cityName?: MaybeText;
  cityKey?: MaybeText;
}

export interface RankablePulseCard {
  id: string;
  title: string;
  eventId?: MaybeText;
  category?: MaybeText;
  tags?: readonly string[];
  activityText?: MaybeText;
  startsAt?: MaybeText;
  endsAt?: MaybeText;
  isLive?: boolean;
  liveStatus?: MaybeText;
  lastHeartbeatAt?: MaybeText;
  liveSessionStartedAt?: MaybeText;
  goingCount?: number | null;
  hereNowCount?: number | null;
  viewCount?: number | null;
  pulseScore?: { value: number } | null;
  rankBoost?: number | null;
  coordinates?: LatLng | null;
  cityKey?: MaybeText;
  city?: MaybeText;
  neighborhood?: MaybeText;
  venueId?: MaybeText;
  venueName?: MaybeText;
  organizerId?: MaybeText;
  creatorName?: MaybeText;
  hostName?: MaybeText;
  sourceName?: MaybeText;
  backendStatus?: MaybeText;
  visibility?: MaybeText;
  deletedAt?: MaybeText;
}

export interface RankableMapPin extends Pick<MapPin, 'hereNowCount' | 'chipTags'> {
  id: string;
  venueName: string;
  lat?: number | null;
  lng?: number | null;
  startsAt?: MaybeText;
  goingCount?: number | null;
  maybeCount?: number | null;
  cityKey?: MaybeText;
  cityName?: MaybeText;
  verification?: MaybeText;
  verificationLevel?: number | null;
  primaryEventCategory?: MaybeText;
  vibeTags?: readonly string[];
}

export interface RankableNotification {
  type: string;
  title: string;
  createdAt: string;
  body?: MaybeText;
  contextLine?: MaybeText;
  entity?: { name?: MaybeText } | null;
  metadata?: Readonly<Record<string, unknown>> | null;
}
