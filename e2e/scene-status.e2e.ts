import { button, expectText, press, switchAccount } from './support/entry';
import { expect, takeBackendDown, test } from './support/journey';
import { livingIn, uniqueName } from './support/members';

const HOME = livingIn('Foxborough');
const PROMPT = "What's your plan tonight?";

test('a status for mutual followers is shown to them alone, and can be edited and cleared', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const name = uniqueName('Ana');
  const ana = await createMember({ ...HOME, profile: { display_name: name } });
  const [friend, fan] = await Promise.all([createMember(HOME), createMember(HOME)]);
  const follow = (follower: string, followed: string) =>
    backend.sql("insert into user_follows (user_id, subject_type, subject_key) values ($1, 'user', $2)", [
      follower,
      followed,
    ]);
  await Promise.all([follow(ana.id, friend.id), follow(friend.id, ana.id), follow(fan.id, ana.id)]);

  const anas = await openBrowser(ana);
  await anas.goto('/');
  await press(anas, PROMPT);
  await anas.getByRole('radio', { name: 'Already out' }).click();
  await press(anas, 'Post');
  const active = anas.getByTestId('scene-status-home-active');
  await expect(active).toContainText('Boston · Until');

  const [friends, fans] = [await openBrowser(friend), await openBrowser(fan)];
  // A status that loads late is shown only after home was covered by another screen.
  const expectAtHome = async (text: string) => {
    await Promise.all([friends.waitForResponse(/get_visible_scene_statuses/), friends.goto('/')]);
    const tabs = friends.getByTestId('bottom-nav');
    await tabs.getByText('Pulse').click();
    await expect(friends).toHaveURL(/pulse/);
    await tabs.getByText('Home').click();
    await expectText(friends, text);
  };
  await Promise.all([expectAtHome(`${name} is already out`), fans.goto('/')]);
  await friends.goto(`/user/${ana.id}`);
  await expect(friends.getByTestId('profile-scene-status-badge')).toContainText('Already out');
  await expect(button(fans, PROMPT)).toBeVisible();
  await expect(fans.getByTestId('scene-status-friend-strip')).toBeHidden();

  await press(anas, 'Edit');
  await anas.getByRole('radio', { name: 'Looking for plans' }).click();
  await press(anas, 'Update');
  await expect(active).toContainText('Looking for plans');
  await expectAtHome(`${name} is looking for plans`);

  await Promise.all([anas.waitForResponse(/clear_my_scene_status/), press(anas, 'Clear')]);
  await anas.reload();
  await expect(button(anas, PROMPT)).toBeVisible();
});

test('a status that could not be posted keeps its choices, and stays with its account', async ({
  page,
  member: _,
  backend,
  createMember,
}) => {
  await page.goto('/');
  await press(page, PROMPT);
  for (const vibe of ['Rooftop', 'Dance', 'Concert', 'Local'])
    await page.getByRole('checkbox', { name: vibe }).click();
  const restoreBackend = await takeBackendDown(page, backend);
  await press(page, 'Post');
  await expect(page.getByTestId('scene-status-composer-error')).toBeVisible();
  await restoreBackend();
  await press(page, 'Post');
  await expect(page.getByTestId('scene-status-home-active')).toContainText('Rooftop, Dance, Concert · Until');

  await switchAccount(page, await createMember());
  await expect(button(page, PROMPT)).toBeVisible();
});
