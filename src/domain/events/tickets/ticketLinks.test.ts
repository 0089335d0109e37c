/*
 * Checks which addresses count as web links, which seller an address belongs to, and how an
 * event's links are divided into a ticket link, a details link and additional ones. The last tests
 * cover the texts shown with a link and the removal of ticket tiers from titles. `SELLER` is on a
 * known seller's domain and `BLOG` isn't, which decides whether a source page can serve as the
 * ticket link.
 */
import { isSafeExternalHttpUrl } from './externalUrl';
import { getEventDetailTicketSubtitle, getTicketLinkHint, resolveEventTicketSourceLine } from './ticketCopy';
import { resolveEventExternalLinks } from './ticketLinks';
import { resolveTicketProviderFromUrl } from './ticketProviders';
import { stripTicketTierSuffix } from './ticketTiers';

const SELLER = 'https://www.ticketmaster.com/event/1';
const BLOG = 'https://blog.example/jazz';

test('only absolute web links are safe', () => {
  const links = [
    ` ${BLOG} `,
    'JAVASCRIPT:alert(1)',
    'java\nscript:alert(1)',
    'ftp://a.example',
    '/event/1',
    7,
    '  ',
  ];
  // The accepted link keeps its spaces, because the check only answers yes or no.
  // `parseEventTicketLink` trims it later.
  expect(links.filter(isSafeExternalHttpUrl)).toEqual([` ${BLOG} `]);
});

// The host must be a seller's domain or a subdomain of it. In the last row, the text before the
// `@` is user information, so the host is `evil.example`.
test.each([
  ['https://concerts.Ticketmaster.com.mx/e', 'Ticketmaster'],
  ['https://link.dice.fm/e', 'DICE'],
  ['https://ticketmaster.com.evil.example/e', null],
  ['https://myticketmaster.com/e', null],
  ['https://ticketmaster.com@evil.example/e', null],
])('the ticket seller of %s is %p', (link, provider) => {
  expect(resolveTicketProviderFromUrl(link)).toBe(provider);
});

test('if an event comes from a ticket seller, its source page is the ticket link', () => {
  expect(resolveEventExternalLinks({ sourceUrl: SELLER, ticketUrl: 'javascript:1' })).toEqual({
    ticketLink: { sourceUrl: SELLER },
    detailsLink: null,
    additionalTicketLinks: [],
  });
});

test('ticket links in the payload are added, except duplicates, catalog pages and offers of unknown sellers', () => {
  // The first URL equals the source page once host case, trailing slash and fragment are ignored.
  // With no primary link, `box.example` is the first one left and moves up to be the ticket link.
  const sourcePayload = {
    ticket_urls: ['https://BLOG.example/jazz/#tickets', 'https://box.example/1', 7],
    ticketmasterEvent: {
      url: 'https://ticketmaster.com/artist/9',
      offers: [{ url: 'https://x.example' }, { url: SELLER }],
    },
  };
  expect(resolveEventExternalLinks({ sourceUrl: BLOG, sourceName: 'Blog', sourcePayload })).toEqual({
    ticketLink: { sourceUrl: 'https://box.example/1', sourceName: 'Blog' },
    detailsLink: { sourceUrl: BLOG, sourceName: 'Blog' },
    additionalTicketLinks: [{ sourceUrl: SELLER, sourceName: 'Ticketmaster' }],
  });
});

const EXTERNAL = 'Opens an external site for ticket information.';

// A seller recognized from the domain wins over the source name. The subtitle names sellers only,
// so `Local Paper` gets the general text there.
test.each([
  ['https://dice.fm/e', 'Local Paper', ['Opens DICE', 'Opens DICE', 'Ticket link: DICE']],
  [BLOG, 'Eventbrite API', ['Opens Eventbrite', 'Opens Eventbrite', 'Ticket link: Eventbrite']],
  [BLOG, 'Local Paper', ['Opens Local Paper', EXTERNAL, 'Ticket link: Local Paper']],
  [BLOG, '', [EXTERNAL, EXTERNAL, 'External ticket information']],
])('the link %s from %p has the texts %j', (sourceUrl, sourceName, texts) => {
  const source = { sourceUrl, sourceName };
  expect([
    getTicketLinkHint(sourceName, sourceUrl),
    getEventDetailTicketSubtitle(source),
    resolveEventTicketSourceLine(source),
  ]).toEqual(texts);
});

// The second title needs two passes, one for `(VIP)` and one for `Zona Norte 12`. The third keeps
// `VIP`, because only two words would be left.
test.each([
  ['Concierto Sinfónico Nacional - Palco Plata', 'Concierto Sinfónico Nacional'],
  ['Gran Final Regional Zona Norte 12 (VIP)', 'Gran Final Regional'],
  ['Orquesta Local VIP', 'Orquesta Local VIP'],
])('the title %p without a ticket tier is %p', (listing, title) => {
  expect(stripTicketTierSuffix(listing)).toBe(title);
});
