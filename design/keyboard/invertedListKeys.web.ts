import type { KeyboardEvent } from 'react';

import type * as Adapter from './invertedListKeys';

const LINE_HEIGHT = 40;
const PAGE_SHARE = 0.9;

/** How far each key scrolls an inverted list. Positive distances lead away from its start, which is at the bottom. */
function findStep(key: string, { clientHeight, scrollHeight }: HTMLElement): number | undefined {
  const page = clientHeight * PAGE_SHARE;
  const steps: Record<string, number> = {
    ArrowUp: LINE_HEIGHT,
    ArrowDown: -LINE_HEIGHT,
    PageUp: page,
    PageDown: -page,
    Home: scrollHeight,
    End: -scrollHeight,
  };
  return steps[key];
}

export const invertedListKeys: typeof Adapter.invertedListKeys = {
  onKeyDown(event: KeyboardEvent<HTMLElement>) {
    const step = findStep(event.key, event.currentTarget);
    if (step === undefined || event.defaultPrevented) return;
    event.preventDefault();
    event.currentTarget.scrollBy({ top: step });
  },
};
