/*
 * Turns a failed backend operation into a line in the feature log and, for serious cases, an error
 * report. Refusals that the app expects are dropped first. The rest are logged with a level
 * derived from the backend code, and shouldReport then decides whether a report follows. The
 * report gets a runtime code, which is worked out from the backend code and sometimes from the
 * text of the message and cause.
 */
import { featureFlags } from '@config/featureFlags';

import { connectivityMessageFromUnknown, isLostRequestMessage } from '../backend/connectivity';
import type { BackendErrorCode, SourceStatus } from '../backend/errorCodes';
import { containsAny } from '../text/words';
import { isOneOf, type UnknownRecord } from '../values/read';
import { captureError, captureMessage } from './captureError';
import { logFeatureEvent } from './featureLog';
import type { RuntimeErrorCode } from './runtimeError';

export type BackendFailure = {
  code: BackendErrorCode;
  message: string;
  feature?: string;
  action?: string;
  sourceStatus?: SourceStatus;
  data?: UnknownRecord;
  cause?: unknown;
};

const QUIET_CODES: BackendErrorCode[] = [
  'AUTH_REQUIRED',
  'AUTH_SESSION_MISSING',
  'SCHEMA_UNAVAILABLE',
  'WRITES_DISABLED',
  'FALLBACK_USED',
];
const LOUD_CODES: BackendErrorCode[] = ['SUPABASE_ERROR', 'NETWORK_ERROR', 'UNKNOWN_BACKEND_ERROR'];

/**
 * Codes without an entry become UNKNOWN_RUNTIME_ERROR in resolveRuntimeCode.
 */
const RUNTIME_CODES: Partial<Record<BackendErrorCode, RuntimeErrorCode>> = {
  NETWORK_ERROR: 'NETWORK_ERROR',
  SUPABASE_ERROR: 'SUPABASE_ERROR',
  ENV_MISSING: 'NETWORK_ERROR',
  NOT_FOUND: 'DATA_NOT_FOUND',
  VALIDATION_ERROR: 'DATA_SHAPE_INVALID',
};

/**
 * The order matters, because the first entry found anywhere in the text wins:
 * "create_profile_failed" belongs to profile, not create.
 */
const FEATURE_PREFIXES = [
  'dm',
  'profile',
  'notification',
  'pulse',
  'create',
  'follow',
  'inbox',
  'travel',
  'worldcup',
  'rsvp',
  'map',
  'auth',
  'onboarding',
];

const EXPECTED_REFUSALS = {
  messages: ['user_notifications', 'welcome_notification', 'notification_', 'user_roles', 'watch_event'],
  features: ['notifications', 'notification', 'create'],
  actions: ['ensure_welcome', 'create_user_notification', 'mark_read', 'dismiss'],
};

function isExpectedRefusal({ code, message, feature, action }: BackendFailure): boolean {
  return (
    code === 'RLS_DENIED' &&
    (containsAny(message.toLowerCase(), EXPECTED_REFUSALS.messages) ||
      isOneOf(feature, EXPECTED_REFUSALS.features) ||
      isOneOf(action, EXPECTED_REFUSALS.actions))
  );
}

function inferFeature(message: string): string {
  const text = message.toLowerCase();
  return FEATURE_PREFIXES.find((prefix) => text.includes(`${prefix}_`)) ?? 'backend';
}

function resolveLevel(code: BackendErrorCode) {
  if (QUIET_CODES.includes(code)) return 'info';
  return LOUD_CODES.includes(code) ? 'error' : 'warn';
}

/**
 * Quiet codes and RLS_DENIED aren't reported even with a cause. Other codes need a cause or must
 * be loud, so a VALIDATION_ERROR without a cause stays a log line.
 */
function shouldReport({ code, cause }: BackendFailure): boolean {
  if (!featureFlags.enableCrashReporting || QUIET_CODES.includes(code) || code === 'RLS_DENIED') return false;
  return cause != null || LOUD_CODES.includes(code);
}

function resolveRuntimeCode({ code, message, cause }: BackendFailure): RuntimeErrorCode {
  if (code === 'SUPABASE_ERROR') {
    const text = `${message} ${connectivityMessageFromUnknown(cause)}`;
    // Comes first, so that text matching both checks counts as a database timeout.
    if (/statement timeout/i.test(text)) return 'DATABASE_TIMEOUT';
    if (isLostRequestMessage(text)) return 'NETWORK_ERROR';
  }
  return RUNTIME_CODES[code] ?? 'UNKNOWN_RUNTIME_ERROR';
}

export function logBackendFailure(failure: BackendFailure): void {
  if (isExpectedRefusal(failure)) return;

  const { code, message, action, sourceStatus, data, cause } = failure;
  const feature = failure.feature ?? inferFeature(message);
  logFeatureEvent({
    feature,
    event: message,
    level: resolveLevel(code),
    data: { code, sourceStatus, action, ...data },
  });
  if (!shouldReport(failure)) return;

  const runtimeCode = resolveRuntimeCode(failure);
  // shouldSuppressRuntimeError reads this source, so its "backend:" prefix and the codes in it
  // must stay.
  const context = { feature, action, source: `backend:${code}:${runtimeCode}` };
  // If the backend code says nothing specific, the cause itself is normalized, which may find a
  // better code.
  if (runtimeCode === 'UNKNOWN_RUNTIME_ERROR' && cause != null) captureError(cause, context);
  else captureMessage(message, runtimeCode, context, cause);
}

export function backendLog(feature: string, action: string, logData?: UnknownRecord) {
  return logData ? { feature, action, logData } : { feature, action };
}
