import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { saysFreeEntry } from '@/domain/events/labels/freeEntry';
import { derivedOnce } from '@/domain/ranking/derivedOnce';

const AMOUNTS = /[$€£] ?(\d+)|(\d+) ?(?:[$€£]|usd|cad|mxn|dollars|dólares|pesos|euros)/gi;
/** Halfway between free and no longer cheap. */
const CHEAP_PRICE = 25;

/** The least that one person pays to enter. Null when the event doesn't say. */
const priceOf = derivedOnce(({ priceText = '', tags, featureTags = [] }: DiscoveryEvent): number | null => {
  if ([priceText, ...tags, ...featureTags].some(saysFreeEntry)) return 0;
  const amounts = [...priceText.matchAll(AMOUNTS)].map(([, after, before]) => Number(after ?? before));
  return amounts.length > 0 ? Math.min(...amounts) : null;
});

/** An event without a price may cost anything, so it stays. */
export function costsAtMost(event: DiscoveryEvent, limit: number | undefined): boolean {
  return limit === undefined || (priceOf(event) ?? 0) <= limit;
}

/** From 1 for a free event towards 0 for an expensive one. */
export function fitOfCheapness(event: DiscoveryEvent): number {
  const price = priceOf(event);
  return price === null ? 0 : CHEAP_PRICE / (CHEAP_PRICE + price);
}
