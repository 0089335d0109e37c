/*
 * Brings errors and plain messages into one RuntimeError shape and reports them. Each path ends in
 * reportRuntimeError, which drops expected noise, prints a scrubbed warning and starts sending the
 * error to the backend. The caller gets the error back either way.
 */
import { containsAny } from '../text/words';
import { sendClientErrorLog } from './errorLog/sendClientErrorLog';
import { isExpectedRefusalText } from './featureLog';
import {
  createRuntimeError,
  normalizeUnknownError,
  type RuntimeError,
  type RuntimeErrorCode,
  type RuntimeErrorContext,
} from './runtimeError';
import { MESSAGE_LIMIT, redactObject, scrubTelemetryRecord, scrubTelemetryString } from './scrub';

const USER_MESSAGE_LIMIT = 500;
const NOISE = ['watch_event_update', 'rendered more hooks than during the previous render'];

export function shouldSuppressRuntimeError({ code, message, context }: RuntimeError): boolean {
  // A backend source looks like "backend:SUPABASE_ERROR:DATABASE_TIMEOUT", as logBackendFailure
  // builds it, so the checks below see the backend code as well as the runtime code.
  const source = context?.source ?? '';
  const text = message.toLowerCase();
  return (
    source.includes('RLS_DENIED') ||
    (source.startsWith('backend:') && source.includes('PERMISSION_DENIED')) ||
    (context?.feature === 'create' && code === 'PERMISSION_DENIED') ||
    isExpectedRefusalText(text) ||
    containsAny(text, NOISE)
  );
}

export function reportRuntimeError(error: RuntimeError): RuntimeError {
  if (shouldSuppressRuntimeError(error)) return error;

  console.warn('[runtimeError]', {
    code: error.code,
    severity: error.severity,
    message: scrubTelemetryString(error.message, MESSAGE_LIMIT),
    userMessage: scrubTelemetryString(error.userMessage, USER_MESSAGE_LIMIT),
    recoverable: error.recoverable,
    context: error.context && scrubTelemetryRecord(redactObject(error.context)),
  });
  // Not awaited, so the caller doesn't wait for the network. sendClientErrorLog catches its own
  // errors, so no rejection is left unhandled.
  void sendClientErrorLog(error);
  return error;
}

export function reportUnknownRuntimeError(error: unknown, context?: RuntimeErrorContext): RuntimeError {
  return reportRuntimeError(normalizeUnknownError(error, context));
}

export const captureError = reportUnknownRuntimeError;

export function captureMessage(
  message: string,
  code: RuntimeErrorCode = 'UNKNOWN_RUNTIME_ERROR',
  context?: RuntimeErrorContext,
  cause?: unknown,
): RuntimeError {
  return reportRuntimeError(createRuntimeError({ code, message, context, cause }));
}
