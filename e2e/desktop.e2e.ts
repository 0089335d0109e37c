import { listProTeams } from '@/domain/sports/catalogs/proTeams';

import { expectText } from './support/entry';
import { expect, test } from './support/journey';
import { storeSession } from './support/members';

test.use({ viewport: { width: 1440, height: 900 }, hasTouch: false });

test('in a desktop window, rows scroll by mouse and by keyboard, and the map fills the window', async ({
  page,
  member: _,
}) => {
  await page.goto('/');
  const cards = page.getByTestId('home-for-you-rail').getByTestId('event-card');
  const placeOfFirst = async () => (await cards.first().boundingBox())?.x ?? 0;
  await cards.first().hover();
  const start = await placeOfFirst();
  await page.getByTestId('row-chevron-forward').click();
  await expect.poll(placeOfFirst).toBeLessThan(start - 200);
  await page.getByTestId('row-chevron-back').click();
  await expect.poll(placeOfFirst).toBe(start);
  await cards.first().getByRole('button').first().focus();
  await page.keyboard.press('ArrowRight');
  await expect.poll(placeOfFirst).toBeLessThan(start);

  await page.getByTestId('home-view-map').click();
  await expect
    .poll(() => page.getByTestId('city-map').boundingBox())
    .toMatchObject({ x: 0, y: 0, width: 1440 });
  // The bars must still work above the map.
  await page.getByTestId('home-view-following').click();
  await expectText(page, 'Scenes you follow');
});

test('in a narrow window, the arrow of a row doesn’t cover the button beside it', async ({
  page,
  backend,
  createMember,
}) => {
  await page.setViewportSize({ width: 320, height: 568 });
  // A member who follows a team has one more view than fits in the window.
  const [team] = listProTeams('nba');
  const fan = await createMember({
    passport: { world_cup_teams: [`sport-favorite:basketball:${team?.id}`] },
  });
  await storeSession(page, backend, fan);
  await page.goto('/');
  await expect(page.getByTestId('home-view-world_cup')).toBeVisible();
  const globe = page.getByTestId('home-view-globe');
  await globe.hover();
  await expect(page.getByTestId('row-chevron-back')).toBeVisible();
  await globe.click();
  await expect(globe).toHaveAttribute('aria-pressed', 'true');
});
