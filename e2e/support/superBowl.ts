import type { Page } from '@playwright/test';

import type { BackendKit } from '@dev/backend/testing/backendKit';

/**
 * Sets the browser's date to a month before the Super Bowl. The backend keeps the real date, and returns no parties
 * once the game is over. So the page gets the list of parties from this function instead. Call this when a page of the
 * app's site is open, and load the app afterwards.
 */
export async function travelToSuperBowl(page: Page, backend: BackendKit) {
  const firstDay = '2027-01-12T15:00:00Z';
  const parties = await backend.sql<{ id: string }>('select id from watch_events where is_super_bowl_event');
  await page.route('**/rest/v1/rpc/get_super_bowl_event_ids*', (route) =>
    route.fulfill({ json: parties.map(({ id }) => id), headers: { 'access-control-allow-origin': '*' } }),
  );
  // Make sure that the session hasn't expired on the new date, and that the account is too new for the "welcome back"
  // greeting.
  await page.evaluate((joinedAt) => {
    for (const [key, value] of Object.entries(localStorage)) {
      if (!key.endsWith('-auth-token')) continue;
      const session = JSON.parse(value);
      const user = { ...session.user, created_at: joinedAt };
      localStorage.setItem(key, JSON.stringify({ ...session, user, expires_at: 2_000_000_000 }));
    }
  }, firstDay);
  await page.clock.install({ time: new Date(firstDay) });
}
