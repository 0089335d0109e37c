import { isOneOf } from '@/core/values/read';

/**
 * Routes that links already name and whose screens are still to come. The screen takes its line out when it
 * arrives, and the list ends empty.
 */
export const comingRoutes = [
  '/create/category',
  '/create/details',
  '/create/preview',

  '/create/world-cup/watch-party',
  '/create/world-cup/fan-meetup',
  '/create/world-cup/post-update',
  '/create/world-cup/venue-promo',

  '/major-sports/[eventId]',
  '/super-bowl',
  '/tour-championship',
  '/us-open',
  '/world-cup/matches',

  '/(profile)/events-media',
  '/(profile)/profile-selections',
  '/modal/edit-fan-passport',
] as const;

/** For what is drawn from a table: an entry is left out until its screen is there. */
export function hasScreen(route: string): boolean {
  return !isOneOf(route, comingRoutes);
}
