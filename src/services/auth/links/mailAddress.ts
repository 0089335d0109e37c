import { normalizeAuthEmail } from '@/domain/auth/credentials';

import { createRememberedValue } from '../rememberedValue';

const address = createRememberedValue<string>('oravine.auth.mail_address.v1', {
  parse: (text) => text,
  serialize: (value) => value,
});

export const clearMailAddress = address.clear;

/** Notes that the person here has asked for a mail to this address, whose link may then sign them in. */
export const rememberMailAddress = (email: string) => address.set(normalizeAuthEmail(email));

/** Anyone can send a link to an account of their own. Only the address tells it from the one that was asked for here. */
export async function hasAskedForMail(email: string | undefined): Promise<boolean> {
  await address.hydrate();
  return email !== undefined && normalizeAuthEmail(email) === address.get();
}
