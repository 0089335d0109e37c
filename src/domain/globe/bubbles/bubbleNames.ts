/*
 * Turns a place name or a country code into a label that fits in a bubble. Codes become names
 * first, so that the length limits apply to the text that is shown.
 */
import { MATCHDAY_GLOBE_COUNTRY_ANCHORS } from '../countries/countryAnchors';
import { formatCountryDisplayName } from '../countries/countryNames';

const COUNTRY_OR_TEAM_CODE = /^[A-Z]{2}(?:-[A-Z]{2,3})?$/;
const MAX_NAME_BEFORE_COMMA = 18;
const MAX_WHOLE_NAME = 14;
const CUT_NAME_LENGTH = 12;

const countryByCode = new Map(
  MATCHDAY_GLOBE_COUNTRY_ANCHORS.map(({ teamCode, countryName }) => [teamCode.toUpperCase(), countryName]),
);

export function resolveGlobePlaceLabel(text: string): string {
  const name = text.trim();
  const code = name.toUpperCase();
  if (!COUNTRY_OR_TEAM_CODE.test(code)) return name;

  const displayName = formatCountryDisplayName(name);
  // If the formatter just gives the code back, the text stays as it was written.
  return countryByCode.get(code) ?? (displayName.toUpperCase() === code ? name : displayName);
}

function textBefore(separator: string, text: string): string {
  // Without the separator indexOf gives -1, which would cut off the last character; the lower
  // limit of 0 gives an empty string instead.
  return text.slice(0, Math.max(0, text.indexOf(separator))).trim();
}

export function shortenCityLabel(text: string): string {
  const label = resolveGlobePlaceLabel(text);
  const firstOfPair = textBefore('/', label);
  if (firstOfPair) return shortenCityLabel(firstOfPair);

  const withoutRegion = textBefore(',', label);
  if (withoutRegion && withoutRegion.length <= MAX_NAME_BEFORE_COMMA) return withoutRegion;
  // "United Arab Emirates" has 20 characters. Its first 12 end in a space, which is trimmed:
  // "United Arab…".
  return label.length <= MAX_WHOLE_NAME ? label : `${label.slice(0, CUT_NAME_LENGTH).trimEnd()}…`;
}
