import { useEffect, useEffectEvent } from 'react';

import { scheduleIdleWork } from '@/core/async/idleWork';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { SceneSearchLocation } from '@/domain/search/scene/sceneScopeMatching';
import { parseSceneSearchIntent } from '@/domain/search/scene/sceneSearchIntent';
import { combineSearchResults } from '@/services/search/combineSearchResults';

const EVENTS_AT_ONCE = 20;

/**
 * Runs a sample search in advance, so that the first typed letter isn't slow. The first search compiles the patterns
 * and normalizes each event's text.
 */
export function useSearchWarmUp(
  events: readonly DiscoveryEvent[],
  location: SceneSearchLocation,
  enabled: boolean,
): void {
  const answer = useEffectEvent((query: string, some: readonly DiscoveryEvent[]) => {
    combineSearchResults({ intent: parseSceneSearchIntent(query), category: null, location, events: some });
  });

  useEffect(() => {
    let cancel = () => {};
    function warmUp(start: number) {
      if (start >= events.length) return;
      cancel = scheduleIdleWork(() => {
        // Chromium compiles a pattern at its first use, and again at its second. The same query wouldn't use it again.
        answer(start === 0 ? 'a' : 'b', events.slice(start, start + EVENTS_AT_ONCE));
        warmUp(start + EVENTS_AT_ONCE);
      });
    }
    if (enabled) warmUp(0);
    return () => cancel();
  }, [events, enabled]);
}
