// The street word must not follow a letter, or "Top 5 Best Bars" would be an address. It may follow
// a digit, as in "135 W 41st".
const STREET_ADDRESS_PATTERN =
  /\b\d{1,6}\s[\w\s.'-]*[\d_\s.'-](?:st|street|ave|avenue|rd|road|blvd|boulevard|ln|lane|dr|drive)\b/gi;

export function sanitizePublicLocationCopy(text: string): string {
  return text.replace(STREET_ADDRESS_PATTERN, '[address hidden]').trim();
}
