/*
 * Prepares an event's category, tags and description for display to the public. Category and tag
 * labels come from a translation key where one exists, otherwise from title-cased text that is
 * matched against known wording. Both then pass through `renderMatchdayUserCopy`.
 */
import { hasTranslation, t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';

import { trimToNull } from '@/core/text/trim';
import { capitalizeWords } from '@/core/text/words';
import { unique } from '@/core/values/lists';
import { localizeKnownDisplayTag } from '@/domain/events/labels/displayTags';
import { joinLine } from '@/domain/events/labels/displayText';
import { renderMatchdayUserCopy } from '@/domain/sports/reviewSafe/gates';

/**
 * Tags are compared after trimming and lowercasing, so entries in this list and the next must be
 * lowercase.
 */
const INTERNAL_TAGS = [
  'ticketmaster',
  'eventbrite',
  'sports',
  'minor_league',
  'watch_party',
  'fan_zone',
  'community',
  'backend',
  'world_cup',
  'curated',
  'imported',
];
const PLACEHOLDER_TAGS = ['', 'undefined', 'null', 'nan', 'n/a', 'na', 'unknown', 'tbd', 'none'];
const MAX_VIBES = 3;
const MAX_ABOUT_LENGTH = 220;

const toTitleCase = (key: string) => capitalizeWords(key, /[_ ]/);

export function formatEventCategoryLabel(category: string): string {
  const key = `eventCategories.${category}`;
  return renderMatchdayUserCopy(hasTranslation(key) ? t(key) : translateKnownCopy(toTitleCase(category), t));
}

function formatVibeLabel(tag: string): string {
  // Imported tags may use spaces where the keys use underscores, so `live music` looks up
  // `live_music`.
  const key = `eventDetail.vibes.${tag.replaceAll(' ', '_')}`;
  return renderMatchdayUserCopy(hasTranslation(key) ? t(key) : localizeKnownDisplayTag(toTitleCase(tag)));
}

export function resolvePublicEventVibeLine(tags: readonly string[] = []): string | null {
  const labels = tags
    .map((tag) => tag.trim().toLowerCase())
    .filter((tag) => !INTERNAL_TAGS.includes(tag) && !PLACEHOLDER_TAGS.includes(tag))
    .map((tag) => formatVibeLabel(tag === 'family' ? 'family_friendly' : tag));
  // Duplicates are removed by label, after translation and before the cut, so two spellings of one
  // vibe take one place. No labels at all gives null.
  return joinLine(...unique(labels).slice(0, MAX_VIBES)) || null;
}

export function resolveEventAboutLine(description: string | null | undefined): string | null {
  const text = trimToNull(description);
  // A text of 220 characters stays whole. One of 300 keeps its first 217, loses any spaces at the
  // cut and gets the ellipsis.
  return text && text.length > MAX_ABOUT_LENGTH ? `${text.slice(0, MAX_ABOUT_LENGTH - 3).trimEnd()}…` : text;
}
