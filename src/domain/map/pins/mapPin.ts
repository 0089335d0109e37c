import type { BackendCityKey } from '@/domain/geography/cityTypes';

export type EventSourceQuality =
  | 'real_event'
  | 'imported_event'
  | 'user_created_event'
  | 'synthetic'
  | 'mock'
  | 'fallback';
export type PlaceSourceQuality = 'approved_place' | 'trusted_place' | 'candidate_place' | 'real_place';
export type MapSourceQuality = EventSourceQuality | PlaceSourceQuality;

/** The signals are stored among a pin's chips as these exact texts. */
export type PinSignalChip = 'Friends' | 'Live now' | 'Trending' | 'Gathering' | 'Community' | 'Chill';

export interface MapPinPulseVisual {
  /** From 0 to 1. */
  heat: number;
  ringCount: number;
  /** 0 for a pin without animation. */
  pulseDurationMs: number;
  coreScale: number;
  glowStrength: number;
  ringOpacity: number;
}

export interface SameAddressMember {
  placeId: string;
  venueName: string;
  venueRole: string | null;
  venueType: string | null;
  addressDisplay: string | null;
  watchPlaceLabelChips: string[];
  roleLabel: string | null;
}

/** One marker of the city map: a venue with events, a watch place, or several places at one address. */
export interface MapPin {
  /** Built only from stored ids and keys, so that it is the same on every load. */
  id: string;
  placeId: string;
  venueName: string;
  cityName: string;
  cityKey?: BackendCityKey;
  lat: number;
  lng: number;
  /** True if the venue is only somewhere around this position. The app then shows no distance and no directions. */
  isApproximate?: boolean;
  matchLabel: string;
  addressDisplay?: string | null;
  venueType?: string | null;
  placeCategory?: string | null;
  spotDescription?: string | null;
  sourcePlaceId?: string | null;
  verification: string;
  verificationLevel: number;
  sourceQuality?: MapSourceQuality;
  pinAccentHex: string;

  goingCount: number;
  maybeCount: number;
  hereNowCount?: number;
  friendsGoingCount?: number;
  venueEventCount: number;
  /** The start of the primary event. */
  startsAt?: string | null;
  /** The place's rank within its city, from 1. */
  launchRank?: number | null;
  activityScore?: number;

  vibeTags: string[];
  chipTags: string[];
  watchPlaceLabelChips?: string[];
  primaryEventId?: string;
  primaryEventCategory?: string;
  eventCategories?: string[];
  /** Those of `EXTENDED_MAP_CATEGORIES` that the venue's events belong to. */
  discoveryFilterCategories?: string[];

  sameAddressGroup?: string | null;
  venueRole?: string | null;
  parentWatchPlaceId?: string | null;
  sameAddressMembers?: SameAddressMember[];
  /** True only for two or more places. */
  isSameAddressGroupPin?: boolean;
  groupDisplayTitle?: string;
  groupVenueCount?: number;

  // Set only if neighbouring pins are drawn as one marker.
  displayClusterCount?: number;
  displayClusterMemberIds?: string[];
  displayClusterPulseVisual?: MapPinPulseVisual;
  displayClusterHasLiveEvent?: boolean;
}

export type MapPinKind = 'live_scene' | 'watch_spot' | 'event';

export const MAX_PIN_CHIPS = 4;

// The forms with an underscore are older. Links and stored selections may still contain them.
export const EVENT_PIN_PREFIX = /^(?:event:|venue_)/;
const PLACE_PIN_PREFIX = /^(?:place:|spot_)/;
const GROUP_PIN_PREFIX = /^same_address[:_]/;

export function isEventMapPin({ id }: Pick<MapPin, 'id'>): boolean {
  return EVENT_PIN_PREFIX.test(id);
}

export function isSinglePlaceMapPin({ id }: Pick<MapPin, 'id'>): boolean {
  return PLACE_PIN_PREFIX.test(id);
}

export function isWatchSpotMapPin(pin: Pick<MapPin, 'id' | 'isSameAddressGroupPin'>): boolean {
  return isSinglePlaceMapPin(pin) || GROUP_PIN_PREFIX.test(pin.id) || pin.isSameAddressGroupPin === true;
}

export function pinHasChip(pin: Pick<MapPin, 'chipTags'>, chip: PinSignalChip): boolean {
  return pin.chipTags.includes(chip);
}

export function isLiveSceneMapPin(pin: Pick<MapPin, 'hereNowCount' | 'chipTags'>): boolean {
  return (pin.hereNowCount ?? 0) > 0 || pinHasChip(pin, 'Live now');
}

export function resolveMapPinKind(pin: MapPin): MapPinKind {
  if (isLiveSceneMapPin(pin)) return 'live_scene';
  return isWatchSpotMapPin(pin) ? 'watch_spot' : 'event';
}
