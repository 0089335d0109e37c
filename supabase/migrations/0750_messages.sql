-- Conversations, with their members, messages and files. Clients can't insert conversations or members; only functions
-- do. A direct conversation can be used until one of the two blocks the other.

create table public.dm_conversations (
  id uuid primary key default gen_random_uuid(),
  kind text not null default 'direct' check (kind in ('direct', 'crew', 'meetup')),
  -- The two members of a direct conversation, lower id first. If one of their accounts is deleted, the conversation is
  -- deleted too, because nobody could open it any more.
  first_member_id uuid references auth.users (id) on delete cascade,
  second_member_id uuid references auth.users (id) on delete cascade,
  group_name text check (char_length(group_name) between 1 and 80),
  meetup_plan_id uuid unique references public.event_room_plans (id) on delete set null,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  -- The next four columns describe the newest message that wasn't deleted.
  last_message_at timestamptz,
  last_message_preview text,
  last_message_type text,
  last_message_sender_id uuid,
  unique (first_member_id, second_member_id),
  constraint dm_conversations_pair check (
    case kind when 'direct' then coalesce(first_member_id < second_member_id, false)
      else num_nonnulls(first_member_id, second_member_id) = 0 end)
);
create index dm_conversations_second_member_idx on public.dm_conversations (second_member_id);

create table public.dm_conversation_participants (
  -- The live feed sends the key of a deleted row to everyone, so the key doesn't contain the member's id.
  id uuid primary key default gen_random_uuid(),
  conversation_id uuid not null references public.dm_conversations (id) on delete cascade,
  user_id uuid not null references auth.users (id) on delete cascade,
  role text not null default 'member' check (role in ('member', 'admin')),
  last_read_at timestamptz,
  -- The time of the newest message, or of joining. Sorts the inbox, and tells the member's devices of changes.
  last_activity_at timestamptz not null default now(),
  joined_at timestamptz not null default now(),
  unique (conversation_id, user_id)
);
create index dm_participants_inbox_idx on public.dm_conversation_participants (user_id, last_activity_at desc);

create table public.dm_messages (
  id uuid primary key default gen_random_uuid(),
  conversation_id uuid not null references public.dm_conversations (id) on delete cascade,
  sender_id uuid not null references auth.users (id) on delete cascade,
  body text not null check (btrim(body) <> '' and char_length(body) <= 1000),
  metadata jsonb not null default '{}' check (jsonb_typeof(metadata) = 'object' and octet_length(metadata::text) <= 10000),
  client_mutation_id text check (char_length(client_mutation_id) <= 100),
  created_at timestamptz not null default clock_timestamp(),
  deleted_at timestamptz,
  -- The version of the file that was sent, set by the server. If the file is replaced later, nobody can read it.
  media_version text,
  message_type text generated always as (coalesce(metadata ->> 'message_type', 'text')) stored
    check (message_type in ('text', 'image', 'video', 'voice', 'event_share', 'pulse_clip_share')),
  media_path text generated always as (
    case when metadata ->> 'message_type' in ('image', 'video', 'voice')
      then coalesce(metadata #>> '{attachment_metadata,media_path}', '') end
  ) stored,
  unique (sender_id, client_mutation_id),
  -- A text message can't have an attachment, because the app would show it as a photo or another type of message.
  constraint dm_messages_plain_text check (
    message_type <> 'text' or not metadata ?| array['attachment_type', 'attachment_id', 'attachment_url', 'attachment_metadata'])
);
create index dm_messages_thread_idx on public.dm_messages (conversation_id, created_at desc, id desc);
create unique index dm_messages_media_idx on public.dm_messages (media_path) where media_path is not null;

-- Members who muted a group. This table is private, so that others don't learn of it.
create table private.muted_groups (
  conversation_id uuid not null references public.dm_conversations (id) on delete cascade,
  user_id uuid not null references auth.users (id) on delete cascade,
  primary key (conversation_id, user_id)
);
create index muted_groups_user_idx on private.muted_groups (user_id);
alter table private.muted_groups enable row level security;

-- Reports -------------------------------------------------------------------------------------

create table public.dm_reports (
  id uuid primary key default gen_random_uuid(),
  -- Null if the conversation has been deleted. A direct conversation is deleted with the account of either member. The
  -- report is only deleted with the reported member's account.
  conversation_id uuid references public.dm_conversations (id) on delete set null,
  reported_user_id uuid references auth.users (id) on delete cascade,
  reporter_id uuid references auth.users (id) on delete set null,
  reason text not null check (btrim(reason) <> '' and char_length(reason) <= 500),
  metadata jsonb not null default '{}' check (octet_length(metadata::text) <= 500),
  status text not null default 'open' check (status in ('open', 'actioned', 'dismissed')),
  created_at timestamptz not null default now()
);
create index dm_reports_conversation_idx on public.dm_reports (conversation_id);
create index dm_reports_reported_idx on public.dm_reports (reported_user_id);
create index dm_reports_reporter_idx on public.dm_reports (reporter_id);

-- Copies of the last messages that the reporter saw, for staff. The senders may delete the originals.
create table private.reported_messages (
  report_id uuid not null references public.dm_reports (id) on delete cascade,
  message_id uuid not null,
  sender_id uuid not null references auth.users (id) on delete cascade,
  body text not null,
  media_path text,
  sent_at timestamptz not null,
  primary key (report_id, message_id)
);
create index reported_messages_sender_idx on private.reported_messages (sender_id);
create index reported_messages_media_idx on private.reported_messages (media_path) where media_path is not null;
alter table private.reported_messages enable row level security;
grant select on private.reported_messages to service_role;

-- Also keeps messages that others have deleted, because the reporter may have read them before. And keeps a hundred,
-- because somebody can add twenty harmless ones within a minute.
create function private.keep_reported_messages() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_message_id text := new.metadata ->> 'message_id';
  v_until timestamptz := (
    select created_at from public.dm_messages
    where id = case when pg_input_is_valid(v_message_id, 'uuid') then v_message_id::uuid end
      and conversation_id = new.conversation_id);
begin
  update public.dm_reports set reported_user_id = (
    select case new.reporter_id when first_member_id then second_member_id else first_member_id end
    from public.dm_conversations where id = new.conversation_id)
  where id = new.id;

  insert into private.reported_messages
  select new.id, id, sender_id, body, media_path, created_at from public.dm_messages
  where conversation_id = new.conversation_id and created_at <= coalesce(v_until, 'infinity')
    and (deleted_at is null or sender_id <> new.reporter_id)
  order by created_at desc limit 100;

  if exists (
    select from public.dm_reports earlier
    where earlier.reporter_id = new.reporter_id and earlier.conversation_id = new.conversation_id
      and earlier.reason = new.reason and earlier.status = 'open' and earlier.id <> new.id
      and (select max(sent_at) from private.reported_messages where report_id = earlier.id)
        is not distinct from (select max(sent_at) from private.reported_messages where report_id = new.id))
  then
    raise exception 'already_reported' using errcode = 'unique_violation';
  end if;
  return null;
end $$;
create trigger keep_messages after insert on public.dm_reports
  for each row execute function private.keep_reported_messages();
create trigger limit_rate before insert on public.dm_reports
  for each row when (private.is_client_write()) execute function private.limit_reports('report_conversation');

-- Access --------------------------------------------------------------------------------------

create function private.is_in_conversation(p_conversation_id uuid, p_role text default null) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.dm_conversation_participants
    where conversation_id = p_conversation_id and user_id = (select auth.uid()) and (p_role is null or role = p_role));
end $$;

create function private.can_use_conversation(p_conversation_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return private.is_in_conversation(p_conversation_id) and not exists (
    select from public.dm_conversations
    where id = p_conversation_id and private.is_blocked(first_member_id, second_member_id));
end $$;

-- Messages ------------------------------------------------------------------------------------

-- Returns the time of a new message, which is later than the times of all messages before. An advisory lock lets one
-- sender in at a time, so that the times match the order in which messages appear. A slow request could hold the lock
-- for seconds, so the other senders wait for half a second at most, and then continue without it.
create function private.next_message_time(p_conversation_id uuid) returns timestamptz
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

-- Refuses forbidden words, and removes addresses that a sender could use to learn who opens the message.
create function private.admit_message() returns trigger
language plpgsql set search_path = '' as $$
declare
  v_details jsonb := new.metadata -> 'attachment_metadata';
  v_file text := '/storage/v1/object/authenticated/message-media/' || (v_details ->> 'media_path');
begin
  -- The body stays as it is, because the app compares the stored message with the one that it sent.
  perform private.check_words(new.body, v_details ->> 'title', v_details ->> 'caption', v_details ->> 'body',
    v_details ->> 'venue', v_details ->> 'city', v_details ->> 'author_name');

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

create function private.stamp_deletion() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.deleted_at := now();
  return new;
end $$;

create function private.refresh_last_message(p_conversation_id uuid) returns void
language sql security definer set search_path = '' as $$
  update public.dm_conversations c
  set (last_message_at, last_message_preview, last_message_type, last_message_sender_id) = (
    select created_at, left(body, 200), message_type, sender_id from public.dm_messages
    where conversation_id = c.id and deleted_at is null order by created_at desc, id desc limit 1)
  where id = p_conversation_id;
$$;

-- Moves the conversation to the top of its members' inboxes.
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

-- Returns null for a default title. The app gives one to every plan without a title, and the plan's chat gets the same
-- name. Each reader's app translates it.
create function private.written_group_name(p_name text) returns text
language sql immutable set search_path = '' as $$
  select case when p_name not in (
    'Pregame', 'Meet at entrance', 'Rideshare', 'Food before', 'Afterparty', 'Group meetup', 'Going alone — link up', 'Plan')
  then p_name end;
$$;

-- Notifies the other members immediately, and not in a background task, because a conversation has at most 50 members.
create function private.deliver_message() returns trigger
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

create function private.withdraw_message() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if exists (select from public.dm_conversations where id = old.conversation_id and last_message_at = old.created_at) then
    perform private.refresh_last_message(old.conversation_id);
  end if;
  return null;
end $$;

-- Tells open conversations to reload. The live feed of rows can't report a deleted message, because its row is hidden from
-- its readers.
create function private.announce_deletion() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform realtime.send('{}', 'changed', 'dm:thread:' || new.conversation_id, true);
  return null;
end $$;

-- Keeps a slower device from moving the read mark back, and a device with a fast clock from moving it into the future.
create function private.advance_read_mark() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.last_read_at := greatest(old.last_read_at, least(new.last_read_at, clock_timestamp()));
  return new;
end $$;

create function private.read_message_notification() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.user_notifications set status = 'read', read_at = now()
  where user_id = new.user_id and metadata ->> 'notification_key' = 'dm_message:' || new.conversation_id
    and status = 'unread';
  return null;
end $$;

create function private.ensure_group_admin() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- Lock the conversation, because two admins may leave at the same time.
  perform from public.dm_conversations where id = old.conversation_id for no key update;
  delete from public.dm_conversations c
  where id = old.conversation_id
    and not exists (select from public.dm_conversation_participants where conversation_id = c.id);
  update public.dm_conversation_participants set role = 'admin'
  where id = (
      select id from public.dm_conversation_participants
      where conversation_id = old.conversation_id order by joined_at, id limit 1)
    and not exists (
      select from public.dm_conversation_participants where conversation_id = old.conversation_id and role = 'admin');
  return null;
end $$;

create trigger admit before insert on public.dm_messages
  for each row when (private.is_client_write()) execute function private.admit_message();
create trigger limit_rate before insert on public.dm_messages
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('dm_message', 1000);
create trigger stamp_deletion before update of deleted_at on public.dm_messages
  for each row when (private.is_client_write()) execute function private.stamp_deletion();
create trigger deliver after insert on public.dm_messages
  for each row execute function private.deliver_message();
create trigger withdraw after delete or update of deleted_at on public.dm_messages
  for each row execute function private.withdraw_message();
create trigger tell_thread after update of deleted_at on public.dm_messages
  for each row execute function private.announce_deletion();
create trigger advance_read_mark before update of last_read_at on public.dm_conversation_participants
  for each row when (private.is_client_write()) execute function private.advance_read_mark();
-- Everybody who has the chat open gets a live message for each read mark. This limit is only for loops.
create trigger limit_rate before update of last_read_at on public.dm_conversation_participants
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('read_chat', 3600);
create trigger read_notification after update of last_read_at on public.dm_conversation_participants
  for each row when (new.last_read_at >= new.last_activity_at) execute function private.read_message_notification();
create trigger keep_led after delete on public.dm_conversation_participants
  for each row when (old.role = 'admin') execute function private.ensure_group_admin();
create trigger set_updated_at before update on public.dm_conversations
  for each row execute function private.set_updated_at();

alter publication supabase_realtime add table public.dm_messages, public.dm_conversation_participants;

-- Files ---------------------------------------------------------------------------------------

-- Photos and videos must be registered for moderation.
create function private.is_own_message_file(p_conversation_id uuid, p_type text, p_path text) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return starts_with(p_path, concat_ws('/', auth.uid(), p_conversation_id, ''))
    and exists (select from storage.objects where bucket_id = 'message-media' and name = p_path)
    and (p_type = 'voice' or exists (
      select from public.media_upload_moderation_events where bucket = 'message-media' and object_path = p_path));
end $$;

-- A path that was already sent or registered can't be used again. Otherwise, the file could be swapped.
create function private.can_add_message_file(p_path text) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return private.can_use_conversation(
      substring(p_path from format('^%s/([0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12})/[0-9A-Za-z-]+\.[0-9a-z]+$', auth.uid()))::uuid)
    and not exists (select from public.dm_messages where media_path = p_path)
    and not exists (
      select from public.media_upload_moderation_events where bucket = 'message-media' and object_path = p_path)
    -- A job deletes unsent files after a day.
    and (
      select count(*) < 100 from private.list_own_files('message-media') unsent
      where created_at > now() - interval '1 day'
        and not exists (select from public.dm_messages where media_path = unsent.name)
        and not exists (select from public.content_comments where media_object_path = unsent.name));
end $$;

update storage.buckets set allowed_mime_types = allowed_mime_types || array[
  'video/mp4', 'video/quicktime', 'video/x-m4v', 'audio/mp4', 'audio/m4a', 'audio/aac', 'audio/wav', 'audio/x-caf']
where id = 'message-media';

create policy "Members upload files to their own conversations" on storage.objects for insert to authenticated
  with check (bucket_id = 'message-media' and private.can_add_message_file(name));
create policy "Message files are visible if their message is" on storage.objects for select to authenticated
  using (
    bucket_id = 'message-media'
    and (
      select coalesce(media_version = objects.version, true) from public.dm_messages
      where media_path = objects.name and deleted_at is null)
  );

-- Row-level security --------------------------------------------------------------------------

alter table public.dm_conversations enable row level security;
alter table public.dm_conversation_participants enable row level security;
alter table public.dm_messages enable row level security;
alter table public.dm_reports enable row level security;

revoke all on public.dm_conversations, public.dm_conversation_participants, public.dm_messages, public.dm_reports
  from anon, authenticated;
grant select on public.dm_conversations, public.dm_conversation_participants, public.dm_messages, public.dm_reports
  to authenticated;
grant update (last_read_at) on public.dm_conversation_participants to authenticated;
grant insert (id, conversation_id, sender_id, body, metadata, client_mutation_id), update (deleted_at)
  on public.dm_messages to authenticated;
grant insert (reporter_id, conversation_id, reason, metadata) on public.dm_reports to authenticated;

create policy "Members read their own conversations" on public.dm_conversations for select to authenticated
  using (private.can_use_conversation(id));
create policy "Members read who is in their own conversations" on public.dm_conversation_participants
  for select to authenticated
  using (user_id = (select auth.uid()) or private.can_use_conversation(conversation_id));
create policy "Members update their own read mark" on public.dm_conversation_participants for update to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));

create policy "Members read messages, and deleted ones only as their sender" on public.dm_messages
  for select to authenticated
  using ((deleted_at is null or sender_id = (select auth.uid())) and private.can_use_conversation(conversation_id));
create policy "Members write in their own conversations" on public.dm_messages for insert to authenticated
  with check (
    sender_id = (select auth.uid())
    and private.can_use_conversation(conversation_id)
    and (media_path is null or private.is_own_message_file(conversation_id, message_type, media_path))
  );
create policy "Members delete their own messages, and can't restore them" on public.dm_messages
  for update to authenticated
  using (sender_id = (select auth.uid()) and deleted_at is null)
  with check (sender_id = (select auth.uid()) and deleted_at is not null);

create policy "Members listen to the channels of their own conversations" on realtime.messages
  for select to authenticated
  using (private.can_use_conversation(private.channel_subject_id('dm:thread')));

create policy "Members read their own reports" on public.dm_reports for select to authenticated
  using (reporter_id = (select auth.uid()));
create policy "Members report their own conversations" on public.dm_reports for insert to authenticated
  with check (reporter_id = (select auth.uid()) and private.is_in_conversation(conversation_id));

-- Shared events, clips and posts --------------------------------------------------------------

-- The event, clip or post that a message shares, as a computed column with the keys of `attachment_metadata`. It is
-- read with the reader's rights. So it is null if the item was deleted, or if the reader may not see it.
create function public.shared_item(p_message public.dm_messages) returns jsonb
language plpgsql stable set search_path = '' as $$
declare
  v_id uuid :=
    case when p_message.message_type in ('event_share', 'pulse_clip_share') then p_message.metadata ->> 'attachment_id' end;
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

-- Reduces a shared item to its type and id, so that the sender can't make up its name or author.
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
    new.metadata ->> 'attachment_id',
    case v_kind when 'post' then v_details ->> 'post_id' when 'watch_event' then v_details ->> 'event_id' end);
begin
  v_id := case when pg_input_is_valid(v_id, 'uuid') then v_id::uuid end;
  new.metadata := jsonb_strip_nulls(jsonb_build_object(
    'message_type', v_type, 'attachment_type', v_kind, 'attachment_id', v_id, 'client_mutation_id', new.client_mutation_id,
    'attachment_metadata', jsonb_build_object(
      'post_id', case v_kind when 'post' then v_id end,
      'content_kind', case when v_details ->> 'content_kind' in ('story', 'clip') then v_details -> 'content_kind' end)));
  -- Only a shared clip can have a text of the sender's own, as a reply to the clip.
  new.body := case v_kind when 'post' then 'Shared a post' when 'watch_event' then 'Shared an event' else new.body end;
  return new;
end $$;

create trigger point_at_item before insert or update of metadata on public.dm_messages
  for each row when (new.metadata ->> 'message_type' in ('event_share', 'pulse_clip_share'))
  execute function private.point_at_shared_item();

-- The inbox -----------------------------------------------------------------------------------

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
        -- Without `limit 1`, Postgres would read every member's card for each conversation.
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

-- Runs with the caller's rights, so that the preview names a shared event only if the caller may see the event.
create function public.get_my_inbox(p_limit integer default 50)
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

-- Direct conversations ------------------------------------------------------------------------

create function private.find_direct_conversation(p_other_user_id uuid) returns uuid
language sql stable set search_path = '' as $$
  select id from public.dm_conversations
  where first_member_id = least(auth.uid(), p_other_user_id) and second_member_id = greatest(auth.uid(), p_other_user_id);
$$;

-- A caller who was blocked gets the same error as a stranger, so that the block stays secret.
create function private.require_reachable(p_other_user_id uuid) returns void
language plpgsql stable set search_path = '' as $$
begin
  if p_other_user_id is null or p_other_user_id = auth.uid() then
    raise exception 'invalid_recipient' using errcode = '22023';
  elsif exists (select from public.user_blocks where blocker_id = auth.uid() and blocked_id = p_other_user_id) then
    raise exception 'dm_blocked' using errcode = '42501';
  elsif private.is_blocked(auth.uid(), p_other_user_id)
    or (private.find_direct_conversation(p_other_user_id) is null and not private.can_message(p_other_user_id))
  then
    raise exception 'dm_not_allowed' using errcode = '42501';
  end if;
end $$;

create function public.get_or_create_direct_dm_conversation(p_other_user_id uuid) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_id uuid;
begin
  perform private.require_reachable(p_other_user_id);
  v_id := private.find_direct_conversation(p_other_user_id);
  if v_id is null then
    perform private.enforce_rate_limit('start_conversation', 200, interval '1 hour');
    insert into public.dm_conversations (first_member_id, second_member_id)
    values (least(auth.uid(), p_other_user_id), greatest(auth.uid(), p_other_user_id))
    on conflict do nothing;
    -- Read the id again, because the other member may have created the conversation at the same moment.
    v_id := private.find_direct_conversation(p_other_user_id);
    insert into public.dm_conversation_participants (conversation_id, user_id)
    values (v_id, auth.uid()), (v_id, p_other_user_id) on conflict do nothing;
  end if;
  return v_id;
end $$;

