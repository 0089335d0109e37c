import { firstNonBlank } from '@/core/text/trim';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

// In a separate file, so that code which only checks an id doesn't load all matches.

export const WORLD_CUP_MATCH_ID_PATTERN = /^wc2026-\d{3}$/;

/** The `source_name` of the tournament's rows in the backend's match table. */
export const WORLD_CUP_MATCH_SOURCE = 'openfootball/worldcup.json';

export function worldCupMatchIdOfRow(row: { source_name?: unknown; match_number?: unknown }): string | null {
  if (row.source_name !== WORLD_CUP_MATCH_SOURCE || typeof row.match_number !== 'number') return null;
  return `wc2026-${String(row.match_number).padStart(3, '0')}`;
}

export function getEventMatchId({ sourcePayload }: Pick<DiscoveryEvent, 'sourcePayload'>): string | null {
  return firstNonBlank(sourcePayload?.match_id, sourcePayload?.matchId);
}
