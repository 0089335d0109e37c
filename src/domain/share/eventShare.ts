/*
 * Turns an event into the title, link, labels, picture and message of a share, and then into the
 * entity that other share code works with. `buildEventSharePayload` first settles the language and
 * the event's labels, then takes one of two paths: a hospitality listing gets its own links and
 * message, and other events get a message built from the view model. `eventShareToShareEntity`
 * expects the payload made from the same event, because it mixes fields of both.
 */
import { getCurrentLanguage, translatorFor } from '@i18n/i18n';
import { type AppLanguage, isSupportedLanguage } from '@i18n/languages';

import { trimToUndefined } from '@/core/text/trim';
import { isFiniteNumber } from '@/core/values/read';
import { joinLine } from '@/domain/events/labels/displayText';
import { formatEventLocation } from '@/domain/events/labels/shareLocation';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import { isOwnBackendUrl } from '@/domain/imagery/backendPictures';
import { usableRemoteImageUrl } from '@/domain/imagery/imageUsability';
import { resolveEventPrimaryImage } from '@/domain/imagery/resolveEventImage';
import { resolveShownEventTitle } from '@/domain/sports/reviewSafe/eventDisplay';

import { buildPublicHospitalityListingShareMessage } from './hospitalityListingMessage';
import type { ShareEntity, ShareIntent } from './shareEntity';
import { isPublicHttpsImageUrl, isSignedUrl } from './shareSafety';
import { formatShareDateLabel, formatShareTimeLabel } from './shareSchedule';
import { buildEventUrl, buildHospitalityEventDeepLink, buildHospitalityEventShareUrl } from './shareUrls';

/**
 * Each name listed here becomes an optional, nullable field of `EventShareSurface`. Only the id
 * and the title are required, so the code below must cope when one of these is missing.
 */
type SurfaceFact =
  | 'slug'
  | 'startTime'
  | 'timeZone'
  | 'venueName'
  | 'city'
  | 'cityKey'
  | 'neighborhood'
  | 'region'
  | 'country'
  | 'addressDisplay'
  | 'imageUrl'
  | 'heroImageUrl'
  | 'venueImageUrl';

export type EventShareSurface = { eventId: string; title: string } & Partial<
  Record<SurfaceFact, string | null>
>;

export type ShareOptions = { intent?: ShareIntent; locale?: string | null };

type EventShareViewModel = {
  title: string;
  canonicalUrl: string;
  locationLabel?: string;
  dateLabel?: string;
  timeLabel?: string;
};

export type EventSharePayload = EventShareViewModel & {
  message: string;
  imageUrl: string | null;
  intent: ShareIntent;
};

/**
 * A missing or unsupported locale falls back to the language the app is using now.
 */
function resolveShareLanguage(locale: string | null | undefined): AppLanguage {
  return isSupportedLanguage(locale) ? locale : getCurrentLanguage();
}

/** The reader may be anywhere, so use the event's time zone, not the sender's. */
function resolveShareTimeZone({ timeZone, cityKey }: EventShareSurface): string | undefined {
  // The event's own zone wins over the city's. With neither, the result is undefined and the
  // labels are formatted without an explicit zone.
  return trimToUndefined(timeZone) ?? (getSupportedCity(cityKey) && resolveDiscoveryCityTimezone(cityKey));
}

export function resolveEventShareImage({
  eventId,
  title,
  imageUrl,
  heroImageUrl,
  venueImageUrl,
}: EventShareSurface): string | null {
  const primaryImageUrl = imageUrl ?? heroImageUrl;
  const primary = resolveEventPrimaryImage({ eventId, title, primaryImageUrl, venueImageUrl }).uri;
  // The resolved primary picture is tried first, then the hero, the event and the venue picture.
  // The first public HTTPS address wins, so a hero picture on `localhost` is passed over for a
  // public venue picture. Null means that none can be loaded by other people.
  return (
    [primary, heroImageUrl, imageUrl, venueImageUrl].map(usableRemoteImageUrl).find(isPublicHttpsImageUrl) ??
    null
  );
}

function buildEventShareViewModel(event: EventShareSurface, locale: AppLanguage): EventShareViewModel {
  // Both labels share one zone, so they can't disagree about the day. A start on Friday at 23:30
  // UTC, in a zone one hour ahead, is Saturday for the date and 00:30 for the time.
  const schedule = { locale, timeZone: resolveShareTimeZone(event) };
  return {
    title: resolveShownEventTitle(event.title),
    canonicalUrl: buildEventUrl({ id: event.eventId, slug: event.slug }),
    locationLabel: formatEventLocation({ ...event, cityName: event.city }),
    dateLabel: formatShareDateLabel(event.startTime, schedule),
    timeLabel: formatShareTimeLabel(event.startTime, schedule),
  };
}

function buildShareMessageFromViewModel(
  model: EventShareViewModel,
  intent: ShareIntent,
  locale: AppLanguage,
): string {
  // Empty parts are dropped before joining, so an event without a start time or a place leaves no
  // blank line. The link comes last, on a line of its own.
  return [
    translatorFor(locale)(`share.message.${intent}`, { title: model.title }),
    joinLine(model.dateLabel, model.timeLabel),
    model.locationLabel && `📍 ${model.locationLabel}`,
    model.canonicalUrl,
  ]
    .filter(Boolean)
    .join('\n');
}

export function buildEventSharePayload(
  event: EventShareSurface,
  options: ShareOptions & {
    kind?: 'event' | 'hospitality';
    /** Replaces the event's own link. */ url?: string | null;
  } = {},
): EventSharePayload {
  const { intent = 'share' } = options;
  const locale = resolveShareLanguage(options.locale);
  const model = buildEventShareViewModel(event, locale);
  // These fields are the same for both kinds of share. The picture is resolved from the event
  // itself, not from the view model.
  const common = { title: model.title, imageUrl: resolveEventShareImage(event), intent };

  if (options.kind === 'hospitality') {
    const shareUrl = buildHospitalityEventShareUrl(event.eventId);
    const deepLink = buildHospitalityEventDeepLink(event.eventId);
    const message = buildPublicHospitalityListingShareMessage({
      ...event,
      title: model.title,
      timeZone: resolveShareTimeZone(event),
      locale,
      shareUrl,
      deepLink,
    });
    // The date, time and place stand only in the message here. An entity made from this payload
    // therefore has no `whenLabel` or `locationLabel`, but still has the event's venue and city.
    return { ...common, canonicalUrl: shareUrl, message };
  }

  // The link is replaced before the message is built, so the message and `canonicalUrl` carry the
  // same one. An empty `url` counts as none, because `||` skips it.
  const linked = { ...model, canonicalUrl: options.url || model.canonicalUrl };
  return { ...linked, ...common, message: buildShareMessageFromViewModel(linked, intent, locale) };
}

/** A picture from this device's own backend can be used on a share card, even if other devices couldn't load it. */
function findOwnPicture({ imageUrl, heroImageUrl, venueImageUrl }: EventShareSurface): string | null {
  const pictures = [imageUrl, heroImageUrl, venueImageUrl].map(usableRemoteImageUrl);
  // A signed address is refused even on the own backend, because it would give access to a private
  // file.
  return pictures.find((url) => url && isOwnBackendUrl(url) && !isSignedUrl(url)) ?? null;
}

export function eventShareToShareEntity(
  event: EventShareSurface,
  payload: EventSharePayload,
  goingCount?: number,
): ShareEntity {
  // The device's own picture is used only when the payload found no public one. A `goingCount` of
  // 12.7 is stored as 12, while zero, a negative number or NaN leaves out `socialMetadata`.
  return {
    entityType: 'event',
    entityId: event.eventId,
    title: payload.title,
    canonicalUrl: payload.canonicalUrl,
    whenLabel: trimToUndefined(joinLine(payload.dateLabel, payload.timeLabel)),
    locationLabel: trimToUndefined(payload.locationLabel),
    venue: trimToUndefined(event.venueName),
    city: trimToUndefined(event.city),
    imageUrl: payload.imageUrl ?? findOwnPicture(event),
    socialMetadata:
      isFiniteNumber(goingCount) && goingCount > 0 ? { attendeeCount: Math.floor(goingCount) } : undefined,
  };
}
