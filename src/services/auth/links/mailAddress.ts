import { normalizeAuthEmail } from '@/domain/auth/credentials';

import { createRememberedValue } from '../rememberedValue';

const address = createRememberedValue<string>('oravine.auth.mail_address.v1', {
  parse: (text) => text,
  serialize: (value) => value,
});

export const clearMailAddress = address.clear;

export const rememberMailAddress = (email: string) => address.set(normalizeAuthEmail(email));

/**
 * Whether the latest sign-up, sign-in or password e-mail that was requested on this device went to this address. Without
 * this check, a stranger could send this person a link that signs them in to the stranger's account.
 */
export async function hasAskedForMail(email: string | undefined): Promise<boolean> {
  await address.hydrate();
  return email !== undefined && normalizeAuthEmail(email) === address.get();
}
