import { normalizeSearchText } from '../searchText';
import { AFTER_DAY, DAYPARTS, MONTHS, WEEKDAYS, WHEREABOUTS } from './questionWords';
import { wordingPattern } from './readQuestion';

export interface NamedDate {
  /** January is 1. If undefined, the date is the next one with this day. */
  month?: number;
  /** If undefined, the date is the whole month. */
  day?: number;
}

const NAMED_MONTHS = Object.values(MONTHS).map((month) => wordingPattern(month));
const DAY = '(0?[1-9]|[12]\\d|3[01])(?:st|nd|rd|th|er|[oº])?';
const MONTH = '(\\p{L}{3,})';
/** Also matches the character before the word, because Safari before 16.4 doesn't know "(?<!". */
const WORD_START = '(?:^|[^\\p{L}\\p{N}])';
const DATES = [`${DAY} (?:(?:of|de) )?${MONTH}`, `${MONTH} (?:the )?${DAY}`].map(
  (date) => new RegExp(`${WORD_START}${date}(?![\\p{L}\\p{N}])`, 'gu'),
);
const WEEKDAY = wordingPattern(...Object.values(WEEKDAYS)).source;
const DAY_ENDS = wordingPattern(AFTER_DAY, ...Object.values(DAYPARTS), WHEREABOUTS.near_me).source;
/**
 * A day without a month, such as "the 5th" or "sábado 5". It only counts before certain words and at the end of the
 * query, since "the 5th avenue" isn't a date.
 */
const DAY_ALONE = new RegExp(
  `(?:${WORD_START}(?:the|el|del|le|du|dia)|(${WEEKDAY})) ${DAY}(?=$| ${DAY_ENDS})`,
  'u',
);

/**
 * Returns the number of the month, or 0. Some months are also names, such as "May", so their patterns need a word such
 * as "in" before them. Next to a day, the word can only be a month, so this function adds the "in" itself.
 */
function monthOf(word: string): number {
  return (
    NAMED_MONTHS.findIndex((month) => ['in', 'en', 'em'].some((lead) => month.test(`${lead} ${word}`))) + 1
  );
}

/** Finds a date in normalized text, such as "9 january", "9 de enero" or "le 9". `others` is the rest of the text. */
export function readNamedDate(text: string): { date: NamedDate | null; others: string } {
  for (const found of DATES.flatMap((date) => [...text.matchAll(date)])) {
    const [, first = '', second = ''] = found;
    const [day, word] = /^\d/.test(first) ? [first, second] : [second, first];
    const month = monthOf(word);
    if (month > 0)
      return {
        date: { month, day: Number(day) },
        others: normalizeSearchText(text.replace(found[0], ' ')),
      };
  }
  const alone = DAY_ALONE.exec(text);
  if (!alone) return { date: null, others: text };
  const [found, weekday = '', day] = alone;
  return { date: { day: Number(day) }, others: normalizeSearchText(text.replace(found, `${weekday} `)) };
}
