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
  theme: ArtworkTheme;
  daysAhead?: number;
  row?: Partial<TablesInsert<'watch_events'>>;
};

/** An event in each state that its host can find it in. */
const OWN_EVENTS: OwnEvent[] = [
  { title: 'Porch Vinyl Swap', theme: 'jazz', daysAhead: 9, row: { status: 'draft' } },
  {
    title: 'Sunrise Stretch on the Pier',
    theme: 'park',
    row: { status: 'pending_review', review_status: 'needs_review', trust_badge: 'pending_review' },
  },
  {
    title: 'Totally Legal Fireworks',
    theme: 'festival',
    row: { status: 'pending_review', review_status: 'rejected' },
  },
  { title: 'Pottery for Two Left Hands', theme: 'gallery', row: { status: 'full', listed_capacity: 10 } },
  { title: 'Candlelight Strings', theme: 'concert', row: { status: 'sold_out' } },
  { title: 'Rooftop Film Night', theme: 'rooftop', daysAhead: 12, row: { status: 'postponed' } },
  { title: 'Kite Day', theme: 'park', row: { status: 'cancelled' } },
  { title: 'Winter Soup Exchange', theme: 'food', daysAhead: -9 },
  {
    title: 'Game Night at Maya’s',
    theme: 'food',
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
    title: 'Second line on Frenchmen',
    hoursAgo: 20,
    clips: ['The tubas arrive', 'Everybody in step', 'One more round the block'],
  },
  { title: 'Live now', hoursAgo: 70, clips: [] },
];

/** What Maya finds in the creator studio, beside the special events of hers. */
export const loadManagedEvents: SampleStep = async (context) => {
  const { now, upsert } = context;
  const created_by = sampleMemberId('maya');
  const timezone = 'America/New_York';
  await storeEvents(
    context,
    await Promise.all(
      OWN_EVENTS.map(async ({ title, theme, daysAhead = 4, row }, index) => ({
        id: sampleId(`managed:${title}`),
        title,
        created_by,
        event_category: 'community',
        city_name: 'New York',
        city_key: 'nyc-new-jersey',
        timezone,
        ...localSpan(now, timezone, daysAhead, [19, 3]),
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
