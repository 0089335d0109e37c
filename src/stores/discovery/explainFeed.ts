import { isDevBuild } from '@config/settings';

import type { FeedRankResult } from '@/domain/ranking/feed/rankEventsFeed';

declare global {
  var explainFeed: ((words?: string) => void) | undefined;
}

/**
 * Adds `explainFeed` to the browser console in `npm run dev`. For example, `explainFeed('jazz')` lists the events whose
 * title contains "jazz", in feed order, with the parts of each score.
 */
export function exposeExplainFeed({ items, explain }: FeedRankResult): void {
  if (!isDevBuild) return;
  globalThis.explainFeed = (words = '') => {
    const isMeant = (title: string) => title.toLowerCase().includes(words.toLowerCase());
    const rows = items.map((event, index) => ({ place: index + 1, title: event.title, ...explain(event) }));
    console.table(rows.filter(({ title }) => isMeant(title)));
  };
}
