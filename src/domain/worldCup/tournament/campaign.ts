/*
 * Holds the dates of the World Cup campaign and tells where it stands at a given instant. The
 * shared seasonal functions work out the status from the config, and the entry points depend on
 * that status and not on the dates directly.
 */
import type { Instant } from '@/core/time/instants';
import {
  getSeasonalExperienceStatus,
  isSeasonalExperienceEntryPointEnabled,
  type SeasonalExperienceConfig,
  type SeasonalExperienceStatus,
} from '@/domain/sports/seasonalExperience';

/**
 * All times are UTC and must stay in this order. The campaign runs on for nine hours after
 * eventEndsAt, from 19:00 to 04:00 the next day.
 */
export const WORLD_CUP_2026_CONFIG: SeasonalExperienceConfig = {
  id: 'world_cup_2026',
  startsAt: '2026-06-11T00:00:00.000Z',
  eventEndsAt: '2026-07-19T19:00:00.000Z',
  endsAt: '2026-07-20T04:00:00.000Z',
};

/** Fallback pictures that are no longer used after the campaign. */
export const ARCHIVED_WORLD_CUP_CAMPAIGN_REGISTRY_IDS: ReadonlySet<string> = new Set([
  'matchday-team-pt',
  'matchday-team-cd',
  'matchday-match-wc2026-021',
]);

export function resolveWorldCup2026Status(now?: Instant): SeasonalExperienceStatus {
  return getSeasonalExperienceStatus(WORLD_CUP_2026_CONFIG, now);
}

/** True until the World Cup campaign is archived, even before it starts. */
export function isWorldCupEntryPointsEnabled(now?: Instant): boolean {
  return isSeasonalExperienceEntryPointEnabled(resolveWorldCup2026Status(now));
}

export function isArchivedWorldCupCampaignRegistryId(registryId: string | null | undefined): boolean {
  return ARCHIVED_WORLD_CUP_CAMPAIGN_REGISTRY_IDS.has(registryId ?? '');
}
