import { trimToNull } from '@/core/text/trim';
import { readString } from '@/core/values/read';
import type { DiscoveryEvent, EventSourcePayload } from '@/domain/events/discoveryEvent';

export interface SportsRelevanceInput {
  title?: string;
  description?: string;
  tags?: readonly string[];
  category?: string;
  matchId?: string | null;
  sourceName?: string;
  source?: string;
  sourcePayload?: EventSourcePayload | null;
  cityKey?: string;
}

export function toSportsRelevanceInput(event: DiscoveryEvent): SportsRelevanceInput {
  const { title, description, tags, category, sourceName, source, cityKey, sourcePayload = null } = event;
  const matchId = readString(sourcePayload?.match_id) ?? readString(sourcePayload?.matchId);
  return { title, description, tags, category, sourceName, source, cityKey, sourcePayload, matchId };
}

/** Null means unknown, because an event may lack these flags. */
export function readPayloadFlag(event: DiscoveryEvent, ...keys: string[]): true | null {
  return keys.some((key) => event.sourcePayload?.[key] === true) || null;
}

export function joinSignalText(...parts: (string | null | undefined | readonly string[])[]): string {
  return parts.flat().filter(trimToNull).join(' ');
}
