/*
 * Checks the limits of heartbeat freshness and of the heating-up signal, with a fixed clock so
 * that results don't depend on when the tests run.
 */
import { isHeatingUpActivity } from './activitySignals';
import { isHeartbeatFresh } from './liveWindows';

const at = (time: string) => `2026-06-11T${time}Z`;
const nowMs = Date.parse(at('12:00'));

// Both limits are exclusive: a heartbeat exactly 30 minutes old is stale, and so is a session that
// started exactly 5 minutes ago without one.
test.each([
  [{ startedAt: at('11:00'), lastHeartbeatAt: at('11:30:01') }, true],
  [{ startedAt: at('11:00'), lastHeartbeatAt: at('11:30') }, false],
  [{ startedAt: at('11:58'), lastHeartbeatAt: at('11:57') }, false],
  [{ startedAt: at('11:00'), lastHeartbeatAt: at('12:05') }, true],
  [{ startedAt: at('11:55:01') }, true],
  [{ startedAt: at('11:55') }, false],
  [{ startedAt: at('11:59'), lastHeartbeatAt: 'garbled' }, false],
  [{ startedAt: at('12:01') }, false],
])('at 12:00, the heartbeat of a session with %j is fresh: %p', (session, fresh) => {
  expect(isHeartbeatFresh({ ...session, nowMs })).toBe(fresh);
});

// Matching the baseline isn't enough, and neither are two people over a baseline of 0.
test.each([
  [3, 2, true],
  [3, 3, false],
  [2, 0, false],
  [9, null, false],
])('an event with %p recent people and a baseline of %p is heating up: %p', (recent, baseline, expected) => {
  expect(isHeatingUpActivity({ uniqueActorsLast30Min: recent, uniqueActorsBaseline: baseline })).toBe(
    expected,
  );
});
