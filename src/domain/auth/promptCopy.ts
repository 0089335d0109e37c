import { translatorFor } from '@i18n/i18n';
import type { Translate } from '@i18n/translationKey';

import { isOneOf } from '@/core/values/read';

import { AUTH_ACTION_TYPES } from './pendingAction';

/** Why a guest is asked to sign in, by the kind of action they began. */
export function getLocalizedAuthPromptCopy(kind: string | null | undefined, translate: Translate) {
  const knownKind = isOneOf(kind, AUTH_ACTION_TYPES) ? kind : 'rsvp';
  const key = kind ? knownKind : 'default';
  return {
    title: translate(key === 'repost' ? 'auth.prompt.repost.title' : 'auth.prompt.default.title'),
    message: translate(`auth.prompt.${key}.message`),
  };
}

export function getAuthPromptCopy(kind?: string | null) {
  return getLocalizedAuthPromptCopy(kind, translatorFor('en'));
}
