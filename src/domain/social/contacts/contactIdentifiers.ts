import { isPresent, unique } from '@/core/values/lists';

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;
const NATIONAL_NUMBER_DIGITS = 10;

export function normalizeEmail(text: string): string | null {
  const email = text.trim().toLowerCase();
  return EMAIL.test(email) ? email : null;
}

export function normalizePhone(text: string, defaultCountryCode = '1'): string | null {
  const digits = text.replace(/\D/g, '');
  if (digits.length < NATIONAL_NUMBER_DIGITS) return null;
  return `+${digits.length === NATIONAL_NUMBER_DIGITS ? defaultCountryCode : ''}${digits}`;
}

export const emailIdentifier = (email: string) => `email:${email}`;
export const phoneIdentifier = (phone: string) => `phone:${phone}`;

/** Contacts are matched only by e-mail address, so their phone numbers are never read. */
export function normalizeContactIdentifiersForHashing(emails: readonly string[]): string[] {
  return unique(emails.map(normalizeEmail).filter(isPresent).map(emailIdentifier));
}
