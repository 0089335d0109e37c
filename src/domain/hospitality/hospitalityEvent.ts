/*
 * Turns raw hospitality rows into typed listings and answers questions about them: whether one is
 * over, its category, its image and its city text. Rows that fail the checks on ids, title or
 * times become null, so the helpers below can rely on those fields. The category also feeds the
 * choice of the fallback image.
 */
import { trimToEmpty, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { containsAny } from '@/core/text/words';
import { currentDate } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import { readNumeric, readOneOf, readRecord, readStringList } from '@/core/values/read';
import { getEventEffectiveEndMs } from '@/domain/events/time/eventTimeStatus';
import { getPulseEventCardFallbackImage } from '@/domain/imagery/sources/surfaceImageSources';

const IMAGE_SOURCES = ['oravine_fallback', 'official_scrape_unverified', 'licensed'] as const;

/**
 * Derived from the mapper, so a change to the object it returns changes this type as well.
 */
export type HospitalityEvent = NonNullable<ReturnType<typeof mapHospitalityRow>>;

/**
 * Optional texts become null when blank, while fields such as the summary become an empty string,
 * so callers must test the two kinds differently.
 */
export function mapHospitalityRow(value: unknown) {
  const row = readRecord(value);
  const { id, source_group_id: sourceGroupId } = row;
  const title = trimToNull(row.title);
  const start = parseInstant(trimToNull(row.starts_at));
  const endsAt = trimToNull(row.ends_at);
  if (!isUuid(id) || !isUuid(sourceGroupId) || !title || start === null) return null;
  // A missing end is fine, but one that can't be parsed counts as -Infinity and so rejects the
  // row, like an end before the start. An end equal to the start is accepted.
  if (endsAt !== null && (parseInstant(endsAt) ?? -Infinity) < start) return null;

  return {
    id,
    sourceGroupId,
    title,
    groupName: trimToEmpty(row.group_name),
    summary: trimToEmpty(row.summary),
    startsAt: trimToEmpty(row.starts_at),
    endsAt,
    venueName: trimToNull(row.venue_name),
    city: trimToNull(row.city),
    cityKey: trimToNull(row.city_key),
    state: trimToNull(row.state),
    address: trimToNull(row.address),
    lat: readNumeric(row.lat),
    lng: readNumeric(row.lng),
    displayImageUrl: trimToNull(row.display_image_url),
    imageSource: readOneOf(row.image_source, IMAGE_SOURCES) ?? 'oravine_fallback',
    ticketUrl: trimToNull(row.ticket_url),
    reservationUrl: trimToNull(row.reservation_url),
    officialSourceUrl: trimToEmpty(row.official_source_url),
    sourceAttribution: trimToEmpty(row.source_attribution),
    listingDisclaimer: trimToEmpty(row.listing_disclaimer),
    categories: readStringList(row.categories),
    priceText: trimToNull(row.price_text),
    ageRestriction: trimToNull(row.age_restriction),
  };
}

/**
 * Don't use `isPastEvent` for a listing. It assumes that most events last one day at most, but a listing may last
 * longer.
 */
export function isListingOver({ startsAt, endsAt }: HospitalityEvent, now = currentDate()): boolean {
  // The end counts as already over: a listing that ends at 22:00 is over at exactly 22:00. If no
  // end can be determined, the listing isn't over.
  const endMs = getEventEffectiveEndMs({ startTime: startsAt, endTime: endsAt });
  return endMs !== null && endMs <= now.getTime();
}

export function resolveHospitalityEventCategory({
  categories,
  title,
}: HospitalityEvent): 'watch_party' | 'food' | 'nightlife' {
  // Either the stored category or a word in the title is enough. The title is lowercased, so the
  // words passed in must be lowercase too.
  const is = (category: string, titleWords: string[]) =>
    categories.includes(category) || containsAny(title.toLowerCase(), titleWords);
  // The order matters: "World Cup Brunch" matches both tests and becomes a watch party. What
  // matches neither is nightlife.
  if (is('watch_party', ['watch party', 'world cup', 'fifa'])) return 'watch_party';
  return is('dining', ['brunch', 'dinner', 'tasting', 'chef']) ? 'food' : 'nightlife';
}

/**
 * A display URL is ignored when the source is the fallback. The mapper also sets that source for a
 * missing or unknown value, so such rows show no image of their own.
 */
export function resolveListingImageUrl({ imageSource, displayImageUrl }: HospitalityEvent): string | null {
  return imageSource === 'oravine_fallback' ? null : displayImageUrl;
}

/**
 * With forceFallback, the listing's own image is skipped even if it has a URL.
 */
export function resolveHospitalityEventHeroImageSource(
  listing: HospitalityEvent,
  { forceFallback = false } = {},
) {
  const uri = forceFallback ? null : resolveListingImageUrl(listing);
  return uri
    ? { uri }
    : getPulseEventCardFallbackImage({
        eventId: listing.id,
        category: resolveHospitalityEventCategory(listing),
      });
}

/**
 * Leaves out a missing part together with its comma: "Austin, TX", "TX" or an empty string.
 */
export function formatListingCity({ city, state }: HospitalityEvent): string {
  return [city, state].filter(Boolean).join(', ');
}
