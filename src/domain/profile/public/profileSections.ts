import type { Translate } from '@i18n/translationKey';

import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';

import { buildMeaningfulProfileBadges } from '../badges';
import { formatProfileLocationForDisplay } from '../display/locationLabel';
import type { PublicUserProfile } from '../publicProfile';

/** The events that the member is going to. Empty if they hide them. */
export const resolvePublicProfileUpcomingEvents = (profile: PublicUserProfile) =>
  profile.visibility.showRsvps ? profile.upcomingEvents : [];

/** The member's current and next events as a host. Empty if they hide them. */
export const resolvePublicProfileCreatedEvents = (profile: PublicUserProfile) =>
  profile.visibility.showCreatedEvents ? profile.createdEvents : [];

export function resolvePublicProfileCity(profile: PublicUserProfile, t: Translate): string | null {
  const city = profile.visibility.showCity ? formatProfileLocationForDisplay(profile.city) : '';
  return city ? localizeStoredCityName(city, profile.cityKey, t) : null;
}

export const buildPublicProfileBadges = ({ fanPulse, tribes, visibility }: PublicUserProfile) =>
  buildMeaningfulProfileBadges({ fanPulse, tribes, showTribes: visibility.showTribes });
