import { normalizeSearchText } from '../searchText';
import { MONTHS } from './questionWords';
import { wordingPattern } from './readQuestion';

export interface NamedDate {
  /** January is 1. None is whichever has that day next. */
  month?: number;
  /** None is the whole month. */
  day?: number;
}

const NAMED_MONTHS = Object.values(MONTHS).map((month) => wordingPattern(month));
const DAY = '(0?[1-9]|[12]\\d|3[01])(?:st|nd|rd|th|er|[oº])?';
const MONTH = '(\\p{L}{3,})';
const DATES = [`${DAY} (?:(?:of|de) )?${MONTH}`, `${MONTH} (?:the )?${DAY}`].map(
  (date) => new RegExp(`(?<![\\p{L}\\p{N}])${date}(?![\\p{L}\\p{N}])`, 'gu'),
);
/** At the end only: "the 5th avenue" is no date. */
const DAY_ALONE = new RegExp(`(?<![\\p{L}\\p{N}])(?:the|el|le|dia) ${DAY}$`, 'u');

/** Beside a day, "May" is no name, as it may be by itself. */
function monthOf(word: string): number {
  return (
    NAMED_MONTHS.findIndex((month) => ['in', 'en', 'em'].some((lead) => month.test(`${lead} ${word}`))) + 1
  );
}

/** The day that a text in search form names, such as "9 january", "9 de enero" or "le 9", and its other words. */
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
  return alone
    ? { date: { day: Number(alone[1]) }, others: normalizeSearchText(text.slice(0, alone.index)) }
    : { date: null, others: text };
}
