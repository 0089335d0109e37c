/*
 * Defines the home views, their tab order and the rules for the view that opens first. Matchdays
 * add "world_cup" at the end of the order, and the explore surface is limited to the map. Tabs and
 * default view share the same eligibility list, so the default is one of the visible tabs.
 */
import type { TranslationKey } from '@i18n/translationKey';

export type HomeView = 'events' | 'map' | 'following' | 'world_cup';

/** "explore" shows only the map. */
export type HomeSurface = 'home' | 'explore';

/** "global" is the globe, and "local" is the city's map. */
export type HomeMapScope = 'global' | 'local';

export const HOME_VIEW_LABEL_KEYS = {
  map: 'common.map',
  events: 'common.events',
  following: 'home.followingView',
  world_cup: 'home.matchday',
} as const satisfies Record<HomeView, TranslationKey>;

export const DEFAULT_HOME_VIEW_ORDER: readonly HomeView[] = ['map', 'events', 'following'];
export const MATCHDAY_HOME_VIEW_ORDER: readonly HomeView[] = [...DEFAULT_HOME_VIEW_ORDER, 'world_cup'];
export const HOME_SURFACE_DEFAULT_VIEW = 'events';

type SurfaceInput = { surface: HomeSurface; matchdayNavActive: boolean };

export function eligibleDefaultHomeViews(matchdayActive: boolean): readonly HomeView[] {
  return matchdayActive ? MATCHDAY_HOME_VIEW_ORDER : DEFAULT_HOME_VIEW_ORDER;
}

/**
 * Takes any value, since a preference may be missing or outdated. A preferred "world_cup" gives
 * "events" when no matchday is active.
 */
export function normalizeEligibleDefaultHomeView(view: unknown, matchdayActive: boolean): HomeView {
  return eligibleDefaultHomeViews(matchdayActive).find((key) => key === view) ?? HOME_SURFACE_DEFAULT_VIEW;
}

export function resolveHomeNavTabOrder({ surface, matchdayNavActive }: SurfaceInput): readonly HomeView[] {
  return surface === 'explore' ? ['map'] : eligibleDefaultHomeViews(matchdayNavActive);
}

export function resolveHomeSurfaceDefaultView(
  input: SurfaceInput & { preferredView?: HomeView | null },
): HomeView {
  if (input.surface === 'explore') return 'map';
  return normalizeEligibleDefaultHomeView(input.preferredView, input.matchdayNavActive);
}

/**
 * Tells a swipe from a scroll that the code started. The pending index is checked first: with
 * selected 0 and both pending and settled 2, the result is "programmatic" and not "user_change". A
 * null pending index never matches.
 */
export function resolveHomeScrollCompletion(pages: {
  pendingProgrammaticIndex: number | null;
  settledIndex: number;
  selectedIndex: number;
}): 'programmatic' | 'user_change' | 'unchanged' {
  if (pages.settledIndex === pages.pendingProgrammaticIndex) return 'programmatic';
  return pages.settledIndex === pages.selectedIndex ? 'unchanged' : 'user_change';
}
