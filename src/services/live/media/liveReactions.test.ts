import { EventEmitter } from 'node:events';

import { buildLiveStreamReactionPayload, type LiveStreamReaction } from '@/domain/live/reactions';
import type { Room } from '@/platform/live/liveKitTypes';

import { subscribeLiveStreamReactions } from './liveReactions';

test('a viewer who sends thousands of reactions neither freezes the screens of others nor hides their reactions', () => {
  const room = new EventEmitter();
  const draw = jest.fn<void, [LiveStreamReaction[]]>();
  const { unsubscribe } = subscribeLiveStreamReactions(room as unknown as Room, draw);
  const send = (identity: string) => {
    const packet = new TextEncoder().encode(JSON.stringify(buildLiveStreamReactionPayload('🔥', identity)));
    room.emit('dataReceived', packet, { identity });
  };
  for (let count = 0; count < 1000; count++) send('flooder');
  send('fan');
  const names = draw.mock.lastCall?.[0].map(({ displayName }) => displayName);
  expect(names).toContain('fan');
  expect(draw.mock.calls.length).toBeLessThan(20);
  unsubscribe();
});
