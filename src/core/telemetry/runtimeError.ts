import { t } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import { isLostRequestMessage } from '../backend/connectivity';
import { readErrorCode } from '../backend/databaseErrors';
import { containsAny } from '../text/words';
import { isKeyOf, readRecord } from '../values/read';

export const RUNTIME_ERROR_SEVERITIES = ['info', 'warning', 'error', 'fatal'] as const;
export type RuntimeErrorSeverity = (typeof RUNTIME_ERROR_SEVERITIES)[number];

type Defaults = [severity: RuntimeErrorSeverity, recoverable: boolean, userMessage: TranslationKey];

const CODE_DEFAULTS = {
  ROUTE_PARAM_MISSING: ['warning', false, 'outcomes.linkIncomplete'],
  ROUTE_TARGET_MISSING: ['warning', false, 'outcomes.screenGone'],
  DATA_NOT_FOUND: ['warning', false, 'outcomes.contentGone'],
  DATA_SHAPE_INVALID: ['error', true, 'outcomes.loadedIncorrectly'],
  NETWORK_ERROR: ['warning', true, 'outcomes.couldNotLoad'],
  PERFORMANCE_SLOW: ['info', true, 'outcomes.screenSlow'],
  DATABASE_TIMEOUT: ['error', true, 'outcomes.takingTooLong'],
  SUPABASE_ERROR: ['warning', true, 'outcomes.couldNotLoad'],
  AUTH_REQUIRED: ['info', true, 'outcomes.signInToContinue'],
  AUTH_SESSION_MISSING: ['info', true, 'outcomes.signInToContinue'],
  PERMISSION_DENIED: ['warning', false, 'outcomes.noAccessYet'],
  MEDIA_MISSING: ['info', true, 'outcomes.imageUnavailable'],
  STORAGE_ERROR: ['warning', true, 'outcomes.notSavedLocally'],
  UNKNOWN_RUNTIME_ERROR: ['error', true, 'outcomes.unknownFailure'],
} satisfies Record<string, Defaults>;

export type RuntimeErrorCode = keyof typeof CODE_DEFAULTS;

export type RuntimeErrorContext = {
  feature?: string;
  /** The place in the code that reports the error, such as "followStore.refreshFollows". */
  source?: string;
  action?: string;
  route?: string;
  [detail: string]: unknown;
};

export type RuntimeError = {
  code: RuntimeErrorCode;
  severity: RuntimeErrorSeverity;
  message: string;
  userMessage: string;
  context?: RuntimeErrorContext;
  cause?: unknown;
  recoverable: boolean;
};

export function isRuntimeErrorCode(value: unknown): value is RuntimeErrorCode {
  return isKeyOf(CODE_DEFAULTS, value);
}

export function createRuntimeError(
  input: Pick<RuntimeError, 'code' | 'message'> & Partial<RuntimeError>,
): RuntimeError {
  const [severity, recoverable, userMessage] = CODE_DEFAULTS[input.code];
  return {
    ...input,
    severity: input.severity ?? severity,
    userMessage: input.userMessage ?? t(userMessage),
    recoverable: input.recoverable ?? recoverable,
  };
}

const PERMISSION_PHRASES = [
  'permission denied for table',
  'violates row-level security',
  'row-level security policy',
];

const NETWORK_PHRASES = [
  'conexión de red se perdió',
  'conexion de red se perdio',
  'conexão de rede foi perdida',
  'connexion réseau a été perdue',
  'internet connection appears to be offline',
];

/** Used only if nothing else identifies the error. The first match counts. */
const CODE_BY_KEYWORD: [keywords: string[], code: RuntimeErrorCode][] = [
  [['row-level security'], 'PERMISSION_DENIED'],
  [['supabase', 'postgres'], 'SUPABASE_ERROR'],
  [['network', 'fetch', 'timeout'], 'NETWORK_ERROR'],
  [['auth', 'session'], 'AUTH_SESSION_MISSING'],
  [['storage'], 'STORAGE_ERROR'],
  [['not found'], 'DATA_NOT_FOUND'],
];

function recognize(text: string, errorCode: string, source = ''): RuntimeErrorCode | undefined {
  if (text.includes('statement timeout')) return 'DATABASE_TIMEOUT';
  if (errorCode === '57014' && text.includes('timeout')) return 'DATABASE_TIMEOUT';
  if (errorCode === '42501' || containsAny(text, PERMISSION_PHRASES)) return 'PERMISSION_DENIED';
  if (isLostRequestMessage(text) || containsAny(text, NETWORK_PHRASES)) return 'NETWORK_ERROR';

  const codeInSource = /^backend:[A-Z_]+:([A-Z_]+)$/.exec(source)?.[1];
  return isRuntimeErrorCode(codeInSource) ? codeInSource : undefined;
}

function guess(text: string): RuntimeErrorCode {
  return CODE_BY_KEYWORD.find(([keywords]) => containsAny(text, keywords))?.[1] ?? 'UNKNOWN_RUNTIME_ERROR';
}

function describe(value: unknown): string {
  if (typeof value === 'string') return value;
  if (value instanceof Error) return value.message;
  const { message } = readRecord(value);
  return typeof message === 'string' && message.trim() ? message : 'unknown_error';
}

export function normalizeUnknownError(value: unknown, context?: RuntimeErrorContext): RuntimeError {
  const message = describe(value);
  const text = message.toLowerCase();
  const code = recognize(text, readErrorCode(value), context?.source);
  return createRuntimeError({
    code: code ?? guess(text),
    message,
    // Only error reports use the guessed code. Otherwise, an error such as "author is undefined" would tell the member
    // to sign in.
    userMessage: code ? undefined : t(CODE_DEFAULTS.UNKNOWN_RUNTIME_ERROR[2]),
    severity: context?.source === 'fatal-crash' ? 'fatal' : undefined,
    context,
    cause: value,
  });
}
