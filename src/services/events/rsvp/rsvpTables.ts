import type { PostgrestError } from '@supabase/supabase-js';

import type { BackendClient } from '@/core/backend/client';
import type { UnknownRecord } from '@/core/values/read';
import type { RsvpIntent } from '@/domain/events/social/rsvp';

export type RsvpKey = { eventId: string; userId: string };
export type RsvpAnswer = RsvpKey & { intent: RsvpIntent; referredByUserId?: string };

type Reply<Row> = PromiseLike<{ data: Row | null; error: PostgrestError | null }>;

/** The queries of one RSVP table. Each write asks for its row back, as proof. */
export type RsvpTable = {
  eventColumn: string;
  find: (client: BackendClient, key: RsvpKey) => Reply<{ id: string; status: string }>;
  insert: (client: BackendClient, answer: RsvpAnswer) => Reply<UnknownRecord>;
  update: (client: BackendClient, id: string, answer: RsvpAnswer) => Reply<UnknownRecord>;
  remove: (client: BackendClient, key: RsvpKey) => Reply<UnknownRecord>;
};

/** The answer of record. */
export const RSVP_TABLE: RsvpTable = {
  eventColumn: 'event_id',
  find: (client, { eventId, userId }) =>
    client
      .from('event_rsvps')
      .select('id,status')
      .match({ event_id: eventId, user_id: userId })
      .maybeSingle(),
  insert: (client, { eventId, userId, intent, referredByUserId }) =>
    client
      .from('event_rsvps')
      .insert({
        event_id: eventId,
        user_id: userId,
        status: intent,
        visibility: 'event_only',
        referred_by_user_id: referredByUserId ?? null,
      })
      .select('id,event_id,user_id,status')
      .maybeSingle(),
  update: (client, id, { eventId, userId, intent, referredByUserId }) =>
    client
      .from('event_rsvps')
      .update(
        referredByUserId ? { status: intent, referred_by_user_id: referredByUserId } : { status: intent },
      )
      .match({ id, event_id: eventId, user_id: userId })
      .select('id,event_id,user_id,status')
      .maybeSingle(),
  remove: (client, { eventId, userId }) =>
    client
      .from('event_rsvps')
      .delete()
      .match({ event_id: eventId, user_id: userId })
      .select('id,event_id,user_id')
      .maybeSingle(),
};

/** Its mirror, without visibility or referral. */
export const RSVP_MIRROR_TABLE: RsvpTable = {
  eventColumn: 'watch_event_id',
  find: (client, { eventId, userId }) =>
    client
      .from('watch_event_participations')
      .select('id,status')
      .match({ watch_event_id: eventId, user_id: userId })
      .maybeSingle(),
  insert: (client, { eventId, userId, intent }) =>
    client
      .from('watch_event_participations')
      .insert({ watch_event_id: eventId, user_id: userId, status: intent })
      .select('id,watch_event_id,user_id,status')
      .maybeSingle(),
  update: (client, id, { eventId, userId, intent }) =>
    client
      .from('watch_event_participations')
      .update({ status: intent })
      .match({ id, watch_event_id: eventId, user_id: userId })
      .select('id,watch_event_id,user_id,status')
      .maybeSingle(),
  remove: (client, { eventId, userId }) =>
    client
      .from('watch_event_participations')
      .delete()
      .match({ watch_event_id: eventId, user_id: userId })
      .select('id,watch_event_id,user_id')
      .maybeSingle(),
};
