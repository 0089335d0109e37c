import { t } from '@i18n/i18n';

import { trimToLowerCase } from '@/core/text/trim';
import { unique } from '@/core/values/lists';
import { isKeyOf } from '@/core/values/read';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import type { MapPin } from '@/domain/map/pins/mapPin';
import { localizeSceneLabel } from '@/domain/profile/taste/sceneCatalogs';
import type { FanPassportInterestProfile } from '@/domain/ranking/taste/fanInterestProfile';
import {
  collectFanPassportInterestMatches,
  type FanPassportInterestMatch,
} from '@/domain/ranking/taste/fanMatching';
import type { FanPassportDiscoveryTarget } from '@/domain/ranking/taste/fanTarget';

import type { WatchPlace } from '../watchPlace';

const SOURCE_LABEL_KEYS = {
  approved: 'map.sourceKind.verifiedListing',
  mapbox: 'map.mapboxNotPublic',
  pending: 'map.pendingReview',
  user_submitted: 'map.sourceKind.userSubmitted',
} as const;
export type MapPlaceSourceKind = keyof typeof SOURCE_LABEL_KEYS;

const LINE_BY_REASON = {
  primary_team: 'goodForFans',
  followed_team: 'goodForFans',
  primary_club_team: 'popularWithSupporters',
  followed_club_team: 'popularWithSupporters',
  supporter_group_match: 'matches',
  league_interest: 'fitsInterest',
} as const;

export function resolveMapPlaceSourceKind(place: Omit<WatchPlace, 'id' | 'name'>): MapPlaceSourceKind {
  if (['pending', 'submitted'].includes(trimToLowerCase(place.submissionStatus))) return 'pending';
  if (trimToLowerCase(place.sourceName).includes('mapbox')) return 'mapbox';
  return trimToLowerCase(place.verification) === 'user' ? 'user_submitted' : 'approved';
}

export function formatMapPlaceSourceLabel(kind: string): string {
  return t(isKeyOf(SOURCE_LABEL_KEYS, kind) ? SOURCE_LABEL_KEYS[kind] : 'map.sourceKind.oravinePlace');
}

function buildMapPlaceFanPassportTarget(pin: MapPin): FanPassportDiscoveryTarget {
  return {
    venueName: pin.venueName,
    venueType: pin.placeCategory ?? pin.venueType ?? undefined,
    cityName: pin.cityName,
    cityKey: pin.cityKey,
    tags: [...pin.vibeTags, ...pin.chipTags, ...(pin.watchPlaceLabelChips ?? [])],
    description: pin.spotDescription ?? undefined,
    isVerified: pin.verificationLevel > 0,
  };
}

function formatMapPlaceFanPassportLine(match: FanPassportInterestMatch): string {
  const { reason } = match;
  if (reason === 'nearby_real_event' && match.label === 'verified venue')
    return t('map.fanPassportLines.verifiedVenue');
  if (reason === 'city_context') return localizeStoredCityName(match.label, null);
  const label = localizeSceneLabel(match.label, t);
  return isKeyOf(LINE_BY_REASON, reason)
    ? t(`map.fanPassportLines.${LINE_BY_REASON[reason]}`, { label, team: label })
    : label;
}

export function resolveMapPlaceFanPassportLines(
  pin: MapPin,
  profile: FanPassportInterestProfile,
  limit = 3,
): string[] {
  if (!profile.hasInterestSignals) return [];
  const matches = collectFanPassportInterestMatches(buildMapPlaceFanPassportTarget(pin), profile).slice(
    0,
    limit,
  );
  return unique(matches.filter(({ label }) => label).map(formatMapPlaceFanPassportLine));
}
