import { isDevBuild } from '@config/settings';

import type { FeedRankResult } from '@/domain/ranking/feed/rankEventsFeed';

declare global {
  var explainFeed: ((words?: string) => void) | undefined;
}

/**
 * For the console of `npm run dev`: `explainFeed('jazz')` prints what the score of each such event is the sum of, in the
 * order of the feed.
 */
export function offerExplanation({ items, explain }: FeedRankResult): void {
  if (!isDevBuild) return;
  globalThis.explainFeed = (words = '') => {
    const isMeant = (title: string) => title.toLowerCase().includes(words.toLowerCase());
    const rows = items.map((event, index) => ({ place: index + 1, title: event.title, ...explain(event) }));
    console.table(rows.filter(({ title }) => isMeant(title)));
  };
}
