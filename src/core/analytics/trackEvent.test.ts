import { analyticsSettings } from '@config/analytics';
import { device } from '@dev/testing/device';

import { trackEventShareChannel } from './shareEvents';
import { trackEvent } from './trackEvent';

analyticsSettings.posthogApiKey = 'phc_test';

beforeEach(() => {
  device.analyticsEvents = [];
});

test('personal data and long texts never leave the device', () => {
  trackEvent('opened', { Email: 'a', event_id: 'e1', note: 'x'.repeat(121), city: null, slug: undefined });
  expect(device.analyticsEvents[0]?.properties).toStrictEqual({
    event_id: 'e1',
    note: '[truncated]',
    city: null,
    event_timestamp: expect.any(String),
  });
});

test.each([
  ['instagram_story', ['event_share_instagram', 'share_destination_selected']],
  ['telegram', ['share_destination_selected']],
])('sharing by %s sends %j', (channel, names) => {
  trackEventShareChannel(channel, { event_id: 'e1' });
  expect(device.analyticsEvents.map((event) => event.name)).toEqual(names);
});

test('without an analytics key, nothing is sent', async () => {
  device.restartApp();
  const keyless = await import('./trackEvent');
  keyless.trackEvent('opened');
  expect(device.analyticsEvents).toEqual([]);
});
