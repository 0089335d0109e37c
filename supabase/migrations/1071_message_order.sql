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

-- A conversation has at most 50 members, so this is bounded.
create or replace function private.deliver_message() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.refresh_last_message(new.conversation_id);
  perform private.raise_conversation(new.conversation_id);

  perform private.notify_member(
    p.user_id, 'dm_message:' || new.conversation_id, 'system',
    coalesce((
      select coalesce(nullif(btrim(display_name), ''), username) from public.profiles where id = new.sender_id),
      'Someone') || ' sent you a message',
    null, 'conversation', new.conversation_id::text,
    jsonb_build_object('conversation_id', new.conversation_id, 'actor_user_id', new.sender_id)
      -- A group's is told with its name.
      || case c.kind
        when 'direct' then private.told(
          'message', 'messages_enabled', jsonb_build_object('actor', private.name_of(new.sender_id)), false)
        else private.told('groupMessage', 'messages_enabled', jsonb_build_object(
          'actor', private.name_of(new.sender_id), 'target', c.group_name)) || '{"i18n_body_key": null}'
        end)
  from public.dm_conversation_participants p join public.dm_conversations c on c.id = p.conversation_id
  where p.conversation_id = new.conversation_id and p.user_id <> new.sender_id
    and coalesce(p.last_read_at, '-infinity') < new.created_at
    and not exists (
      select from private.muted_groups m where m.conversation_id = p.conversation_id and m.user_id = p.user_id);
  return null;
end $$;
