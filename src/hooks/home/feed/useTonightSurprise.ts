import { useMemo, useState } from 'react';

import { homeEventSemanticId } from '@/domain/discovery/home/sectionRules';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isEventDismissed } from '@/domain/home/feed/rails';
import { isSurpriseCandidate, selectTonightSurpriseEvent } from '@/domain/home/feed/tonightSurprise';
import type { EventsFeedResult } from '@/hooks/discovery/useEvents';
import { useSuggestionDismissals } from '@/hooks/social/useSuggestionDismissals';

type Draws = {
  seenIds: ReadonlySet<string>;
  pickedId?: string;
  outsideInterests?: boolean;
  isExhausted?: boolean;
};

const NO_DRAWS: Draws = { seenIds: new Set() };

export function useTonightSurprise(events: readonly DiscoveryEvent[], { weights, anchor }: EventsFeedResult) {
  const { dismissedKeys } = useSuggestionDismissals();
  const [{ seenIds, pickedId, outsideInterests, isExhausted }, setDraws] = useState(NO_DRAWS);
  const timeZone = anchor.location.timezone;
  const dateWindow = anchor.travelModeDiscoveryActive ? anchor.dateWindow : undefined;

  const isOffered = useMemo(
    () => events.some((event) => isSurpriseCandidate(event, { timeZone, dateWindow, dismissedKeys })),
    [dateWindow, dismissedKeys, events, timeZone],
  );

  function draw() {
    const result = selectTonightSurpriseEvent(events, weights, {
      timeZone,
      dateWindow,
      dismissedKeys,
      seenIds,
    });
    if (!result) return setDraws({ ...NO_DRAWS, isExhausted: true });
    return setDraws({
      seenIds: new Set(seenIds).add(homeEventSemanticId(result.event)),
      pickedId: result.event.id,
      outsideInterests: result.outsideInterests,
    });
  }

  const pick = events.find((event) => event.id === pickedId && !isEventDismissed(event, dismissedKeys));
  return { isOffered, isForTrip: Boolean(dateWindow), pick, outsideInterests, isExhausted, draw };
}
