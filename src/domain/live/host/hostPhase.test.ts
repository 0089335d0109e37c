/*
 * Runs sequences of steps through the host's phase table and checks where each one ends. Many
 * cases put a step where it doesn't belong, to show that late or repeated steps are ignored.
 */
import { type LiveHostPhase, type LiveHostStep, moveLiveHost } from './hostPhase';

/**
 * Leads from "idle" through "asking", "countdown" and "starting" to "live".
 */
const GO_LIVE = ['ask', 'countDown', 'start', 'connect'] as const;

// For the late connection after an end, the phases go from "live" to "reconnecting" to "ending".
// "connect" has no entry for "ending", so the phase stays there. In the same way, a second round
// of the starting steps finds no entry for "live".
test.each<[string, readonly LiveHostStep[], LiveHostPhase]>([
  ['a broadcast starts after the countdown', GO_LIVE, 'live'],
  [
    'pressing again doesn’t start a second broadcast',
    [...GO_LIVE, 'ask', 'countDown', 'start', 'connect'],
    'live',
  ],
  ['a refusal doesn’t stop a running countdown', ['ask', 'countDown', 'refuse'], 'countdown'],
  ['the countdown ends if the host has to sign in', ['ask', 'countDown', 'cancelCountdown'], 'idle'],
  ['nothing starts after a cancelled countdown', ['ask', 'countDown', 'cancelCountdown', 'start'], 'idle'],
  ['the camera returns after a failed start', ['ask', 'countDown', 'start', 'fail'], 'idle'],
  ['the camera returns if an earlier broadcast can’t be resumed', ['resume', 'fail'], 'idle'],
  ['an interrupted broadcast continues even if reconnecting fails', [...GO_LIVE, 'resume', 'fail'], 'live'],
  [
    'a late connection doesn’t resume a broadcast that the host is ending',
    [...GO_LIVE, 'resume', 'end', 'connect'],
    'ending',
  ],
  [
    'a late connection doesn’t resume a broadcast that ended on another device',
    [...GO_LIVE, 'resume', 'finish', 'connect'],
    'over',
  ],
  ['a failed reconnection doesn’t interrupt the end', [...GO_LIVE, 'resume', 'end', 'fail'], 'ending'],
  ['an unconfirmed end can be retried', [...GO_LIVE, 'end', 'failToEnd', 'end', 'finish'], 'over'],
  ['a broadcast that is ending isn’t resumed', [...GO_LIVE, 'end', 'failToEnd', 'resume'], 'unconfirmed'],
  ['an earlier broadcast can be ended without resuming it', ['end', 'finish'], 'over'],
])('%s', (_, steps, phase) => {
  // The phase is the accumulator, so each step starts from the result of the one before. The index
  // and array that reduce also passes are ignored.
  expect(steps.reduce<LiveHostPhase>(moveLiveHost, 'idle')).toBe(phase);
});
