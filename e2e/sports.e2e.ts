import { catalogId } from '@/domain/sports/catalogs/catalogId';

import { expectHeading, expectText, press } from './support/entry';
import { expect, takeBackendDown, test } from './support/journey';
import { storeSession } from './support/members';

const MINUTE_MS = 60_000;

test('a game shows the score that its provider writes, says when that is old, and keeps it while offline', async ({
  page,
  member: _,
  backend,
}) => {
  const [game] = await backend.sql<{ id: string }>(`select id from sports_games where status = 'live'`);
  const id = game?.id ?? '';
  const keepScore = (home: number, age: string) =>
    backend.sql(
      'update sports_games set home_score = $2, live_updated_at = now() - $3::interval, last_synced_at = now() where id = $1',
      [id, home, age],
    );
  await keepScore(71, '0');
  await page.clock.install();
  await page.goto(`/match/${id}`);
  const scoreboard = page.getByTestId('sports-game-scoreboard');
  await expect(scoreboard).toContainText('71');
  await expect(page.getByTestId(/^sports-game-event-/).first()).toBeVisible();

  await keepScore(74, '6 minutes');
  await page.clock.runFor(MINUTE_MS);
  await expect(scoreboard).toContainText('74');
  await expect(page.getByTestId('sports-game-status')).toContainText('Score as of');

  const bringBack = await takeBackendDown(page, backend);
  await page.clock.runFor(MINUTE_MS);
  await expectText(page, /This is the last score we have/);
  await expect(scoreboard).toContainText('74');
  await bringBack();
  await press(page, 'Try again');
  await expect(page.getByText(/This is the last score we have/)).toBeHidden();
});

test('a season leads to its games, its teams and the bars around the member', async ({ page, member: _ }) => {
  await page.goto('/major-sports/nfl_2026');
  await expectHeading(page, 'Football');
  await page.getByRole('tab', { name: 'Schedule' }).click();
  await page
    .getByTestId(/^major-sports-session-/)
    .first()
    .click();
  await expect(page.getByTestId('sports-game-scoreboard')).toBeVisible();
  await page.goBack();

  await page.getByRole('tab', { name: 'Around you' }).click();
  await expect(page.getByTestId('major-sports-around-events')).toBeVisible();
  await expect(page.getByTestId('major-sports-around-venues')).toBeVisible();

  await page.getByRole('tab', { name: 'Teams' }).click();
  await page.getByText('Buffalo Bills').click();
  await expectHeading(page, 'Buffalo Bills');
});

test('what does not exist is not found, and what is over says so', async ({ page, member: _ }) => {
  for (const [path, heading] of [
    ['/match/made-up', 'Match not found'],
    [`/match/${catalogId('game', 'made-up')}`, 'Match not found'],
    ['/major-sports/made-up', 'Sports event not found'],
    ['/us-open', 'The US Open is over'],
  ] as const) {
    await page.goto(path);
    await expectHeading(page, heading);
  }
});

test('a fan turns Matchday on, sees the seasons and today’s games, and their team’s next match', async ({
  page,
  backend,
  createMember,
}) => {
  const fan = await createMember({ passport: { world_cup_teams: ['sport-favorite:american_football:NYG'] } });
  await storeSession(page, backend, fan);
  await page.goto('/');
  await page.getByTestId('home-chip-matchday').click();
  await expect(page.getByTestId('home-matchday-next-up')).toContainText('New York Giants');

  await page.getByTestId('home-view-world_cup').click();
  for (const id of ['nfl_2026', 'basketball_2026', 'hockey_2026'])
    await expect(page.getByTestId(`major-sports-home-${id}`)).toBeVisible();
  await expect(page.getByTestId('matchday-soon')).toBeVisible();
  await page
    .getByTestId(/^matchday-game-/)
    .first()
    .click();
  await expect(page.getByTestId('sports-game-scoreboard')).toBeVisible();
});
