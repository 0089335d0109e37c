import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

import { drawArtwork } from '@dev/artwork/drawArtwork';
import { FILM_FRAME, FILMS } from '@dev/artwork/films';

import type { TablesInsert } from '@/core/backend/database.generated';
import { MINUTE_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';
import type { DmAttachmentDetails } from '@/domain/messages/messageMetadata';

import { roomPlanId } from './roomPlans';
import type { SampleContext, SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { CREW_CHAT, FOOTBALL_CHAT, OMAR_CHAT, PRIYA_LINES } from './world/chats';
import { localSpan } from './world/eventTimes';
import { cycle, SAMPLE_EVENTS } from './world/sampleWorld';

type Line = { from: string; body: string; metadata?: object; daysAgo?: number };

const ME = 'maya';

/** The last day of the script was `lastDay` days ago. */
function readScript(script: string, lastDay = 0): Line[] {
  const days = script.trim().split('\n\n');
  return days.flatMap((day, index) =>
    day.split('\n').map((line) => {
      const [from = '', ...body] = line.split(': ');
      return { from, body: body.join(': '), daysAgo: lastDay + (days.length - 1 - index) * 3 };
    }),
  );
}

/** Two seconds of a soft tone, as 8-bit audio. */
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

async function describeEveryKind({ upload }: SampleContext, chatId: string): Promise<Line[]> {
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

  return [
    { from, body: PRIYA_LINES.photo },
    { from, body: 'Photo', metadata: attach('image', { ...photo, ...FILM_FRAME }) },
    { from, body: PRIYA_LINES.voice },
    { from, body: 'Voice message', metadata: attach('voice', { ...voice, duration_ms: 2000 }) },
    { from, body: PRIYA_LINES.video },
    { from, body: '📹 Video', metadata: attach('video', { ...video, ...FILM_FRAME }) },
    { from: ME, body: PRIYA_LINES.highlight },
    {
      from: ME,
      body: 'Shared a highlight',
      metadata: {
        message_type: 'pulse_clip_share',
        attachment_type: 'pulse_clip',
        attachment_id: sampleId('capture:published:jonah'),
        attachment_metadata: { content_kind: 'story' },
      },
    },
    { from: ME, body: PRIYA_LINES.event },
    {
      from: ME,
      body: 'Shared an event',
      metadata: {
        message_type: 'event_share',
        attachment_type: 'watch_event',
        attachment_id: event.id,
      },
    },
    { from, body: PRIYA_LINES.answer },
  ];
}

async function loadChat(
  { upsert, now }: SampleContext,
  conversation: TablesInsert<'dm_conversations'> & { id: string },
  members: string[],
  lines: Line[],
  { minutesAgo = 0, unread = 0 }: { minutesAgo?: number; unread?: number } = {},
): Promise<void> {
  const timeOf = (index: number) => {
    const daysAgo = lines[index]?.daysAgo ?? 0;
    if (daysAgo === 0) return toIso(now.getTime() - (minutesAgo + (lines.length - index) * 3) * MINUTE_MS);
    const { starts_at } = localSpan(now, 'America/New_York', -daysAgo, [9 + ((daysAgo * 5) % 9), 0]);
    return toIso(Date.parse(starts_at) + index * 2 * MINUTE_MS);
  };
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

export const loadMessages: SampleStep = async (context) => {
  const friend = chatWith('priya');
  // Load this only once, so that chats which a person has left or deleted don't return.
  if ((await context.sql('select from public.dm_conversations where id = $1', [friend.id])).length > 0)
    return;

  await loadChat(context, friend, [ME, 'priya'], await describeEveryKind(context, friend.id), {
    minutesAgo: 12,
    unread: 1,
  });
  await loadChat(context, chatWith('omar'), [ME, 'omar'], readScript(OMAR_CHAT, 1));
  const event = cycle(SAMPLE_EVENTS, 0);
  await loadChat(
    context,
    chatWith('jonah'),
    [ME, 'jonah'],
    [{ from: 'jonah', body: `Hey! Is your spare ticket for ${event.artist} still free? I promise to sing` }],
    { minutesAgo: 15, unread: 1 },
  );

  const crew = { id: sampleId('crew:night-owls'), kind: 'crew', group_name: 'Night owls' };
  await loadChat(context, crew, [ME, 'imani', 'lucas'], readScript(CREW_CHAT), { minutesAgo: 90 });
  const otherCrew = { id: sampleId('crew:sunday-football'), kind: 'crew', group_name: 'Sunday football' };
  await loadChat(context, otherCrew, ['tess', 'andre'], readScript(FOOTBALL_CHAT, 1));
  await context.sql(
    'insert into private.crew_invites (conversation_id, invitee_id, invited_by) values ($1, $2, $3)',
    [otherCrew.id, sampleMemberId(ME), sampleMemberId('tess')],
  );

  await context.upsert('dm_meetup_join_requests', [
    { id: sampleId('join:wren'), plan_id: roomPlanId(event), requester_id: sampleMemberId('wren') },
  ]);
};
