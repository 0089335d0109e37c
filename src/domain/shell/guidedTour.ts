import { clamp } from '@/core/values/numbers';
import type { HomeView } from '@/domain/home/homeViews';

export type TourTarget = 'events' | 'map' | 'following' | 'search' | 'pulse' | 'pulse_filters' | 'create';

/** In the coordinates of the window. */
export type TourAnchor = { x: number; y: number; width: number; height: number };

type StepShape = {
  id: string;
  target: TourTarget;
  page: 'home' | 'pulse' | 'create';
  homeView: HomeView | null;
  /** Steps with the same value are shown to the member as one step. */
  progress: number;
};

export const GUIDED_TOUR_STEPS = [
  { id: 'discover', target: 'events', page: 'home', homeView: 'events', progress: 1 },
  { id: 'map', target: 'map', page: 'home', homeView: 'map', progress: 2 },
  { id: 'following', target: 'following', page: 'home', homeView: 'following', progress: 3 },
  { id: 'search', target: 'search', page: 'home', homeView: 'events', progress: 4 },
  { id: 'pulse', target: 'pulse', page: 'pulse', homeView: null, progress: 5 },
  { id: 'pulse_filters', target: 'pulse_filters', page: 'pulse', homeView: null, progress: 5 },
  { id: 'create', target: 'create', page: 'create', homeView: null, progress: 6 },
] as const satisfies readonly StepShape[];

export type GuidedTourStep = (typeof GUIDED_TOUR_STEPS)[number];

const LAST_INDEX = GUIDED_TOUR_STEPS.length - 1;
const FOCUS_GAP = 18;

export function getGuidedTourStep(index: number): GuidedTourStep {
  return GUIDED_TOUR_STEPS[clamp(Math.trunc(index), 0, LAST_INDEX)] ?? GUIDED_TOUR_STEPS[0];
}

type StepTest = (step: GuidedTourStep) => boolean;

export function nextGuidedTourIndex(index: number, isOffered: StepTest = () => true): number | null {
  const next = GUIDED_TOUR_STEPS.findIndex((step, candidate) => candidate > index && isOffered(step));
  return next === -1 ? null : next;
}

export function previousGuidedTourIndex(index: number, isOffered: StepTest = () => true): number {
  const previous = GUIDED_TOUR_STEPS.findLastIndex((step, candidate) => candidate < index && isOffered(step));
  return Math.max(previous, 0);
}

/**
 * Puts the card below the highlighted control, or above it if it doesn't fit below. If it fits in neither place, it
 * goes to the side with more space.
 */
export function resolveTourCardTop(
  windowHeight: number,
  cardHeight: number,
  insetTop: number,
  insetBottom: number,
  focus?: TourAnchor | null,
): number {
  const minTop = Math.max(60, insetTop + 54);
  const maxTop = Math.max(minTop, windowHeight - insetBottom - cardHeight - 12);
  if (!focus) return clamp(windowHeight * 0.5 - cardHeight * 0.35, minTop, maxTop);

  const below = focus.y + focus.height + FOCUS_GAP;
  const above = focus.y - cardHeight - FOCUS_GAP;
  const isRoomierBelow = windowHeight - insetBottom - focus.y - focus.height >= focus.y - insetTop;
  const goesBelow = below <= maxTop || (above < minTop && isRoomierBelow);
  return clamp(goesBelow ? below : above, minTop, maxTop);
}
