import { createDice } from '@dev/artwork/canvas';

import { MINUTE_MS } from '@/core/time/durations';

import type { SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { SAMPLE_MEMBERS } from './world/cast';
import { cycle, SAMPLE_EVENTS } from './world/sampleWorld';

/** Only each city's first events, which are the soonest, have people talking about them. */
const TALKED_ABOUT_COUNT = 14;

const EXCHANGES = [
  [
    'Anyone going solo? I don’t know a soul yet.',
    'Same here! Find me by the entrance, green jacket.',
    'Count me in too.',
  ],
  [
    'How early should we get there?',
    'Twenty minutes is plenty. The line moves fast.',
    'Perfect, grabbing a bite first then.',
  ],
  [
    'Went last time and it was the best thing I did all month.',
    'That settles it. Bringing two friends.',
    'See you all there 🙌',
  ],
  [
    'Is there somewhere to leave a bag?',
    'Yes, there’s a free check just past the door.',
    'Lifesaver, I’m coming straight from work.',
  ],
] as const;

export const loadConversations: SampleStep = async (context) => {
  const talks = SAMPLE_EVENTS.filter(({ index }) => index < TALKED_ABOUT_COUNT)
    .map((event) => ({
      event,
      locals: SAMPLE_MEMBERS.filter(({ cityKey }) => cityKey === event.place.city.cityKey).map(({ handle }) =>
        sampleMemberId(handle),
      ),
    }))
    .filter(({ locals }) => locals.length > 2);
  const commentId = (eventId: string, turn: number) => sampleId(`comment:${eventId}:${turn}`);

  // A turn at a time, since a reply needs the comment that it answers.
  for (const turn of [0, 1, 2] as const) {
    await context.upsert(
      'content_comments',
      talks.map(({ event, locals }) => ({
        id: commentId(event.id, turn),
        user_id: cycle(locals, event.index * 2 + turn + 1),
        content_type: 'event',
        content_id: event.id,
        parent_comment_id: turn === 1 ? commentId(event.id, 0) : null,
        body: cycle(EXCHANGES, event.index)[turn],
        created_at: new Date(
          context.now.getTime() - (200 + event.index * 40 - turn * 55) * MINUTE_MS,
        ).toISOString(),
      })),
      { once: true },
    );
  }

  await context.upsert(
    'content_comment_reactions',
    talks.flatMap(({ event, locals }) =>
      locals.slice(-2).map((user_id) => ({
        comment_id: commentId(event.id, 1),
        user_id,
        reaction: cycle(['🔥', '🙌', '❤️'], event.index),
      })),
    ),
    { key: ['user_id', 'comment_id', 'reaction'], once: true },
  );

  const dice = createDice('likes');
  await context.upsert(
    'content_likes',
    talks.flatMap(({ event, locals }) =>
      locals
        .slice(1)
        .filter(() => dice.chance(0.4))
        .map((user_id) => ({ user_id, content_type: 'event', content_id: event.id })),
    ),
    { key: ['user_id', 'content_type', 'content_id'], once: true },
  );
};
