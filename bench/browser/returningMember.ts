import type { Page } from '@playwright/test';

import type { BackendKit, Member } from '@dev/backend/testing/backendKit';

import { storeSession } from '../../e2e/support/members';

export const CARD = '[data-testid="home-events-feed"] [data-testid^="event-card"]';

/** Use a page without the watchers of the end-to-end tests, because they take time. */
export async function returnAs(page: Page, backend: BackendKit, member: Member) {
  await storeSession(page, backend, member);
  await page.goto('/');
  await page.locator(CARD).first().waitFor();
  await page.waitForLoadState('networkidle');
}
