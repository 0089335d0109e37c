import type { Page } from '@playwright/test';

import type { BackendKit } from '@dev/backend/testing/backendKit';

import { livingIn, type MemberTraits } from './members';

/** Well into the fifth page of 100. Not all 500: the rail holds some, and a list never mounts rows that it jumps over. */
const ROWS_TO_PASS = 430;

/** Gives a city more events than a feed pages through. Answers the traits of a member who lives there. */
export async function fillCityWithEvents(backend: BackendKit): Promise<MemberTraits> {
  await backend.sql(`
    insert into watch_events (title, venue_name, city_key, starts_at, lat, lng)
    select 'Session ' || n, 'Hall ' || n, 'pittsburgh', now() + n * interval '1 hour', 40.44, -79.99
    from generate_series(1, 520) as n`);
  return livingIn('Pittsburgh');
}

/** Flings through the feed, a screen's height on each frame. Answers the most rows that were mounted at once. */
export function scrollThroughFeed(page: Page): Promise<number> {
  return page.getByTestId('home-events-feed').evaluate(async (list, wanted) => {
    const passed = new Set<string | null>();
    let most = 0;
    new MutationObserver(() => {
      const rows = list.querySelectorAll('[role="article"]');
      rows.forEach((row) => passed.add(row.ariaLabel));
      most = Math.max(most, rows.length);
    }).observe(list, { childList: true, subtree: true });
    while (passed.size < wanted) {
      list.scrollTop += list.clientHeight;
      await new Promise(requestAnimationFrame);
    }
    return most;
  }, ROWS_TO_PASS);
}
