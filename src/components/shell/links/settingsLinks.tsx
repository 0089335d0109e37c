import { Redirect } from 'expo-router';

import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';

// "/profile/travel-mode" and "/profile/sports-matchday" need their own routes. Otherwise, their last part would be read
// as a member's id.

export function TravelModeLink() {
  return <Redirect href={PROFILE_ROUTES.travelMode} />;
}

export function SportsMatchdayLink() {
  return <Redirect href={PROFILE_ROUTES.sportsMatchday} />;
}
