import type { BackendClient } from '@/core/backend/client';
import { isUuid } from '@/core/text/uuid';
import type { RsvpIntent } from '@/domain/events/social/rsvp';

export type RsvpKey = { eventId: string; userId: string };
/**
 * `referredByUserId` comes from the link's address and may be invalid, because some sites add a parameter with the same
 * name.
 */
export type RsvpAnswer = RsvpKey & { intent: RsvpIntent; referredByUserId?: string };

const rowOf = ({ eventId, userId }: RsvpKey) => ({ event_id: eventId, user_id: userId });
const referralOf = ({ referredByUserId }: RsvpAnswer) =>
  isUuid(referredByUserId) ? { referred_by_user_id: referredByUserId } : null;

export const findRsvpRow = (client: BackendClient, key: RsvpKey) =>
  client.from('event_rsvps').select('id,status').match(rowOf(key)).maybeSingle();

/** Each write selects its row, to prove that it was stored. */
export const insertRsvpRow = (client: BackendClient, answer: RsvpAnswer) =>
  client
    .from('event_rsvps')
    .insert({
      ...rowOf(answer),
      status: answer.intent,
      visibility: 'event_only',
      ...referralOf(answer),
    })
    .select('id,event_id,user_id,status')
    .maybeSingle();

export const updateRsvpRow = (client: BackendClient, id: string, answer: RsvpAnswer) =>
  client
    .from('event_rsvps')
    .update({ status: answer.intent, ...referralOf(answer) })
    .match({ id, ...rowOf(answer) })
    .select('id,event_id,user_id,status')
    .maybeSingle();

export const deleteRsvpRow = (client: BackendClient, key: RsvpKey) =>
  client.from('event_rsvps').delete().match(rowOf(key)).select('id,event_id,user_id').maybeSingle();
