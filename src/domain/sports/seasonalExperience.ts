import { isRemoteFlagEnabled } from '@/core/flags/remoteFlags';
import { currentTime } from '@/core/time/clock';
import type { Instant } from '@/core/time/instants';

export type SeasonalExperienceStatus = 'upcoming' | 'active' | 'post_event' | 'archived';

export interface SeasonalExperienceConfig {
  /** The two remote flags that force the experience on or off also begin with this id. */
  id: string;
  startsAt: string;
  /** The end of the competition itself. */
  eventEndsAt: string;
  /** The end of the period after the event, when the experience is archived. */
  endsAt: string;
}

/**
 * False archives the experience. True keeps it active after its end, but doesn't start it early. With null, only the
 * dates decide.
 */
export function getSeasonalExperienceOverride({ id }: SeasonalExperienceConfig): boolean | null {
  if (isRemoteFlagEnabled(`${id}_force_archived`, false)) return false;
  return isRemoteFlagEnabled(`${id}_force_active`, false) ? true : null;
}

export function resolveSeasonalExperienceStatus(
  config: SeasonalExperienceConfig,
  now: Instant = currentTime(),
  override: boolean | null = null,
): SeasonalExperienceStatus {
  const time = Number(now);
  if (override === false) return 'archived';
  if (time < Date.parse(config.startsAt)) return 'upcoming';
  if (override || time <= Date.parse(config.eventEndsAt)) return 'active';
  return time <= Date.parse(config.endsAt) ? 'post_event' : 'archived';
}

export function getSeasonalExperienceStatus(
  config: SeasonalExperienceConfig,
  now?: Instant,
): SeasonalExperienceStatus {
  return resolveSeasonalExperienceStatus(config, now, getSeasonalExperienceOverride(config));
}

export function isSeasonalExperienceEntryPointEnabled(status: SeasonalExperienceStatus): boolean {
  return status !== 'archived';
}
