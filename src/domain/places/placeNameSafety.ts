import { foldWords } from '@/core/text/fold';

const GENERIC_NAMES = new Set([
  'venue',
  'event venue',
  'unknown',
  'unknown venue',
  'location',
  'place',
  'restaurant',
  'sports bar',
  'watch spot',
  'online',
  'to be announced',
  'venue tba',
  'venue tbd',
  'various locations',
]);

const GENERATED_NAME_PATTERNS = [
  /^[0-9a-f]{8}-[0-9a-f]{4}-/i,
  /^(?:venue|place|spot|location|poi)[\s_#-]*\d{3,}$/i,
  /^[a-z0-9]+(?:_[a-z0-9]+){2,}$/,
  /^https?:\/\//i,
  /^(?:null|undefined)$/i,
];

/** A label for a kind of place, rather than a venue's own name. */
export function isGenericPlaceName(name: string): boolean {
  return GENERIC_NAMES.has(foldWords(name));
}

export function isSuspiciousGeneratedName(name: string): boolean {
  return GENERATED_NAME_PATTERNS.some((pattern) => pattern.test(name));
}
