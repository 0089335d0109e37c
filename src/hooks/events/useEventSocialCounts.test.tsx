import { act, renderHook, waitFor } from '@testing-library/react-native';

import { ANA_ID, BEN_ID, setSignedInUser } from '@dev/testing/session';

import { getOrFetch } from '@/core/cache/appDataCache';
import { MINUTE_MS } from '@/core/time/durations';
import {
  buildEventSocialCountsCacheKey,
  EMPTY_EVENT_SOCIAL_COUNTS,
} from '@/services/events/counts/eventSocialCounts';
import { clearContentShadow, updateContentShadow } from '@/stores/social/contentShadow';

import { useEventSocialCounts } from './useEventSocialCounts';

jest.mock('expo-router', () => ({ useIsFocused: () => true }));

const EVENT_ID = '0e0e0e0e-0000-4000-8000-00000000000e';

test('a member’s pending changes are added to the cached counts, and the next account sees neither', async () => {
  setSignedInUser(ANA_ID);
  const cached = { ...EMPTY_EVENT_SOCIAL_COUNTS, goingCount: 4, likeCount: 9 };
  await getOrFetch(buildEventSocialCountsCacheKey(EVENT_ID), async () => cached);
  updateContentShadow(`event:${EVENT_ID}`, { likeCountDelta: 1 });

  const { result } = renderHook(() => useEventSocialCounts(EVENT_ID));
  expect(result.current.isLoading).toBe(true);
  await waitFor(() => expect(result.current.hasResolvedCounts).toBe(true));
  act(() => updateContentShadow(`event:${EVENT_ID}`, { goingCountDelta: 1 }));
  expect(result.current).toMatchObject({ counts: { goingCount: 5, likeCount: 10 }, baseCounts: cached });

  act(() => setSignedInUser(BEN_ID));
  expect(result.current).toMatchObject({ hasResolvedCounts: false, baseCounts: { goingCount: 0 } });
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  expect(result.current.counts.likeCount).toBe(0);
  act(() => clearContentShadow());
});

test('a like that was made while the counts were being read still shows when they arrive', async () => {
  const eventId = '0e0e0e0e-0000-4000-8000-00000000000f';
  updateContentShadow(`event:${eventId}`, { repostCountDelta: 1 });
  const { result } = renderHook(() => useEventSocialCounts(eventId));
  act(() => updateContentShadow(`event:${eventId}`, { likeCountDelta: 1 }));

  await waitFor(() => expect(result.current.hasResolvedCounts).toBe(true));
  expect(result.current.counts).toMatchObject({ likeCount: 1, repostCount: 0 });
});

test('the counts are read again after a minute', async () => {
  jest.useFakeTimers();
  const eventId = '0e0e0e0e-0000-4000-8000-00000000000d';
  await getOrFetch(buildEventSocialCountsCacheKey(eventId), async () => ({
    ...EMPTY_EVENT_SOCIAL_COUNTS,
    goingCount: 4,
  }));
  const { result } = renderHook(() => useEventSocialCounts(eventId));
  await waitFor(() => expect(result.current.counts.goingCount).toBe(4));
  act(() => jest.advanceTimersByTime(MINUTE_MS));
  await waitFor(() => expect(result.current.counts.goingCount).toBe(0));
});
