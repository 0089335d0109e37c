import { buildCityMapWebViewKey, readCameraChange } from './cityPageProtocol';
import { buildMapPageHtml } from './pageHtml';
import { isAllowedMapboxWebViewRequest } from './pageRequests';
import {
  isHardMapboxRenderFailure,
  nextMapReadinessHandshake,
  NOT_READY,
  reopenMapReadinessAfterError,
} from './readiness';

it.each([
  ['', true],
  ['about:blank', true],
  ['blob:null/1', true],
  ['https://oravine.invalid/', true],
  ['https://api.mapbox.com/styles/v1/x', true],
  ['https://a.tiles.mapbox.com/v4', true],
  ['https://account.mapbox.com/', false],
  ['https://www.mapbox.com/about', false],
  ['https://api.mapbox.com/auth/x', false],
  ['https://api.mapbox.com.example.com/', false],
  ['https://example.com/?next=api.mapbox.com', false],
  ['file:///etc/passwd', false],
  ['javascript:alert(1)', false],
  ['intent://scan', false],
])('lets a map page load "%s": %s', (address, isAllowed) => {
  expect(isAllowedMapboxWebViewRequest(address)).toBe(isAllowed);
});

it('escapes a value that would close the script around it', () => {
  const html = buildMapPageHtml({ script: '', css: '' }, { styleUrl: '</script>&\u2028', language: 'en' });
  expect(html).toContain('\\u003c/script\\u003e\\u0026\\u2028');
});

it.each([
  [' webview_load_error ', true],
  ['Unauthorized (401)', true],
  ['Token is missing', true],
  ['feature-state: missing token', false],
  ['Load failed: https://api.mapbox.com unauthorized', false],
  ['', false],
])('treats the error "%s" as a hard failure: %s', (message, isHard) => {
  expect(isHardMapboxRenderFailure(message)).toBe(isHard);
});

it('announces the map at the first signal, then sends the pins, and announces it again after an error', () => {
  const styled = nextMapReadinessHandshake(NOT_READY, 'MAPBOX_STYLE_LOADED');
  const ready = nextMapReadinessHandshake(styled.next, 'MAP_READY');
  const recovered = nextMapReadinessHandshake(reopenMapReadinessAfterError(ready.next), 'MAP_READY');
  expect([styled, ready, recovered]).toMatchObject([
    { announceReady: true, syncPins: false },
    { announceReady: false, syncPins: true },
    { announceReady: true, syncPins: false },
  ]);
});

it('ignores a camera report with a missing value', () => {
  const camera = {
    zoom: 12,
    center: [-74, 40],
    bounds: { north: 41, south: 39, east: -73, west: -75 },
    outline: [[-75, 41]],
  };
  expect(readCameraChange({ ...camera, tilesVisible: true })).toEqual(camera);
  expect(readCameraChange({ ...camera, bounds: { north: 41 } })).toBeNull();
  expect(readCameraChange({ ...camera, outline: [[-75]] })).toBeNull();
});

it('gives each city and each retry its own page key', () => {
  expect(buildCityMapWebViewKey('v', 2, ' St. Louis ')).toBe('mapbox-city-v-st-louis-2');
  expect(buildCityMapWebViewKey('v', 0, '')).toBe('mapbox-city-v-default-0');
});
