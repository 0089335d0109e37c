import { isOneOf } from '@/core/values/read';

/**
 * Routes that links already name and whose screens are still to come. The screen takes its line out when it
 * arrives, and the list ends empty.
 */
export const comingRoutes = [] as const;

/** For what is drawn from a table: an entry is left out until its screen is there. */
export function hasScreen(route: string): boolean {
  return !isOneOf(route, comingRoutes);
}
