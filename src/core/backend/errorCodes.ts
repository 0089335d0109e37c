import type { TranslationKey } from '@i18n/translationKey';

export const DEFAULT_USER_MESSAGES = {
  SCHEMA_UNAVAILABLE: 'known.actionNotAvailable',
  ENV_MISSING: 'known.couldNotConnect',
  AUTH_REQUIRED: 'known.signInToContinue',
  AUTH_SESSION_MISSING: 'known.signInToSync',
  RLS_DENIED: 'known.actionRefused',
  VALIDATION_ERROR: 'known.checkInput',
  NETWORK_ERROR: 'known.couldNotComplete',
  SUPABASE_ERROR: 'known.couldNotComplete',
  NOT_FOUND: 'known.contentGone',
  RATE_LIMITED: 'known.waitAMoment',
  FALLBACK_USED: 'known.usingOfflineData',
  WRITES_DISABLED: 'known.couldNotSave',
  FEATURE_UNAVAILABLE: 'known.featureNotAvailable',
  UNKNOWN_BACKEND_ERROR: 'known.unknownFailure',
} as const satisfies Record<string, TranslationKey>;

export type BackendErrorCode = keyof typeof DEFAULT_USER_MESSAGES;

export const SOURCE_STATUSES = ['backend', 'fallback', 'mixed', 'disabled'] as const;

/**
 * Where data came from or a write landed: the backend; this device only ("fallback"); partly the backend
 * ("mixed"); or nowhere, because the backend was not asked ("disabled").
 */
export type SourceStatus = (typeof SOURCE_STATUSES)[number];
