import type { BackendClient } from '@/core/backend/client';
import { isMissingProcedureError, isMissingTableError } from '@/core/backend/databaseErrors';
import { SECOND_MS } from '@/core/time/durations';

const HOSPITALITY_RPC_RECHECK_MS = 30 * SECOND_MS;

type Kind = 'city' | 'detail';
type Answer = { data: unknown; error: { code: string; message: string } | null };
type Memory = Map<Kind, { mode: 'legacy' | 'unavailable'; expiresAt: number }>;

const KNOWN_MISSING: Answer = {
  data: null,
  error: { code: 'PGRST202', message: 'hospitality_rpc_missing_cached' },
};
const memories = new WeakMap<BackendClient, Memory>();

export function isMissingHospitalityRpc(error: unknown): boolean {
  return isMissingProcedureError(error) || isMissingTableError(error);
}

/** Calls the newest version of the procedure that the backend has. Skips a missing version for a while. */
export async function readHospitalityRpc(
  client: BackendClient,
  kind: Kind,
  call: (suffix: '_v2' | '') => PromiseLike<Answer>,
  forceRefresh = false,
): Promise<Answer> {
  const memory: Memory = memories.get(client) ?? new Map();
  memories.set(client, memory);
  if (forceRefresh || (memory.get(kind)?.expiresAt ?? 0) <= Date.now()) memory.delete(kind);
  const note = (mode: 'legacy' | 'unavailable') =>
    memory.set(kind, { mode, expiresAt: Date.now() + HOSPITALITY_RPC_RECHECK_MS });

  const known = memory.get(kind)?.mode;
  if (known === 'unavailable') return KNOWN_MISSING;
  if (!known) {
    const newer = await call('_v2');
    if (!isMissingProcedureError(newer.error)) return newer;
    note('legacy');
  }

  const older = await call('');
  if (isMissingHospitalityRpc(older.error)) note('unavailable');
  return older;
}
