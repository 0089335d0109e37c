import { t } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import { formatShortDateTime } from '../format/dateText';
import { backendLog, logBackendFailure } from '../telemetry/backendFailureLog';
import { MINUTE_MS } from '../time/durations';
import { parseInstant } from '../time/instants';
import { readRecord, type UnknownRecord } from '../values/read';
import { type BackendErrorCode, DEFAULT_USER_MESSAGES, type SourceStatus } from './errorCodes';

export type { BackendErrorCode, SourceStatus };

export type BackendError = {
  code: BackendErrorCode;
  /** For logs: a snake_case reason, or the backend's own text. */
  message: string;
  /** In the member's language. */
  userMessage: string;
  /** Whether trying again may succeed. */
  recoverable: boolean;
  /** The write got no response, so it may have succeeded. */
  isUnanswered?: boolean;
  /** The member did this too often. `userMessage` tells when they can do it again. */
  isTooOften?: boolean;
  cause?: unknown;
};

export type BackendSuccess<T> = { ok: true; data: T; sourceStatus: SourceStatus };
export type BackendErrorResult = { ok: false; error: BackendError; sourceStatus: SourceStatus };

/** A service that returns this must not throw. */
export type BackendResult<T> = BackendSuccess<T> | BackendErrorResult;

export type UserMessage = TranslationKey | (() => string);

const wordUserMessage = (message: UserMessage) => (typeof message === 'function' ? message() : t(message));

export type BackendErrorOptions = {
  sourceStatus?: SourceStatus;
  userMessage?: UserMessage;
  recoverable?: boolean;
  isUnanswered?: boolean;
  cause?: unknown;
  feature?: string;
  action?: string;
  logData?: UnknownRecord;
};

export function createBackendSuccess<T>(data: T, sourceStatus: SourceStatus = 'backend'): BackendSuccess<T> {
  return { ok: true, data, sourceStatus };
}

export function mapBackendResult<T, Mapped>(
  result: BackendResult<T>,
  map: (data: T) => Mapped,
): BackendResult<Mapped> {
  return result.ok ? { ...result, data: map(result.data) } : result;
}

/**
 * Returns the error's own text if a screen must not replace it with "Try again": the change may have succeeded, or the
 * member must wait.
 */
export function findFixedText({ isUnanswered, isTooOften, userMessage }: BackendError): string | undefined {
  return isUnanswered || isTooOften ? userMessage : undefined;
}

/** Returns `text`, which says that the change failed, unless the error has a text that must be shown instead. */
export function describeFailure(text: string, error: BackendError): string {
  return findFixedText(error) ?? text;
}

/** If the member did something too often, an early retry would fail again. So this text replaces any other. */
function wordRateLimit(cause: unknown): string | null {
  const { message, hint } = readRecord(cause);
  const endsAt = message === 'rate_limited' ? parseInstant(hint) : null;
  if (endsAt === null) return null;
  // The text has no seconds. So name the next full minute.
  const time = formatShortDateTime(Math.ceil(endsAt / MINUTE_MS) * MINUTE_MS);
  return t('outcomes.tooOften', { time });
}

/** Also logs the failure, so callers that pass it on must not log it again. */
export function createBackendError(
  code: BackendErrorCode,
  message: string,
  {
    sourceStatus,
    userMessage,
    recoverable,
    isUnanswered,
    cause,
    feature,
    action,
    logData,
  }: BackendErrorOptions = {},
): BackendErrorResult {
  logBackendFailure({ code, message, sourceStatus, cause, feature, action, data: logData });
  const rateLimit = wordRateLimit(cause);
  return {
    ok: false,
    error: {
      code,
      message,
      userMessage: rateLimit ?? wordUserMessage(userMessage ?? DEFAULT_USER_MESSAGES[code]),
      recoverable: recoverable ?? code !== 'RLS_DENIED',
      ...(isUnanswered && { isUnanswered }),
      ...(rateLimit !== null && { isTooOften: true }),
      cause,
    },
    sourceStatus: sourceStatus ?? 'disabled',
  };
}

export function serviceBackendError(
  feature: string,
  code: BackendErrorCode,
  message: string,
  action: string,
  options: BackendErrorOptions = {},
): BackendErrorResult {
  return createBackendError(code, message, { ...options, ...backendLog(feature, action, options.logData) });
}
