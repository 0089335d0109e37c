import { catalogId } from '@/domain/sports/catalogs/catalogId';
import { LOCAL_PRO_TEAM_KEY_PREFIX } from '@/domain/sports/catalogs/localProTeams';
import { listProTeams } from '@/domain/sports/catalogs/proTeams';
import { SUPER_BOWL_LXI_MATCH } from '@/domain/sports/majorEvents/tournamentFixtures';

import { expectHeading, expectText, openSettings, press } from './support/entry';
import { expect, takeBackendDown, test } from './support/journey';
import { storeSession } from './support/members';
import { travelToSuperBowl } from './support/superBowl';

const MINUTE_MS = 60_000;

test('a game shows the score of its provider, says when the score is old, and keeps it while offline', async ({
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

test('a season leads to its games, its teams, and the events and venues around the member', async ({
  page,
  member: _,
}) => {
  await page.goto('/major-sports/basketball_2026');
  await expectHeading(page, 'Basketball');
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
  await page.getByText('Boston Celtics').click();
  await expectHeading(page, 'Boston Celtics');
});

test('an unknown match, team or sports event is not found, and a past one says that it is over', async ({
  page,
  member: _,
}) => {
  for (const [path, heading] of [
    ['/match/made-up', 'Match not found'],
    [`/match/${catalogId('game', 'made-up')}`, 'Match not found'],
    ['/team/made-up', 'Team not found'],
    ['/team/BR?cityKey=made-up', 'Team not found'],
    ['/major-sports/made-up', 'Sports event not found'],
  ] as const) {
    await page.goto(path);
    await expectHeading(page, heading);
  }
  await page.goto('/us-open');
  await expectText(page, 'The US Open is over');
  await page.goto('/major-sports/us_open_2026');
  await expectText(page, 'The tournament is over');
});

test('a fan finds seasons and games in Matchday, and their team’s next match on home', async ({
  page,
  backend,
  createMember,
}) => {
  const knicks = listProTeams('nba').find(({ abbreviation }) => abbreviation === 'NYK');
  const fan = await createMember({
    passport: { world_cup_teams: [`sport-favorite:basketball:${knicks?.id}`] },
  });
  await storeSession(page, backend, fan);
  await page.goto('/');
  await page.getByTestId('home-view-world_cup').click();
  for (const id of ['basketball_2026', 'hockey_2026'])
    await expect(page.getByTestId(`major-sports-home-${id}`)).toBeVisible();
  await expect(page.getByTestId('matchday-soon')).toBeVisible();
  await page
    .getByTestId(/^matchday-game-/)
    .first()
    .click();
  await expect(page.getByTestId('sports-game-scoreboard')).toBeVisible();

  await page.goto('/');
  await openSettings(page);
  await page.getByTestId('profile-settings-matchday-row').click();
  await expect
    .poll(() =>
      backend.sql('select from fan_passports where user_id = $1 and world_cup_mode_enabled', [fan.id]),
    )
    .toHaveLength(1);
  await page.goto('/');
  await expect(page.getByTestId('home-matchday-next-up')).toContainText('New York Knicks');
});

test('a game without watch parties, found by a search, leads back to all events of home', async ({
  page,
  member: _,
}) => {
  await page.goto('/');
  await page.getByTestId('home-search-toggle').click();
  await page.getByTestId('home-search-field').fill('Lakers');
  await expect(page.getByTestId('search-team')).toBeVisible();
  await page.getByTestId('search-close').click();
  await page.getByTestId('home-active-search-open').click();
  await page.getByTestId('search-team').click();
  await page
    .getByTestId(/^team-fixture-/)
    .first()
    .click();
  await page.getByTestId('sports-game-explore-local-events').click();
  await expect(page.getByTestId('search-overlay')).toBeHidden();
  await expect(page.getByTestId('home-v6-scene-search')).toBeVisible();
});

test('pressing a followed team opens the team’s page', async ({ page, backend, member }) => {
  const giants = listProTeams('nfl').find(({ abbreviation }) => abbreviation === 'NYG');
  await backend.sql(
    `insert into user_follows (user_id, subject_type, subject_key, display_name)
     values ($1, 'team', 'BR', 'Brazil'), ($1, 'team', $2, 'New York Giants')`,
    [member.id, `${LOCAL_PRO_TEAM_KEY_PREFIX}${giants?.id}`],
  );
  for (const name of ['Brazil', 'New York Giants']) {
    await page.goto('/following');
    await page.getByText(name, { exact: true }).first().click();
    await expect(page).toHaveURL(/\/team\//);
    await expect(page.getByRole('heading', { name }).first()).toBeVisible();
  }
});

test('in January, home leads to the Super Bowl parties, and in March, Matchday leads to March Madness', async ({
  page,
  member: _,
  backend,
}) => {
  await travelToSuperBowl(page, backend);
  await page.goto('/');
  await page.getByTestId('super-bowl-home-banner').click();
  const party = page.getByTestId(/^super-bowl-list-card-/).filter({ hasText: 'Super Bowl LXI at' });
  await expect(party.first()).toContainText('Feb 14');
  await page.getByTestId('super-bowl-match-link').click();
  await expect(page.getByTestId('super-bowl-match-screen')).toContainText('Super Bowl LXI at');

  await page.clock.setSystemTime(new Date('2027-02-16T15:00:00Z'));
  await page.goto('/super-bowl');
  await expectText(page, 'The Super Bowl is over');
  await page.goto(`/match/${SUPER_BOWL_LXI_MATCH.id}`);
  await expectText(page, 'This match is over.');

  await page.clock.setSystemTime(new Date('2027-03-16T15:00:00Z'));
  await page.goto('/no-such-page');
  await press(page, 'Matchday');
  await page.getByTestId(/^matchday-major-event-/).click();
  await expectHeading(page, 'March Madness 2027');
});

test('a link to Matchday opens it, even if home has no tab for it', async ({ page, member: _ }) => {
  await page.goto('/no-such-page');
  await press(page, 'Matchday');
  await expect(page.getByTestId('matchday-moments')).toBeVisible();
  await page.getByTestId('home-view-events').click();
  await expect(page.getByTestId('home-view-world_cup')).toBeHidden();
});
