/*
 * Checks the decisions behind the live host screen: its phase and button, resuming a lost
 * broadcast, the conditions for going live, and the elapsed time.
 */
import {
  formatLiveElapsedLabel,
  resolveGeneralGoLiveReadiness,
  resolveLiveBroadcastEntryState,
} from './goLiveEntry';
import { type LiveHostUiInput, resolveLiveHostUiState } from './hostControl';
import { shouldResumeLiveHostOnForeground } from './hostState';

/**
 * A session that is ready to be live. The cases below spread it and then override single facts, so
 * each row shows what one change does.
 */
const SESSION = { hasActiveSession: true, cameraGranted: true, microphoneGranted: true };
/**
 * Turns on the check of published tracks, which is skipped by default.
 */
const TRACKS = { requirePublishedTracks: true, cameraPublished: true, microphonePublished: true };

// The first two rows differ in the error message: a real one beats the end in progress, while a
// blank one is ignored. The second row also shows that "ending" comes before "ended".
test.each<[LiveHostUiInput, string, string]>([
  [{ ...SESSION, errorMessage: 'Lost', isEnding: true }, 'error', 'Try Again'],
  [{ ...SESSION, errorMessage: ' ', isEnding: true, sessionStatus: 'ended' }, 'ending', 'Ending…'],
  [{ ...SESSION, sessionStatus: 'removed' }, 'idle', 'Start Live'],
  [{ ...SESSION, microphoneGranted: false }, 'permissions_denied', 'Allow access'],
  [{ ...SESSION, ...TRACKS, microphonePublished: false }, 'publishing', 'Publishing…'],
  [{ ...SESSION, ...TRACKS, roomConnected: false }, 'idle', 'Start Live'],
  [{ ...SESSION, ...TRACKS }, 'live', 'End Live'],
])('a live session with %j is in the phase "%s", with the button "%s"', (host, phase, buttonLabel) => {
  expect(resolveLiveHostUiState(host)).toMatchObject({
    phase,
    buttonLabel,
    canShowLiveBadge: phase === 'live',
  });
});

test('a lost broadcast is continued, unless it is ending', () => {
  const lost = { sessionStatus: 'live', connectionState: 'disconnected' } as const;
  // The two hosts differ only in the ending flag, so that flag alone causes the second result.
  expect([lost, { ...lost, isEnding: true }].map(shouldResumeLiveHostOnForeground)).toEqual([true, false]);
});

test('going live needs a city, and a build with live streaming', () => {
  expect(resolveGeneralGoLiveReadiness()).toMatchObject({ canPublish: true });
  expect(resolveGeneralGoLiveReadiness({ hasResolvableCity: false })).toMatchObject({
    blockReason: 'missing_city',
    inlineHint: 'Choose a city to start live.',
  });
  // The provider is ready here, which shows that the flag alone is enough to block the entry.
  expect(resolveLiveBroadcastEntryState({ streamingEnabled: false, providerReady: true })).toMatchObject({
    reasonCode: 'live_streaming_flag_off',
  });
});

test('the time since a broadcast started is shown in minutes and seconds, even after an hour', () => {
  const start = '2026-06-11T18:00:00Z';
  // From 18:00:00 to 19:15:07 is 75 minutes and 7 seconds, so the minutes don't roll over into an
  // hour.
  expect(formatLiveElapsedLabel(start, Date.parse('2026-06-11T19:15:07Z'))).toBe('75:07 live');
  // "soon" can't be read as a time, so the label starts at zero.
  expect(formatLiveElapsedLabel('soon')).toBe('00:00 live');
});
