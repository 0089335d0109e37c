import { initI18n } from '@i18n/i18n';

import { buildPlacePulseLines, listActivitySummaries } from './placeActivity';
import { resolveMapSheetGestureEnd } from './sheetGesture';

test.each([
  ['peek', -31, 0, 'expand'],
  ['peek', -200, 900, 'expand'],
  ['peek', 20, 0, 'snap_peek'],
  ['peek', 10, 501, 'close'],
  ['expanded', 20, 0, 'snap_expanded'],
  ['expanded', 600, 2000, 'collapse'],
] as const)(
  'from the state "%s", a drag of %i at speed %i makes the sheet %s',
  (state, translationY, velocityY, outcome) => {
    const offsetY = translationY - (state === 'expanded' ? 300 : 0);
    expect(
      resolveMapSheetGestureEnd({
        state,
        translationY,
        velocityY,
        offsetY,
        dismissThreshold: 80,
        expandDelta: 300,
      }),
    ).toBe(outcome);
  },
);

test('a place’s activity is counted by kind, newest kind first, and never shows who viewed the place', () => {
  const rows = [
    { activity_type: 'view', summary: 'Ana looked' },
    { activity_type: 'rsvp', summary: 'Ben viewed this' },
    { activity_type: 'check_in', summary: 'Cy is here' },
    { activity_type: 'rsvp', summary: null },
  ];
  expect(buildPlacePulseLines(rows)).toEqual(['2 recent RSVPs', '1 recent check-in', 'Cy is here']);
});

test('only a running broadcast counts as live, and photos and clips are counted separately', () => {
  const live = (status: string) => ({ activity_type: 'live_started', summary: null, live: { status } });
  const scene = (type: string, media: string) => ({
    activity_type: type,
    summary: null,
    clip: { media_type: media },
  });
  expect(
    buildPlacePulseLines([
      live('ended'),
      scene('story', 'image'),
      scene('story', 'video'),
      scene('clip', 'video'),
    ]),
  ).toEqual(['1 recent photo', '1 recent clip']);
  expect(buildPlacePulseLines([live('live')])).toEqual(['Live session active']);
});

describe('in French', () => {
  beforeAll(() => initI18n('fr'));
  afterAll(() => initI18n('en'));

  test('the server’s sentences are translated', () => {
    const rows = [
      { activity_type: 'rsvp', summary: 'Ana is going to Jazz Night' },
      { activity_type: 'comment', summary: 'Someone commented on Jazz Night' },
      { activity_type: 'share', summary: 'Event shared' },
      { activity_type: 'live_started', summary: 'Live started' },
      { activity_type: 'live_ended', summary: 'Live ended' },
      { activity_type: 'clip', summary: 'Posted a Highlight' },
    ];
    expect(listActivitySummaries(rows)).toEqual([
      'Ana va à Jazz Night',
      'Quelqu’un a commenté Jazz Night',
      'Événement partagé',
      'Direct lancé',
      'Direct terminé',
      'A publié un moment fort',
    ]);
  });
});
