/*
 * Splits a bio into the text before an "Affiliations:" marker and the pairs listed after it. The
 * list ends at the first line break after it starts, and if no pair is usable, the whole trimmed
 * bio becomes the overview.
 */
import { trimToNull } from '@/core/text/trim';

export type DeclaredAffiliation = { organizationName: string; relationship: string };

const MARKER = /(^|\s)affiliations:\s*/i;
const SEPARATOR = ' — ';
const MAX_AFFILIATIONS = 8;

/** Reads "Affiliations: Name — relationship; Name — relationship." from a bio. */
export function parseDeclaredProfessionalAffiliations(bio: string | null): {
  overview: string | null;
  affiliations: DeclaredAffiliation[];
} {
  const text = trimToNull(bio);
  const marker = text && MARKER.exec(text);
  if (!marker) return { overview: text, affiliations: [] };

  const [line = ''] = text.slice(marker.index + marker[0].length).split(/[\r\n]/, 1);
  const affiliations = line
    .split(';')
    .slice(0, MAX_AFFILIATIONS)
    .flatMap((entry) => {
      const at = entry.indexOf(SEPARATOR);
      // Below 1 covers both a missing separator (-1) and an entry that starts with one (0) and so
      // has no name.
      if (at < 1) return [];
      const organizationName = entry.slice(0, at).trim();
      const relationship = entry
        .slice(at + SEPARATOR.length)
        .trim()
        .replace(/\.$/, '');
      return organizationName && relationship ? [{ organizationName, relationship }] : [];
    });
  return affiliations.length > 0
    ? { overview: trimToNull(text.slice(0, marker.index)), affiliations }
    : { overview: text, affiliations };
}
