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
 * Whether a successful result came from the backend. For "mixed", only part of it did. For "fallback", the app made the
 * result itself, such as an empty list. For "disabled", the app didn't ask the backend.
 * For an error, this says nothing, and is usually "disabled".
 */
export type SourceStatus = (typeof SOURCE_STATUSES)[number];
