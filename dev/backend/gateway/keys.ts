import { createHash, createHmac, randomBytes, timingSafeEqual } from 'node:crypto';
import fs from 'node:fs';

import { z } from 'zod';

const keysShape = z.object({
  signingSecret: z.string().min(32),
  publishableKey: z.string().min(1),
  secretKey: z.string().min(32),
});

export type Keys = z.infer<typeof keysShape>;

export function randomToken(): string {
  return randomBytes(32).toString('base64url');
}

export function loadOrCreateKeys(file: string): Keys {
  if (fs.existsSync(file)) return keysShape.parse(JSON.parse(fs.readFileSync(file, 'utf8')));
  const keys = {
    signingSecret: randomToken(),
    publishableKey: `sb_publishable_${randomToken()}`,
    secretKey: `sb_secret_${randomToken()}`,
  };
  fs.writeFileSync(file, JSON.stringify(keys, null, 2), { mode: 0o600 });
  return keys;
}

/** A hash that only this backend can compute. It differs for each purpose. */
export function keyedDigest(keys: Keys, purpose: string, value: string): string {
  return createHmac('sha256', keys.signingSecret).update(`${purpose}\n${value}`).digest('hex');
}

export function isSameSecret(given: string, expected: string): boolean {
  const digest = (text: string) => createHash('sha256').update(text).digest();
  return timingSafeEqual(digest(given), digest(expected));
}
