const MAX_LENGTH = 48;
const NUMERIC_DATE = /^\d{1,4}([/-]\d{1,2}){1,2}$/;
const CLOCK_TIME = /^\d{1,2}(:\d{2})? ?([ap]m)?$/;
const ISO_INSTANT = /^\d{4}-\d{2}-\d{2}[t ]\d{2}:\d{2}[\d:.z-]*$/;
const SEPARATORS = /[\s,.:/-]+/;
const NUMBER_TOKEN = /^\d{1,4}(st|nd|rd|th|[ap]m)?$/;
const MERIDIEM = /\d ?[ap]m\b/;
const DATE_WORD =
  /^(mon|tue|wed|thu|fri|sat|sun|(mon|tues|wednes|thurs|fri|satur|sun)day|jan(uary)?|feb(ruary)?|mar(ch)?|apr(il)?|may|june?|july?|aug(ust)?|sep(t(ember)?)?|oct(ober)?|(nov|dec)(ember)?)$/;
const FILLER_WORD = /^([ap]m|at|to|utc|gmt|[ecmp][sd]?t)$/;

/**
 * Recognises a date or time that a scraper took for a title or a venue. Doesn't use `Date.parse`, since its results
 * differ between engines. For example, V8 reads "Pier 40" and "Studio 54" as years.
 */
export function isDateTimeOnlyText(value: string): boolean {
  const text = value.trim().toLowerCase();
  if (!text || text.length > MAX_LENGTH) return false;
  if (NUMERIC_DATE.test(text) || CLOCK_TIME.test(text) || ISO_INSTANT.test(text)) return true;

  const tokens = text.split(SEPARATORS).filter(Boolean);
  return (
    tokens.every((token) => NUMBER_TOKEN.test(token) || DATE_WORD.test(token) || FILLER_WORD.test(token)) &&
    tokens.some((token) => NUMBER_TOKEN.test(token)) &&
    (tokens.length > 2 || MERIDIEM.test(text) || tokens.some((token) => DATE_WORD.test(token)))
  );
}
