-- A request may go on reading for seconds after it has written: a message, a read mark, or what was marked as read in the
-- inbox. Nobody else's message waits for that longer than a moment.

-- One sender at a time, so that the times rise in the order in which the messages appear. Whoever has waited for half a
-- second sends without. The conversation itself is locked only once the sender's request has read everything.
create or replace function private.next_message_time(p_conversation_id uuid) returns timestamptz
language plpgsql security definer set search_path = '' set lock_timeout = '500ms' as $$
begin
  begin
    perform pg_advisory_xact_lock(hashtextextended('message:' || p_conversation_id, 0));
  exception when lock_not_available then
    null;
  end;
  return greatest(clock_timestamp(), (
    select last_message_at + interval '1 microsecond' from public.dm_conversations where id = p_conversation_id));
end $$;

-- Brings the conversation to the top of its members' inboxes. Passes over whoever holds on to their place in it.
create function private.raise_conversation(p_conversation_id uuid) returns void
language plpgsql security definer set search_path = '' set lock_timeout = '500ms' as $$
declare
  v_time timestamptz := (select last_message_at from public.dm_conversations where id = p_conversation_id);
begin
  update public.dm_conversation_participants set last_activity_at = v_time
  where conversation_id = p_conversation_id and v_time is not null;
exception when lock_not_available then
  update public.dm_conversation_participants set last_activity_at = v_time
  where id in (
    select id from public.dm_conversation_participants
    where conversation_id = p_conversation_id for no key update skip locked);
end $$;
revoke execute on function private.raise_conversation from anon, authenticated;

-- It logs what it could not tell.
alter function private.notify_member set lock_timeout = '500ms';
