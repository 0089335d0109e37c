/*
 * Finds the ticket seller that an address belongs to by comparing its host with a table of
 * domains. The table's keys are also the names returned.
 */
import { parseExternalHttpUrl } from './externalUrl';

const inCountries = (name: string, endings: string) =>
  endings.split(' ').map((ending) => `${name}.${ending}`);

const TICKET_PROVIDER_DOMAINS = {
  Ticketmaster: inCountries('ticketmaster', 'com ca com.mx com.br com.au co.uk co.nz ie es fr de it nl'),
  Eventbrite: inCountries(
    'eventbrite',
    'com ca com.mx com.br com.ar com.au co.uk co.nz ie es fr de it nl pt',
  ),
  AXS: ['axs.com'],
  DICE: ['dice.fm'],
  'See Tickets': inCountries('seetickets', 'com us'),
  Shotgun: ['shotgun.live'],
  POSH: ['posh.vip'],
  Tixr: ['tixr.com'],
};

/** Compares the whole domain, so that a similar address can't pass for a seller's. */
export function resolveTicketProviderFromUrl(link: unknown): string | null {
  const url = parseExternalHttpUrl(link);
  if (!url) return null;
  // The added dot makes matches start at a label: `.link.dice.fm` ends with `.dice.fm`, but
  // `.myticketmaster.com` doesn't end with `.ticketmaster.com`.
  const host = `.${url.hostname.toLowerCase()}`;
  const provider = Object.entries(TICKET_PROVIDER_DOMAINS).find(([, domains]) =>
    domains.some((domain) => host.endsWith(`.${domain}`)),
  );
  return provider?.[0] ?? null;
}
