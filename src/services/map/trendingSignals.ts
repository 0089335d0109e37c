import type { TrendingPlaceSignal } from '@/domain/map/lenses/signalEvents';
import { buildHeatingProofFromActivities } from '@/domain/pulse/selection/risingEvidence';
import { fetchPulseRsvpActivity } from '@/services/pulse/activityReads';

const ACTIVITY_LIMIT = 100;

export async function fetchTrendingPlaceSignals(cityKey: string): Promise<TrendingPlaceSignal[]> {
  const { items } = await fetchPulseRsvpActivity({ cityKey, limit: ACTIVITY_LIMIT });
  return [...buildHeatingProofFromActivities(items)].map(([relatedEventId, proof]) => ({
    relatedEventId,
    uniqueUserCount: proof.uniqueActorsLast30Min,
    baselineUniqueUserCount: proof.uniqueActorsBaseline,
  }));
}
