/*
 * Writes sample comment threads, reactions and likes for the events in TALKED_ABOUT. An event's
 * talk is a list of threads, and the first text of a thread opens it while the others answer it.
 * Rows point to each other through ids that commentId derives from the event and the positions, so
 * nothing is read back from the database. Comments go in before the reactions that refer to them.
 */
import { createDice } from '@dev/artwork/canvas';

import { MINUTE_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';

import type { SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { programmeSpan } from './world/eventTimes';
import { cycle, type SampleEvent } from './world/sampleWorld';
import { localsOf, TALKED_ABOUT } from './world/talkedAbout';

const commentId = (event: SampleEvent, thread: number, turn: number) =>
  sampleId(`comment:${event.id}:${thread}:${turn}`);

function listComments(event: SampleEvent, now: Date) {
  const dice = createDice(`talk:${event.id}`);
  const locals = localsOf(event).map(({ handle }) => sampleMemberId(handle));
  const lines = event.talk.flatMap((turns, thread) => turns.map((body, turn) => ({ body, thread, turn })));

  // The talk ends now or when the event starts, whichever is earlier. Steps of 31 minutes, less a
  // roll from 3 to 27, keep the order: of two comments, the first lands 35 to 59 minutes before
  // the end and the second 4 to 28.
  const end = Math.min(now.getTime(), Date.parse(programmeSpan(now, event).starts_at));
  return lines.map(({ body, thread, turn }, index) => ({
    id: commentId(event, thread, turn),
    // The author of the first comment and one other member take turns.
    user_id: cycle(locals, event.index + thread * 2 + (turn % 2)),
    content_type: 'event',
    content_id: event.id,
    parent_comment_id: turn > 0 ? commentId(event, thread, 0) : null,
    body,
    created_at: toIso(end - ((lines.length - index) * 31 - dice.count(3, 27)) * MINUTE_MS),
  }));
}

export const loadConversations: SampleStep = async ({ upsert, now }) => {
  const comments = TALKED_ABOUT.flatMap((event) => listComments(event, now));
  // Store the comments first, because a reply needs the comment that it answers.
  for (const isReply of [false, true])
    await upsert(
      'content_comments',
      comments.filter(({ parent_comment_id }) => (parent_comment_id !== null) === isReply),
      { once: true },
    );

  // These rows point to the first answer in the first thread, so each event needs an opening
  // thread of at least two texts.
  await upsert(
    'content_comment_reactions',
    TALKED_ABOUT.flatMap((event) =>
      localsOf(event)
        .slice(-2)
        .map(({ handle }) => ({
          comment_id: commentId(event, 0, 1),
          user_id: sampleMemberId(handle),
          reaction: cycle(['🔥', '🙌', '❤️'], event.index),
        })),
    ),
    { key: ['user_id', 'comment_id', 'reaction'], once: true },
  );

  // One dice serves all events, so adding an event or a local shifts the rolls after it.
  const dice = createDice('likes');
  await upsert(
    'content_likes',
    TALKED_ABOUT.flatMap((event) =>
      localsOf(event)
        .slice(1)
        .filter(() => dice.chance(0.4))
        .map(({ handle }) => ({
          user_id: sampleMemberId(handle),
          content_type: 'event',
          content_id: event.id,
        })),
    ),
    { key: ['user_id', 'content_type', 'content_id'], once: true },
  );
};
