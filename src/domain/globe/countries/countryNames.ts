/*
 * Turns country names into keys that can be compared, and derives display names and country codes
 * from them.
 */
import { capitalizeWords } from '@/core/text/words';
import { resolveKnownCountryCode } from '@/domain/geography/countryCodes';

const COUNTRY_ALIASES = {
  'united states': ['usa', 'us', 'united states of america'],
  'united kingdom': ['uk', 'gb', 'england', 'great britain'],
  'south korea': ['korea', 'republic of korea'],
  'united arab emirates': ['uae'],
  canada: ['ca'],
  mexico: ['mx'],
};

/**
 * Leads from alias to key. The main names are not in it, so canonicalCountryKey returns them
 * unchanged.
 */
const KEY_BY_ALIAS = new Map(
  Object.entries(COUNTRY_ALIASES).flatMap(([key, aliases]) => aliases.map((alias) => [alias, key] as const)),
);

const UNKNOWN_COUNTRY_CODE = 'XX';

export function normalizeCountryName(name: string): string {
  return name.trim().toLowerCase();
}

export function canonicalCountryKey(name: string): string {
  const normalized = normalizeCountryName(name);
  return KEY_BY_ALIAS.get(normalized) ?? normalized;
}

/**
 * Both 'US' and ' usa ' become 'united states', so they match.
 */
export function countriesMatch(a: string, b: string): boolean {
  return canonicalCountryKey(a) === canonicalCountryKey(b);
}

export function formatCountryDisplayName(name: string): string {
  return capitalizeWords(canonicalCountryKey(name), ' ');
}

export function resolveCountryCode(name: string): string {
  // The fallback takes the name as given, not its key. An unknown 'Atlantis' gives 'AT', and a
  // single letter gives 'XX'.
  const initials = name.trim().slice(0, 2).toUpperCase();
  return (
    resolveKnownCountryCode(canonicalCountryKey(name)) ??
    (initials.length >= 2 ? initials : UNKNOWN_COUNTRY_CODE)
  );
}
