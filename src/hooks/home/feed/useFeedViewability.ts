import { useEffect, useState } from 'react';
import type { ViewToken } from 'react-native';

import { scheduleIdleWork } from '@/core/async/idleWork';
import { trackImpression } from '@/core/usage/interactionTrackingService';
import type { FeedListRow, FeedRow } from '@/domain/home/feed/feedRows';
import { resolveHomeEventCardImageSourceFromEvent } from '@/domain/imagery/sources/eventImageSources';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import {
  DEFAULT_UPCOMING_CARD_IMAGE_PREFETCH_COUNT,
  prefetchUpcomingCardImages,
} from '@/hooks/imagery/imagePrefetch';

const VIEWABILITY = { itemVisiblePercentThreshold: 60, minimumViewTime: 300 };

const eventsOf = (rows: readonly FeedListRow[]) =>
  rows.flatMap((row) => (row.kind === 'event' ? row.event : []));

export function useFeedViewability(
  rows: readonly FeedRow[],
  markEventsSeen: (ids: string[]) => void,
  cityKey: string | null | undefined,
) {
  const userId = useConfirmedMemberId();
  const [inView, setInView] = useState<FeedListRow[]>([]);
  // React Native's list doesn't allow `onViewableItemsChanged` to change.
  const [listProps] = useState(() => ({
    viewabilityConfig: VIEWABILITY,
    onViewableItemsChanged: ({ viewableItems }: { viewableItems: ViewToken<FeedListRow>[] }) =>
      setInView(viewableItems.map(({ item }) => item)),
  }));

  useEffect(() => {
    if (inView.length > 0) markEventsSeen(eventsOf(inView).map(({ id }) => id));
  }, [inView, markEventsSeen]);

  useEffect(() => {
    for (const { id } of eventsOf(inView)) trackImpression({ userId, eventId: id, cityKey, source: 'home' });
  }, [cityKey, inView, userId]);

  useEffect(() => {
    const lastKey = inView.at(-1)?.key;
    const ahead = rows.slice(rows.findIndex(({ key }) => key === lastKey) + 1);
    const posters = eventsOf(ahead.filter((row) => row.kind === 'event' && row.variant === 'standard'));
    const next = posters.slice(0, DEFAULT_UPCOMING_CARD_IMAGE_PREFETCH_COUNT);
    return scheduleIdleWork(() =>
      prefetchUpcomingCardImages(next.map((event) => resolveHomeEventCardImageSourceFromEvent(event))),
    );
  }, [inView, rows]);

  return { listProps, activeKey: inView.find(({ kind }) => kind === 'event')?.key };
}
