import type { MatchActivityFacility } from './matchActivityTypes';

/** Only iOS has lock-screen activities. */
export async function loadMatchActivityFacility(): Promise<MatchActivityFacility | null> {
  return null;
}
