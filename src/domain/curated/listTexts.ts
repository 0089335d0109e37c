/*
 * Prepares the stored texts of curated lists for display: it withholds unsuitable descriptions and
 * notes, shortens titles and derives initials.
 */
import type { MaybeText } from '@/core/text/maybeText';

// Importers leave internal notes in descriptions and item notes. Readers must not see them.

const INTERNAL_NOTES = [
  /user-supplied/i,
  /cross-checked against/i,
  /community submission/i,
  /weekly roundup replies/i,
  /instagram weekend roundup/i,
  /import[-\s]?batch/i,
  /ingestion/i,
  /ticketing pages/i,
  /organizer\/venue/i,
  /manual_transcription/i,
  /source_provider/i,
  /reddit\.com\/r\//i,
  /\br\/\w+\b/i,
];
const MIN_SHORTENED_TITLE = 3;

export function isPublicCuratedListDescription(text: MaybeText): boolean {
  const shown = text?.trim() ?? '';
  if (!shown || INTERNAL_NOTES.some((pattern) => pattern.test(shown)) || /^https?:\/\//i.test(shown))
    return false;
  // A link on a later line hides a short text, but is accepted once there are more than three
  // lines. A description followed by one line with a link is therefore hidden.
  return !/\n\s*https?:\/\//i.test(shown) || shown.split('\n').length > 3;
}

export function publicCuratedListDescription(text: MaybeText): string | null {
  return isPublicCuratedListDescription(text) ? (text?.trim() ?? null) : null;
}

export const publicCuratorItemNote = publicCuratedListDescription;

/** Shows "Sunset Crew Picks" by Sunset Crew as "Sunset Crew", and "Jazz Picks" as "Jazz". */
export function displayCuratedListTitle(title: string, curatorName?: MaybeText): string {
  const whole = title.trim();
  const rest = whole.replace(/\s+picks$/i, '').trim();
  if (!whole || rest === whole) return title;
  const isCurator = rest.toLowerCase() === (curatorName?.trim().toLowerCase() || undefined);
  // "DJ Picks" stays whole because "DJ" has only two characters, unless the curator is called
  // "DJ".
  return isCurator || rest.length >= MIN_SHORTENED_TITLE ? rest : whole;
}

export function curatedListInitials(title: string): string {
  // "Late-Night Eats" gives "LN". Words without letters or digits, such as a lone emoji, are
  // skipped.
  return title
    .split(/[\s._\-·|/]+/)
    .map((word) => word.replace(/[^\p{L}\p{N}]/gu, '').slice(0, 1))
    .join('')
    .slice(0, 2)
    .toUpperCase();
}
