import { trimToLowerCase } from '@/core/text/trim';
import { isKeyOf } from '@/core/values/read';

export const AUTH_INTENTS = ['sign_in', 'sign_up', 'password_recovery'] as const;

/** The purpose of the e-mail link that the person requested or opened. */
export type AuthIntent = (typeof AUTH_INTENTS)[number];

const INTENT_BY_LINK_TYPE = {
  recovery: 'password_recovery',
  signup: 'sign_up',
  invite: 'sign_up',
  magiclink: 'sign_in',
  email: 'sign_in',
} as const;

export function resolveAuthIntentFromLinkType(linkType: string | null | undefined): AuthIntent | null {
  const type = trimToLowerCase(linkType);
  return isKeyOf(INTENT_BY_LINK_TYPE, type) ? INTENT_BY_LINK_TYPE[type] : null;
}
