/*
 * Applies the visibility switches of a public profile to its events, city and badges. A hidden
 * event list comes back empty and a hidden city comes back as null, the same results as for data
 * that isn't there.
 */
import type { Translate } from '@i18n/translationKey';

import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';

import { buildMeaningfulProfileBadges } from '../badges';
import { formatProfileLocationForDisplay } from '../display/locationLabel';
import type { PublicUserProfile } from '../publicProfile';

export const resolvePublicProfileUpcomingEvents = (profile: PublicUserProfile) =>
  profile.visibility.showRsvps ? profile.upcomingEvents : [];

export const resolvePublicProfileCreatedEvents = (profile: PublicUserProfile) =>
  profile.visibility.showCreatedEvents ? profile.createdEvents : [];

export function resolvePublicProfileCity(profile: PublicUserProfile, t: Translate): string | null {
  const city = profile.visibility.showCity ? formatProfileLocationForDisplay(profile.city) : '';
  return city ? localizeStoredCityName(city, profile.cityKey, t) : null;
}

/**
 * The tribes are passed on unfiltered together with their switch, so leaving them out is up to the
 * badge builder.
 */
export const buildPublicProfileBadges = ({ fanPulse, tribes, visibility }: PublicUserProfile) =>
  buildMeaningfulProfileBadges({ fanPulse, tribes, showTribes: visibility.showTribes });
