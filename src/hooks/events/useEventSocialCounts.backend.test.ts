import { act, renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { delay } from '@/core/async/timeout';
import { useCommentStore } from '@/stores/comments/useCommentStore';
import { useLikeStore } from '@/stores/social/engagement/useLikeStore';

import { useEventSocialCounts } from './useEventSocialCounts';

const app = setUpApp();

test.each([
  {
    table: 'content_likes',
    change: (contentId: string) => useLikeStore.getState().toggleLike({ contentType: 'event', contentId }),
    count: 'likeCount',
  },
  {
    table: 'content_comments',
    change: (contentId: string) =>
      useCommentStore.getState().addComment({ contentType: 'event', contentId, body: 'See you there' }),
    count: 'commentCount',
  },
] as const)(
  'a change to $table that is slow to reach the backend stays counted if the counts are read again meanwhile',
  async ({ table, change, count }) => {
    await app.signInNewMember();
    const eventId = await insertEvent(app.backend);
    const { result } = renderHook(() => useEventSocialCounts(eventId));
    await waitFor(() => expect(result.current.hasResolvedCounts).toBe(true));

    let arrive = () => {};
    const arrival = new Promise<void>((resolve) => (arrive = resolve));
    device.interceptNextRequest(`POST /rest/v1/${table}`, (send) => arrival.then(send));
    await act(async () => {
      const isChanged = change(eventId);
      const isRead = result.current.refresh();
      await Promise.race([isRead, delay(500)]);
      arrive();
      await Promise.all([isChanged, isRead]);
    });
    await waitFor(() => expect(result.current.counts[count]).toBe(1));
  },
);

test('a like is counted once, even if the counts are read before its own answer arrives', async () => {
  await app.signInNewMember();
  const eventId = await insertEvent(app.backend);
  let arrive = () => {};
  device.interceptNextRequest('POST /rest/v1/content_likes', async (send) => {
    const answer = await send();
    await new Promise<void>((resolve) => (arrive = resolve));
    return answer;
  });
  const isLiked = useLikeStore.getState().toggleLike({ contentType: 'event', contentId: eventId });
  const { result } = renderHook(() => useEventSocialCounts(eventId));
  await waitFor(() => expect(result.current.baseCounts.likeCount).toBe(1));

  await act(async () => {
    arrive();
    await isLiked;
  });
  await waitFor(() => expect(result.current.counts.likeCount).toBe(1));
});

test('an event page that is opened while a like hangs shows its counts, with the like', async () => {
  await app.signInNewMember();
  const eventId = await insertEvent(app.backend);
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => (arrive = resolve));
  device.interceptNextRequest('POST /rest/v1/content_likes', (send) => arrival.then(send));
  const isLiked = useLikeStore.getState().toggleLike({ contentType: 'event', contentId: eventId });

  const { result } = renderHook(() => useEventSocialCounts(eventId));
  await waitFor(() => expect(result.current.hasResolvedCounts).toBe(true), { timeout: 4000 });
  expect(result.current.counts.likeCount).toBe(1);

  await act(async () => {
    arrive();
    await isLiked;
    await result.current.refresh();
  });
  expect(result.current.counts.likeCount).toBe(1);
});
