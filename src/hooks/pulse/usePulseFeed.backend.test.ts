import { act, renderHook, waitFor } from '@testing-library/react-native';

import { sampleMemberId } from '@dev/sample-data/runner/sampleIds';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { initI18n } from '@i18n/i18n';

import { HOUR_MS } from '@/core/time/durations';
import { buildPulseTabViewModel } from '@/domain/pulse/selection/tabViewModel';
import { fetchFollowingStoryClipRows } from '@/services/pulse/content/storyClipRows';
import { fetchPulseHighlightSurfaceData } from '@/services/pulse/highlightSurface';
import { fetchPulseMediaPools } from '@/services/pulse/mediaPools';
import { fetchApprovedVideoMoments, fetchYoutubeVideoSignals } from '@/services/pulse/videoReads';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useFollowStore } from '@/stores/social/useFollowStore';

import { usePulseFeed } from './usePulseFeed';
import { usePulseHighlightSurface } from './usePulseHighlightSurface';

const app = setUpApp({ sampleData: true });
const NEW_YORK = 'nyc-new-jersey';

function chooseCity(cityKey: string) {
  useOnboardingStore.setState(({ state }) => ({
    hydrated: true,
    onboarded: true,
    state: { ...state, cityKey, cityName: undefined, locationSource: 'manual' },
  }));
}

async function renderFeed() {
  const { result, unmount } = renderHook(() => usePulseFeed());
  const settled = () => waitFor(() => expect(result.current.hasSettledInitialSources).toBe(true));
  await settled();
  return { result, unmount, settled };
}

beforeAll(() => initI18n('en'));
beforeEach(() => chooseCity(NEW_YORK));
afterEach(() => jest.restoreAllMocks());

it('fills New York’s sections and tabs, and marks a broadcast’s event as live', async () => {
  const { result, unmount } = await renderFeed();
  const { sections, posts, tabLiveClips, rsvpActivities, composedCards, tabContext } = result.current;
  const themed = (['sports', 'music', 'nightlife', 'trending'] as const).map((tab) =>
    buildPulseTabViewModel(tab, composedCards, tabContext),
  );
  for (const list of [
    sections.now,
    sections.startingSoon,
    sections.heatingUp,
    posts,
    tabLiveClips,
    rsvpActivities,
  ])
    expect(list.length).toBeGreaterThan(0);
  for (const tab of themed) expect(tab).toMatchObject({ tabFallbackActive: false, emptyState: undefined });

  const eventId = sections.now.at(-1)?.eventId;
  await app.backend.sql(
    `insert into pulse_live_sessions (created_by, title, city_key, event_id, started_at)
     values ($1, 'On air', $2, $3, now() - interval '1 minute')`,
    [sampleMemberId('maya'), NEW_YORK, eventId],
  );
  // The device's clock is an hour ahead, and the first response corrects the app's time.
  const { now } = Date;
  jest.spyOn(Date, 'now').mockImplementation(() => now() + HOUR_MS);
  await act(() => result.current.refresh());
  await act(() => result.current.refresh());
  act(() => result.current.setSelectedTab('live_now'));
  expect(result.current.sections.now[0]).toMatchObject({ eventId, isLive: true });
  expect(result.current.tabLiveClips).toMatchObject([{ eventId, isLive: true }]);
  unmount();
});

it('reads the posts only once if the member’s follows are loaded again unchanged', async () => {
  const member = await app.signInNewMember();
  const venue = { subject_type: 'venue', subject_key: 'lantern', display_name: 'The Lantern' };
  await member.client
    .from('user_follows')
    .insert({ ...venue, user_id: member.id })
    .throwOnError();
  const { unmount, settled } = await renderFeed();
  await act(() => useFollowStore.getState().refreshFollows({ force: true }));
  await settled();
  expect(device.countRequests('/pulse_posts')).toBe(1);
  unmount();
  await app.signOut();
});

it('keeps the city’s content during an outage, never shows it for another city, and caches no failure', async () => {
  const { result, unmount, settled } = await renderFeed();
  const { posts } = result.current;
  app.goOffline();
  await act(() => result.current.refresh());
  expect(result.current).toMatchObject({ posts, isStaleFallback: true, isRefreshing: false });
  expect(result.current.composedCards).not.toEqual([]);

  act(() => chooseCity('miami'));
  expect(result.current).toMatchObject({ composedCards: [], posts: [], allLiveClips: [] });
  await settled();
  expect(result.current).toMatchObject({
    composedCards: [],
    sourceStatus: 'fallback',
    secondaryError: expect.any(String),
  });
  unmount();

  app.goOnline();
  const reopened = await renderFeed();
  expect(reopened.result.current.posts).not.toEqual([]);
  reopened.unmount();
});

it('lists the sample highlights', async () => {
  const { result, unmount } = renderHook(() => usePulseHighlightSurface());
  await waitFor(() => expect(result.current.hasLoaded).toBe(true));
  expect(result.current.filterForTab('highlights').length).toBeGreaterThan(10);
  expect(result.current.filterForTab('nearby').length).toBeLessThan(result.current.clips.length);
  expect(result.current.fallbackSections.map(({ id }) => id)).toContain('latest_highlights');
  unmount();
});

it('removes the media of a muted member from Pulse, the highlights and the followed stories', async () => {
  const maya = sampleMemberId('maya');
  const viewer = await app.signInNewMember();
  async function countHers() {
    const { highlights, userMedia } = await fetchPulseMediaPools({ viewerUserId: viewer.id, clipLimit: 50 });
    const { clips } = await fetchPulseHighlightSurfaceData(viewer.id, { cityKey: NEW_YORK });
    const rows = await fetchFollowingStoryClipRows({ viewerUserId: viewer.id, followedUserIds: [maya] });
    return [highlights, userMedia, clips, rows].map(
      (list) => list.filter(({ creatorId }) => creatorId === maya).length,
    );
  }
  expect(await countHers()).not.toContain(0);
  await viewer.client.from('user_mutes').insert({ muter_id: viewer.id, muted_id: maya }).throwOnError();
  expect(await countHers()).toEqual([0, 0, 0, 0]);
});

it('shows only approved videos with known rights, recognizes a channel by its id, and reports a refused read', async () => {
  await app.backend.sql(`
    insert into video_moments (source_type, provider, city_key, moderation_status, rights_status)
    values ('user_clip', 'oravine', 'lima', 'approved', 'user_generated'), ('user_clip', 'oravine', 'lima', 'approved', 'unknown'),
      ('user_clip', 'oravine', 'lima', 'pending', 'licensed');
    insert into youtube_video_signals (youtube_video_id, channel_id, relevance_score, channel_title, title, thumbnail_url, embed_url)
    select id, channel, score, 'FIFA', 'World Cup goals', 'https://img.example/vi/' || id || '/0.jpg', 'https://video.example/embed/' || id
    from (values ('aaaaaaaaaaa', 'UCpcTrCXblq78GZrTUTLWeBw', 2), ('bbbbbbbbbbb', 'impostor', 1)) as videos (id, channel, score)`);
  expect((await app.backend.guest().from('video_moments').select().eq('city_key', 'lima')).data).toHaveLength(
    1,
  );
  expect(await fetchApprovedVideoMoments({ cityKey: ' lima ' })).toMatchObject({
    data: [{ title: 'Matchday moment', badge: 'fan_clip' }],
  });
  expect(await fetchYoutubeVideoSignals()).toMatchObject({
    data: [{ badge: 'highlight' }, { badge: 'fan' }],
  });

  await app.backend.sql('revoke select on video_moments from anon, authenticated');
  expect((await fetchPulseMediaPools({ forceRefresh: true })).failedSources).toEqual(['video_moments']);
});
