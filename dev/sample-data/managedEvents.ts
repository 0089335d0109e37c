import type { ArtworkTheme } from '@dev/artwork/drawArtwork';

import type { TablesInsert } from '@/core/backend/database.generated';
import { HOUR_MS, MINUTE_MS } from '@/core/time/durations';

import type { SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { storeEvents } from './runner/storeEvents';
import { localSpan } from './world/eventTimes';
import { coverUrl } from './world/pictures';
import { specialEventId } from './world/specialEvents';

type OwnEvent = {
  title: string;
  about: string;
  theme: ArtworkTheme;
  hours: readonly [start: number, length: number];
  daysAhead?: number;
  row?: Partial<TablesInsert<'watch_events'>>;
};

/** Events with different statuses, for the creator studio. */
const OWN_EVENTS: OwnEvent[] = [
  {
    title: 'Porch Vinyl Swap',
    about: 'Bring three records, leave with three others.',
    theme: 'records',
    hours: [15, 3],
    daysAhead: 9,
    row: { status: 'draft' },
  },
  {
    title: 'Sunrise Stretch on the Pier',
    about: 'Half an hour of stretching, then coffee from a thermos.',
    theme: 'yoga',
    hours: [6.5, 1],
    row: { status: 'pending_review', review_status: 'needs_review', trust_badge: 'pending_review' },
  },
  {
    title: 'Totally Legal Fireworks',
    about: 'My uncle knows a guy.',
    theme: 'festival',
    hours: [21, 1],
    row: { status: 'pending_review', review_status: 'rejected' },
  },
  {
    title: 'Pottery for Two Left Hands',
    about: 'Ten wheels, one patient teacher and no promises. Wear something old.',
    theme: 'gallery',
    hours: [18, 2.5],
    row: { status: 'full', listed_capacity: 10 },
  },
  {
    title: 'Candlelight Strings',
    about: 'A string quartet plays the songs that you cried to at sixteen.',
    theme: 'concert',
    hours: [20, 1.5],
    row: { status: 'sold_out' },
  },
  {
    title: 'Rooftop Film Night',
    about: 'One old film, one new short, and headphones for everyone so that the neighbors can sleep.',
    theme: 'rooftop',
    hours: [20, 2.5],
    daysAhead: 12,
    row: { status: 'postponed' },
  },
  {
    title: 'Kite Day',
    about: 'Build one, fly one, untangle three.',
    theme: 'park',
    hours: [12, 4],
    row: { status: 'cancelled' },
  },
  {
    title: 'Neighborhood Soup Exchange',
    about: 'Eleven pots, eleven kitchens, and everybody went home with a jar.',
    theme: 'food',
    hours: [13, 3],
    daysAhead: -9,
  },
  {
    title: 'Game Night at Maya’s',
    about: 'Cards first, charades later. There will be dumplings.',
    theme: 'boardGames',
    hours: [19, 4],
    daysAhead: 6,
    row: {
      visibility: 'private',
      venue_name: '48 Juniper Street',
      source_payload: {
        location: { venueAddress: '48 Juniper Street, Brooklyn', venueLat: 40.6937, venueLng: -73.9857 },
      },
    },
  },
];

const LIVES = [
  {
    title: 'Second line on Orchard Street',
    hoursAgo: 20,
    clips: ['The tubas arrive', 'Everybody in step', 'One more round the block'],
  },
  { title: 'Live now', hoursAgo: 70, clips: [] },
];

export const loadManagedEvents: SampleStep = async (context) => {
  const { now, upsert } = context;
  const created_by = sampleMemberId('maya');
  const timezone = 'America/New_York';
  await storeEvents(
    context,
    await Promise.all(
      OWN_EVENTS.map(async ({ title, about, theme, hours, daysAhead = 4, row }, index) => ({
        id: sampleId(`managed:${title}`),
        title,
        description: about,
        created_by,
        event_category: 'community',
        city_name: 'New York',
        city_key: 'nyc-new-jersey',
        timezone,
        ...localSpan(now, timezone, daysAhead, hours),
        image_url: await coverUrl(context, theme, index),
        ...row,
      })),
    ),
  );
  await upsert(
    'event_host_notes',
    [{ event_id: sampleId('managed:Game Night at Maya’s'), notes: 'The bell is broken, so knock.' }],
    { key: ['event_id'] },
  );
  await upsert(
    'event_hosts',
    [
      {
        event_id: specialEventId('full'),
        user_id: created_by,
        can_manage_guests: true,
        can_send_blasts: true,
      },
    ],
    { key: ['event_id', 'user_id'], once: true },
  );
  await upsert(
    'pulse_live_sessions',
    LIVES.map(({ title, hoursAgo }) => {
      const startedMs = now.getTime() - hoursAgo * HOUR_MS;
      return {
        title,
        id: sampleId(`live:${title}`),
        created_by,
        city_key: 'nyc-new-jersey',
        status: 'ended',
        started_at: new Date(startedMs).toISOString(),
        ended_at: new Date(startedMs + 25 * MINUTE_MS).toISOString(),
      };
    }),
  );
  const clips = LIVES.flatMap(({ title, hoursAgo, clips: captions }) =>
    captions.map((caption, index) => ({ title, caption, index, hoursAgo })),
  );
  await upsert(
    'pulse_clips',
    await Promise.all(
      clips.map(async ({ title, caption, index, hoursAgo }) => {
        const picture = await coverUrl(context, 'concert', index);
        return {
          id: sampleId(`live:${title}:${index}`),
          creator_id: created_by,
          live_session_id: sampleId(`live:${title}`),
          city_key: 'nyc-new-jersey',
          content_kind: 'clip',
          caption,
          media_url: picture,
          thumbnail_url: picture,
          created_at: new Date(now.getTime() - hoursAgo * HOUR_MS + index * MINUTE_MS).toISOString(),
          metadata: { media_type: 'image', source: 'user_created', is_live: false },
        };
      }),
    ),
  );
};
