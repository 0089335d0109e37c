import { translatorFor } from '@i18n/i18n';
import type { Translate } from '@i18n/translationKey';

import { trimToUndefined } from '@/core/text/trim';
import { isOneOf } from '@/core/values/read';

import { AUTH_ACTION_TYPES, type PendingAuthAction } from './pendingAction';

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

/** The text from the screen where the action started, or else the text for this kind of action. */
export function getPendingPromptCopy(
  kind: string | undefined,
  pending: PendingAuthAction | null | undefined,
  translate: Translate,
) {
  const copy = getLocalizedAuthPromptCopy(kind, translate);
  if (!pending?.payload || pending.type !== kind) return copy;

  const { intentTitle, intentMessage } = pending.payload;
  const usual = getAuthPromptCopy(kind);
  return {
    title: intentTitle === usual.title ? copy.title : (trimToUndefined(intentTitle) ?? copy.title),
    message:
      intentMessage === usual.message ? copy.message : (trimToUndefined(intentMessage) ?? copy.message),
  };
}
