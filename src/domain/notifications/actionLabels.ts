/*
 * Chooses the text of a notification's buttons in the member's language and decides which buttons
 * a card shows. Labels arrive as text, so both functions fold them before comparing. The two are
 * independent: one can be called without the other.
 */
import { translatorFor } from '@i18n/i18n';
import { SUPPORTED_LANGUAGES } from '@i18n/languages';
import type { Translate, TranslationKey } from '@i18n/translationKey';

import { foldNotificationText } from './displayText';
import type { NotificationAction, NotificationItem } from './notificationItem';

/**
 * A row matches by id or by folded label, and the first matching row wins. Rows with a null id are
 * there to be found by their label.
 */
const ACTION_LABELS: [id: string | null, label: string, key: TranslationKey][] = [
  ['invite-going', 'going', 'notifications.actions.going'],
  ['invite-maybe', 'maybe', 'notifications.actions.maybe'],
  ['invite-view', 'view', 'notifications.actions.view'],
  ['view-event', 'view event', 'notifications.actions.viewEvent'],
  ['view-live', 'view live', 'notifications.actions.viewLive'],
  [null, 'view clip', 'notifications.actions.viewClip'],
  [null, 'open message', 'notifications.actions.openMessage'],
  [null, 'open matchday', 'notifications.actions.openMatchday'],
  [null, 'open', 'notifications.actions.open'],
  ['open-crew-invite', 'view crew invitation', 'notifications.actions.viewCrewInvite'],
];

export function resolveNotificationActionLabel(
  { id, label }: NotificationAction,
  item: NotificationItem,
  t: Translate,
): string {
  const text = foldNotificationText(label);
  // For app updates this comes before the table, so a deep link there gets the "what's new" text
  // whatever its label says.
  if (item.type === 'app_update' && (id === 'open-deep-link' || text.includes('what')))
    return t('notifications.actions.viewWhatsNew');
  const known = ACTION_LABELS.find(([knownId, knownLabel]) => knownId === id || knownLabel === text);
  // An unknown label is shown exactly as it arrived, untranslated.
  return known ? t(known[2]) : label;
}

/** A tap on the card already opens the notification, so the card needs no plain "Open" button. */
export function shouldRenderNotificationAction(
  { id, label }: NotificationAction,
  item: NotificationItem,
): boolean {
  if (item.type === 'invite') return true;
  if (id === 'open-deep-link') {
    // The label may be in a different language from the one now in use, so it is compared with
    // "Open" in all supported ones.
    const openLabels = SUPPORTED_LANGUAGES.map((language) =>
      foldNotificationText(translatorFor(language)('notifications.actions.open')),
    );
    // The empty string also hides a button whose label folds to nothing.
    return !['', ...openLabels].includes(foldNotificationText(label));
  }
  return id !== 'view-event' && id !== 'invite-view';
}
