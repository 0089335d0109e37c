import { HOUR_MS, MINUTE_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';
import { storyExpiresAtFromCreatedAt } from '@/domain/stories/storySurface';

import type { SampleContext, SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { SAMPLE_MEMBERS } from './world/cast';
import { programmeSpan } from './world/eventTimes';
import { coverUrl, filmUrls } from './world/pictures';
import { SAMPLE_EVENTS } from './world/sampleWorld';

const MEMBER_CITIES = [...new Set(SAMPLE_MEMBERS.map(({ cityKey }) => cityKey))];
const written = new Set<string>();

export const AUTHORS = SAMPLE_MEMBERS.flatMap(({ handle, cityKey }) => {
  const event = SAMPLE_EVENTS.find(
    ({ index, place, series }) =>
      place.city.cityKey === cityKey &&
      // Start at a different event in each city. Otherwise, the newest clips of all cities would look the same.
      index >= MEMBER_CITIES.indexOf(cityKey) &&
      !written.has(series),
  );
  if (!event) return [];
  written.add(event.series);
  const turn = SAMPLE_MEMBERS.filter((member) => member.cityKey === cityKey).findIndex(
    (member) => member.handle === handle,
  );
  return { handle, turn, event };
});

export type Author = (typeof AUTHORS)[number];

export function contentColumns(
  { now }: SampleContext,
  { handle, event }: Author,
  kind: string,
  ageMs: number,
) {
  return {
    id: sampleId(`${kind}:${handle}`),
    creator_id: sampleMemberId(handle),
    event_id: event.id,
    place_id: event.place.id,
    city_key: event.place.city.cityKey,
    created_at: toIso(now.getTime() - ageMs),
  };
}

async function postRow(context: SampleContext, author: Author) {
  const { turn, event } = author;
  const sinceStart = Math.max(
    0,
    context.now.getTime() - Date.parse(programmeSpan(context.now, event).starts_at),
  );
  return {
    // The post was written before the event.
    ...contentColumns(context, author, 'post', sinceStart + 25 * MINUTE_MS + turn * 3 * HOUR_MS),
    content_text: event.post,
    media_urls: turn % 3 === 1 ? [await coverUrl(context, event.theme, turn + 1)] : [],
    metadata: { category: 'general_post_update', source: 'user_created' },
  };
}

const isHighlight = ({ turn }: Author) => turn % 2 === 0;

const isFilmed = (author: Author) =>
  author === AUTHORS.find((other) => isHighlight(other) && other.event.theme === author.event.theme);

async function clipRow(context: SampleContext, author: Author) {
  const { turn, event } = author;
  const columns = contentColumns(context, author, 'clip', 12 * MINUTE_MS + turn * 47 * MINUTE_MS);
  const film = isFilmed(author) ? await filmUrls(context, event.theme) : undefined;
  const picture = film?.poster ?? (await coverUrl(context, event.theme, turn + 2));
  return {
    ...columns,
    content_kind: isHighlight(author) ? 'clip' : 'story',
    media_url: film?.video ?? picture,
    thumbnail_url: picture,
    caption: event.photo,
    is_highlight: isHighlight(author),
    highlight_score: Number(isHighlight(author)),
    expires_at: storyExpiresAtFromCreatedAt(columns.created_at),
    metadata: { media_type: film ? 'video' : 'image', source: 'user_created', is_live: false },
  };
}

export const loadPulse: SampleStep = async (context) => {
  const posts = await Promise.all(AUTHORS.map((author) => postRow(context, author)));
  const clips = await Promise.all(AUTHORS.map((author) => clipRow(context, author)));
  await context.upsert('pulse_posts', posts);
  await context.upsert('pulse_clips', clips);

  await context.upsert(
    'pulse_activity',
    clips.map((clip) => ({
      id: sampleId(`activity:${clip.id}`),
      actor_user_id: clip.creator_id,
      activity_type: clip.content_kind,
      clip_id: clip.id,
      event_id: clip.event_id,
      place_id: clip.place_id,
      metadata: { clip_id: clip.id },
      created_at: clip.created_at,
    })),
  );

  // All sample RSVPs and check-ins were stored at the same moment. Spread the RSVPs over the last three days, and the
  // check-ins over the last hour.
  await context.sql(
    `update public.pulse_activity set created_at = $1::timestamptz - interval '1 minute'
       * (2 + abs(hashtext(id::text) % case activity_type when 'check_in' then 55 else 4320 end))
     where activity_type in ('rsvp', 'check_in') and actor_user_id = any($2) and event_id = any($3)`,
    [
      context.now,
      SAMPLE_MEMBERS.map(({ handle }) => sampleMemberId(handle)),
      SAMPLE_EVENTS.map(({ id }) => id),
    ],
  );
};
