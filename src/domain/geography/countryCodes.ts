/*
 * Maps English country names and two-letter codes to upper-case codes, for a fixed set of
 * countries.
 */
import { trimToLowerCase } from '@/core/text/trim';

/**
 * Names must be in lower case with single spaces, or the lookup can't match them. Each key also
 * makes its code valid as input. Panama is listed with and without its accent, so both spellings
 * match.
 */
const NAMES_BY_COUNTRY_CODE: Record<string, readonly string[]> = {
  US: ['united states', 'united states of america', 'usa'],
  CA: ['canada'],
  MX: ['mexico'],
  GB: ['united kingdom', 'england', 'scotland', 'uk', 'great britain'],
  ES: ['spain'],
  BR: ['brazil'],
  AR: ['argentina'],
  FR: ['france'],
  DE: ['germany'],
  IT: ['italy'],
  AU: ['australia'],
  JP: ['japan'],
  KR: ['south korea', 'korea', 'republic of korea'],
  SG: ['singapore'],
  AE: ['united arab emirates', 'uae'],
  QA: ['qatar'],
  ZA: ['south africa'],
  NG: ['nigeria'],
  EG: ['egypt'],
  MA: ['morocco'],
  CO: ['colombia'],
  PE: ['peru'],
  CL: ['chile'],
  PT: ['portugal'],
  NL: ['netherlands'],
  NZ: ['new zealand'],
  CH: ['switzerland'],
  AT: ['austria'],
  BE: ['belgium'],
  CZ: ['czechia', 'czech republic'],
  DK: ['denmark'],
  GR: ['greece'],
  HU: ['hungary'],
  IE: ['ireland'],
  PL: ['poland'],
  SE: ['sweden'],
  EC: ['ecuador'],
  BO: ['bolivia'],
  PY: ['paraguay'],
  UY: ['uruguay'],
  BZ: ['belize'],
  CR: ['costa rica'],
  SV: ['el salvador'],
  GT: ['guatemala'],
  HN: ['honduras'],
  NI: ['nicaragua'],
  PA: ['panama', 'panamá'],
  VE: ['venezuela'],
  GY: ['guyana'],
  SR: ['suriname'],
  SA: ['saudi arabia'],
  VN: ['vietnam'],
  IN: ['india'],
};

export const COUNTRY_NAME_CODES: ReadonlyMap<string, string> = new Map(
  Object.entries(NAMES_BY_COUNTRY_CODE).flatMap(([code, names]) =>
    names.map((name) => [name, code] as const),
  ),
);

export function resolveKnownCountryCode(text: string | null | undefined): string | null {
  // Runs of whitespace become one space, so "  United   States " is looked up as "united states".
  const name = trimToLowerCase(text).replace(/\s+/g, ' ');
  const code = name.toUpperCase();
  // Names come first, so "uk" gives GB although UK is no key here. Empty text matches neither and
  // gives null. Inherited properties can't match, because their names contain lower-case letters.
  return COUNTRY_NAME_CODES.get(name) ?? (code in NAMES_BY_COUNTRY_CODE ? code : null);
}
