-- A message that shares an event, a clip or a post only points at it. What it is called, who made it and how it looks is
-- read from the item itself, by whoever reads the message. So nobody can put words into its author's mouth, and one that
-- was deleted or is closed to the reader says nothing.

create function private.point_at_shared_item() returns trigger
language plpgsql set search_path = '' as $$
declare
  v_type text := new.metadata ->> 'message_type';
  v_details jsonb := new.metadata -> 'attachment_metadata';
  v_kind text := case
    when v_type = 'pulse_clip_share' then 'pulse_clip'
    when new.metadata ->> 'attachment_type' = 'post' or v_details ->> 'post_id' is not null then 'post'
    else 'watch_event' end;
  v_id text := coalesce(
    new.metadata ->> 'attachment_id', case v_kind when 'post' then v_details ->> 'post_id' when 'watch_event' then v_details ->> 'event_id' end);
begin
  v_id := case when pg_input_is_valid(v_id, 'uuid') then v_id::uuid end;
  new.metadata := jsonb_strip_nulls(jsonb_build_object(
    'message_type', v_type, 'attachment_type', v_kind, 'attachment_id', v_id, 'client_mutation_id', new.client_mutation_id,
    'attachment_metadata', jsonb_build_object(
      'post_id', case v_kind when 'post' then v_id end,
      'content_kind', case when v_details ->> 'content_kind' in ('story', 'clip') then v_details -> 'content_kind' end)));
  -- Only a clip is replied to, and what the sender says then is shown as theirs.
  new.body := case v_kind when 'post' then 'Shared a post' when 'watch_event' then 'Shared an event' else new.body end;
  return new;
end $$;

create trigger point_at_item before insert or update of metadata on public.dm_messages
  for each row when (new.metadata ->> 'message_type' in ('event_share', 'pulse_clip_share'))
  execute function private.point_at_shared_item();

-- A column of the message, whose keys are those of `attachment_metadata`. It runs as the reader, so row rules keep back
-- what they may not see, and it is null then.
create function public.shared_item(p_message public.dm_messages) returns jsonb
language plpgsql stable set search_path = '' as $$
declare
  v_id uuid := case when p_message.message_type in ('event_share', 'pulse_clip_share') then p_message.metadata ->> 'attachment_id' end;
begin
  if v_id is null then
    return null;
  end if;
  case p_message.metadata ->> 'attachment_type'
    when 'pulse_clip' then return (
      select jsonb_strip_nulls(jsonb_build_object(
        'caption', caption, 'content_kind', content_kind, 'media_url', media_url, 'thumbnail_url', thumbnail_url,
        'event_id', event_id))
      from public.pulse_clips where id = v_id and status in ('active', 'under_review'));
    when 'post' then return (
      select jsonb_strip_nulls(jsonb_build_object(
        'title', post.metadata ->> 'title', 'body', post.content_text, 'image_url', post.media_urls[1],
        'author_name', coalesce(author.display_name, author.username), 'author_avatar', author.avatar_url))
      from public.pulse_posts post left join public.get_profile_cards(array[post.creator_id]) author on true
      where post.id = v_id and post.status in ('active', 'under_review'));
    else return (
      select jsonb_strip_nulls(jsonb_build_object(
        'title', title, 'venue', venue_name, 'city', city_name, 'image_url', image_url,
        'starts_at', starts_at, 'timezone', timezone, 'city_key', city_key))
      from public.watch_events where id = v_id and deleted_at is null and status not in ('hidden', 'deleted', 'removed'));
  end case;
end $$;

-- Only files of the conversation have an address of their own.
create or replace function private.admit_message() returns trigger
language plpgsql set search_path = '' as $$
declare
  v_details jsonb := new.metadata -> 'attachment_metadata';
  v_file text := '/storage/v1/object/authenticated/message-media/' || (v_details ->> 'media_path');
begin
  perform private.check_words(concat_ws(' | ', new.body, v_details ->> 'title', v_details ->> 'caption',
    v_details ->> 'body', v_details ->> 'venue', v_details ->> 'city', v_details ->> 'author_name'));

  new.metadata := new.metadata - 'attachment_url';
  if jsonb_typeof(v_details) = 'object' then
    new.metadata := new.metadata || jsonb_strip_nulls(jsonb_build_object(
      'attachment_url', v_file,
      'attachment_metadata', v_details - array['media_url', 'image_url', 'thumbnail_url', 'author_avatar'] || jsonb_build_object(
        'media_url', v_file, 'image_url', case new.metadata ->> 'message_type' when 'image' then v_file end)));
  end if;

  new.media_version := (
    select version from storage.objects where bucket_id = 'message-media' and name = v_details ->> 'media_path');
  new.created_at := private.next_message_time(new.conversation_id);
  return new;
end $$;
drop function private.own_picture_addresses;

-- The inbox ----------------------------------------------------------------------------------

-- Newest first. A direct conversation shows from its first message on, and a group names its first eight others.
create function private.list_my_conversations(p_limit integer)
returns table (
  conversation jsonb, last_read_at timestamptz, unread_count integer, is_muted boolean, member_count integer, others jsonb
)
language sql stable security definer set search_path = '' as $$
  select
    to_jsonb(c) - array['first_member_id', 'second_member_id'], me.last_read_at,
    (
      select count(*)::integer from (
        select from public.dm_messages m
        where m.conversation_id = c.id and m.deleted_at is null and m.sender_id <> me.user_id
          and m.created_at > coalesce(me.last_read_at, '-infinity')
        limit 1000) as unread),
    exists (select from private.muted_groups g where g.conversation_id = c.id and g.user_id = me.user_id),
    (select count(*)::integer from public.dm_conversation_participants p where p.conversation_id = c.id),
    (
      select coalesce(jsonb_agg(to_jsonb(other) order by other.joined_at, other.id), '[]')
      from (
        select p.user_id as id, p.joined_at, p.last_read_at, card.display_name, card.username, card.avatar_url
        from public.dm_conversation_participants p
        -- Without the limit, every member's card would be read for each conversation.
        left join lateral (select * from private.profile_cards where id = p.user_id limit 1) as card on true
        where p.conversation_id = c.id and p.user_id <> me.user_id
        order by p.joined_at, p.user_id limit 8) as other)
  from public.dm_conversation_participants me
  join public.dm_conversations c on c.id = me.conversation_id
  where me.user_id = auth.uid()
    and (c.kind <> 'direct' or c.last_message_at is not null)
    and not private.is_blocked(c.first_member_id, c.second_member_id)
  order by me.last_activity_at desc, c.id
  limit least(greatest(p_limit, 1), 100);
$$;

-- It runs as the caller, and so does the reading of what the event that was shared last is called.
create or replace function public.get_my_inbox(p_limit integer default 50)
returns table (
  conversation jsonb, last_read_at timestamptz, unread_count integer, is_muted boolean, member_count integer, others jsonb
)
language sql stable security invoker set search_path = '' as $$
  select
    entry.conversation || coalesce((
      select jsonb_build_object('last_message_preview', 'Shared an event: ' || (item ->> 'title'))
      from (
        select public.shared_item(m) as item from public.dm_messages m
        where m.conversation_id = (entry.conversation ->> 'id')::uuid and m.deleted_at is null
        order by m.created_at desc, m.id desc limit 1
      ) as latest
      where entry.conversation ->> 'last_message_preview' = 'Shared an event' and item ->> 'title' is not null
    ), '{}'),
    entry.last_read_at, entry.unread_count, entry.is_muted, entry.member_count, entry.others
  from private.list_my_conversations(p_limit) with ordinality as entry
  order by entry.ordinality;
$$;

-- Closed accounts ----------------------------------------------------------------------------

-- No message keeps a copy of what somebody else made.

create or replace function private.part_with_events(p_user_id uuid) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_events uuid[] := array(
    select id from public.watch_events where created_by = p_user_id
    order by coalesce(effective_ends_at > now(), true) desc, starts_at limit 5);
begin
  -- Nobody has seen these.
  delete from public.watch_events where id = any (v_events) and not (is_released or awaits_change_review);

  -- An event without a maker counts as a listing from elsewhere, whose address is open to all. So the exact one goes first.
  delete from public.event_exact_locations where event_id = any (v_events);
  delete from public.event_host_notes where event_id = any (v_events);
  update public.watch_events set image_url = null, source_payload = source_payload - '{mediaUrl,mediaType,coverPosterUrl}'::text[]
  where id = any (v_events)
    and concat_ws(' ', source_payload ->> 'mediaUrl', image_url) ~ private.own_file_pattern(p_user_id);

  update public.watch_events set created_by = null, status = 'cancelled'
  where id = any (v_events) and status not in ('cancelled', 'ended', 'completed', 'archived')
    and coalesce(effective_ends_at > now(), true);
  update public.watch_events set created_by = null where id = any (v_events) and created_by is not null;
  return cardinality(v_events) = 5;
end $$;

create or replace function private.part_with_posts(p_user_id uuid) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_ids uuid[] := array(
    (select id from public.pulse_clips where creator_id = p_user_id limit 50)
    union all
    (select id from public.pulse_posts where creator_id = p_user_id limit 50));
begin
  delete from public.pulse_clips where id = any (v_ids);
  delete from public.pulse_posts where id = any (v_ids);
  return cardinality(v_ids) >= 50;
end $$;

drop function private.forget_shared_content;
drop index public.dm_messages_shared_idx;

-- What was stored before ----------------------------------------------------------------------

-- A clip that was merely shared had its own words for a text.
update public.dm_messages message set body = 'Shared a highlight'
from public.pulse_clips clip
where message_type = 'pulse_clip_share' and clip.id::text = message.metadata ->> 'attachment_id'
  and btrim(message.body) in (btrim(clip.caption), 'Highlight', 'Scene');
update public.dm_messages set metadata = metadata where message_type in ('event_share', 'pulse_clip_share');
select private.refresh_last_message(id) from public.dm_conversations
where last_message_type in ('event_share', 'pulse_clip_share');
