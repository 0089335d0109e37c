import type { TranslationKey } from '@i18n/translationKey';

export const DEFAULT_USER_MESSAGES = {
  SCHEMA_UNAVAILABLE: 'outcomes.actionNotAvailable',
  ENV_MISSING: 'outcomes.couldNotConnect',
  AUTH_REQUIRED: 'outcomes.signInToContinue',
  AUTH_SESSION_MISSING: 'outcomes.signInToSync',
  RLS_DENIED: 'outcomes.actionRefused',
  VALIDATION_ERROR: 'outcomes.checkInput',
  NETWORK_ERROR: 'outcomes.couldNotComplete',
  SUPABASE_ERROR: 'outcomes.couldNotComplete',
  NOT_FOUND: 'outcomes.contentGone',
  RATE_LIMITED: 'outcomes.waitAMoment',
  FALLBACK_USED: 'outcomes.usingOfflineData',
  WRITES_DISABLED: 'outcomes.couldNotSave',
  FEATURE_UNAVAILABLE: 'outcomes.featureNotAvailable',
  UNKNOWN_BACKEND_ERROR: 'outcomes.unknownFailure',
} as const satisfies Record<string, TranslationKey>;

export type BackendErrorCode = keyof typeof DEFAULT_USER_MESSAGES;

export const SOURCE_STATUSES = ['backend', 'fallback', 'mixed', 'disabled'] as const;

/**
 * Where a successful result came from. "fallback" usually means that the app made it itself, such as an empty list, and
 * "disabled" that the app didn't ask the backend. For errors, see `isOptimisticFriendlyBackendError`.
 */
export type SourceStatus = (typeof SOURCE_STATUSES)[number];
