import { externalServiceHosts } from '@config/links';

import { foldText } from '@/core/text/fold';
import { parseInstant } from '@/core/time/instants';
import { sortByDescending } from '@/core/values/lists';
import type { PulseLiveSession } from '@/domain/live/liveSession';

/**
 * Finds live sessions that contain every word of the query, in any order. Sorts the most watched first, then the
 * newest.
 */
export function filterLiveSessionsForQuery(
  sessions: readonly PulseLiveSession[],
  query: string,
): PulseLiveSession[] {
  const words = foldText(query).split(/\s+/).filter(Boolean);
  const matching = sessions.filter(({ title, caption }) => {
    const text = foldText(`${title} ${caption ?? ''}`);
    return words.every((word) => text.includes(word));
  });
  return sortByDescending(
    matching,
    ({ viewerCount }) => viewerCount,
    ({ startedAt }) => parseInstant(startedAt) ?? 0,
  );
}

/** Returns the address of a web search for the query, to find things that the app doesn't have. */
export function buildExternalWebSearchUrl(query: string): string | null {
  const wanted = query.trim();
  return wanted ? `${externalServiceHosts.webSearch}/?q=${encodeURIComponent(wanted)}` : null;
}
