import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { saysFreeEntry } from '@/domain/events/labels/freeEntry';
import { memoizeByObject } from '@/domain/ranking/memoizeByObject';

/** Matches a number with this separator between thousands. Captures the part before the decimals. */
const amountWith = (separator: string) => `(\\d+(?:${separator}\\d{3}(?!\\d))*)(?:[.,]\\d{1,2}(?!\\d))?`;
/**
 * Matches "1,250.50", "1.250,50" and "1 000". Other spaces end the number, because "Maroon 5 150 $" contains two numbers.
 */
export const AMOUNT = amountWith('(?:[.,]|\\s(?=0))');
/** Also matches "1 250,50". Use this only where no other number can stand before the amount. */
export const SPACED_AMOUNT = amountWith('[.,\\s]');
export const CURRENCY =
  '(?:[$€£]|(?:usd|cad|mxn|dollars?|bucks?|d[oó]lar(?:es)?|pesos?|euros?|reais|piastres?)\\b)';
const AMOUNTS = new RegExp(`[$€£] ?${AMOUNT}|${SPACED_AMOUNT} ?${CURRENCY}`, 'gi');

/** An event at this price is rated half as cheap as a free one. */
const CHEAP_PRICE = 25;

/** Reads "1,250", "1.250" and "1 250" as 1250. */
export const readWholeNumber = (text: string) => Number(text.replace(/\D/g, ''));

const priceOf = memoizeByObject(
  ({ priceText = '', tags, featureTags = [] }: DiscoveryEvent): number | null => {
    if ([priceText, ...tags, ...featureTags].some(saysFreeEntry)) return 0;
    const amounts = [...priceText.matchAll(AMOUNTS)].map(([, after, before = '']) =>
      readWholeNumber(after ?? before),
    );
    return amounts.length > 0 ? Math.min(...amounts) : null;
  },
);

/** An event without a price passes, since its cost is unknown. */
export function costsAtMost(event: DiscoveryEvent, limit: number | undefined): boolean {
  return limit === undefined || (priceOf(event) ?? 0) <= limit;
}

export function scoreCheapness(event: DiscoveryEvent): number {
  const price = priceOf(event);
  return price === null ? 0 : CHEAP_PRICE / (CHEAP_PRICE + price);
}
