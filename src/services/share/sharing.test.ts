import { initI18n } from '@i18n/i18n';

import { buildEventSharePayload } from '@/domain/share/eventShare';
import { buildShareCaption, composeSharePayload } from '@/domain/share/shareTexts';
import { buildMyScenesShareUrl } from '@/domain/share/shareUrls';
import { openInAppBrowser, openUrl } from '@/platform/links/links';
import { presentShareSheet } from '@/platform/sharing/share';

import { copyPlainHttpsUrl } from './clipboard';
import { openSafeExternalUrl } from './externalLinks';
import { openExternalShareChannel } from './shareChannels';

jest.mock('@/platform/links/links', () => ({
  openUrl: jest.fn(),
  openInAppBrowser: jest.fn(),
}));
jest.mock('@/platform/sharing/share', () => ({ presentShareSheet: jest.fn() }));

const EVENT = {
  eventId: 'e1',
  slug: 'a b/c',
  title: 'Jazz & Wine',
  startTime: '2030-01-05T01:00:00Z',
  cityKey: 'los-angeles',
  venueName: 'Loft',
};
const LINK = 'https://oravine.app/event/a%20b%2Fc';
const TEXTS = { title: 'Jazz & Wine', message: `Jazz & Wine #1?\n${LINK}`, url: LINK };

beforeEach(() => {
  jest.resetAllMocks();
  jest.mocked(openUrl).mockImplementation(async (url) => {
    if (!/^(https|mailto|sms|tel|fb-messenger):/.test(url)) throw new Error('No app answers');
  });
});

test('the message for an event has its link, its local time and the chosen language', async () => {
  expect(buildEventSharePayload(EVENT).message).toMatch(
    /^Check out Jazz & Wine on Oravine\nFri, Jan 4 · 5:00\sPM\n📍 Loft.*\n.*a%20b%2Fc$/,
  );
  await initI18n('fr');
  expect(
    buildEventSharePayload(EVENT, { intent: 'invite', locale: 'de', url: 'https://o.app/x' }).message,
  ).toMatch(/^Rejoignez-moi à Jazz & Wine\nven\..*\nhttps:\/\/o\.app\/x$/s);
  expect(buildEventSharePayload(EVENT, { kind: 'hospitality' }).message).toMatch(
    /^Découvrez Jazz & Wine sur Oravine\n.*\n📍 Loft.*\nAnnonce publique/,
  );
  await initI18n('en');
});

test.each(['https://192.168.1.4/a.jpg', 'https://cdn.org/storage/v1/object/sign/a.jpg'])(
  '%s is never shared as a picture',
  (imageUrl) => {
    expect(
      buildEventSharePayload({ ...EVENT, imageUrl, venueImageUrl: 'https://cdn.org/v.jpg' }).imageUrl,
    ).toBe('https://cdn.org/v.jpg');
  },
);

test('a caption is shortened, and the link to a member’s scenes contains the username and the cities', () => {
  const post = {
    entityType: 'post',
    entityId: 'p',
    title: 'Owls',
    subtitle: 'New',
    description: `New${'🎷'.repeat(400)}`,
    canonicalUrl: LINK,
    socialMetadata: { attendeeCount: 1.5 },
  } as const;
  expect(buildShareCaption(post)).toBe(`Owls\nNew${'🎷'.repeat(277)}\n1 person interested\nFound on Oravine`);
  expect(composeSharePayload({ ...post, description: '', city: 'Miami' }, 'native').message).toBe(
    `Owls\n\n📍 Miami\n${LINK}`,
  );
  expect(buildMyScenesShareUrl({ username: '@Zed', cityNames: ['', 'Austin', 'Miami'] })).toBe(
    'https://oravine.app/u/zed/scenes?cities=Austin%7CMiami',
  );
});

test.each([
  ['whatsapp', 'https:', { text: TEXTS.message }],
  ['telegram', 'https:', { url: LINK, text: TEXTS.title }],
  ['reddit', 'https:', { url: LINK, title: TEXTS.title }],
  ['mail', 'mailto:', { subject: TEXTS.title, body: TEXTS.message }],
  ['messages', 'sms:', { body: TEXTS.message }],
  ['messenger', 'fb-messenger:', { link: LINK }],
] as const)('%s receives the texts unchanged', async (destination, scheme, query) => {
  expect(await openExternalShareChannel(destination, TEXTS)).toBe('opened');
  const opened = new URL(jest.mocked(openUrl).mock.lastCall?.[0] ?? '');
  expect([opened.protocol, Object.fromEntries(opened.searchParams)]).toEqual([scheme, query]);
});

test('the system’s share sheet opens only if nothing else does, and is retried without the title', async () => {
  jest.mocked(openUrl).mockRejectedValue(new Error('No app answers'));
  jest
    .mocked(presentShareSheet)
    .mockRejectedValue(new Error('no'))
    .mockRejectedValueOnce(new Error('no'))
    .mockResolvedValueOnce('shared');
  expect(await openExternalShareChannel('messages', TEXTS)).toBe('shared');
  expect(presentShareSheet).toHaveBeenLastCalledWith({ message: TEXTS.message });
  expect(await openExternalShareChannel('messages', TEXTS)).toBe('unavailable');
});

test.each([{ message: 'see file:///private/a' }, { message: 'bell\u0007' }, { url: 'http://o.app/x' }])(
  '%j is not passed to another app',
  async (change) => {
    expect(await openExternalShareChannel('whatsapp', { ...TEXTS, ...change })).toBe('failed');
    expect(openUrl).not.toHaveBeenCalled();
  },
);

test.each([
  ['bplist00', 'binary'],
  ['https://a.org https://b.org', 'expected a single'],
  ['https://ana:secret@a.org', 'credentials'],
])('%s is not copied as a link', (value, reason) => expect(copyPlainHttpsUrl(value)).rejects.toThrow(reason));

test.each([
  ['venue.com/menu', ['https://venue.com/menu']],
  ['//venue.com', ['https://venue.com']],
  [' JavaScript:alert(1)', []],
  ['tel:555', []],
])('the content link "%s" opens %j', async (link, opened) => {
  expect(await openSafeExternalUrl(link)).toBe(opened.length > 0);
  expect([...jest.mocked(openInAppBrowser).mock.calls, ...jest.mocked(openUrl).mock.calls].flat()).toEqual(
    opened,
  );
});

test('a phone number opens only on a device that can dial', async () => {
  expect(await openSafeExternalUrl('tel:555', ['tel:'])).toBe(true);
  jest.mocked(openUrl).mockRejectedValue(new Error('no dialler'));
  expect(await openSafeExternalUrl('tel:555', ['tel:'])).toBe(false);
});
