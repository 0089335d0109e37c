import { firstNonBlank } from '@/core/text/trim';
import { readRecord } from '@/core/values/read';

/** Callers tell "activities_disabled", "unsupported" and "already_final" apart; other codes are the device's. */
export class LiveMatchActivityError extends Error {
  override readonly name = 'LiveMatchActivityError';
  readonly code: string;

  constructor(code: string, message: string) {
    super(message);
    this.code = code;
  }
}

export function mapNativeError(error: unknown): LiveMatchActivityError {
  if (error instanceof LiveMatchActivityError) return error;
  const { code, name, message } = readRecord(error);
  return new LiveMatchActivityError(
    firstNonBlank(typeof code === 'number' ? String(code) : code, name) ?? 'native_error',
    firstNonBlank(message) ?? 'Live Activity request failed',
  );
}
