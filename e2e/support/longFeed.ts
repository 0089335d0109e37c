import type { Locator, Page } from '@playwright/test';

import type { BackendKit } from '@dev/backend/testing/backendKit';

import { livingIn, type MemberTraits } from './members';

/**
 * This many rows reach into the fifth page of 100 events. The feed loads at most 500 events, and has fewer rows because
 * the rail shows some of them.
 */
export const ROWS_TO_PASS = 430;

/** Adds more events than a feed can load. */
export async function fillCityWithEvents(backend: BackendKit): Promise<MemberTraits> {
  await backend.sql(`
    insert into watch_events (title, venue_name, city_key, starts_at, lat, lng)
    select 'Session ' || n, 'Hall ' || n, 'pittsburgh', now() + n * interval '1 hour', 40.44, -79.99
    from generate_series(1, 520) as n`);
  return livingIn('Pittsburgh');
}

interface Rows {
  /** A selector for the rows. Each row must have a different text. */
  row: string;
  count: number;
}

/** Returns the median number of mounted rows, because a slow machine may mount too many rows for a moment. */
export function scrollThrough(
  list: Locator,
  rows: Rows,
): Promise<{ passed: number; usuallyMounted: number }> {
  return list.evaluate(async (element, { row: selector, count }) => {
    const passed = new Set<string | null>();
    const mounted: number[] = [];
    let lastProgress = performance.now();
    // A list that starts at the bottom is displayed upside down.
    const isInverted = new DOMMatrix(getComputedStyle(element).transform).d < 0;
    const isDrawn = () => {
      const drawn = [...element.querySelectorAll(selector)];
      const before = passed.size;
      drawn.forEach((row) => passed.add(row.textContent));
      mounted.push(drawn.length);
      if (passed.size > before) lastProgress = performance.now();
      const { top, bottom } = element.getBoundingClientRect();
      return drawn
        .map((row) => row.getBoundingClientRect())
        .some((row) => (isInverted ? row.top <= top : row.bottom >= bottom));
    };
    while (passed.size < count && performance.now() - lastProgress < 20_000) {
      if (isDrawn()) element.scrollTop += element.clientHeight;
      await new Promise(requestAnimationFrame);
    }
    mounted.sort((a, b) => a - b);
    return { passed: passed.size, usuallyMounted: mounted[Math.floor(mounted.length / 2)] ?? 0 };
  }, rows);
}

export const scrollThroughFeed = (page: Page) =>
  scrollThrough(page.getByTestId('home-events-feed'), { row: '[role="article"]', count: ROWS_TO_PASS });
