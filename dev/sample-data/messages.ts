import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

import { drawArtwork } from '@dev/artwork/drawArtwork';
import { FILM_FRAME, FILMS } from '@dev/artwork/films';

import type { TablesInsert } from '@/core/backend/database.generated';
import { MINUTE_MS } from '@/core/time/durations';
import { toZonedIso } from '@/core/time/zones';
import type { DmAttachmentDetails } from '@/domain/messages/messageMetadata';

import type { SampleContext, SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { cycle, SAMPLE_EVENTS } from './world/sampleWorld';

type Line = { from: string; body: string; metadata?: object };

const ME = 'maya';
const LONG_THREAD_LENGTH = 250;
const SMALL_TALK = [
  'Did you see who is playing on Friday?',
  'Already on my list!',
  'Same spot as last time?',
  'Works for me. I’ll bring the others.',
  'Save me a seat, I’m running late.',
  'Always do.',
];

/** Two seconds of a soft tone, as 8-bit sound. */
async function recordTone(): Promise<Uint8Array> {
  const rate = 8000;
  const sound = Buffer.from(
    Array.from({ length: 2 * rate }, (_, at) => 128 + 40 * Math.sin((at * 330 * 2 * Math.PI) / rate)),
  );
  const header = Buffer.alloc(44);
  header.write('RIFF', 0);
  header.writeUInt32LE(36 + sound.length, 4);
  header.write('WAVEfmt ', 8);
  header.writeUInt32LE(16, 16);
  header.writeUInt16LE(1, 20);
  header.writeUInt16LE(1, 22);
  header.writeUInt32LE(rate, 24);
  header.writeUInt32LE(rate, 28);
  header.writeUInt16LE(1, 32);
  header.writeUInt16LE(8, 34);
  header.write('data', 36);
  header.writeUInt32LE(sound.length, 40);
  return Buffer.concat([header, sound]);
}

/** One message of each kind that carries more than text. */
async function describeEveryKind({ upload, sql }: SampleContext, chatId: string): Promise<Line[]> {
  const from = 'priya';
  const folder = `${sampleMemberId(from)}/${chatId}`;
  const store = async (name: string, draw: () => Promise<Uint8Array>, mimeType: string) => {
    const url = await upload('message-media', `${folder}/${name}`, draw, mimeType);
    return { media_path: `${folder}/${name}`, media_url: url, mime_type: mimeType };
  };
  const attach = (type: string, attachment_metadata: DmAttachmentDetails) => ({
    message_type: type,
    attachment_type: type,
    attachment_metadata,
  });
  const photo = await store('photo.jpg', () => drawArtwork({ ...FILMS.city, ...FILM_FRAME }), 'image/jpeg');
  const voice = await store('voice.wav', recordTone, 'audio/wav');
  const video = await store(
    'video.mp4',
    () => readFile(join(__dirname, 'videos', 'concert.mp4')),
    'video/mp4',
  );
  const event = cycle(SAMPLE_EVENTS, 0);
  const [stored] = await sql<{ starts_at: Date }>('select starts_at from public.watch_events where id = $1', [
    event.id,
  ]);

  return [
    { from, body: 'Photo', metadata: attach('image', { ...photo, ...FILM_FRAME }) },
    { from, body: 'Voice message', metadata: attach('voice', { ...voice, duration_ms: 2000 }) },
    { from, body: '📹 Video', metadata: attach('video', { ...video, ...FILM_FRAME }) },
    {
      from: ME,
      body: 'Shared a highlight',
      metadata: {
        message_type: 'pulse_clip_share',
        attachment_type: 'pulse_clip',
        attachment_id: sampleId('capture:published:jonah'),
        attachment_metadata: { content_kind: 'story', cta: 'View Scene' },
      },
    },
    {
      from: ME,
      body: `Shared an event: ${event.title}`,
      metadata: {
        message_type: 'event_share',
        attachment_type: 'watch_event',
        attachment_id: event.id,
        attachment_metadata: {
          title: event.title,
          venue: event.place.name,
          starts_at: stored && toZonedIso(stored.starts_at, event.place.city.timeZone),
          event_id: event.id,
          cta: 'View Event',
        },
      },
    },
    { from, body: 'Yes! Meet you at the door.' },
  ];
}

async function loadChat(
  { upsert, now }: SampleContext,
  conversation: TablesInsert<'dm_conversations'> & { id: string },
  members: string[],
  lines: Line[],
  { minutesAgo, unread }: { minutesAgo: number; unread: number },
): Promise<void> {
  const timeOf = (index: number) =>
    new Date(now.getTime() - (minutesAgo + (lines.length - index) * 3) * MINUTE_MS).toISOString();
  await upsert('dm_conversations', [conversation]);
  await upsert(
    'dm_conversation_participants',
    members.map((handle, index) => ({
      id: sampleId(`member:${conversation.id}:${handle}`),
      conversation_id: conversation.id,
      user_id: sampleMemberId(handle),
      role: conversation.kind && index === 0 ? 'admin' : 'member',
      last_read_at: handle === ME ? timeOf(lines.length - unread - 1) : now.toISOString(),
    })),
  );
  await upsert(
    'dm_messages',
    lines.map(({ from, body, metadata = {} }, index) => ({
      id: sampleId(`message:${conversation.id}:${index}`),
      conversation_id: conversation.id,
      sender_id: sampleMemberId(from),
      body,
      metadata: { ...metadata },
      created_at: timeOf(index),
    })),
  );
}

const chatWith = (handle: string) => {
  const [first_member_id, second_member_id] = [ME, handle].map(sampleMemberId).sort();
  return { id: sampleId(`chat:${ME}:${handle}`), first_member_id, second_member_id };
};

/** Maya's inbox: friends, a request, a long thread, a crew, an invitation and someone who asks to join her plan. */
export const loadMessages: SampleStep = async (context) => {
  const friend = chatWith('priya');
  // Only once, so that what a person left or deleted stays that way.
  if ((await context.sql('select from public.dm_conversations where id = $1', [friend.id])).length > 0)
    return;

  await loadChat(context, friend, [ME, 'priya'], await describeEveryKind(context, friend.id), {
    minutesAgo: 12,
    unread: 1,
  });
  // What a member sends is given these pictures by the database.
  await context.sql(
    `update public.dm_messages message
     set metadata = jsonb_set(metadata, '{attachment_metadata,image_url}', to_jsonb(shared.picture))
     from (
       select id, image_url as picture from public.watch_events
       union all select id, thumbnail_url from public.pulse_clips) shared
     where message.conversation_id = $1 and message.metadata ->> 'attachment_id' = shared.id::text
       and shared.picture is not null`,
    [friend.id],
  );
  const longTalk = Array.from({ length: LONG_THREAD_LENGTH }, (_, index) => ({
    from: index % 2 === 0 ? 'omar' : ME,
    body: `${cycle(SMALL_TALK, index)} (${index + 1})`,
  }));
  await loadChat(context, chatWith('omar'), [ME, 'omar'], longTalk, { minutesAgo: 300, unread: 0 });
  await loadChat(
    context,
    chatWith('jonah'),
    [ME, 'jonah'],
    [{ from: 'jonah', body: 'Hey, are you the one with the spare ticket?' }],
    { minutesAgo: 45, unread: 1 },
  );

  const crew = { id: sampleId('crew:night-owls'), kind: 'crew', group_name: 'Night owls' };
  const plans = [
    { from: 'imani', body: 'Who is in for Saturday?' },
    { from: 'lucas', body: 'Me, always.' },
  ];
  await loadChat(context, crew, [ME, 'imani', 'lucas'], plans, { minutesAgo: 90, unread: 0 });
  const otherCrew = { id: sampleId('crew:sunday-football'), kind: 'crew', group_name: 'Sunday football' };
  await loadChat(context, otherCrew, ['tess', 'andre'], [{ from: 'tess', body: 'Kick-off at ten.' }], {
    minutesAgo: 200,
    unread: 0,
  });
  await context.sql(
    'insert into private.crew_invites (conversation_id, invitee_id, invited_by) values ($1, $2, $3)',
    [otherCrew.id, sampleMemberId(ME), sampleMemberId('tess')],
  );

  const planId = sampleId('plan:with-request');
  await context.upsert('event_room_plans', [
    {
      id: planId,
      event_id: cycle(SAMPLE_EVENTS, 0).id,
      user_id: sampleMemberId(ME),
      plan_type: 'going_alone_link',
      title: 'Going alone, who else?',
      max_group_size: 5,
    },
  ]);
  await context.upsert('dm_meetup_join_requests', [
    { id: sampleId('join:wren'), plan_id: planId, requester_id: sampleMemberId('wren') },
  ]);
};
