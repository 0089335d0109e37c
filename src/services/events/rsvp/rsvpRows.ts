import type { BackendClient } from '@/core/backend/client';
import type { RsvpIntent } from '@/domain/events/social/rsvp';

export type RsvpKey = { eventId: string; userId: string };
export type RsvpAnswer = RsvpKey & { intent: RsvpIntent; referredByUserId?: string };

const rowOf = ({ eventId, userId }: RsvpKey) => ({ event_id: eventId, user_id: userId });

export const findRsvpRow = (client: BackendClient, key: RsvpKey) =>
  client.from('event_rsvps').select('id,status').match(rowOf(key)).maybeSingle();

/** Each change asks for its row back, as proof. */
export const insertRsvpRow = (client: BackendClient, answer: RsvpAnswer) =>
  client
    .from('event_rsvps')
    .insert({
      ...rowOf(answer),
      status: answer.intent,
      visibility: 'event_only',
      referred_by_user_id: answer.referredByUserId ?? null,
    })
    .select('id,event_id,user_id,status')
    .maybeSingle();

export const updateRsvpRow = (client: BackendClient, id: string, answer: RsvpAnswer) =>
  client
    .from('event_rsvps')
    .update({
      status: answer.intent,
      ...(answer.referredByUserId && { referred_by_user_id: answer.referredByUserId }),
    })
    .match({ id, ...rowOf(answer) })
    .select('id,event_id,user_id,status')
    .maybeSingle();

export const deleteRsvpRow = (client: BackendClient, key: RsvpKey) =>
  client.from('event_rsvps').delete().match(rowOf(key)).select('id,event_id,user_id').maybeSingle();
