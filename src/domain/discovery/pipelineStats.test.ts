import { buildEvent } from '@dev/testing/fixtures/events';

import { partitionPastEvents } from './pipelineStats';

test('an event counts as past after its end, not after its start', () => {
  const running = buildEvent({ id: 'running' });
  const ended = buildEvent({ id: 'ended', endTime: '2026-06-11T23:30:00.000Z' });
  expect(partitionPastEvents([ended, running], new Date('2026-06-12T01:00:00.000Z'))).toEqual({
    kept: [running],
    rejected: [ended],
  });
});
