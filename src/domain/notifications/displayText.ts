/*
 * Chooses the texts that a notification shows, without changing the item. Title and body take
 * similar paths: a translation key from the metadata wins, then come approved events, then the
 * app's fallback copy for known legacy texts, and at the end the item's own text with placeholder
 * names replaced. The context line builds on both, since it leaves out an event name that the
 * resolved title or body already gives. Smaller functions supply the icon label, filter label,
 * date and alert.
 */
import { BRAND_MONOGRAM } from '@i18n/copy/brand';
import { hasTranslation } from '@i18n/i18n';
import type { Translate, TranslationKey, TranslationValues } from '@i18n/translationKey';

import { CLOCK_TIME, resolveFormatterLocale } from '@/core/format/dateText';
import { collapseWhitespace, trimToEmpty, trimToNull } from '@/core/text/trim';
import { calendarDaysFrom } from '@/core/time/calendarDays';
import { currentTime } from '@/core/time/clock';
import { getDateTimeFormat } from '@/core/time/formatters';
import { parseInstant } from '@/core/time/instants';
import { readRecord } from '@/core/values/read';
import { localizeBadgeName } from '@/domain/profile/badges';
import { isGenericBrandDisplayName } from '@/domain/profile/displayNames';

import { findActivityLineKey } from './eventActivityKinds';
import { isNotificationI18nKeyLiteral, scrubPlaceholderNames } from './notificationCopy';
import type { NotificationItem, NotificationType } from './notificationItem';
import { notificationKindOf } from './notificationKinds';
import {
  isProfileLikeNotificationMetadata,
  readNotificationKey,
  WELCOME_NOTIFICATION_KEY,
} from './notificationMetadata';

type LegacyTexts = { [Type in NotificationType]?: readonly string[] };

/** The titles that older server versions wrote, normalized with `foldNotificationText`. */
const LEGACY_TITLES: LegacyTexts = {
  app_update: ['app update', 'oravine update is here', 'update is here'],
  team_match_soon: ['match starting soon'],
};
/**
 * Only the incoming text is folded before the comparison, so an entry has to be written in lower
 * case, with single spaces and straight apostrophes, or it can't match.
 */
const LEGACY_BODIES: LegacyTexts = {
  app_update: ['a new version of oravine is available.'],
  team_match_soon: ['a match you follow kicks off soon.'],
};
/**
 * These count only for an item already recognized as a welcome. Another body under a welcome title
 * is kept.
 */
const LEGACY_WELCOME_BODIES = [
  'find events, live highlights, and watch parties near you.',
  'find events, live highlights, and soccer watch parties near you.',
  'find events, live scenes, and soccer watch parties near you.',
];
const LEGACY_MAJOR_EVENT_LINE = 'a major scene is happening on oravine.';

const UNNAMED_EVENTS = [
  'your event',
  'tu evento',
  'votre événement',
  'seu evento',
  'untitled draft',
  'untitled event',
];
const MAX_EVENT_NAME = 160;
const SEPARATOR = ' · ';

/**
 * Makes texts comparable that differ only in case, spacing or the form of the apostrophe: `Don’t
 * Stop` becomes `don't stop`. An undefined text becomes empty.
 */
export const foldNotificationText = (text: string | undefined) =>
  collapseWhitespace((text ?? '').replaceAll('’', "'")).toLowerCase();

const keyOf = ({ metadata }: NotificationItem) => readNotificationKey(metadata) ?? '';

/**
 * Either mark is enough: the pipeline type or the start of the notification key.
 */
const isBadge = (item: NotificationItem) =>
  item.metadata?.pipeline_type === 'badge_earned' || keyOf(item).startsWith('badge_earned:');

/** The app itself wrote this notification, in the language that it used at that time. */
const isOwnWelcome = (item: NotificationItem) =>
  item.type === 'system' && keyOf(item) === WELCOME_NOTIFICATION_KEY;

const isWelcome = (item: NotificationItem) =>
  isOwnWelcome(item) || (item.type === 'system' && foldNotificationText(item.title) === 'welcome to oravine');

/**
 * The title is tested as well, so an item without a matching key is still recognized. `✅ Event
 * approved` folds to a text that the pattern accepts.
 */
const isEventApproved = (item: NotificationItem) =>
  item.type === 'saved_event' &&
  (/^(event|spot)_approved:/.test(keyOf(item)) ||
    /^(✅ *)?event approved$/.test(foldNotificationText(item.title)));

/**
 * Null means that there is no usable key, which tells the callers to go on to their next source.
 * The key comes from the item's data, so it is looked up before it is translated.
 */
function translateOutsideKey(key: unknown, item: NotificationItem, t: Translate): string | null {
  const name = trimToNull(key);
  if (!name || !hasTranslation(name)) return null;
  const values: TranslationValues = { ...readRecord(item.metadata?.i18n_params) } as TranslationValues;
  return scrubPlaceholderNames(t(name, values), t('notifications.actorSomeone'));
}

/**
 * A blank name and a generic brand name both become the translated word for "someone".
 */
export function resolveNotificationActorLabel(name: string | undefined, t: Translate): string {
  return isGenericBrandDisplayName(name)
    ? t('notifications.actorSomeone')
    : (trimToNull(name) ?? t('notifications.actorSomeone'));
}

/**
 * Some kinds replace the title whatever it says. For the others the title must be a known legacy
 * text or belong to a welcome; otherwise null keeps the item's own title in play.
 */
function legacyTitleKey(item: NotificationItem): TranslationKey | null {
  const { copy, alwaysFallbackCopy } = notificationKindOf(item);
  const isKnown = LEGACY_TITLES[item.type]?.includes(foldNotificationText(item.title)) || isWelcome(item);
  return alwaysFallbackCopy || isKnown ? `notifications.fallback.${copy}.title` : null;
}

export function resolveNotificationDisplayTitle(item: NotificationItem, t: Translate): string {
  // The title field can hold a translation key itself. It is tried after the key in the metadata.
  const translated =
    translateOutsideKey(item.metadata?.i18n_title_key, item, t) ??
    (isNotificationI18nKeyLiteral(item.title) ? translateOutsideKey(item.title, item, t) : null);
  if (translated) return translated;
  if (isEventApproved(item)) return t('notifications.eventApproved.title');
  const legacyKey = legacyTitleKey(item);
  if (legacyKey) return t(legacyKey);

  // A key that reached this point has no usable translation. Emptying it keeps the raw key off the
  // screen, and the name of the actor takes its place at the end.
  const title = isNotificationI18nKeyLiteral(item.title) ? '' : trimToEmpty(item.title);
  // `Ana sent you a message!` gives `Ana`. The name is needed just to rebuild the sentence in the
  // reader's language, and the item's own actorName goes before it.
  const sender = item.type === 'dm_message' && /^(.+) sent you a message[.!]?$/is.exec(title)?.[1];
  if (sender) {
    const actor = resolveNotificationActorLabel(item.actorName || sender, t);
    return t('notifications.legacy.dmTitle', { actor });
  }
  if (isBadge(item) && foldNotificationText(title) === 'new badges')
    return t('notifications.legacy.newBadgesTitle');

  // The first group is lazy, so the title is split at the first "is interested in": `Ana is
  // interested in Gig` gives the actor `Ana` and the target `Gig`.
  const interest = item.type === 'following_activity' && /^(.+?) is interested in (.+)$/is.exec(title);
  const text = interest
    ? t('notifications.activity.interested', { actor: interest[1], target: interest[2] })
    : title;
  return text
    ? scrubPlaceholderNames(text, t('notifications.actorSomeone'))
    : resolveNotificationActorLabel(item.actorName, t);
}

function approvedBody({ metadata, entity, body }: NotificationItem, t: Translate): string {
  // Last source for the name: the quoted part of the English sentence, with straight or curly
  // quotes.
  const quoted = /^Your event ["“](.+)["”] is now live on Oravine\.?$/is.exec(trimToEmpty(body))?.[1];
  const names = [metadata?.event_title, entity?.type === 'event' ? entity.name : null, quoted];
  const event = names
    .map(trimToEmpty)
    .find(
      (name) => name && name.length <= MAX_EVENT_NAME && !UNNAMED_EVENTS.includes(foldNotificationText(name)),
    );
  return event
    ? t('notifications.eventApproved.body', { event })
    : t('notifications.eventReview.approvedBodyUnnamed');
}

/**
 * The app's own welcome is replaced whatever its body says, as it may be in an earlier language. A
 * welcome known just by its title is replaced only if the body is one of the old texts.
 */
function legacyBodyKey(item: NotificationItem): TranslationKey | null {
  const { copy, alwaysFallbackCopy } = notificationKindOf(item);
  const body = foldNotificationText(item.body);
  const isKnown =
    LEGACY_BODIES[item.type]?.includes(body) ||
    isOwnWelcome(item) ||
    (isWelcome(item) && LEGACY_WELCOME_BODIES.includes(body));
  return alwaysFallbackCopy || isKnown ? `notifications.fallback.${copy}.body` : null;
}

export function resolveNotificationDisplayBody(item: NotificationItem, t: Translate): string {
  if (isProfileLikeNotificationMetadata(item.metadata)) return '';
  const translated = translateOutsideKey(item.metadata?.i18n_body_key, item, t);
  // Compared with null because an empty translation is a valid result here and must not fall
  // through to the item's own body.
  if (translated !== null) return translated;
  if (isEventApproved(item)) return approvedBody(item, t);
  const legacyKey = legacyBodyKey(item);
  if (legacyKey) return t(legacyKey);

  const body = trimToEmpty(item.body);
  if (isNotificationI18nKeyLiteral(body)) return '';
  // The lazy group leaves a final full stop out of the name: `You earned Scene Goer.` gives `Scene
  // Goer`. Other texts go on unchanged except for placeholder names.
  const badge = isBadge(item) && trimToNull(/^You earned (.+?)\.?$/is.exec(body)?.[1]);
  if (!badge) return scrubPlaceholderNames(body, t('notifications.actorSomeone'));
  // A card for several badges shows their number instead of a name.
  const badgeId = item.metadata?.badge_batch ? '' : keyOf(item).replace('badge_earned:', '');
  return t('notifications.legacy.badgeEarnedBody', { badge: localizeBadgeName(badgeId, badge, t) });
}

export function resolveNotificationDisplayContextLine(
  item: NotificationItem,
  t: Translate,
): string | undefined {
  const line = trimToNull(item.contextLine);
  if (!line) return undefined;
  const translated = translateOutsideKey(item.metadata?.i18n_context_key, item, t);
  if (translated) return translated;
  if (item.type === 'major_event_announcement' && foldNotificationText(line) === LEGACY_MAJOR_EVENT_LINE)
    return t('notifications.fallback.majorEventAnnouncement.body');

  const name = trimToEmpty(item.entity?.name);
  // Without an entity name the translated line can end in a bare separator, which is cut off.
  if (item.type === 'following_activity' && line.startsWith('RSVP activity')) {
    const text = t('notifications.activity.contextLine.rsvpMilestone', { target: name });
    return text.replace(/\s*·\s*$/, '').trim();
  }

  // `Schedule change · Gig` without ` · Gig` leaves `Schedule change`, which is looked up to
  // translate the line. With an empty name the ending is ` · `, and a trimmed line can't end in a
  // space.
  const ending = SEPARATOR + name;
  const lineKey = line.endsWith(ending) && findActivityLineKey(line.slice(0, -ending.length));
  const text = lineKey
    ? t(lineKey, { target: name })
    : scrubPlaceholderNames(line, t('notifications.actorSomeone'));
  if (item.entity?.type !== 'event' || !name || !text.endsWith(ending)) return text;
  // The name counts as said if the body consists of it or the title contains it. A body that
  // merely mentions it doesn't count.
  const isSaid =
    foldNotificationText(resolveNotificationDisplayBody(item, t)) === foldNotificationText(name) ||
    foldNotificationText(resolveNotificationDisplayTitle(item, t)).includes(foldNotificationText(name));
  return isSaid ? (trimToNull(text.slice(0, -ending.length)) ?? undefined) : text;
}

/**
 * Hides a body that is empty or already contained in the title or context line. The test looks for
 * a piece of folded text, so case and spacing don't matter.
 */
export function shouldRenderNotificationBody(
  contextLine: string | undefined,
  body: string,
  title: string,
): boolean {
  return (
    foldNotificationText(body) !== '' &&
    !foldNotificationText(title).includes(foldNotificationText(body)) &&
    !foldNotificationText(contextLine).includes(foldNotificationText(body))
  );
}

export function resolveNotificationIconLabel(item: NotificationItem): string {
  return trimToNull(item.icon) ?? notificationKindOf(item).icon ?? BRAND_MONOGRAM.charAt(0);
}

export function resolveNotificationFilterLabel(filter: string, t: Translate): string {
  const key = `notifications.filters.${filter}`;
  return hasTranslation(key) ? t(key) : filter;
}

/**
 * The inbox flag changes only the text for direct messages. For other types the alert is the same
 * either way.
 */
export function resolveNotificationUnavailableAlert(
  { type }: NotificationItem,
  canOpenInbox: boolean,
  t: Translate,
): { title: string; body: string } {
  if (type !== 'dm_message') {
    return {
      title: t('notifications.alerts.destinationUnavailableTitle'),
      body: t('notifications.alerts.destinationUnavailableBody'),
    };
  }
  return {
    title: t('inbox.messageUnavailableTitle'),
    body: t(canOpenInbox ? 'notifications.alerts.messageLinkOutdated' : 'notifications.alerts.dmUnavailable'),
  };
}

export function formatNotificationCanonicalDate(instant: string, t: Translate, now = currentTime()): string {
  const time = parseInstant(instant);
  if (time === null) return t('notifications.time.justNow');

  const locale = resolveFormatterLocale();
  // Counts calendar days, not spans of 24 hours, so late yesterday evening is 1 even when it was a
  // few hours ago. Values other than 0 and 1 are shown as a date.
  const daysAgo = calendarDaysFrom(time, now);
  const date = { weekday: 'short', month: 'short', day: 'numeric' } as const;
  const day =
    daysAgo === 0 || daysAgo === 1
      ? t(daysAgo === 0 ? 'time.today' : 'time.yesterday')
      : getDateTimeFormat(locale, date).format(time);
  return day + SEPARATOR + getDateTimeFormat(locale, CLOCK_TIME).format(time);
}
