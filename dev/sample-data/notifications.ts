import type { Json } from '@/core/backend/database.generated';
import { MINUTE_MS } from '@/core/time/durations';
import { readString } from '@/core/values/read';

import type { SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { programmeSpan } from './world/eventTimes';
import { cycle, SAMPLE_EVENTS } from './world/sampleWorld';
import { SPECIAL_EVENTS, specialEventId } from './world/specialEvents';

type Sample = {
  key: string;
  type?: string;
  title?: string;
  body?: string;
  metadata?: { [name: string]: Json };
};

const ME = sampleMemberId('maya');

const told = (kind: string, params: { [name: string]: Json }) => ({
  told: kind,
  i18n_title_key: `notices.${kind}.title`,
  i18n_body_key: `notices.${kind}.body`,
  i18n_params: params,
});

export const loadNotifications: SampleStep = async ({ now, sql, upsert }) => {
  const [event, soon] = [cycle(SAMPLE_EVENTS, 0), cycle(SAMPLE_EVENTS, 4)];
  const [live] = await sql<{ id: string }>(
    "select id from pulse_live_sessions where status = 'live' order by started_at desc limit 1",
  );
  const actor = { actor_user_id: sampleMemberId('priya') };
  const aboutEvent = { event_id: event.id, event_title: event.title };
  const own = SPECIAL_EVENTS.showcase.row;
  const aboutOwn = { event_id: specialEventId('showcase'), event_title: own.title };

  const samples: Sample[] = [
    { key: 'event_update', metadata: { ...aboutEvent, ...told('event_time', { target: event.title }) } },
    {
      key: 'match_reminder',
      type: 'match_reminder',
      title: 'Event reminder',
      body: `${soon.title} starts soon`,
      metadata: {
        event_id: soon.id,
        event_title: soon.title,
        event_starts_at: programmeSpan(now, soon).starts_at,
      },
    },
    {
      key: 'comment_reply',
      metadata: { ...actor, ...told('reply', { actor: 'Priya', count: 1, others: 0 }) },
    },
    {
      key: 'rsvp_confirmed',
      type: 'event_rsvp',
      metadata: { ...aboutEvent, ...told('answerGoing', { target: event.title }) },
    },
    {
      key: 'go_live_started',
      title: 'Priya is live now',
      body: 'Soundcheck',
      metadata: { ...actor, live_session_id: live?.id ?? null },
    },
    {
      key: 'go_live_clip_added',
      title: 'Priya added a highlight',
      metadata: { ...actor, live_session_id: live?.id ?? null },
    },
    { key: 'event_approved', type: 'spot_approved', title: 'Event approved', metadata: aboutOwn },
    { key: 'spot_rejected', type: 'spot_rejected', metadata: told('placeRefused', { target: 'Corner Bar' }) },
    {
      key: 'owned_event',
      title: 'Your event is ready',
      body: own.title,
      metadata: { ...aboutOwn, pipeline_type: 'event_created_confirmation' },
    },
    { key: 'badge_earned', title: 'New badges', body: 'You earned First Timer.' },
    { key: 'team_match_soon', title: 'Match starting soon', body: 'A match you follow kicks off soon.' },
    { key: 'major_event_announcement' },
    { key: 'world_cup_started' },
    {
      key: 'app_update',
      title: 'Oravine update is here',
      body: 'Calmer notifications, and faster maps.',
      metadata: {
        release_id: sampleId('release'),
        deep_link: 'oravine://home',
        published_at: now.toISOString(),
      },
    },
    { key: 'product_update', title: 'New in your city', body: 'More places for a late dinner.' },
    { key: 'new_feature', title: 'Plan a meetup', body: 'Open an event’s room to suggest where to meet.' },
  ];

  await upsert(
    'user_notifications',
    samples.map(({ key, type = 'system', title, body, metadata }, index) => ({
      id: sampleId(`notification:${key}`),
      user_id: ME,
      type,
      title: title ?? null,
      body: body ?? null,
      entity_type: metadata?.event_id ? 'event' : null,
      entity_id: readString(metadata?.event_id) ?? null,
      metadata: { ...metadata, notification_key: `${key}:sample` },
      created_at: new Date(now.getTime() - index * 47 * MINUTE_MS).toISOString(),
    })),
    { refresh: ['metadata'] },
  );
  await upsert('notification_devices', [
    {
      id: sampleId('device:maya'),
      user_id: ME,
      expo_push_token: 'ExponentPushToken[maya]',
      platform: 'ios',
    },
  ]);
};
