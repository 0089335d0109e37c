/*
 * Produces the title and body that the inbox shows in place of the server's text. Curated roundups
 * and event reviews are rebuilt from translations, using names found in the metadata or picked out
 * of the server's wording. Other items keep their text after cleaning, or get a generic translated
 * text for their type. The last function joins these steps and also settles the type and the deep
 * link of the item.
 */
import { t } from '@i18n/i18n';

import { firstNonBlank, trimToEmpty, trimToNull } from '@/core/text/trim';
import { readRecord } from '@/core/values/read';
import {
  containsRestrictedLeagueEventCopy,
  containsRestrictedTournamentUserCopy,
  sanitizeRestrictedTournamentUserCopy,
} from '@/domain/sports/reviewSafe/wording';

import { curatedRoundupCityLabel } from './curatedRoundups';
import type { NotificationItem, NotificationMetadata, NotificationType } from './notificationItem';
import { notificationKindOf } from './notificationKinds';
import { resolveNotificationDeepLink } from './notificationLinks';
import { isProfileLikeNotificationMetadata, readNotificationKey } from './notificationMetadata';
import { resolvePipelineNotificationType } from './notificationTypes';

type NotificationCopy = { title: string; body: string };

/**
 * Matches only if the whole text is a dotted key: "home.title" matches, while "home" and "Welcome
 * home." do not.
 */
const KEY_LITERAL = /^(home|following|notifications|curatedLists|create|pulse)(\.[\w-]+)+$/;

export function isNotificationI18nKeyLiteral(text: string | null | undefined): boolean {
  return KEY_LITERAL.test(trimToEmpty(text));
}

export function scrubPlaceholderNames(text: string, someone: string): string {
  // The replacement is a function so that a "$" in the translated word is inserted literally.
  return text.replace(/\boravine (user|member)\b/gi, () => someone);
}

export function fallbackNotificationCopy(type: NotificationType): NotificationCopy {
  const { copy } = notificationKindOf({ type });
  return {
    title: t(`notifications.fallback.${copy}.title`),
    body: t(`notifications.fallback.${copy}.body`),
  };
}

export function resolveNotificationDisplayCopy({
  type,
  ...server
}: Partial<NotificationCopy> & { type: NotificationType }): NotificationCopy {
  const fallback = fallbackNotificationCopy(type);
  const title = trimToEmpty(server.title);
  const body = trimToEmpty(server.body);
  // Title and body are checked together, so wording that is restricted only when both are read as
  // one is found too.
  const text = [title, body].filter(Boolean).join(' ');
  const isUnfit =
    notificationKindOf({ type }).alwaysFallbackCopy ||
    containsRestrictedTournamentUserCopy(text) ||
    containsRestrictedLeagueEventCopy(text) ||
    isNotificationI18nKeyLiteral(title) ||
    isNotificationI18nKeyLiteral(body);
  // One unfit half discards both, so a server title is never paired with a fallback body for this
  // reason.
  if (isUnfit) return fallback;

  const someone = t('notifications.actorSomeone');
  // An empty half is filled on its own. With a good title and no body, the title stays and only
  // the body comes from the fallback.
  const clean = (words: string, instead: string) =>
    words ? sanitizeRestrictedTournamentUserCopy(scrubPlaceholderNames(words, someone)) : instead;
  return { title: clean(title, fallback.title), body: clean(body, fallback.body) };
}

export function localizedCuratedRoundupInboxCopy(
  metadata: NotificationMetadata | undefined,
  body: string | null | undefined,
): NotificationCopy | undefined {
  const label =
    metadata?.campaign === 'curated_roundup' && curatedRoundupCityLabel(trimToNull(metadata.city_key));
  // Undefined tells the caller to try the next kind of text.
  if (!label) return undefined;
  // Prefer the name that the push shows, because a name built from the key lacks accents.
  const city = trimToNull(readRecord(metadata?.i18n_params).city) ?? label;

  const firstLine = trimToEmpty(trimToEmpty(body).split('\n')[0]);
  // The first line "Late Night Eats is here! 🎉" gives the list name "Late Night Eats". If the line
  // has another form, the body without a name is used.
  const list = trimToNull(/^(.{2,120}) is here! 🎉$/iu.exec(firstLine)?.[1]);
  return {
    title: t('notifications.curatedRoundup.title', { city }),
    body: list
      ? t('notifications.curatedRoundup.namedBody', { list })
      : t('notifications.curatedRoundup.body'),
  };
}

/**
 * The patterns must follow the server's English sentences exactly. The s flag lets a rejection
 * reason run over several lines.
 */
const REVIEWS = {
  approved: { prefix: 'event_approved:', wording: /^Your event "(.{1,160})" is now live on Oravine$/ },
  rejected: {
    prefix: 'event_rejected:',
    wording: /^Your event "(.{1,160})" was not approved\.(?: (.*))?$/s,
  },
} as const;

export function localizedEventReviewInboxCopy(
  metadata: NotificationMetadata | undefined,
  body: string | null | undefined,
): NotificationCopy | undefined {
  const key = readNotificationKey(metadata) ?? '';
  const outcome = (['approved', 'rejected'] as const).find((name) => key.startsWith(REVIEWS[name].prefix));
  if (!outcome) return undefined;

  // If the wording does not match, name and reason are both undefined. The approved pattern has no
  // second group, so it never yields a reason.
  const [, name, reason] = REVIEWS[outcome].wording.exec(trimToEmpty(body)) ?? [];
  // The metadata title is listed ahead of the name from the sentence; if both are blank, the
  // unnamed sentence is used.
  const event = firstNonBlank(metadata?.event_title, name);
  const sentence = event
    ? t(`notifications.eventReview.${outcome}Body`, { event })
    : t(`notifications.eventReview.${outcome}BodyUnnamed`);
  // The reason is appended as the server wrote it, without translation.
  return {
    title: t(`notifications.eventReview.${outcome}Title`),
    body: [sentence, trimToNull(reason)].filter(Boolean).join(' '),
  };
}

export function remapNotificationItemCopy(item: NotificationItem): NotificationItem {
  const { metadata, body, entity } = item;
  // The type from the pipeline replaces the stored one first, because the fallback text and the
  // link both depend on it.
  const type = resolvePipelineNotificationType(metadata) ?? item.type;
  // The specialised texts come first; the general one always gives a result and so has to be last.
  const copy =
    localizedCuratedRoundupInboxCopy(metadata, body) ??
    localizedEventReviewInboxCopy(metadata, body) ??
    resolveNotificationDisplayCopy({ type, title: item.title, body });
  const link = resolveNotificationDeepLink({ type, metadata, entityId: entity?.id });
  // Returns a new item and leaves the given one unchanged. The resolved link is written into the
  // metadata, where later steps can read it.
  return {
    ...item,
    type,
    title: copy.title,
    body: isProfileLikeNotificationMetadata(metadata) ? '' : copy.body,
    metadata: link ? { ...metadata, deep_link: link } : metadata,
  };
}
