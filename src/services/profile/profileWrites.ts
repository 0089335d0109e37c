import { isUniqueViolation } from '@/core/backend/databaseErrors';
import type { Failures } from '@/core/backend/failures';
import { beginWrite } from '@/core/backend/operation';
import { findRefusal } from '@/core/backend/refusals';
import type { BackendErrorResult } from '@/core/backend/result';
import { invalidateCache } from '@/core/cache/appDataCache';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import type { UnknownRecord } from '@/core/values/read';
import { NAME_REFUSALS } from '@/domain/profile/nameRefusals';

export function beginProfileWrite(action: string, expectedUserId?: string) {
  return beginWrite({ feature: 'profile', action, kind: 'profile', expectedUserId });
}

export function mapSupabaseWriteError(
  fail: Failures,
  error: { message: string },
  table: string,
  unreachable?: string,
): BackendErrorResult {
  const options = { sourceStatus: 'fallback', cause: error, logData: { table } } as const;
  if (isUniqueViolation(error) && error.message.includes('username')) {
    return fail.invalid('username_taken', {
      ...options,
      recoverable: false,
      userMessage: 'outcomes.usernameTaken',
    });
  }
  const refusal = findRefusal(NAME_REFUSALS, error);
  if (refusal) return fail.invalid(refusal[0], { ...options, recoverable: false, userMessage: refusal[1] });
  return fail.fromDatabase(error, { ...options, unreachable });
}

/** Call this after a write. Otherwise, old values would reappear. */
export function invalidateUserBootstrapCache(): void {
  invalidateCache('userBootstrap:');
}

export function logProfileSync(event: string, data: UnknownRecord): void {
  logFeatureEvent({ feature: 'profileSync', event, data });
}

export function logProfileSave(data: UnknownRecord): void {
  logProfileSync('PROFILE_SAVE', data);
}
