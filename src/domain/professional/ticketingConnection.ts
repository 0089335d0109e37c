import { readRecord, readString } from '@/core/values/read';

/** Has no field for the token, because the server never returns it. */
export type ShotgunConnection = {
  connectionId: string;
  shotgunOrganizerId: string;
  permissionStatus: string;
  lastSuccessfulSyncAt: string | null;
  lastErrorAt: string | null;
  lastErrorCode: string | null;
};

export const isShotgunConnected = (connection: ShotgunConnection | null | undefined): boolean =>
  connection?.permissionStatus === 'active';

export function mapShotgunConnection(row: unknown): ShotgunConnection | null {
  const record = readRecord(row);
  const connectionId = readString(record.connection_id);
  if (!connectionId) return null;
  return {
    connectionId,
    shotgunOrganizerId: readString(record.shotgun_organizer_id) ?? '',
    permissionStatus: readString(record.permission_status) ?? '',
    lastSuccessfulSyncAt: readString(record.last_successful_sync_at),
    lastErrorAt: readString(record.last_error_at),
    lastErrorCode: readString(record.last_error_code),
  };
}

const TOKEN_SIGNS = /api_token|apitoken|"token"\s*:|bearer\s+[a-z0-9]/i;

/** Throws if a response seems to contain a token, so that nothing stores or shows it. */
export function assertNoShotgunTokenLeak(value: unknown): void {
  if (TOKEN_SIGNS.test(JSON.stringify(value ?? null))) throw new Error('shotgun_token_leak_detected');
}
