export const DEFAULT_USER_MESSAGES = {
  SCHEMA_UNAVAILABLE: 'This action is not available yet.',
  ENV_MISSING: "We couldn't connect right now.",
  AUTH_REQUIRED: 'Sign in to continue.',
  AUTH_SESSION_MISSING: 'Sign in with a real account to sync this action.',
  RLS_DENIED: "Couldn't complete this action. Please try again.",
  VALIDATION_ERROR: 'Please check your input and try again.',
  NETWORK_ERROR: "We couldn't complete this right now.",
  SUPABASE_ERROR: "We couldn't complete this right now.",
  NOT_FOUND: 'This content is no longer available.',
  RATE_LIMITED: 'Please wait a moment and try again.',
  FALLBACK_USED: 'Using offline data for now.',
  WRITES_DISABLED: "Couldn't save right now. Please try again.",
  FEATURE_UNAVAILABLE: 'This feature is not available yet.',
  UNKNOWN_BACKEND_ERROR: 'Something went wrong.',
};

export type BackendErrorCode = keyof typeof DEFAULT_USER_MESSAGES;

export const SOURCE_STATUSES = ['backend', 'fallback', 'mixed', 'disabled'] as const;

/**
 * Where data came from or a write landed: the backend; this device only ("fallback"); partly the backend
 * ("mixed"); or nowhere, because the backend was not asked ("disabled").
 */
export type SourceStatus = (typeof SOURCE_STATUSES)[number];
