import { connectivityMessageFromUnknown } from '@/core/backend/connectivity';
import { AUTH_PASSWORD_SIGN_IN_TIMEOUT_MS, withAuthBootstrapTimeout } from '@/domain/auth/bootstrapTimeout';
import type { AuthRefusal } from '@/domain/auth/errors/serviceErrors';

import { logAuthNetworkError } from './authLog';

export type AuthAnswer<Data> = { data: Data; error: null } | { data?: undefined; error: AuthRefusal };

/** The time limit applies to all auth requests, not only to sign-ins with a password. */
export async function requestAuth<Answer extends { data: unknown; error: AuthRefusal | null }>(
  phase: string,
  request: PromiseLike<Answer>,
): Promise<AuthAnswer<Answer['data']>> {
  try {
    const { data, error } = await withAuthBootstrapTimeout(request, AUTH_PASSWORD_SIGN_IN_TIMEOUT_MS, phase);
    if (!error) return { data, error: null };
    logAuthNetworkError(error.message, phase);
    return { error };
  } catch (thrown) {
    const message = connectivityMessageFromUnknown(thrown);
    logAuthNetworkError(message, phase);
    return { error: { message, status: 0 } };
  }
}
