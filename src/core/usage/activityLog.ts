import { getSupabaseSafe } from '../backend/client';
import type { Json, Tables } from '../backend/database.generated';
import { isCheckViolation, isPermissionError } from '../backend/databaseErrors';
import { createFailures } from '../backend/failures';
import { type BackendResult, createBackendSuccess } from '../backend/result';
import { captureAccount } from '../session/account';
import { getAuthSession } from '../session/sessionStore';
import { captureMessage } from '../telemetry/captureError';
import type { RuntimeErrorCode } from '../telemetry/runtimeError';
import { trimToUndefined } from '../text/trim';
import { isUuid } from '../text/uuid';
import { readRecord, type UnknownRecord } from '../values/read';

export type ActivityEntry = {
  userId: string | null | undefined;
  activityType: string;
  entityType: string;
  entityId?: string | null;
  metadata?: Record<string, Json | undefined>;
};

export type ActivityLogItem = {
  id: string;
  userId: string;
  activityType: string;
  entityType: string;
  entityId?: string;
  metadata: UnknownRecord;
  createdAt: string;
};

function classifyInsertError(error: { message: string }): RuntimeErrorCode {
  const message = error.message.toLowerCase();
  if (isPermissionError(error) || message.includes('permission')) return 'PERMISSION_DENIED';
  return isCheckViolation(error) || message.includes('constraint') ? 'DATA_SHAPE_INVALID' : 'SUPABASE_ERROR';
}

async function logActivity({
  userId,
  activityType,
  entityType,
  entityId,
  metadata,
}: ActivityEntry): Promise<void> {
  const client = getSupabaseSafe();
  const account = captureAccount();
  const isCurrent = () => account.isCurrent() && getAuthSession().resolution === 'resolved';
  if (!client || !isUuid(userId) || account.userId !== userId || !isCurrent()) return;

  const context = { feature: 'user_activity_log', action: activityType, entityId };
  try {
    // Don't use `getUser` here. If it is refused after a sign-out, its late response makes the client delete the next
    // sign-in's session.
    const { data } = await client.auth.getSession();
    if (data.session?.user.id !== userId || !isCurrent()) return;

    const { error } = await client.from('user_activity_log').insert({
      user_id: userId,
      activity_type: activityType,
      entity_type: entityType,
      entity_id: entityId ?? null,
      metadata: metadata ?? {},
    });
    if (error && isCurrent()) {
      captureMessage(
        `user_activity_log_insert_failed: ${error.message}`,
        classifyInsertError(error),
        context,
      );
    }
  } catch {
    if (isCurrent()) captureMessage('user_activity_log_async_exception', 'UNKNOWN_RUNTIME_ERROR', context);
  }
}

export function logActivityAsync(entry: ActivityEntry): void {
  void logActivity(entry);
}

function mapRowToActivityLogItem(row: Tables<'user_activity_log'>): ActivityLogItem | null {
  const activityType = row.activity_type.trim();
  const entityType = row.entity_type.trim();
  if (!activityType || !entityType) return null;
  return {
    id: row.id,
    userId: row.user_id,
    activityType,
    entityType,
    entityId: trimToUndefined(row.entity_id),
    metadata: readRecord(row.metadata),
    createdAt: row.created_at,
  };
}

export async function fetchActivityLogForUser(
  userId: string | null | undefined,
  { limit = 100, activityTypes = [] }: { limit?: number; activityTypes?: readonly string[] } = {},
): Promise<BackendResult<ActivityLogItem[]>> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(userId)) return createBackendSuccess([], 'fallback');

  const fail = createFailures({ feature: 'profile', action: 'fetchActivityLog' });
  try {
    const rows = client.from('user_activity_log').select('*').eq('user_id', userId);
    const { data, error } = await (activityTypes.length > 0 ? rows.in('activity_type', activityTypes) : rows)
      .order('created_at', { ascending: false })
      .limit(limit);
    if (error)
      return fail.withCode('SUPABASE_ERROR', error.message, { sourceStatus: 'fallback', cause: error });
    return createBackendSuccess(data.flatMap((row) => mapRowToActivityLogItem(row) ?? []));
  } catch (cause) {
    return fail.withCode('NETWORK_ERROR', 'fetch_activity_log_failed', { sourceStatus: 'fallback', cause });
  }
}
