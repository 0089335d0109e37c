import { trimToEmpty, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import type { CreateDraft } from '@/domain/create/createDraft';
import { civilClockToUtcIso } from '@/domain/events/time/createClock';
import { isValidWorldCupTeamCode } from '@/domain/worldCup/tournament/teams';

import { WORLD_CUP_SCENES, type WorldCupSceneStep, type WorldCupSceneType } from './sceneConfig';

const MIN_TITLE_LENGTH = 3;

const hasArea = ({ venueName, neighborhood }: CreateDraft) =>
  trimToNull(venueName) !== null || trimToNull(neighborhood) !== null;
const hasMatch = ({ matchId }: CreateDraft) => isUuid(trimToEmpty(matchId));
const hasListedPlace = ({ watchPlaceId }: CreateDraft) => isUuid(trimToEmpty(watchPlaceId));

const REQUIREMENTS = {
  title: ({ title }) => title.trim().length >= MIN_TITLE_LENGTH,
  city: ({ cityKey }) => trimToNull(cityKey) !== null,
  match: hasMatch,
  venue: (draft) => hasListedPlace(draft) || hasArea(draft),
  spot: hasArea,
  listedPlace: hasListedPlace,
  schedule: ({ date, startTime }) => civilClockToUtcIso(date, startTime, 'UTC') !== null,
  subject: (draft) => hasMatch(draft) || isValidWorldCupTeamCode(draft.worldCupTeamCode),
} satisfies Record<string, (draft: CreateDraft) => boolean>;
type WorldCupRequirement = keyof typeof REQUIREMENTS;

export const VENUE_PROMO_REQUIREMENTS = [
  'title',
  'city',
  'listedPlace',
  'schedule',
  'subject',
] as const satisfies WorldCupRequirement[];
type SceneRequirement = Exclude<WorldCupRequirement, 'listedPlace' | 'subject'>;

export function listSceneRequirements(type: WorldCupSceneType, step: WorldCupSceneStep): SceneRequirement[] {
  const { requiresMatch, locationMode, isCompact } = WORLD_CUP_SCENES[type];
  const place = locationMode === 'watch_place' ? 'venue' : 'spot';
  const steps: Record<WorldCupSceneStep, SceneRequirement[]> = {
    basics: requiresMatch ? ['title', 'city', 'match'] : ['title', 'city'],
    location: isCompact ? [place, 'schedule'] : [place],
    details: ['schedule'],
    preview: [],
  };
  if (step !== 'preview') return steps[step];
  return isCompact
    ? [...steps.basics, ...steps.location]
    : [...steps.basics, ...steps.location, ...steps.details];
}

export function isRequirementMet(draft: CreateDraft, requirement: WorldCupRequirement): boolean {
  return REQUIREMENTS[requirement](draft);
}

export function findMissingRequirement<Requirement extends WorldCupRequirement>(
  draft: CreateDraft,
  requirements: readonly Requirement[],
): Requirement | null {
  return requirements.find((requirement) => !isRequirementMet(draft, requirement)) ?? null;
}
