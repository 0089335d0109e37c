import { buildPulseCard } from '@dev/testing/fixtures/pulse';

import type { PulseScore } from '../pulseScore';
import { resolvePulseScoreForEvent } from './cardPulseScore';

const BACKEND_ID = '7d444840-9dc0-41d1-b245-5ffdce74fad2';
const RATED: PulseScore = { value: 12, trend: 'flat', source: 'canonical', tier: 'quiet' };
const GUESSED: PulseScore = { value: 90, trend: 'up', source: 'estimate' };

test.each([
  ['keeps its own score and tier', RATED, undefined, RATED],
  ['drops its tier for a newer score', RATED, 70, { value: 70, trend: 'up', source: 'canonical' }],
  ['never shows a guess', GUESSED, undefined, { value: 0, trend: 'flat', source: 'unavailable' }],
])('a backend event %s', (_rule, pulseScore, override, score) => {
  expect(resolvePulseScoreForEvent(buildPulseCard(BACKEND_ID, { pulseScore }), override)).toEqual(score);
});
