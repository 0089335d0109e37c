import { trimToLowerCase } from '@/core/text/trim';

const MIN_PASSWORD_LENGTH = 8;

export function normalizeAuthEmail(email: string | null | undefined): string {
  return trimToLowerCase(email);
}

export function isValidEmail(email: string): boolean {
  return /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(email.trim());
}

export function isValidPassword(password: string): boolean {
  return password.length >= MIN_PASSWORD_LENGTH;
}

export function authenticatedSessionMatchesEmail(
  typedEmail: string,
  sessionEmail: string | null | undefined,
): boolean {
  const email = normalizeAuthEmail(sessionEmail);
  return email !== '' && email === normalizeAuthEmail(typedEmail);
}
