import type { CreateDraft, WorldCupCreateActionId } from '@/domain/create/createDraft';
import type { PlainHref } from '@/domain/shell/routeHref';

/** The World Cup events that members create step by step. */
const WORLD_CUP_SCENE_TYPES = [
  'watch_party',
  'fan_meetup',
  'fan_zone',
  'supporter_gathering',
] as const satisfies WorldCupCreateActionId[];
export type WorldCupSceneType = (typeof WORLD_CUP_SCENE_TYPES)[number];

const WORLD_CUP_SCENE_STEPS = ['basics', 'location', 'details', 'preview'] as const;
export type WorldCupSceneStep = (typeof WORLD_CUP_SCENE_STEPS)[number];

type WorldCupSceneConfig = {
  category: NonNullable<CreateDraft['category']>;
  requiresMatch: boolean;
  /** For "watch_place", the host can select a listed place. In both modes, the host can type any place. */
  locationMode: 'watch_place' | 'meeting_spot';
  /** The step for the place also asks for the time, and there is no step for further details. */
  isCompact: boolean;
  defaultVibes: string[];
};

const GATHERING = { category: 'fan_meetup', requiresMatch: false, locationMode: 'meeting_spot' } as const;

export const WORLD_CUP_SCENES: Record<WorldCupSceneType, WorldCupSceneConfig> = {
  watch_party: {
    category: 'watch_party',
    requiresMatch: true,
    locationMode: 'watch_place',
    isCompact: true,
    defaultVibes: ['watch party', 'game day'],
  },
  fan_meetup: { ...GATHERING, isCompact: true, defaultVibes: ['fan meetup', 'supporters'] },
  fan_zone: { ...GATHERING, isCompact: false, defaultVibes: ['supporters', 'outdoor'] },
  supporter_gathering: { ...GATHERING, isCompact: false, defaultVibes: ['supporters', 'pregame'] },
};

export function listWorldCupSceneSteps(type: WorldCupSceneType): WorldCupSceneStep[] {
  return WORLD_CUP_SCENE_STEPS.filter((step) => step !== 'details' || !WORLD_CUP_SCENES[type].isCompact);
}

const SCENE_ROUTES = {
  watch_party: '/create/world-cup/watch-party',
  fan_meetup: '/create/world-cup/fan-meetup',
  fan_zone: '/create/world-cup/fan-zone',
  supporter_gathering: '/create/world-cup/supporter-gathering',
} as const satisfies Record<WorldCupSceneType, PlainHref>;

export function resolveWorldCupSceneRoute(type: WorldCupSceneType, step: WorldCupSceneStep) {
  const route = SCENE_ROUTES[type];
  return step === 'basics' ? route : (`${route}/${step}` as const);
}

export function isWorldCupSceneDraft(draft: CreateDraft, type: WorldCupSceneType | 'venue_promo'): boolean {
  return draft.worldCupCreateActionId === type && !draft.editingLocalEventId && !draft.backendEventId;
}
