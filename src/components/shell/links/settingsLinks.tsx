import { Redirect } from 'expo-router';

import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';

// These paths need their own routes. Otherwise, the part after "profile/" would be read as a member's id.

export function TravelModeLink() {
  return <Redirect href={PROFILE_ROUTES.travelMode} />;
}

export function SportsMatchdayLink() {
  return <Redirect href={PROFILE_ROUTES.sportsMatchday} />;
}
