import { type LiveHostPhase, type LiveHostStep, moveLiveHost } from './hostPhase';

const GO_LIVE = ['ask', 'countDown', 'start', 'connect'] as const;

test.each<[string, readonly LiveHostStep[], LiveHostPhase]>([
  ['a countdown leads to a live', GO_LIVE, 'live'],
  ['a second press starts no second live', [...GO_LIVE, 'ask', 'countDown', 'start', 'connect'], 'live'],
  ['a refusal leaves a countdown alone', ['ask', 'countDown', 'refuse'], 'countdown'],
  ['a host who must sign in first begins again', ['ask', 'countDown', 'cancelCountdown'], 'idle'],
  ['a canceled countdown starts nothing', ['ask', 'countDown', 'cancelCountdown', 'start'], 'idle'],
  ['a failed start leads back to the camera', ['ask', 'countDown', 'start', 'fail'], 'idle'],
  ['a live of an earlier visit that fails to resume, too', ['resume', 'fail'], 'idle'],
  ['a lost live stays on when it fails to connect', [...GO_LIVE, 'resume', 'fail'], 'live'],
  [
    'a late connection revives no live that its host ends',
    [...GO_LIVE, 'resume', 'end', 'connect'],
    'ending',
  ],
  ['nor one that ended on another device', [...GO_LIVE, 'resume', 'finish', 'connect'], 'over'],
  ['an unconfirmed end is tried again', [...GO_LIVE, 'end', 'fail', 'end', 'finish'], 'over'],
  ['a live that is ending is not resumed', [...GO_LIVE, 'end', 'fail', 'resume'], 'unconfirmed'],
  ['an earlier live can be ended at once', ['end', 'finish'], 'over'],
])('%s', (_, steps, phase) => {
  expect(steps.reduce<LiveHostPhase>(moveLiveHost, 'idle')).toBe(phase);
});
