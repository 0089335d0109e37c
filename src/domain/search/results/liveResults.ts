import { externalServiceHosts } from '@config/links';

import { foldText } from '@/core/text/fold';
import { parseInstant } from '@/core/time/instants';
import { sortByDescending } from '@/core/values/lists';
import type { PulseLiveSession } from '@/domain/live/liveSession';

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

export function buildExternalWebSearchUrl(query: string): string | null {
  const wanted = query.trim();
  return wanted ? `${externalServiceHosts.webSearch}/?q=${encodeURIComponent(wanted)}` : null;
}
