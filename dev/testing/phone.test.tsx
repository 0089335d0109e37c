import { format } from 'node:util';

import { fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { router } from 'expo-router';
import { Dimensions, ScrollView } from 'react-native';
import { Commands as webViewCommands } from 'react-native-webview/lib/RNCWebViewNativeComponent';

import { liveSettings } from '@config/live';
import { mapSettings } from '@config/map';
import { sampleEmail, SAMPLE_PASSWORD } from '@dev/sample-data/runner/sampleAccounts';
import { sampleId, sampleMemberId } from '@dev/sample-data/runner/sampleIds';
import { entityId } from '@dev/sample-data/world/sampleWorld';
import { specialEventId } from '@dev/sample-data/world/specialEvents';

import { delay } from '@/core/async/timeout';
import { SECOND_MS } from '@/core/time/durations';

import { setUpApp } from './appBackend';
import { closeKeyboard } from './keyboard';
import {
  find,
  goHome,
  goTo,
  measureApp,
  openApp,
  openKeyboard,
  PHONE,
  press,
  settle,
  write,
} from './phoneApp';
import { findFaults, listen } from './phoneFaults';
import { findBox } from './phoneLayout';

// Each test opens many screens, and the machine may be slow.
jest.setTimeout(600_000);

const { backend, signIn } = setUpApp({ sampleData: true });

/** React's warning about changes that the backend sends by itself, and the app's own tagged warnings. */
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

beforeAll(() => {
  Dimensions.set({ window: PHONE, screen: PHONE });
  liveSettings.livekitUrl = 'wss://media.example';
  mapSettings.hasMapboxToken = true;
});

async function check(place: string) {
  faults.push(...(await findFaults()).map((fault) => `${place} ${fault}`));
}

async function openAsMember(link?: string) {
  await signIn({ email: sampleEmail('maya'), password: SAMPLE_PASSWORD });
  openApp(link);
}

it('lets a member sign in and take part in an event', async () => {
  openApp();
  await press('choose-language-continue-button');
  await press('onboarding-sign-in-button');
  await press('auth-sign-in-email-button');
  await write('auth-email-input', sampleEmail('maya'));
  await write('auth-password-input', SAMPLE_PASSWORD);
  await press('auth-password-submit');

  await find('home-for-you-rail');
  // There is no screen below home, so Android's Back button leaves the app.
  expect(router.canGoBack()).toBe(false);
  const [card] = await screen.findAllByTestId('event-card');
  if (!card) throw new Error('Home shows no event.');
  const [title] = within(card).getAllByRole('button');
  await check('home');
  if (title) await press(title);
  await check('an event');
  await press('event-rsvp-going');
  await find('event-rsvp-cancel');
  await press('event-save');
  await waitFor(async () => expect(await find('event-save')).toBeSelected());

  // The system's share sheet never answers here, which can happen on an iPhone too. The next touch shows the app that
  // the sheet is closed.
  await press('event-share');
  await press('share-native');
  await delay(SECOND_MS);
  await press('share-sheet-close');
  await waitFor(() => expect(screen.queryByTestId('share-sheet')).toBeNull());

  await press('event-open-room');
  await write(await screen.findByLabelText('Message the room'), 'See you by the main stage');
  await press(screen.getByRole('button', { name: 'Send' }));
  await screen.findByText('See you by the main stage');

  goHome();
  await press('push-permission-dismiss');
  await press('home-messages');
  const [chat] = await screen.findAllByTestId('conversation');
  if (chat) await press(within(chat).getByRole('button'));
  await check('a conversation');
  expect(listen().stops.join('\n')).toMatch(/Odessa Gray Live, .*Juniper Ballroom, You, /);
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

it('opens the page of the link that started the app', async () => {
  await openAsMember(`/event/${specialEventId('festival')}`);
  await find('event-open-room');

  // Members have no onboarding screens.
  await goTo('/onboarding/interests');
  await waitFor(() => expect(router.canGoBack()).toBe(false));
  await find('home-for-you-rail');
});

it('renders fewer than 20 rows of home at a time, even below a header that is tall because of enlarged text', async () => {
  const large = { ...PHONE, fontScale: 1.3 };
  Dimensions.set({ window: large, screen: large });
  await openAsMember();
  await find('home-for-you-rail');
  // The list renders its rows in batches, and needs the height of earlier rows for the next batch.
  for (let round = 0; round < 10; round += 1) await measureApp();
  const [rows] = findBox(await measureApp(), 'home-events-feed').children.slice(-1);
  expect(rows?.children.length).toBeLessThan(20);
  Dimensions.set({ window: PHONE, screen: PHONE });
});

it('opens further screens without faults', async () => {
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

  await openAsMember();
  await find('bottom-nav');
  for (const path of paths) {
    await goTo(path);
    await check(path);
    goHome();
  }
});

it('opens the map, the date pickers and the voice recorder, which have their own code on phones', async () => {
  await openAsMember();
  await press('home-view-map');
  await find('city-map');
  await check('the map');

  await goTo('/create/details');
  await check('an event’s details');
  await press('create-date');
  // Android's dialog has already answered by itself.
  const done = screen.queryByRole('button', { name: 'Done' });
  if (done) await press(done);
  await waitFor(async () => expect(await find('create-date')).toHaveTextContent(/\d/));

  await goTo('/inbox');
  await check('the inbox');
  const [chat] = await screen.findAllByTestId('conversation');
  if (chat) await press(within(chat).getByRole('button'));
  await press(screen.getByRole('button', { name: 'Record voice message' }));
  await press('voice-recording-cancel');
});

it('moves the map to the events that a search has found, and clears the search for a shared link', async () => {
  const callPage = jest.spyOn(webViewCommands, 'injectJavaScript').mockReturnValue(undefined);
  const readCalls = (name: string) =>
    callPage.mock.calls
      .map(([, script]) => /window\["(\w+)"\]\(JSON\.parse\((.*)\)\); true;$/.exec(script))
      .flatMap((call) => (call?.[1] === name ? [JSON.parse(JSON.parse(call[2] ?? ''))] : []));

  await openAsMember();
  await press('home-search-toggle');
  await write('home-search-field', 'williamsburg');
  await press('search-view-on-map');
  const nativeEvent = { url: 'https://oravine.invalid', data: JSON.stringify({ type: 'MAP_READY' }) };
  fireEvent(await find('city-map'), 'message', { nativeEvent });
  await settle();

  const [lng, lat] = readCalls('__applyCityMapPayload').at(-1).center;
  expect(Math.hypot(lng + 73.957, lat - 40.714)).toBeLessThan(0.02);
  // The page hides the names of markers that are under the buttons.
  expect(readCalls('__setCovers').at(-1)).toContainEqual(
    expect.objectContaining({ right: PHONE.width - 16 }),
  );

  expect(await find('home-active-search')).toBeOnTheScreen();
  await goTo('/scenes?cityKey=miami');
  await waitFor(() => expect(screen.queryByTestId('home-active-search')).toBeNull());
});

it('keeps search results and the newest messages of a room above the keyboard', async () => {
  await openAsMember();
  await press('home-search-toggle');
  const keyboardTop = await openKeyboard();
  await measureApp();
  const results = findBox(await measureApp(), 'search-results');
  expect(results.height).toBeGreaterThan(100);
  expect(results.y + results.height).toBeLessThanOrEqual(keyboardTop);
  // A drag closes the keyboard. If the app scrolled the taller list then, it would stop the drag.
  const scrollTo = jest.spyOn(ScrollView.prototype, 'scrollTo');
  await closeKeyboard();
  expect(findBox(await measureApp(), 'search-results').height).toBeGreaterThan(results.height);
  expect(scrollTo).not.toHaveBeenCalledWith(expect.objectContaining({ y: expect.any(Number) }));
  await press('search-close');

  const eventId = specialEventId('festival');
  await backend.sql(
    `insert into content_comments (user_id, content_type, content_id, body, created_at)
     select $1, 'event', $2, 'Message ' || number, now() - interval '1 hour' + number * interval '1 second'
     from generate_series(1, 30) number`,
    [sampleMemberId('priya'), eventId],
  );
  await goTo(`/event/${eventId}/comments?tab=chat`);
  await screen.findByText('Message 30');
  const expectNewest = async () => {
    await measureApp();
    const boxes = await measureApp();
    const newest = findBox(boxes, 'comment');
    expect(newest.y + newest.height).toBeLessThanOrEqual(findBox(boxes, 'TextInput').y);
  };
  await expectNewest();
  await openKeyboard();
  await expectNewest();
  await closeKeyboard();
});

it('lets a member confirm a cover photo on a tablet that is held sideways', async () => {
  const tablet = { ...PHONE, width: 1280, height: 800 };
  Dimensions.set({ window: tablet, screen: tablet });
  await openAsMember();
  await find('bottom-nav');
  await goTo('/create/event-canvas');
  await press('event-canvas-cover');
  await press('event-cover-library');
  const { y, height } = findBox(await measureApp(), 'cover-crop-confirm');
  expect(y + height).toBeLessThan(tablet.height);
  Dimensions.set({ window: PHONE, screen: PHONE });
});

it.each(['viewer', 'host'])('shows a broadcast and its chat to its %s', async (role) => {
  const eventId = specialEventId('festival');
  await openAsMember();
  await find('bottom-nav');
  if (role === 'host') {
    await goTo(`/create/camera-composer?initialMode=live&eventId=${eventId}`);
    await press('live-start');
    await find('live-host-live');
  } else {
    const [live] = await backend.sql(
      `insert into pulse_live_sessions (created_by, title, city_key, event_id)
       values ($1, 'By the main stage', 'nyc-new-jersey', $2) returning id`,
      [sampleMemberId('priya'), eventId],
    );
    await goTo(`/pulse/live/${String(live?.id)}`);
    await find('live-event-chat');
  }
  await settle();
  await check(`a live, for its ${role},`);
  const { width, height } = PHONE;
  expect(findBox(await measureApp(), 'RTCVideoView')).toMatchObject({ x: 0, y: 0, width, height });

  const keyboardTop = await openKeyboard();
  await measureApp();
  const field = findBox(await measureApp(), 'TextInput');
  expect(field.y + field.height).toBeLessThanOrEqual(keyboardTop);
  await closeKeyboard();
});
