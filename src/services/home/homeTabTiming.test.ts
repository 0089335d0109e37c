import * as timing from './homeTabTiming';

test('a view’s waiting time includes only the time while it is visible, and a slow view is reported once', () => {
  const messages: string[] = [];
  timing.setHomeTabTimingReporter(({ message }) => messages.push(message));

  timing.markHomeTabActivated('events', 0);
  timing.markHomeTabActivated('map', 2000);
  timing.markHomeTabAppActive(false, 3000);
  timing.markHomeTabAppActive(true, 8000);
  timing.markHomeTabContentReady('map', 9500);
  timing.markHomeTabActivated('events', 10_000);
  timing.markHomeTabContentReady('events', 11_500);
  timing.markHomeTabContentReady('events', 20_000);
  timing.markHomeTabActivated('following', 20_000);
  timing.markHomeTabContentReady('following', 30_000, false);

  expect(messages).toEqual(['home_tab_slow_first_content {"view":"events","wait_ms":3500}']);
  expect(timing.isHomeTabContentReady('following')).toBe(true);
});
