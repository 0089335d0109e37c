import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { captureError } from '@/core/telemetry/captureError';
import {
  assertNoShotgunTokenLeak,
  mapShotgunConnection,
  type ShotgunConnection,
} from '@/domain/professional/ticketingConnection';

import { callProfileProcedure } from './profileProcedures';

const REFUSALS = {
  not_authenticated: 'shotgun.refusals.signIn',
  not_entity_owner: 'shotgun.refusals.notOwner',
  shotgun_organizer_id_required: 'shotgun.refusals.organizerId',
  api_token_required: 'shotgun.refusals.token',
  connection_not_found: 'shotgun.refusals.notFound',
} as const;

/** The backend stores the token and never returns it. */
export function connectShotgunOrganizer(connection: {
  entityId: string;
  shotgunOrganizerId: string;
  apiToken: string;
}): Promise<BackendResult<string>> {
  return callProfileProcedure({
    action: 'connectShotgunOrganizer',
    refusals: REFUSALS,
    fallback: 'shotgun.refusals.connect',
    call: (client) =>
      client.rpc('connect_shotgun_organizer', {
        p_public_entity_id: connection.entityId,
        p_shotgun_organizer_id: connection.shotgunOrganizerId.trim(),
        p_api_token: connection.apiToken.trim(),
      }),
  });
}

export function disconnectShotgunOrganizer(entityId: string): Promise<BackendResult<string>> {
  return callProfileProcedure({
    action: 'disconnectShotgunOrganizer',
    refusals: REFUSALS,
    fallback: 'shotgun.refusals.disconnect',
    call: (client) => client.rpc('disconnect_shotgun_organizer', { p_public_entity_id: entityId }),
  });
}

export async function getShotgunConnectionStatus(
  entityId: string,
): Promise<BackendResult<ShotgunConnection | null>> {
  const read = await beginMemberRead({ feature: 'professional', action: 'getShotgunConnectionStatus' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const { data, error } = await client.rpc('get_shotgun_connection_status', { p_public_entity_id: entityId });
  if (error) return fail.fromDatabase(error);
  try {
    assertNoShotgunTokenLeak(data);
  } catch (cause) {
    captureError(cause, { feature: 'professional', source: 'ticketingConnection' });
    return fail.invalid('shotgun_token_leak_detected');
  }
  return createBackendSuccess(mapShotgunConnection(data[0]));
}
