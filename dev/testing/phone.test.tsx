import { format } from 'node:util';

import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react-native';
import { ExpoRoot, router } from 'expo-router';
import { getMockContext } from 'expo-router/testing-library';
import { Dimensions, StyleSheet } from 'react-native';

import { sampleEmail, SAMPLE_PASSWORD } from '@dev/sample-data/runner/sampleAccounts';
import { sampleId, sampleMemberId } from '@dev/sample-data/runner/sampleIds';
import { entityId } from '@dev/sample-data/world/sampleWorld';
import { specialEventId } from '@dev/sample-data/world/specialEvents';

import { delay, raceTimeout } from '@/core/async/timeout';

import { setUpApp } from './appBackend';
import { device } from './device';
import { PATIENCE_MS } from './patience';
import { findLayoutFaults, layOut, reportSizes } from './phoneLayout';
import { readAloud } from './screenReader';

// Each test walks through much of the app, and a busy machine is slow.
jest.setTimeout(600_000);

const { backend } = setUpApp({ sampleData: true });

/** What React says of changes that the backend sends by itself, and the app's own tagged warnings. */
const EXPECTED = { error: /not wrapped in act/, warn: /^\[/ };

let faults: string[] = [];
beforeEach(() => {
  faults = [];
  for (const channel of ['warn', 'error'] as const) {
    jest.spyOn(console, channel).mockImplementation((...parts) => {
      const line = format(...parts);
      if (!EXPECTED[channel].test(line)) faults.push(line);
    });
  }
});
afterEach(() => expect(faults).toEqual([]));

const PHONE = { width: 360, height: 640, scale: 3, fontScale: 1 };
beforeAll(() => Dimensions.set({ window: PHONE, screen: PHONE }));

function openApp(link = '/') {
  // An app begins before its phone counts it as in use.
  device.appState = 'background';
  render(<ExpoRoot context={getMockContext('./routes')} location={link} />);
  act(() => device.setAppState('active'));
}

/** Lets all that the app has asked the backend for arrive, and what that leads to. */
async function settle(rounds = 5) {
  for (let round = 0; round < rounds; round += 1) {
    const responses = device.responses.splice(0);
    await act(async () => {
      await raceTimeout(Promise.allSettled(responses), PATIENCE_MS, () => undefined);
      await delay(20);
    });
    if (responses.length + device.responses.length === 0) return;
  }
}

type Node = ReturnType<typeof screen.toJSON> | string;
type Drawn = Exclude<Node, string | null | unknown[]>;

/** A phone ends the app at a text outside of `<Text>`; the test renderer does not mind. */
function findLooseTexts(node: Node | Node[], parent = ''): string[] {
  if (Array.isArray(node)) return node.flatMap((each) => findLooseTexts(each, parent));
  if (typeof node === 'string') return parent === 'Text' ? [] : [`${parent}: ${node}`];
  return (node?.children ?? []).flatMap((child) => findLooseTexts(child, node?.type));
}

const listParts = ({ children }: Drawn, isWanted = (_part: Drawn) => true): Drawn[] =>
  (children ?? []).flatMap((child) =>
    typeof child !== 'string' && isWanted(child) ? [child, ...listParts(child, isWanted)] : [],
  );

/** While a field has the keyboard, a phone's scroll view takes the first tap for itself, unless it says otherwise. */
function findTapTakers(app: Drawn): string[] {
  const screens = listParts(app).filter(({ type }) => type === 'RNSScreen');
  return screens.flatMap((page) => {
    const parts = listParts(page, ({ type }) => type !== 'RNSScreen');
    if (!parts.some(({ type }) => type === 'TextInput')) return [];
    const takers = parts.filter(
      ({ type, props }) => type === 'RCTScrollView' && !props.keyboardShouldPersistTaps,
    );
    return takers.flatMap((taker) => {
      const button = listParts(taker).find(({ props }) => props.onClick);
      return button ? String(button.props.accessibilityLabel) : [];
    });
  });
}

/** An iPhone reports a text's height only after the field's own has changed. A field that waits for it never grows. */
const findStiffFields = (app: Drawn): string[] =>
  listParts(app)
    .filter(({ type, props }) => type === 'TextInput' && props.multiline && props.onContentSizeChange)
    .filter(({ props }) => StyleSheet.flatten(props.style).height !== undefined)
    .map(({ props }) => String(props.accessibilityLabel));

/** Lets what waits for its size draw itself first. */
async function checkLayout(screenName: string) {
  const boxes = await layOut(screen.toJSON(), PHONE);
  act(() => reportSizes(boxes));
  await settle(2);
  const found = findLayoutFaults(await layOut(screen.toJSON(), PHONE), PHONE);
  faults.push(...found.map((fault) => `${screenName}: ${fault}`));
}

/** Checks what a screen reader makes of the screen on show. */
function listen(place: string) {
  const { faults: found } = readAloud(screen.toJSON(), device.platform === 'android' ? 'android' : 'ios');
  faults.push(...found.map((fault) => `${place}, by ear: ${fault}`));
}

async function open(path: string) {
  act(() => router.push(path as Parameters<typeof router.push>[0]));
  await settle(2);
  await checkLayout(path);
  const drawn = screen.toJSON();
  const report = (fault: string, found: string[]) =>
    faults.push(...found.map((part) => `${path} ${fault}: ${part}`));
  report('has a text outside of <Text>', findLooseTexts(drawn));
  if (!drawn || Array.isArray(drawn)) throw new Error(`${path} draws nothing.`);
  report('loses the first tap beside a field', findTapTakers(drawn));
  report('has a field that does not grow on an iPhone', findStiffFields(drawn));
  listen(path);
}

const goHome = () => act(() => router.dismissTo('/(tabs)'));
/** The screens underneath stay, so the last one is on top. */
const find = (testId: string) =>
  waitFor(() => {
    const element = screen.getAllByTestId(testId).at(-1);
    if (!element) throw new Error(`There is no ${testId}.`);
    return element;
  });

async function press(target: string | ReturnType<typeof screen.getByTestId>) {
  fireEvent.press(typeof target === 'string' ? await find(target) : target);
  await settle();
}

async function write(testId: string, text: string) {
  fireEvent.changeText(await find(testId), text);
}

it('takes a member from signing in to taking part', async () => {
  openApp();
  await press('choose-language-continue-button');
  await press('onboarding-sign-in-button');
  await press('auth-sign-in-email-button');
  await write('auth-email-input', sampleEmail('maya'));
  await write('auth-password-input', SAMPLE_PASSWORD);
  await press('auth-password-submit');

  await find('home-for-you-rail');
  // Android's Back then leaves the app.
  expect(router.canGoBack()).toBe(false);
  const [card] = await screen.findAllByTestId('event-card');
  if (!card) throw new Error('Home shows no event.');
  const [title] = within(card).getAllByRole('button');
  listen('home');
  if (title) await press(title);
  listen('an event');
  await press('event-rsvp-going');
  await find('event-rsvp-cancel');
  await press('event-save');
  await waitFor(async () => expect(await find('event-save')).toBeSelected());

  await press('event-open-room');
  fireEvent.changeText(await screen.findByLabelText('Message the room'), 'See you by the main stage');
  await press(screen.getByRole('button', { name: 'Send' }));
  await screen.findByText('See you by the main stage');

  goHome();
  await press('push-permission-dismiss');
  await press('home-messages');
  const [chat] = await screen.findAllByTestId('conversation');
  if (chat) await press(within(chat).getByRole('button'));
  listen('a conversation');
  await write('message-input', 'On my way');
  await press(screen.getByRole('button', { name: 'Send message' }));
  await screen.findByText('On my way');

  goHome();
  await press('home-search-toggle');
  await write('home-search-field', 'odessa');
  await press('search-close');
  await find('home-active-search');

  await press('tab-profile');
  await press('profile-settings-button');
  await find('profile-settings-privacy-row');
  goHome();
  await press('tab-create');
  await press('create-action-create_event');
  await find('event-canvas');
});

it('opens the page of the link that starts it', async () => {
  openApp(`/event/${specialEventId('festival')}`);
  await find('event-open-room');
});

it('draws what else leans on the device', async () => {
  const first = async (table: string) =>
    String((await backend.sql(`select id from ${table} order by id limit 1`))[0]?.id);
  const festival = `/event/${specialEventId('festival')}`;
  const paths = [
    '/create/camera-composer?initialMode=scene',
    '/create/go-live',
    `/create/edit/${sampleId('managed:Game Night at Maya’s')}`,
    '/create/manage',
    `/pulse/live/${await first('pulse_live_sessions')}`,
    `/pulse/post/${await first('pulse_posts')}`,
    `/scene/${await first('pulse_clips')}`,
    `${festival}/schedule`,
    `${festival}/attendees`,
    `/entity/artist/${entityId('Odessa Gray')}`,
    `/place/${await first('watch_places')}`,
    `/match/${await first('matches')}`,
    `/crew/${sampleId('crew:night-owls')}`,
    `/user/${sampleMemberId('priya')}`,
    '/contact-discovery',
    '/location-settings',
    '/account-settings',
    '/card-appearance',
  ];

  openApp();
  await find('bottom-nav');
  for (const path of paths) {
    await open(path);
    goHome();
  }
});

it('opens the maps, dates and recorder that are the phone’s own', async () => {
  openApp();
  await press('home-view-map');
  await find('city-map');
  listen('the map');

  await open('/create/details');
  await press('create-date');
  // Android's dialog has answered by itself.
  const done = screen.queryByRole('button', { name: 'Done' });
  if (done) await press(done);
  await waitFor(async () => expect(await find('create-date')).toHaveTextContent(/\d/));

  await open('/inbox');
  const [chat] = await screen.findAllByTestId('conversation');
  if (chat) await press(within(chat).getByRole('button'));
  await press(screen.getByRole('button', { name: 'Record voice message' }));
  await press('voice-recording-cancel');
});
