import { getSupabaseSafe } from '@/core/backend/client';
import { isMissingProcedureError } from '@/core/backend/databaseErrors';
import { isUuid } from '@/core/text/uuid';
import { MINUTE_MS } from '@/core/time/durations';
import { chunk, unique } from '@/core/values/lists';
import { readRecord, readString } from '@/core/values/read';
import type { WatchEventRow } from '@/domain/events/watchEventRow';
import {
  canonicalPulseScoreOf,
  parseEventPulseTier,
  type EventPulseTier,
} from '@/domain/pulse/canonicalPulse';

type CanonicalEventPulse = {
  pulseScore: number;
  pulseTier: EventPulseTier | null;
  scoreVersion: string | null;
};
type PulseByEventId = Map<string, CanonicalEventPulse>;

export type CanonicalPulseRead =
  | { ok: true; byEventId: PulseByEventId }
  | { ok: false; reason: 'unconfigured' | 'missing_rpc' | 'failed' };

const IDS_PER_CALL = 300;
const MISSING_RPC_RETRY_MS = 5 * MINUTE_MS;

let pausedUntil = 0;

function recordPulse(value: unknown, askedIds: Set<string>, byEventId: PulseByEventId): boolean {
  const row = readRecord(value);
  const eventId = readString(row.event_id);
  const pulseScore = canonicalPulseScoreOf(row.pulse_score);
  if (!eventId || !askedIds.delete(eventId) || pulseScore == null || Number(row.pulse_score) > 100)
    return false;

  byEventId.set(eventId, {
    pulseScore,
    pulseTier: parseEventPulseTier(row.pulse_tier) ?? null,
    scoreVersion: readString(row.pulse_score_version),
  });
  return true;
}

/** If a part fails, returns no scores, because ranking with incomplete scores would be unfair. */
export async function readCanonicalEventPulse(eventIds: readonly unknown[]): Promise<CanonicalPulseRead> {
  const client = getSupabaseSafe();
  if (!client) return { ok: false, reason: 'unconfigured' };
  if (Date.now() < pausedUntil) return { ok: false, reason: 'missing_rpc' };

  const byEventId: PulseByEventId = new Map();
  try {
    for (const ids of chunk(unique(eventIds.filter(isUuid)), IDS_PER_CALL)) {
      const { data } = await client.rpc('get_event_pulse_v1', { p_event_ids: ids }).throwOnError();
      const askedIds = new Set(ids);
      if (!data.every((row) => recordPulse(row, askedIds, byEventId))) return { ok: false, reason: 'failed' };
    }
    return { ok: true, byEventId };
  } catch (error) {
    if (!isMissingProcedureError(error, 'get_event_pulse_v1')) return { ok: false, reason: 'failed' };
    pausedUntil = Date.now() + MISSING_RPC_RETRY_MS;
    return { ok: false, reason: 'missing_rpc' };
  }
}

export async function fetchCanonicalEventPulse(eventIds: readonly unknown[]): Promise<PulseByEventId> {
  const read = await readCanonicalEventPulse(eventIds);
  return read.ok ? read.byEventId : new Map();
}

const lacksPulse = (row: WatchEventRow) => canonicalPulseScoreOf(row.pulse_score) == null;

export async function attachCanonicalPulseToRows(rows: readonly WatchEventRow[]): Promise<WatchEventRow[]> {
  const byEventId = await fetchCanonicalEventPulse(rows.filter(lacksPulse).map((row) => row.id));

  return rows.map((row) => {
    const pulse = lacksPulse(row) ? byEventId.get(readString(row.id) ?? '') : undefined;
    if (!pulse) return row;
    return {
      ...row,
      pulse_score: pulse.pulseScore,
      pulse_tier: pulse.pulseTier,
      pulse_score_version: pulse.scoreVersion,
    };
  });
}
