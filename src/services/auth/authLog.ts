import { featureFlags } from '@config/featureFlags';

import { isAuthRateLimitError } from '@/core/backend/authRateLimit';
import { isAuthNetworkError } from '@/core/backend/connectivity';
import { captureMessage } from '@/core/telemetry/captureError';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { stableHash } from '@/core/text/hash';
import type { UnknownRecord } from '@/core/values/read';
import { normalizeAuthEmail } from '@/domain/auth/credentials';
import type { AuthRefusal } from '@/domain/auth/errors/serviceErrors';

import { isBetaInviteOnlyEnabled } from './betaProgram';

export type AuthGateEntry = {
  email: string;
  action: string;
  shouldCreateUser?: boolean;
  allowlistStatus?: string;
  linkSent?: boolean;
  sessionExists?: boolean;
  profileExists?: boolean;
  profileCreated?: boolean;
  onboardingCompleted?: boolean;
  routeDecision?: string;
  message?: string;
};

/** Logs must not contain the address itself. */
export function hashAuthEmailForLog(email: string): string {
  return stableHash(normalizeAuthEmail(email)).toString(16).padStart(8, '0');
}

export function logAuthPhase(event: string, data?: UnknownRecord, level?: 'warn' | 'error'): void {
  logFeatureEvent({ feature: 'auth', event, data, level });
}

export function logAuthGate({ email, action, ...facts }: AuthGateEntry): void {
  logFeatureEvent({
    feature: 'authGate',
    event: action,
    level: facts.message ? 'warn' : 'info',
    data: { emailHash: hashAuthEmailForLog(email), betaMode: isBetaInviteOnlyEnabled(), ...facts },
  });
}

export function logAuthOtpAttempt(
  phase: 'start' | 'success' | 'error',
  email: string,
  error?: AuthRefusal,
): void {
  const errorLevel = isAuthRateLimitError(error?.message, error?.status) ? 'warn' : 'error';
  logFeatureEvent({
    feature: 'auth-otp',
    event: phase,
    level: error ? errorLevel : 'info',
    data: {
      emailHash: hashAuthEmailForLog(email),
      requestCount: 1,
      status: error?.status,
      message: error?.message,
    },
  });
}

export function logAuthNetworkError(message: string, action: string): void {
  if (featureFlags.enableCrashReporting && isAuthNetworkError(message)) {
    captureMessage(message, 'NETWORK_ERROR', { feature: 'auth', action, source: `auth:${action}` });
  }
}
