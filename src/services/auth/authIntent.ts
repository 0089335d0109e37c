import { isOneOf } from '@/core/values/read';
import { AUTH_INTENTS, type AuthIntent } from '@/domain/auth/authIntent';

import { createRememberedValue } from './rememberedValue';

const intent = createRememberedValue<AuthIntent>('oravine.auth.intent.v1', {
  parse: (text) => (isOneOf(text, AUTH_INTENTS) ? text : null),
  serialize: (value) => value,
});

export const {
  set: setAuthIntent,
  get: peekAuthIntent,
  hydrate: hydrateAuthIntent,
  clear: clearAuthIntentFlags,
} = intent;

export function consumeAuthIntent(): AuthIntent | null {
  const current = intent.get();
  intent.set(null);
  return current;
}
