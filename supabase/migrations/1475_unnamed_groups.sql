-- A message in a group that nobody gave a name is told as any other, since each reader's app has words of its own for such
-- a group.

-- What the app calls a plan without a title, and so its chat.
create function private.written_group_name(p_name text) returns text
language sql immutable set search_path = '' as $$
  select case when p_name not in (
    'Pregame', 'Meet at entrance', 'Rideshare', 'Food before', 'Afterparty', 'Group meetup', 'Going alone — link up', 'Plan')
  then p_name end;
$$;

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
      || case when private.written_group_name(c.group_name) is null
        then private.told(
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
