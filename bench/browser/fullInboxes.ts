/*
 * Fills the inbox of one member: 1,000 messages in a given conversation, then 200 new friends who
 * each have a chat with the member, then 100 notices. The order matters, because the later
 * statements find the friends by the `friend_` prefix of the usernames that the second one writes.
 * Each statement works on whole sets of rows in the database.
 */
import type { BackendKit, Member } from '@dev/backend/testing/backendKit';

export async function fillInboxes(
  backend: BackendKit,
  member: Member,
  conversationId: string,
): Promise<void> {
  // Every third message comes from the first member and the others from the second. No. 1 is
  // almost two days old and No. 1000 is 16 hours 40 minutes younger, so none lies in the future.
  await backend.sql(
    `insert into dm_messages (conversation_id, sender_id, body, created_at)
     select id, case when n % 3 = 0 then first_member_id else second_member_id end, 'No. ' || n,
       now() - interval '2 days' + n * interval '1 minute'
     from dm_conversations, generate_series(1, 1000) as n where id = $1`,
    [conversationId],
  );
  // If a profile already exists for a new id, the conflict clause renames it, so the prefix holds
  // either way.
  await backend.sql(
    `with people as (
       insert into auth.users (id, email) select id, id || '@example.com' from (
         select gen_random_uuid() as id from generate_series(1, 200)) as ids
       returning id
     ), named as (
       insert into profiles (id, display_name, username, onboarding_completed)
       select id, 'Friend ' || left(id::text, 8), 'friend_' || left(id::text, 8), true from people
       on conflict (id) do update set display_name = excluded.display_name, username = excluded.username
       returning id
     ) select count(*) from named`,
  );
  await backend.sql(
    `insert into user_follows (user_id, subject_type, subject_key)
     select $1::uuid, 'user', id::text from profiles where starts_with(username, 'friend_')`,
    [member.id],
  );
  // The smaller id goes first, whichever side the member is on. `unnest` then turns each chat into
  // two participant rows.
  await backend.sql(
    `with chats as (
       insert into dm_conversations (kind, first_member_id, second_member_id)
       select 'direct', least($1::uuid, id), greatest($1::uuid, id) from profiles where starts_with(username, 'friend_')
       returning id, first_member_id, second_member_id
     )
     insert into dm_conversation_participants (conversation_id, user_id)
     select id, unnest(array[first_member_id, second_member_id]) from chats`,
    [member.id],
  );
  // The filter leaves out the member's own participant rows, so only friends say hello.
  await backend.sql(
    `insert into dm_messages (conversation_id, sender_id, body)
     select conversation_id, user_id, 'Hello' from dm_conversation_participants
     where user_id in (select id from profiles where starts_with(username, 'friend_'))`,
  );
  await backend.sql(
    `insert into user_notifications (user_id, type, title, body, created_at, metadata)
     select $1, 'system', 'Notice ' || n, 'Something has changed', now() - n * interval '1 hour',
       jsonb_build_object('notification_key', 'notice_' || n)
     from generate_series(1, 100) as n`,
    [member.id],
  );
}
