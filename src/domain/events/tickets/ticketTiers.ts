/**
 * Cuts seat and tier words off the end of a title, in two passes of up to three words each.
 */
const TIER_WORD =
  '(?:gradas?|box(?:es)?|palcos?|platino|plus|oro|diamante|plata|bronce|preferente|numerado|general|vip|' +
  'butacas?|lunetas?|camarote|zona|secci[oó]n|norte|sur|oriente|poniente|o?este|alta|baja|de pie|\\d{1,2})';
const TIER_SUFFIX = new RegExp(
  `(?:\\s*[,\\-–|:]\\s*|\\s+)\\(?${TIER_WORD}(?:\\s+${TIER_WORD}){0,2}\\)?$`,
  'i',
);
const THREE_WORDS = /\S\s+\S+\s+\S/;

function stripOneSuffix(title: string): string {
  const stripped = title.replace(TIER_SUFFIX, '');
  // Keeps the title as it was if fewer than three words would remain.
  return THREE_WORDS.test(stripped) ? stripped : title;
}

export function stripTicketTierSuffix(title: string): string {
  return stripOneSuffix(stripOneSuffix(title.trim()));
}
