import { featureFlags } from '@config/featureFlags';
import { t } from '@i18n/i18n';

import {
  sanitizePulseEventCardForReviewDisplay,
  sanitizeTrustBadgeForReviewDisplay,
  shouldForceAppReviewSafeEventImage,
} from './eventDisplay';
import { areYoutubeContentSurfacesEnabled, renderMatchdayUserCopy } from './gates';
import {
  clampPublishDecisionForCreator,
  EVENT_CREATE_COPY_ADJUSTED_MESSAGE,
  sanitizeEventCreateFields,
} from './publishing';
import { sanitizeEventTitleForDisplay } from './wording';

const setReviewSafe = (isOn: boolean) =>
  jest.replaceProperty(featureFlags, 'appStoreReviewSafeContent', isOn);

afterEach(() => jest.restoreAllMocks());

test.each([
  ['FIFA World Cup Fan Festival', 'Matchday'],
  ['The World Cup starts today', 'Matchday starts today'],
  ['Official match clips on YouTube', 'match clips'],
  ['Watch on YouTube', 'Watch on source'],
  ['Huge World Cup watch party tonight', 'Matchday watch party'],
  ['NBA and nba', 'basketball and nba'],
  ['Official Fan Zone Opening', 'public viewing spot Opening'],
  ['Unofficial fan zone', 'Unofficial fan zone'],
])('the title "%s" is shown as "%s"', (title, expected) => {
  expect(sanitizeEventTitleForDisplay(title)).toBe(expected);
});

test('in a description, only the restricted phrase is replaced, and the line breaks are kept', () => {
  const fields = { title: 'Final night', description: 'Our World Cup watch party is back.\n\nDoors at 6.' };
  expect(sanitizeEventCreateFields(fields, { creatorTrustLevel: 'new' })).toEqual({
    title: 'Final night',
    description: 'Our Matchday watch party is back.\n\nDoors at 6.',
    adjusted: true,
    userMessage: t(EVENT_CREATE_COPY_ADJUSTED_MESSAGE),
  });
});

test.each(['Bring:\n  a blanket', 'See https://www.fifa.com/tickets, @fifafan or hi@worldcupbar.com'])(
  'the description "%s" stays unchanged, and no change is reported',
  (description) => {
    const fields = { title: 'Sunday  picnic', description };
    expect(sanitizeEventCreateFields(fields, { creatorTrustLevel: 'new' })).toEqual({
      title: 'Sunday picnic',
      description,
      adjusted: false,
    });
  },
);

test('only a review-safe build hides restricted wording, branded pictures and YouTube', () => {
  const event = {
    title: 'FIFA World Cup fan zone',
    activityText: 'Watch the NBA',
    trustBadge: 'official_fan_zone',
  } as const;
  const shown = () => ({
    ...sanitizePulseEventCardForReviewDisplay(event),
    heading: renderMatchdayUserCopy('World Cup Mode'),
    hidesPicture: shouldForceAppReviewSafeEventImage({ title: 'Sunday', tags: ['nfl'] }),
    youtube: areYoutubeContentSurfacesEnabled(),
  });
  jest.replaceProperty(featureFlags, 'enableYoutubeLive', true);

  setReviewSafe(false);
  expect(shown()).toEqual({
    title: event.title,
    activityText: event.activityText,
    trustBadge: 'community_event',
    heading: 'World Cup Mode',
    hidesPicture: false,
    youtube: true,
  });
  setReviewSafe(true);
  expect(shown()).toEqual({
    title: 'Matchday fan zone',
    activityText: 'Watch the basketball',
    trustBadge: 'community_event',
    heading: 'Matchday Mode',
    hidesPicture: true,
    youtube: false,
  });
});

test.each([
  ['official_fan_zone', false, false, 'venue_verified'],
  ['official_fan_zone', true, false, 'community_event'],
  ['partner_spot', true, false, 'partner_spot'],
  ['partner_spot', true, true, 'community_event'],
  ['partner_spot', false, true, 'partner_spot'],
] as const)(
  'the badge %s (user-created: %s, review-safe: %s) is shown as %s',
  (badge, isUserCreated, isOn, expected) => {
    setReviewSafe(isOn);
    expect(sanitizeTrustBadgeForReviewDisplay(badge, { isUserCreated })).toBe(expected);
  },
);

test.each([
  ['admin', 'pending_review', 'verified_host', 'pending_review'],
  ['admin', 'published', 'verified_host', 'verified_host'],
  ['new', 'published', 'unverified', 'community_event'],
])(
  'a creator of trust level "%s" can’t make an event with the status "%s" official',
  (trustLevel, status, verificationStatus, trustBadge) => {
    const claim = {
      verificationStatus: 'official',
      trustBadge: 'official_fan_zone',
      status,
      officialSource: 'x',
    } as const;
    expect(clampPublishDecisionForCreator(claim, trustLevel)).toEqual({
      verificationStatus,
      trustBadge,
      status,
      officialSource: null,
    });
  },
);
