/*
 * Writes the message that shares a hospitality listing, one fact per line, in the listing's
 * language. The app link comes before the web link.
 */
import { translatorFor } from '@i18n/i18n';
import { coerceAppLanguage } from '@i18n/languageTags';

import { joinLine } from '@/domain/events/labels/displayText';
import { formatEventLocation } from '@/domain/events/labels/shareLocation';

import { formatShareDateLabel, formatShareTimeLabel, type ShareScheduleOptions } from './shareSchedule';

interface HospitalityListingShare extends ShareScheduleOptions {
  title: string;
  venueName?: string | null;
  city?: string | null;
  startTime?: string | null;
  deepLink: string;
  shareUrl?: string | null;
}

export function buildPublicHospitalityListingShareMessage(listing: HospitalityListingShare): string {
  // Only the venue and the city go into the place, whatever other fields the caller's object
  // carries.
  const location = formatEventLocation({ venueName: listing.venueName, cityName: listing.city });
  const t = translatorFor(coerceAppLanguage(listing.locale));
  // Parts that are empty, null or false are filtered out. The web link becomes false when it
  // equals the app link, so the same address isn't printed twice.
  return [
    t('share.message.share', { title: listing.title }),
    joinLine(
      formatShareDateLabel(listing.startTime, listing),
      formatShareTimeLabel(listing.startTime, listing),
    ),
    location && `📍 ${location}`,
    t('share.text.listingHint'),
    listing.deepLink,
    listing.shareUrl !== listing.deepLink && listing.shareUrl,
  ]
    .filter(Boolean)
    .join('\n');
}
