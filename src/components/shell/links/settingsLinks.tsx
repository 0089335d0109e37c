import { Redirect } from 'expo-router';

import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';

// Without routes of their own, these paths below "profile/" would be read as members' ids.

export function TravelModeLink() {
  return <Redirect href={PROFILE_ROUTES.travelMode} />;
}

export function SportsMatchdayLink() {
  return <Redirect href={PROFILE_ROUTES.sportsMatchday} />;
}
