import { collapseWhitespace, firstNonBlank } from '@/core/text/trim';
import type { AppleName } from '@/platform/identity/appleSignIn';

import { mapAppleAuthErrorCode } from './errors/providerErrors';

const FINAL_CODES = ['ERR_REQUEST_CANCELED', 'ERR_INVALID_SCOPE'];
const SHEET_FAILURE_CODES = [
  'ERR_REQUEST_FAILED',
  'ERR_REQUEST_UNKNOWN',
  'ERR_REQUEST_NOT_HANDLED',
  'ERR_REQUEST_NOT_INTERACTIVE',
  'ERR_INVALID_RESPONSE',
];

/** Apple's web page may still work if the system dialog failed, for example on a phone without an Apple account. */
export function shouldTryAppleBrowserAfterNativeFailure({
  code = '',
  rawMessage = '',
}: {
  code?: string;
  rawMessage?: string;
}): boolean {
  if (/(already|request is) in progress/i.test(rawMessage) || FINAL_CODES.includes(code.trim())) return false;
  return SHEET_FAILURE_CODES.includes(code.trim()) || mapAppleAuthErrorCode({ rawMessage }) === 'network';
}

export function formatAppleDisplayName(name: AppleName | null): string | null {
  const fullName = [name?.givenName, name?.middleName, name?.familyName].join(' ');
  return firstNonBlank(collapseWhitespace(fullName), name?.nickname);
}
