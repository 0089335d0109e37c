import { FEATURED_FESTIVAL } from '@config/featuredFestival';

import { escapeRegExp } from '@/core/text/words';
import { uniqueBy } from '@/core/values/lists';

export interface FestivalTicketOffer {
  id: string;
  title: string;
  ticketUrl: string | null;
  sourceUrl: string | null;
  startsAt: string | null;
}

const FESTIVAL_NAME = FEATURED_FESTIVAL.names
  .map((name) => escapeRegExp(name).replace(/ /g, '\\s+'))
  .join('|');
const NAME_AND_ANY_YEAR = new RegExp(`\\s*(?:${FESTIVAL_NAME})(?:\\s*20\\d{2})?`, 'gi');
const NAME_AND_YEAR = new RegExp(`\\s*(?:${FESTIVAL_NAME})\\s*20\\d{2}`, 'i');

/** The seller uses Spanish names for passes: "abono" for the whole festival, "individual" for one day. */
const PASS_LABELS = [
  [/^abono\s+vip/i, 'VIP Pass'],
  [/^abono\s+general\s*\+/i, 'General+ Pass'],
  [/^abono\s+general/i, 'General Pass'],
  [/^individual\s+vip/i, '1-Day VIP'],
  [/^individual\s+general\s*\+/i, '1-Day General+'],
  [/^individual\s+general/i, '1-Day General'],
] as const;

export function ticketOfferProductKey(title: string): string {
  return title
    .toLowerCase()
    .replace(/\s+/g, ' ')
    .replace(NAME_AND_ANY_YEAR, ' ')
    .replace(/\s*20\d{2}\s*$/, '')
    .replace(/\s*\+\s*/g, '+')
    .trim();
}

export function dedupeFestivalTicketOffers(offers: readonly FestivalTicketOffer[]): FestivalTicketOffer[] {
  return uniqueBy(offers, ({ title }) => ticketOfferProductKey(title));
}

export function formatTicketOfferLabel(title: string): string {
  const name = title.trim();
  const known = PASS_LABELS.find(([pattern]) => pattern.test(name));
  return known?.[1] ?? (name.replace(NAME_AND_YEAR, '').trim() || name);
}
