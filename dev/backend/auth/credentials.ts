import { z } from 'zod';

import { Refusal } from '../gateway/refusal';

const MIN_PASSWORD_LENGTH = 8;
/** bcrypt ignores everything after this many bytes. */
const MAX_PASSWORD_BYTES = 72;

/** `channel` is also the name of the column in `auth.users`. */
export type Contact = { channel: 'email' | 'phone'; address: string };

export function parseEmail(text: string): string {
  const email = text.trim().toLowerCase();
  if (!z.email().max(255).safeParse(email).success) {
    throw new Refusal(400, 'validation_failed', 'Unable to validate email address: invalid format');
  }
  return email;
}

/** Returns only the digits, as hosted projects store them. */
export function parsePhone(text: string): string {
  const digits = text.replace(/^\+|\s/g, '');
  if (!/^[1-9]\d{6,14}$/.test(digits)) {
    throw new Refusal(400, 'validation_failed', 'Invalid phone number format (E.164 required)');
  }
  return digits;
}

export const contactShape = z.object({ email: z.string().optional(), phone: z.string().optional() });

export function parseContact({ email, phone }: z.infer<typeof contactShape>): Contact {
  return phone === undefined
    ? { channel: 'email', address: parseEmail(email ?? '') }
    : { channel: 'phone', address: parsePhone(phone) };
}

export function checkPasswordStrength(password: string): void {
  if (password.length < MIN_PASSWORD_LENGTH) {
    throw new Refusal(422, 'weak_password', `Password should be at least ${MIN_PASSWORD_LENGTH} characters.`);
  }
  if (Buffer.byteLength(password) > MAX_PASSWORD_BYTES) {
    throw new Refusal(
      422,
      'validation_failed',
      `Password cannot be longer than ${MAX_PASSWORD_BYTES} characters`,
    );
  }
}
