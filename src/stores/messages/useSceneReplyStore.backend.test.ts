import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { buildSceneReply, explainSceneReplyFailure } from '@/domain/messages/sceneReply';
import type { StoryItem } from '@/domain/stories/storyItem';

import { useSceneReplyStore } from './useSceneReplyStore';

const app = setUpApp();

test('if only the message of a story reply was refused, sending the reply again adds no second comment', async () => {
  const author = await app.backend.createMember();
  const [clip] = await app.backend.sql<{ id: string }>(
    `insert into pulse_clips (creator_id, content_kind, media_url, expires_at)
     values ($1, 'story', 'https://example.com/scene.jpg', now() + interval '1 hour') returning id`,
    [author.id],
  );
  const story: StoryItem = {
    id: `clip_${clip?.id}`,
    clipId: clip?.id,
    name: 'Ana',
    avatar: '',
    kind: 'scene',
    isLive: false,
    isOnline: false,
    verified: false,
    hasRealContent: true,
  };
  const member = await app.signInNewMember();
  const { setReplyDraft, sendReply } = useSceneReplyStore.getState();
  const reply = buildSceneReply(story, author.id, ' Where is this? ');

  setReplyDraft(story.id, 'Where is this? ');
  expect(await sendReply(reply)).toMatchObject({
    error: { message: 'scene_reply_dm_unconfirmed_after_comment', recoverable: false },
  });
  expect(useSceneReplyStore.getState().replies[story.id]?.text).toBe('Where is this? ');

  await app.backend
    .service()
    .from('profiles')
    .upsert({ id: author.id, direct_message_audience: 'everyone' })
    .throwOnError();
  device.loseReplies('POST /rest/v1/dm_messages', 2);
  const unheard = await sendReply(reply);
  expect(!unheard.ok && explainSceneReplyFailure(unheard.error)).toMatchObject({
    userMessage: expect.stringContaining('may have worked'),
  });
  const [sent, second] = await Promise.all([sendReply(reply), sendReply(reply)]);
  expect(sent).toMatchObject({
    data: {
      comment: { body: 'Where is this?', userId: member.id },
      message: { type: 'pulse_clip_share', content: { eventId: clip?.id, text: 'Where is this?' } },
    },
  });
  expect(second).toMatchObject({ error: { message: 'scene_reply_in_progress' } });
  expect(useSceneReplyStore.getState().replies).toEqual({});
  const comments = 'select body from content_comments where content_id = $1';
  expect(await app.backend.sql(comments, [clip?.id])).toHaveLength(1);

  await app.backend.sql('delete from pulse_clips where id = $1', [clip?.id]);
  const late = await sendReply({ ...reply, body: 'Still there?' });
  expect(!late.ok && explainSceneReplyFailure(late.error)).toMatchObject({
    userMessage: 'This scene is no longer available.',
  });
});
