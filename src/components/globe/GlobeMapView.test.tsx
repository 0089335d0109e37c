import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { mapSettings } from '@config/map';
import { buildCity } from '@dev/testing/fixtures/globe';

import { openInAppBrowser } from '@/platform/links/links';
import type { InlinePageProps } from '@/platform/media/inlinePageTypes';

import { GlobeMapView } from './GlobeMapView';

const mockPage = { call: jest.fn(), send: (_text: string) => {} };

jest.mock('@/platform/links/links', () => ({ openInAppBrowser: jest.fn() }));
jest.mock('@/platform/media/InlinePage', () => ({
  InlinePage({ ref, onMessage }: InlinePageProps) {
    jest.requireActual<typeof import('react')>('react').useImperativeHandle(ref, () => mockPage);
    mockPage.send = onMessage;
    return null;
  },
}));

const miami = buildCity('miami', { name: 'Miami' });
const onSelectCluster = jest.fn();
const globe = (clusters = [miami]) => (
  <GlobeMapView clusters={clusters} locale="en" onSelectCluster={onSelectCluster} />
);
const send = (message: object) => act(() => mockPage.send(JSON.stringify(message)));
const markerUpdates = () => mockPage.call.mock.calls.filter(([name]) => name === '__applyGlobeClusterUpdate');
const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));
const flatMap = () => screen.queryByTestId('globe-two-dimensional-fallback');

beforeEach(() => {
  jest.clearAllMocks();
  jest.useFakeTimers();
  jest.replaceProperty(mapSettings, 'hasMapboxToken', true);
});

test('sends markers when the page is ready, and again only when they change; ignores taps on unknown markers', () => {
  render(globe());
  expect(mockPage.call).not.toHaveBeenCalled();
  send({ type: 'GLOBE_READY' });
  screen.rerender(globe([{ ...miami }]));
  expect(markerUpdates()).toHaveLength(1);
  screen.rerender(globe([miami, buildCity('austin')]));
  expect(mockPage.call).toHaveBeenLastCalledWith(
    '__applyGlobeClusterUpdate',
    expect.stringContaining('austin'),
  );

  act(() => mockPage.send('not json'));
  send({ type: 'CLUSTER_TAPPED', clusterId: 'disc_gone' });
  send({ type: 'CLUSTER_TAPPED', clusterId: miami.id });
  expect(onSelectCluster.mock.calls).toEqual([[miami]]);
});

test('opens a link of the credits outside the page, but only a web address', async () => {
  render(globe());
  for (const url of ['javascript:alert(1)', 'https://www.mapbox.com/about/maps'])
    send({ type: 'LINK_TAPPED', url });
  expect(jest.mocked(openInAppBrowser).mock.calls).toEqual([['https://www.mapbox.com/about/maps']]);
});

test('reloads an unresponsive page once and then shows the flat map, and a retry starts with the globe again', () => {
  render(globe());
  wait(18_000);
  expect(flatMap()).toBeNull();
  wait(18_000);
  fireEvent.press(screen.getByLabelText('Miami, 5 events'));
  expect(onSelectCluster).toHaveBeenCalledWith(miami);

  fireEvent.press(screen.getByTestId('globe-retry-three-d'));
  const tile = 'https://api.mapbox.com/v4/land/9/403/2.vector.pbf?access_token=pk.x';
  for (let missing = 0; missing < 2; missing++)
    send({ type: 'GLOBE_ERROR', message: `Failed to fetch ${tile}` });
  send({ type: 'GLOBE_ERROR', message: 'Failed to initialize WebGL' });
  expect(flatMap()).toBeNull();
  send({ type: 'GLOBE_ERROR', message: 'Failed to initialize WebGL' });
  expect(flatMap()).not.toBeNull();
});

test('without a map token, the flat map explains why there is no globe, and offers no retry', () => {
  jest.replaceProperty(mapSettings, 'hasMapboxToken', false);
  render(globe());
  expect(screen.getByTestId('globe-mapbox-token-missing')).toBeTruthy();
  expect(screen.queryByTestId('globe-retry-three-d')).toBeNull();
});
