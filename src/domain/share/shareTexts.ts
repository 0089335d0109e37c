/*
 * Writes the texts that go with a shared entity: a caption, a mail body and the message for each
 * destination. All start from `describe`, which trims the fields and picks the place, so the texts
 * agree with each other. `composeSharePayload` then chooses the message that fits the destination.
 */
import { t } from '@i18n/i18n';

import { firstNonBlank, trimToEmpty } from '@/core/text/trim';
import { joinLine } from '@/domain/events/labels/displayText';

import type { ShareDestinationId } from './shareDestinations';
import type { ShareEntity } from './shareEntity';

export type DestinationTexts = {
  title: string;
  message: string;
  url: string;
  subject?: string;
  redditTitle?: string;
};

const MAX_POST_BODY_LENGTH = 280;

/**
 * Missing fields become empty strings, which `joinLines` drops. Only a post has a body, so the
 * description of any other entity isn't used.
 */
function describe(entity: ShareEntity) {
  const isPost = entity.entityType === 'post';
  return {
    title: entity.title.trim(),
    // Cut by code point, because half an emoji can't be percent-encoded.
    body: isPost ? Array.from(trimToEmpty(entity.description)).slice(0, MAX_POST_BODY_LENGTH).join('') : '',
    when: trimToEmpty(entity.whenLabel),
    where: firstNonBlank(entity.locationLabel, entity.venue, entity.city) ?? '',
  };
}

const joinLines = (...lines: (string | false)[]) => lines.filter(Boolean).join('\n');

export function buildShareCaption(entity: ShareEntity): string {
  const { title, body, when, where } = describe(entity);
  // A missing count becomes 0 and gets no line, and 12.7 is shown as 12.
  const count = Math.floor(entity.socialMetadata?.attendeeCount ?? 0);
  const subtitle = trimToEmpty(entity.subtitle);
  // The subtitle is left out for events and when the body already begins with it. Every text
  // starts with an empty string, so an empty subtitle is left out too.
  return joinLines(
    title,
    body,
    when,
    where,
    Number.isFinite(count) && count >= 1 && t('share.text.interested', { count }),
    entity.entityType !== 'event' && !body.startsWith(subtitle) && subtitle,
    t('share.text.foundOn'),
  );
}

function mailBody(entity: ShareEntity): string {
  const { title, body, when, where } = describe(entity);
  return [
    t('share.text.mailIntro'),
    joinLines(title, body, when, where),
    joinLines(t('share.text.mailLink'), entity.canonicalUrl),
  ].join('\n\n');
}

function defaultMessage(entity: ShareEntity): string {
  const { title, body, when, where } = describe(entity);
  // The title block and the time and place block are separated by a blank line. Without a time or
  // place, `trimEnd` removes that gap.
  const text = `${joinLines(title, body)}\n\n${joinLines(when, where && `📍 ${where}`)}`.trimEnd();
  // A post's text may already contain its own link, so the link isn't added again.
  return text.includes(entity.canonicalUrl) ? text : joinLines(text, entity.canonicalUrl);
}

/** An event has its own message, from `buildEventSharePayload`. It isn't used for e-mail and X. */
export function composeSharePayload(
  entity: ShareEntity,
  destination: ShareDestinationId,
  ownMessage = defaultMessage(entity),
): DestinationTexts {
  const { title, when, where } = describe(entity);
  const headline = joinLine(title, when, where);
  // X gets one short headline and the link, and mail gets a full letter. These win over
  // `ownMessage`, which serves all other destinations.
  const messages: Partial<Record<ShareDestinationId, string>> = {
    mail: mailBody(entity),
    x: joinLines(headline, entity.canonicalUrl),
  };
  return {
    title,
    message: messages[destination] ?? ownMessage,
    url: entity.canonicalUrl,
    subject: title,
    redditTitle: headline,
  };
}
