import { useState } from 'react';

import { currentTime } from '@/core/time/clock';
import type { MajorEvent } from '@/domain/sports/majorEvents/majorEvent';
import { getActiveMajorEvent, getFeaturedMajorEvents } from '@/domain/sports/majorEvents/registry';

import { useCampaignSwitches } from './useCampaignSwitches';

/** Uses the time of the first render, so that no event begins or ends while the member is tapping. */
export function useActiveMajorEvent(): { event: MajorEvent | null; entryPointsEnabled: boolean } {
  const [shownAt] = useState(currentTime);
  useCampaignSwitches();
  const event = getActiveMajorEvent(shownAt);
  // An archived event is never returned here, so the entry points of any returned event are enabled.
  return { event, entryPointsEnabled: event !== null };
}

export function useIsMajorEventActive(id: string): boolean {
  useCampaignSwitches();
  return getFeaturedMajorEvents().some((event) => event.id === id);
}
