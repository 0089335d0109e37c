import type { Page } from '@playwright/test';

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

/**
 * Scrolls through the feed a screen's height at a time, as soon as the rows in view are drawn. Answers how many different
 * rows it passed, and how many were mounted half of the time: on a busy machine the list may overshoot for a moment.
 */
export function scrollThroughFeed(page: Page): Promise<{ passed: number; usuallyMounted: number }> {
  return page.getByTestId('home-events-feed').evaluate(async (list, wanted) => {
    const passed = new Set<string | null>();
    const mounted: number[] = [];
    let lastProgress = performance.now();
    const isDrawn = () => {
      const rows = [...list.querySelectorAll('[role="article"]')];
      const before = passed.size;
      rows.forEach((row) => passed.add(row.ariaLabel));
      mounted.push(rows.length);
      if (passed.size > before) lastProgress = performance.now();
      const end = list.getBoundingClientRect().bottom;
      return rows.some((row) => row.getBoundingClientRect().bottom >= end);
    };
    while (passed.size < wanted && performance.now() - lastProgress < 20_000) {
      if (isDrawn()) list.scrollTop += list.clientHeight;
      await new Promise(requestAnimationFrame);
    }
    mounted.sort((a, b) => a - b);
    return { passed: passed.size, usuallyMounted: mounted[Math.floor(mounted.length / 2)] ?? 0 };
  }, ROWS_TO_PASS);
}
