/*
 * Checks the selection rules at their limits, with cards, clips and activities placed a few
 * minutes before or after one frozen moment. Most tests call the real selection functions with
 * small fixtures and compare event ids in order, so both membership and ranking are covered. The
 * setup loads the English texts and fixes the clock once for the whole run; tests that pass no
 * time of their own depend on it. No test changes shared data: variants are made by spreading over
 * a fixture.
 */
import {
  buildPulseActivity,
  buildPulseCard,
  buildPulseClip,
  inMinutes,
  PULSE_NOW,
} from '@dev/testing/fixtures/pulse';
import { initI18n } from '@i18n/i18n';

import type { PulseCard } from '../cards/pulseCard';
import {
  applyExternalSocialSignalsToPulseCards,
  enrichPulseCardsWithLiveSessions,
} from '../feed/cardEnrichment';
import { isPulseActiveLiveClip } from '../highlights/clipTests';
import { buildPulseFollowingSubjects } from './followingRules';
import { classifyPulseGoLiveClip } from './goLive';
import { resolvePulseTimeKind } from './nowEvidence';
import { buildPulseProductSections } from './productSections';
import { buildHeatingProofFromActivities, isPulseRisingEvidence } from './risingEvidence';
import { aggregatePulseFollowingActivities, formatFollowingAggregateActorLabel } from './socialProof';
import { buildPulseTabViewModel } from './tabViewModel';

/**
 * An event with this id counts as a backend event, whose text isn't searched for theme words. The
 * "Soccer chat" test needs that: with an id of another kind, the word "soccer" would put the card
 * in the sports tab and no fallback would start.
 */
const UUID = '7b1d2c3e-4f50-4a61-8b72-9c83d4e5f607';
const CONTEXT = {
  anchor: { backendCityKey: 'miami', cityName: 'Miami' },
  travelModeEnabled: false,
  networkFailed: false,
};
/**
 * The heartbeat is 29 minutes old, the last whole minute that still counts as live, since the
 * table below expects 30 minutes to be stale. The clip id equals `liveSessionId`, which the row
 * with the id "recording" breaks on purpose.
 */
const broadcast = buildPulseClip('s', {
  liveSessionId: 's',
  isLive: true,
  lastHeartbeatAt: inMinutes(-29),
  venueId: 'bar',
});
const ids = (cards: PulseCard[]) => cards.map(({ eventId }) => eventId);

// The texts are loaded before the timers are replaced, so that nothing the loading waits for can
// hang on a clock that no longer moves by itself.
beforeAll(async () => {
  await initI18n('en');
  jest.useFakeTimers({ now: PULSE_NOW });
});

// The rows fix the edges. Without an end time, an event that began 180 minutes ago is still on. A
// start in exactly 180 minutes is soon, while 181 is not. A live flag alone says nothing about
// time, and a postponed status outweighs five people at the venue.
it.each<[Partial<PulseCard>, string | null]>([
  [{ isLive: true }, null],
  [{ startsAt: inMinutes(-180) }, 'happening_now'],
  [{ startsAt: inMinutes(-120), endsAt: inMinutes(360) }, 'happening_now'],
  [{ startsAt: inMinutes(180), hereNowCount: 1 }, 'starting_soon'],
  [{ startsAt: inMinutes(181) }, null],
  [{ startsAt: inMinutes(-10), hereNowCount: 5, backendStatus: 'postponed' }, null],
])('finds the time status of a backend event with %j', (fields, kind) => {
  expect(resolvePulseTimeKind(buildPulseCard(UUID, fields))).toBe(kind);
});

it.each([
  [{}, 'active_go_live_session', true],
  [{ lastHeartbeatAt: inMinutes(-30) }, 'stale_or_ended_session', false],
  [{ id: 'recording' }, 'recording_not_session', false],
])('a live session’s clip with %j is classified as "%s" and shown as live: %s', (fields, reason, isLive) => {
  // `fields` is spread last so that a row overrides the valid broadcast in one respect, which
  // leaves that field as the sole cause of the different result.
  const clip = { ...broadcast, ...fields };
  expect([classifyPulseGoLiveClip(clip).reason, isPulseActiveLiveClip(clip)]).toEqual([reason, isLive]);
});

it('marks the event that is on now at a broadcast’s venue as live, but not a later event there', () => {
  // Both cards share the broadcast's venue, so the venue alone can't decide; the start time has to
  // tell them apart.
  const cards = [
    buildPulseCard('on', { venueId: 'bar', startsAt: inMinutes(-30) }),
    buildPulseCard('later', { venueId: 'bar' }),
  ];
  expect(enrichPulseCardsWithLiveSessions(cards, [broadcast]).map(({ isLive }) => isLive)).toEqual([
    true,
    false,
  ]);
});

it('ranks an event higher if other sites mention it, and describes the mentions only if nobody is going', () => {
  const signal = {
    eventId: UUID,
    cityKey: null,
    signalScore: 0.5,
    trendingLabel: 'Buzzing',
    mentionCount24h: 0,
    topKeywords: [],
  };
  // Both cards carry the id of the same signal and get the same boost. One person going is enough
  // to suppress the text "Buzzing", but it doesn't reduce the boost.
  expect(
    applyExternalSocialSignalsToPulseCards(
      [buildPulseCard(UUID), buildPulseCard(UUID, { goingCount: 1 })],
      [signal],
    ),
  ).toMatchObject([
    { rankBoost: 11, activityText: 'Buzzing' },
    { rankBoost: 11, activityText: '' },
  ]);
});

it.each([
  [['d', 'e'], true],
  [['d', 'e', 'f'], false],
])('three people now, against %j 45 minutes ago, heat up an event: %s', (earlier, isRising) => {
  // "a" acts twice but is one person, so the recent side counts three people. Three against two is
  // a rise; three against three is not, so a tie doesn't heat up an event.
  const heatingProofByEventId = buildHeatingProofFromActivities([
    ...['a', 'a', 'b', 'c'].map((actor) => buildPulseActivity(actor, 'x')),
    ...earlier.map((actor) => buildPulseActivity(actor, 'x', { createdAt: inMinutes(-45) })),
  ]);
  expect(isPulseRisingEvidence(buildPulseCard('x', { viewCount: 40 }), { heatingProofByEventId })).toBe(
    isRising,
  );
});

it('groups people by event and action, under the newest person with a name', () => {
  // "nameless" is the newest of its group, yet Ana leads it because she has a name. Bo's line
  // comes first although "nameless" acted after him, because a group is placed by the time of its
  // lead. Cy is dropped, as a view isn't public activity.
  const lines = aggregatePulseFollowingActivities([
    buildPulseActivity('Ana', 'x'),
    buildPulseActivity('nameless', 'x', { creatorName: '', createdAt: inMinutes(-1) }),
    buildPulseActivity('Bo', 'x', { actionType: 'check_in', createdAt: inMinutes(-2) }),
    buildPulseActivity('Cy', 'x', { activityText: 'Cy viewed it' }),
  ]);
  expect(lines.map(formatFollowingAggregateActorLabel)).toEqual(['Bo', 'Ana + 1 other']);
});

it('puts each event in its strongest section, and lists a followed venue’s events only for the next 18 hours', () => {
  // The live card is listed after "on" but must come out first. "rising" starts in 17 hours and
  // shows up under both heating up and following, so the following list may repeat another
  // section. "tomorrow" has the followed venue too, but 19 hours is past the limit.
  const sections = buildPulseProductSections({
    eventCards: [
      buildPulseCard('on', { startsAt: inMinutes(-30), hereNowCount: 50 }),
      buildPulseCard('live', { isLive: true }),
      buildPulseCard('soon', { startsAt: inMinutes(60), goingCount: 9 }),
      buildPulseCard('rising', { startsAt: inMinutes(17 * 60), goingCount: 3, venueId: 'bar' }),
      buildPulseCard('tomorrow', { startsAt: inMinutes(19 * 60), venueId: 'bar' }),
    ],
    activities: [],
    followingSubjects: buildPulseFollowingSubjects([
      { subjectType: 'venue', subjectKey: 'bar', displayName: 'Bar' },
    ]),
  });
  expect(
    [sections.now, sections.startingSoon, sections.heatingUp, sections.followingEventCards].map(ids),
  ).toEqual([['live', 'on'], ['soon'], ['rising'], ['rising']]);
});

describe('a tab', () => {
  const weekly = ['w1', 'w2', 'w3'].map((id) => buildPulseCard(id, { title: 'Trivia' }));

  it('lists only the first event of a weekly series, and no event that "Live around" shows already', () => {
    // "busy" also belongs to the nearby tab and is ranked there. It's missing from `eventCards`
    // because the strip took it first.
    const model = buildPulseTabViewModel(
      'nearby',
      [...weekly, buildPulseCard('busy', { goingCount: 5 })],
      CONTEXT,
    );
    expect([ids(model.liveAround), ids(model.eventCards)]).toEqual([['busy'], ['w1']]);
  });

  it('shows other events if none match its theme, except offline and in the trending tab', () => {
    const cards = [buildPulseCard(UUID, { title: 'Soccer chat' })];
    expect(buildPulseTabViewModel('sports', cards, CONTEXT)).toMatchObject({
      tabFallbackActive: true,
      eventCards: cards,
    });
    // Offline the fallback stays off, so the list holds just the tab's own matches, here none.
    expect(buildPulseTabViewModel('sports', cards, { ...CONTEXT, networkFailed: true }).eventCards).toEqual(
      [],
    );
    expect(buildPulseTabViewModel('trending', cards, CONTEXT)).toMatchObject({
      eventCards: [],
      emptyState: { title: expect.any(String) },
    });
  });
});

it('lists a card in only one of the sections "now", "soon" and "heating up", with broadcasts first', () => {
  // "busy" has the counts of a popular event but stays out of heating up because "now" already
  // holds it. "live" has no such counts and still precedes it. "quiet" gives no evidence for any
  // of the three sections.
  const cards = [
    buildPulseCard('busy', { startsAt: inMinutes(-30), hereNowCount: 80, goingCount: 300 }),
    buildPulseCard('live', { startsAt: inMinutes(-5), liveStatus: 'live', lastHeartbeatAt: inMinutes(-1) }),
    buildPulseCard('soon', { startsAt: inMinutes(30), goingCount: 300 }),
    buildPulseCard('quiet'),
  ];
  const { now, startingSoon, heatingUp } = buildPulseProductSections({ eventCards: cards, activities: [] });
  expect([now, startingSoon, heatingUp].map(ids)).toEqual([['live', 'busy'], ['soon'], []]);
});
