/*
 * Tests the screen's rules with built fixtures and fixed times, so no result depends on the real
 * clock. Some tests call one rule directly, while others follow a longer path: activities become
 * sections, the content selector turns these into updates, and the describer makes sentences of
 * them. A failure in the longer tests can therefore come from any of these steps. Where the order
 * isn't the point, the results are sorted before they are compared.
 */
import { buildPulseActivity, buildPulseCard, buildPulseClip, PULSE_NOW } from '@dev/testing/fixtures/pulse';
import { t } from '@i18n/i18n';

import { DAY_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';

import { mapPulsePostRowToPulsePost } from '../pulsePost';
import { buildPulseFollowingSubjects } from '../selection/followingRules';
import { buildPulseProductSections } from '../selection/productSections';
import { buildPulseFeedRows, pulseFeedRowKey, selectSocialTabNearbyBridgeCards } from './feedRows';
import { buildPulseFollowingUpdates, describePulseFollowingUpdate } from './followingUpdates';
import { classifyPulseLoadError, type PulseLoadState, resolvePulseTabPresentation } from './presentation';
import { selectPulseTabContent } from './tabContent';

/**
 * A finished load without results or errors, which by itself is presented as SUCCESS_EMPTY. Each
 * row of the table below changes only the fields it is about.
 */
const SETTLED: PulseLoadState = {
  tab: 'nearby',
  tabHasResults: false,
  error: null,
  secondaryError: null,
  isLoading: false,
  isRefreshing: false,
  hasLoadedInitialData: true,
  isStaleFallback: false,
  hasSettledInitialSources: true,
  skeletonTimedOut: false,
};

// Some rows set two fields that compete, to fix which one wins: an error over a refresh, and a
// repeated load over stale data. The 'live_now' row with a 503 shows that a tab can be quietly
// empty and still report an error kind. The last row shows that a timeout means nothing once the
// sources have settled.
test.each<[Partial<PulseLoadState>, string, string | null]>([
  [{ tabHasResults: true, error: 'Failed to fetch', isRefreshing: true }, 'ERROR_WITH_CACHE', 'offline'],
  [{ tabHasResults: true, secondaryError: 'odd' }, 'ERROR_WITH_CACHE', 'unknown'],
  [{ tabHasResults: true, isLoading: true, isStaleFallback: true }, 'REFRESHING', null],
  [{ tabHasResults: true, isStaleFallback: true }, 'STALE_WITH_DATA', null],
  [{ error: 'JWT expired' }, 'ERROR_NO_DATA', 'auth'],
  [{ tab: 'live_now', error: 'status 503' }, 'SUCCESS_EMPTY', 'server'],
  [{ tab: 'live_now', secondaryError: 'odd' }, 'ERROR_NO_DATA', 'unknown'],
  [{ hasSettledInitialSources: false }, 'INITIAL_LOADING', null],
  [{ hasSettledInitialSources: false, skeletonTimedOut: true }, 'ERROR_NO_DATA', 'timeout'],
  [{ skeletonTimedOut: true }, 'SUCCESS_EMPTY', null],
])('a tab with %j is presented as %s', (state, presentation, errorKind) => {
  // Only the state and the error kind are compared; the boolean flags aren't checked here.
  expect(resolvePulseTabPresentation({ ...SETTLED, ...state })).toMatchObject({ presentation, errorKind });
});

test('a timeout takes priority over a server status, and a blank text is no error', () => {
  // "503 timeout" fits both the timeout and the server pattern, so it proves their order. The
  // index that map also passes is ignored by the classifier, which takes one parameter.
  expect(['503 timeout', '  '].map(classifyPulseLoadError)).toEqual(['timeout', null]);
});

test('the mixed timeline puts a live event first and a new post above an old event', () => {
  // Months count from zero, so 5 is June.
  const nowMs = Date.UTC(2026, 5, 12);
  // Both events start eight days back, so isLive is the only thing that can set them apart in the
  // order.
  const old = buildPulseCard('old', { startsAt: toIso(nowMs - 8 * DAY_MS) });
  const live = buildPulseCard('live', { startsAt: toIso(nowMs - 8 * DAY_MS), isLive: true });
  const post = mapPulsePostRowToPulsePost({ id: 'new', created_at: toIso(nowMs) });
  const order = (enabled: boolean) =>
    buildPulseFeedRows([old, live], post ? [post] : [], { enabled, nowMs }).map(pulseFeedRowKey);

  expect(order(true)).toEqual(['disc_live', 'post:new', 'disc_old']);
  // When it is switched off, the rows keep the order of the input, with the events before the
  // posts.
  expect(order(false)).toEqual(['disc_old', 'disc_live', 'post:new']);
});

test('an empty social tab is filled with nearby events, each once, but no other tab is', () => {
  // The repeated 'a' and the limit of 2 work together: if the limit were applied before repeats
  // are dropped, only 'a' would be left instead of 'a' and 'b'.
  const nearbyCards = ['a', 'a', 'b', 'c'].map((id) => buildPulseCard(id));
  const bridge = (tab: PulseLoadState['tab'], tabHasResults: boolean) =>
    selectSocialTabNearbyBridgeCards({ tab, tabHasResults, nearbyCards, limit: 2 }).map(
      ({ eventId }) => eventId,
    );

  // The three cases are an empty social tab, the same tab with results, and an empty tab of
  // another kind.
  expect([bridge('following', false), bridge('following', true), bridge('music', false)]).toEqual([
    ['a', 'b'],
    [],
    [],
  ]);
});

test('friends’ plans outside the trip’s city are listed separately, and a line about several friends has a plural verb', () => {
  // The two 'away' plans are for the same event, so they merge into one line that names 'ana' and
  // counts 'bo' as the other.
  const plans = [
    buildPulseActivity('ana', 'here'),
    buildPulseActivity('ana', 'away', { city: 'Chicago' }),
    buildPulseActivity('bo', 'away', { city: 'Chicago' }),
  ];
  const followingSubjects = buildPulseFollowingSubjects(
    ['ana', 'bo'].map((subjectKey) => ({ subjectType: 'user', subjectKey, displayName: subjectKey })),
  );
  // The test splits the plans itself: the first is inside the trip's city, the other two are
  // outside. The sections are built from all three, so the selector has to keep 'away' out of the
  // friends' list.
  const source = {
    nowMs: PULSE_NOW,
    tabContext: { anchor: { cityName: 'Miami' }, travelModeEnabled: true, networkFailed: false },
    composedCards: [],
    sections: buildPulseProductSections({ eventCards: [], activities: plans, followingSubjects }),
    posts: [],
    userMediaClips: [],
    tabLiveClips: [],
    rsvpActivities: plans.slice(0, 1),
    outsideRsvpActivities: plans.slice(1),
    followedUserIds: followingSubjects.userIds,
  };

  // Each event appears in one list only, 'here' among the friends' plans and 'away' among those
  // outside the city.
  const nearby = selectPulseTabContent({ ...source, selectedTab: 'nearby' });
  const eventIds = (lines: readonly { eventId: string }[]) => lines.map(({ eventId }) => eventId);
  expect([nearby.yourPeople, nearby.outsideActivities].map(eventIds)).toEqual([['here'], ['away']]);

  // The "Following" tab has no separate list for other cities, so both events come back as
  // updates.
  const { followingUpdates } = selectPulseTabContent({ ...source, selectedTab: 'following' });
  const sentences = followingUpdates.map((update) => describePulseFollowingUpdate(update, t, 'en').sentence);
  // The plain sort puts "ana + 1" before "ana is", because "+" comes before letters.
  expect(sentences.sort()).toEqual(['ana + 1 other are going', 'ana is going']);
});

test('a capture that is both a scene and a highlight is one post', () => {
  // The first two clips share creator, title and image, which makes them one capture. The third
  // has another image and must stay.
  const clip = { title: 'Corner band', imageUrl: 'asset:1', creatorId: 'ana', city: 'Miami' };
  const userMediaClips = [
    buildPulseClip('scene', { ...clip, contentKind: 'story' }),
    buildPulseClip('highlight', { ...clip, contentKind: 'clip', isHighlight: true }),
    buildPulseClip('next', { ...clip, imageUrl: 'asset:2', contentKind: 'story' }),
  ];
  const { rows } = selectPulseTabContent({
    nowMs: PULSE_NOW,
    selectedTab: 'nearby',
    tabContext: { anchor: { cityName: 'Miami' }, travelModeEnabled: false, networkFailed: false },
    composedCards: [],
    sections: buildPulseProductSections({ eventCards: [], activities: [] }),
    posts: [],
    userMediaClips,
    tabLiveClips: [],
    rsvpActivities: [],
    outsideRsvpActivities: [],
    followedUserIds: new Set(),
  });
  // Of the two entries for one capture, the first in the list stays, so 'scene' is shown and
  // 'highlight' is dropped.
  expect(rows.map(pulseFeedRowKey).sort()).toEqual(['post:scene:next', 'post:scene:scene']);
});

test('an event is listed as new only for a few days after it was added', () => {
  // The age is used as the event's id, so the expected result can be read directly as "1 days".
  const addedDaysAgo = (days: number) =>
    buildPulseCard(`${days} days`, { createdAt: toIso(PULSE_NOW - days * DAY_MS) });
  // One event is too old, one is recent, and the last is given no creation time, which must not
  // make it look new. With no activities, no event is left out on a friend's account.
  const updates = buildPulseFollowingUpdates({
    clips: [],
    activities: [],
    posts: [],
    eventCards: [addedDaysAgo(20), addedDaysAgo(1), buildPulseCard('undated')],
    nowMs: PULSE_NOW,
  });
  expect(updates.map(({ eventId }) => eventId)).toEqual(['1 days']);
});

test('a friend’s cancellation is listed among the updates, but doesn’t count as interest', () => {
  // The cancelled plan is for the same event as the card below, so the test also covers how the
  // two affect each other.
  const activities = [buildPulseActivity('ana', 'salsa', { actionType: 'cancelled' })];
  const followingSubjects = buildPulseFollowingSubjects([
    { subjectType: 'user', subjectKey: 'ana', displayName: 'Ana' },
  ]);
  const card = buildPulseCard('salsa');
  const source = {
    nowMs: PULSE_NOW,
    tabContext: { anchor: { cityName: 'Miami' }, travelModeEnabled: false, networkFailed: false },
    composedCards: [card],
    sections: buildPulseProductSections({ eventCards: [card], activities, followingSubjects }),
    posts: [],
    userMediaClips: [],
    tabLiveClips: [],
    rsvpActivities: [],
    outsideRsvpActivities: [],
    followedUserIds: followingSubjects.userIds,
  };

  // The activity is in the sections, but the nearby tab lists only lines that show interest, and a
  // cancellation doesn't.
  expect(selectPulseTabContent({ ...source, selectedTab: 'nearby' }).yourPeople).toEqual([]);
  const following = selectPulseTabContent({ ...source, selectedTab: 'following' });
  // Arrays must match in length here, so the cancellation has to be the only update. The card
  // itself adds neither a second update nor a row.
  expect(following).toMatchObject({ followingUpdates: [{ activityAction: 'cancelled' }], rows: [] });
});
