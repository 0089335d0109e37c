/*
 * Builds the links that can open a share destination from the texts prepared for it. Each text is
 * percent-encoded before it enters a template, so an `&` or a line break in it can't end a query
 * parameter early. Where a destination has both an app scheme and a web page, the scheme comes
 * first and the page is the fallback.
 */
import { shareHosts } from '@config/links';
import { profileSettings } from '@config/profile';

import { firstNonBlank } from '@/core/text/trim';

import type { ShareDestinationId } from './shareDestinations';
import type { DestinationTexts } from './shareTexts';

/** The links that open a destination. They are tried in this order until one of them opens. */
export function buildDestinationOpenCandidates(
  destination: ShareDestinationId,
  texts: DestinationTexts,
): string[] {
  const link = encodeURIComponent(texts.url.trim());
  const message = encodeURIComponent(texts.message);
  const title = encodeURIComponent(texts.title);
  // Reddit's title and the mail subject are optional, so a missing or blank one falls back to the
  // plain title.
  const orTitle = (text?: string) => encodeURIComponent(firstNonBlank(text) ?? texts.title);
  const facebookSharer = `${shareHosts.facebook}/sharer/sharer.php?u=${link}`;

  const candidates: Partial<Record<ShareDestinationId, string[]>> = {
    messages: [`sms:?&body=${message}`],
    whatsapp: [`whatsapp://send?text=${message}`, `${shareHosts.whatsapp}/?text=${message}`],
    instagram: ['instagram://app', `${profileSettings.instagramBaseUrl}/`],
    telegram: [
      `tg://msg_url?url=${link}&text=${message}`,
      `${shareHosts.telegram}/share/url?url=${link}&text=${title}`,
    ],
    facebook: [facebookSharer],
    messenger: [`fb-messenger://share/?link=${link}`, facebookSharer],
    x: [`twitter://post?message=${message}`, `${shareHosts.x}/intent/tweet?text=${title}&url=${link}`],
    threads: [`${shareHosts.threads}/intent/post?text=${message}`],
    reddit: [`${shareHosts.reddit}/submit?url=${link}&title=${orTitle(texts.redditTitle)}`],
    linkedin: [`${shareHosts.linkedin}/sharing/share-offsite/?url=${link}`],
    mail: [`mailto:?subject=${orTitle(texts.subject)}&body=${message}`],
    snapchat: ['snapchat://', `${shareHosts.snapchat}/`],
    tiktok: ['tiktok://', `${shareHosts.tiktok}/`],
  };
  // Destinations without an entry, such as `copy_link` and `native`, open no link, so the caller
  // must handle an empty list.
  return candidates[destination] ?? [];
}
