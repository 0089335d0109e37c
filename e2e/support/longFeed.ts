import type { Locator, Page } from '@playwright/test';

import type { BackendKit } from '@dev/backend/testing/backendKit';

import { livingIn, type MemberTraits } from './members';

/** Well into the fifth page of 100. Not all 500, since the rail holds some. */
export const ROWS_TO_PASS = 430;

/** Gives a city more events than a feed pages through. Answers the traits of a member who lives there. */
export async function fillCityWithEvents(backend: BackendKit): Promise<MemberTraits> {
  await backend.sql(`
    insert into watch_events (title, venue_name, city_key, starts_at, lat, lng)
    select 'Session ' || n, 'Hall ' || n, 'pittsburgh', now() + n * interval '1 hour', 40.44, -79.99
    from generate_series(1, 520) as n`);
  return livingIn('Pittsburgh');
}

interface Rows {
  /** Selects the rows, each of which reads differently. */
  row: string;
  /** How many to pass. */
  count: number;
}

/**
 * Scrolls through a list a screen's height at a time, as soon as the rows in view are drawn. Answers how many different
 * rows it passed, and how many were mounted half of the time: on a busy machine the list may overshoot for a moment.
 */
export function scrollThrough(
  list: Locator,
  rows: Rows,
): Promise<{ passed: number; usuallyMounted: number }> {
  return list.evaluate(async (element, { row: selector, count }) => {
    const passed = new Set<string | null>();
    const mounted: number[] = [];
    let lastProgress = performance.now();
    // A list that begins at the bottom is drawn upside down.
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
