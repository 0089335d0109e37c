/*
 * Decides whether a label can serve as the name of a person or organizer. It fails if it is blank,
 * names an ingestion source or a known placeholder, or is shaped like an event's title.
 */
import { trimToEmpty, trimToLowerCase } from '@/core/text/trim';

import { isIngestionSourceDisplayName } from './ingestionSources';

const NON_ENTITY_PROFILE_LABELS = new Set(['seatgeek', 'dice', 'dice.fm', 'partybody']);
/** Texts that ticket sellers enter as the promoter if there is none. */
const NON_ENTITY_PROFILE_LABEL_PATTERNS = [
  /^(promoted by|miscellaneous|promoter not|mondial price)\b/,
  /\bregular season\b/,
  /\bexhibition\b.*\bpreseason\b/,
];
/**
 * Words such as "at" and "tour" also occur in names, so they only count in longer labels: 'Jazz at
 * Lumen' has 13 characters and passes, but 'Northern Lights World Tour' has 26 and is rejected.
 */
const EVENT_TITLE_SHAPES = [
  { pattern: /:|\bopen to close\b/i, longerThan: 0 },
  { pattern: /\bat\s+\S/i, longerThan: 24 },
  { pattern: /\b(tour|presents|feat|ft)\b/i, longerThan: 20 },
];

export function isNonEntityProfileLabel(label: string | null | undefined): boolean {
  const name = trimToLowerCase(label);
  return (
    isIngestionSourceDisplayName(name) ||
    NON_ENTITY_PROFILE_LABELS.has(name) ||
    NON_ENTITY_PROFILE_LABEL_PATTERNS.some((pattern) => pattern.test(name))
  );
}

export function looksLikeEventTitleNotEntityName(label: string | null | undefined): boolean {
  const name = trimToEmpty(label);
  return (
    !name ||
    EVENT_TITLE_SHAPES.some(({ pattern, longerThan }) => name.length > longerThan && pattern.test(name))
  );
}

export function isResolvableEntityDisplayName(label: string | null | undefined): boolean {
  return !isNonEntityProfileLabel(label) && !looksLikeEventTitleNotEntityName(label);
}
