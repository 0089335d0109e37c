import { Redirect } from 'expo-router';

import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';

/** Without a route of its own, "profile/travel-mode" would be read as a member's id. */
export function TravelModeLink() {
  return <Redirect href={PROFILE_ROUTES.travelMode} />;
}
