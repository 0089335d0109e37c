// The word for "street" must not follow a letter. Otherwise, "Top 5 Best Bars" would be an address. It may follow a
// digit, as in "135 W 41st".
const STREET_ADDRESS_PATTERN =
  /\b\d{1,6}\s[\w\s.'-]*[\d_\s.'-](?:st|street|ave|avenue|rd|road|blvd|boulevard|ln|lane|dr|drive)\b/gi;

const OTHER_NUMBERS = new RegExp(
  String.raw`\b(?:${[
    // Calle 60, 4e Avenue, 1a Sección
    String.raw`(?:calle|c\.|carrera|cra\.?|avenida|eje|ruta|carretera|route|highway|hwy) \d{1,3}`,
    String.raw`\d+e (?:av|rue|arr)\S*|\d+[aª] (?:avenida|calle|secc)\S*`,
    // Av. 5 de Mayo, Rue du 8 Mai 1945
    String.raw`\d{1,2}º? de (?:enero|janeiro|fe[bv]\S+ro|mar[zç]o|abril|ma[yi]o|jun[ih]o|jul[ih]o|agosto|\S+br[eo])`,
    String.raw`du \d{1,2} \S+(?: \d{4})?`,
    // 1070-051 Lisboa
    String.raw`\d{4}-\d{3}`,
  ].join('|')})(?![a-z0-9])`,
  'gi',
);

/** Finds a house number. Five or six digits are a postcode, unless a street's name or another postcode follows. */
const HOUSE_NUMBER =
  /(?:^|[^a-z0-9-])(?:\d{1,4}(?:bis|ter|[a-z])?(?![a-z0-9è])|\d{5,6}(?=\D.*\d{5}|,?[^,]* (?:st|street|ave?|avenue|rd|road|blvd|boul|boulevard|ln|lane|dr|drive|way|pl|place|ct|court|rue|trl|trail|cir|circle|ter|terrace|pkwy|parkway|loop|cv|cove)\b))/i;

export function sanitizePublicLocationCopy(text: string): string {
  return text.replace(STREET_ADDRESS_PATTERN, '[address hidden]').trim();
}

/** The database uses the same rule to hide addresses. */
export function hasHouseNumber(address: string): boolean {
  return HOUSE_NUMBER.test(address.replace(OTHER_NUMBERS, ''));
}
