import { containsAny } from '../text/words';
import { readRecord, readString } from '../values/read';
import { connectivityMessageFromUnknown, isTransientConnectivityFailure } from './connectivity';
import type { BackendErrorCode } from './errorCodes';

const MISSING_PROCEDURE_CODES = ['PGRST202', '42883'];
const MISSING_TABLE_CODES = ['PGRST205', '42P01'];
const MISSING_COLUMN_CODES = ['PGRST204', '42703'];

export function readErrorCode(error: unknown): string {
  return readString(readRecord(error).code) ?? '';
}

const lowerCaseMessage = (error: unknown) => connectivityMessageFromUnknown(error).toLowerCase();

function saysMissing(error: unknown, name: string | undefined): boolean {
  const message = lowerCaseMessage(error);
  return (
    name !== undefined && message.includes(name) && containsAny(message, ['could not find', 'does not exist'])
  );
}

export function isPermissionError(error: unknown): boolean {
  return (
    readErrorCode(error) === '42501' ||
    containsAny(lowerCaseMessage(error), ['row-level security', 'permission denied'])
  );
}

export function isUniqueViolation(error: unknown): boolean {
  return readErrorCode(error) === '23505';
}

export function isCheckViolation(error: unknown): boolean {
  return readErrorCode(error) === '23514';
}

export function isTooManyRequestsError(error: unknown): boolean {
  return readErrorCode(error) === '42901' || lowerCaseMessage(error).includes('too_many_requests');
}

export function isMissingProcedureError(error: unknown, name?: string): boolean {
  return MISSING_PROCEDURE_CODES.includes(readErrorCode(error)) || saysMissing(error, name);
}

export function isMissingTableError(error: unknown): boolean {
  return MISSING_TABLE_CODES.includes(readErrorCode(error));
}

export function isMissingColumnError(error: unknown, name?: string): boolean {
  return MISSING_COLUMN_CODES.includes(readErrorCode(error)) || saysMissing(error, name);
}

export function isMissingSchemaError(error: unknown): boolean {
  return isMissingProcedureError(error) || isMissingTableError(error) || isMissingColumnError(error);
}

export function isStatementTimeout(error: unknown): boolean {
  return readErrorCode(error) === '57014' || lowerCaseMessage(error).includes('statement timeout');
}

/** An error with a code of Postgres or PostgREST came from the backend, so it isn't a network error. */
export function isNetworkError(error: unknown): boolean {
  if (/^(PGRST\d{3}|[0-9A-Z]{5})$/.test(readErrorCode(error))) return false;
  const message = lowerCaseMessage(error);
  return (
    isTransientConnectivityFailure(message) ||
    // The messages of Safari, of Firefox and of the client's own timeout.
    containsAny(message, ['load failed', 'networkerror', 'aborterror'])
  );
}

export function isTransientError(error: unknown): boolean {
  return isNetworkError(error) || isStatementTimeout(error);
}

export function classifyDatabaseError(error: unknown): BackendErrorCode {
  if (isPermissionError(error)) return 'RLS_DENIED';
  if (isMissingSchemaError(error)) return 'SCHEMA_UNAVAILABLE';
  return isNetworkError(error) ? 'NETWORK_ERROR' : 'SUPABASE_ERROR';
}
