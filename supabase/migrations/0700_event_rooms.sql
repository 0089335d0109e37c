-- Event rooms: the meetup plans, the time until which each member has read the chat, and access to the live channels.

create table public.event_room_plans (
  id uuid primary key default gen_random_uuid(),
  -- An event or a hospitality listing, so there is no foreign key. The `clear_room` triggers delete the plan.
  event_id uuid not null,
  user_id uuid not null references auth.users (id) on delete cascade,
  plan_type text not null check (plan_type in (
    'pre_game', 'meet_entrance', 'rideshare', 'food_before', 'afterparty', 'group_meetup', 'going_alone_link', 'other')),
  title text not null check (title ~ '[^\s\u00a0\u2007\u202f\ufeff]' and char_length(title) <= 120),
  body text check (char_length(body) <= 500),
  meeting_label text check (char_length(meeting_label) <= 80),
  meeting_at timestamptz,
  max_group_size smallint check (max_group_size between 2 and 50),
  festival_session_id uuid,
  visibility text not null default 'event' check (visibility in ('event', 'followers', 'private')),
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  deleted_at timestamptz
);
create index event_room_plans_event_idx on public.event_room_plans (event_id, created_at desc);
create index event_room_plans_user_idx on public.event_room_plans (user_id);

create table public.event_room_chat_reads (
  event_id uuid not null,
  user_id uuid not null references auth.users (id) on delete cascade,
  last_read_at timestamptz,
  notifications_muted boolean not null default true,
  primary key (event_id, user_id)
);
create index event_room_chat_reads_user_idx on public.event_room_chat_reads (user_id);

create function private.clear_event_room() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.event_room_plans where event_id = old.id;
  delete from public.event_room_chat_reads where event_id = old.id;
  return null;
end $$;

-- Tells the room to reload its plans, because a live feed of rows can't report a removed plan: its row is hidden from
-- the room.
create function private.announce_plan() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if new.visibility <> 'private' then
    perform realtime.send('{}', 'changed', 'event-plans:' || new.event_id, true);
  end if;

  if new.deleted_at is null and new.visibility = 'event' then
    perform private.record_event_activity(new.user_id, new.event_id, 'plan_join');
  elsif not exists (
    select from public.event_room_plans
    where user_id = new.user_id and event_id = new.event_id and visibility = 'event' and deleted_at is null
  ) then
    perform private.withdraw_event_activity(new.user_id, new.event_id, 'plan_join');
  end if;
  return null;
end $$;

-- Tells the room to reload its guests. The message contains no guests, because each reader may see different ones.
-- Changes by jobs are not announced, because each of them affects many guests. The app reloads the list of guests every
-- minute anyway.
create function private.announce_people() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform realtime.send('{}', 'changed', 'event-people:' || coalesce(new.event_id, old.event_id), true);
  return null;
end $$;

create trigger tell_room after insert or delete or update of status, approval_status on public.event_rsvps
  for each row when (auth.uid() is not null) execute function private.announce_people();
create trigger tell_room after insert or update or delete on public.event_checkins
  for each row when (auth.uid() is not null) execute function private.announce_people();
create trigger clear_room after delete on public.watch_events
  for each row execute function private.clear_event_room();
create trigger announce after insert or update of deleted_at on public.event_room_plans
  for each row execute function private.announce_plan();
create trigger limit_rate before insert on public.event_room_plans
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('room_plan', 60);
create trigger admit_texts before insert on public.event_room_plans
  for each row execute function private.admit_texts('title', 'body', 'meeting_label');
create trigger set_updated_at before update on public.event_room_plans
  for each row execute function private.set_updated_at();

-- Row-level security --------------------------------------------------------------------------

alter table public.event_room_plans enable row level security;
alter table public.event_room_chat_reads enable row level security;

revoke all on public.event_room_plans, public.event_room_chat_reads from anon, authenticated;
grant select on public.event_room_plans to anon, authenticated;
grant
  insert (
    id, event_id, user_id, plan_type, title, body, meeting_label, meeting_at, max_group_size, festival_session_id,
    visibility
  ),
  update (deleted_at)
on public.event_room_plans to authenticated;
grant select, insert, update (last_read_at, notifications_muted) on public.event_room_chat_reads to authenticated;

create function private.is_plan_open(p_plan public.event_room_plans) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  return p_plan.deleted_at is null
    and (
      p_plan.visibility = 'event'
      or (p_plan.visibility = 'followers' and private.is_following((select auth.uid()), p_plan.user_id)))
    and not private.is_blocked(p_plan.user_id, (select auth.uid()))
    and private.shares_event(p_plan.event_id, p_plan.user_id);
end $$;

create policy "Plans are visible to the audience that their author chose" on public.event_room_plans
  for select to anon, authenticated
  using (user_id = (select auth.uid()) or private.is_plan_open(event_room_plans));
create policy "Members post plans in their rooms" on public.event_room_plans for insert to authenticated
  with check (user_id = (select auth.uid()) and private.can_access_event(event_id));
create policy "Members delete their own plans, and can't restore them" on public.event_room_plans
  for update to authenticated
  using (user_id = (select auth.uid()) and deleted_at is null)
  with check (user_id = (select auth.uid()) and deleted_at is not null);

create policy "Members manage their own read mark in event chats" on public.event_room_chat_reads
  for all to authenticated
  using (user_id = (select auth.uid()))
  with check (user_id = (select auth.uid()) and private.can_access_event(event_id));

-- Posting plans -------------------------------------------------------------------------------

-- Updates the plan that an earlier attempt stored, so that its chat and join requests are kept.
create function private.rewrite_plan(p_plan public.event_room_plans) returns boolean
language plpgsql security definer set search_path = '' as $$
begin
  update public.event_room_plans set
    plan_type = p_plan.plan_type, title = private.admit_text(p_plan.title), body = private.admit_text(p_plan.body),
    meeting_label = private.admit_text(p_plan.meeting_label),
    meeting_at = p_plan.meeting_at, max_group_size = p_plan.max_group_size, visibility = p_plan.visibility,
    -- This doesn't change the value, but it makes the `announce` trigger run.
    deleted_at = null
  where id = p_plan.id and user_id = auth.uid() and event_id = p_plan.event_id and deleted_at is null
    and private.can_access_event(event_id);
  if found then
    perform realtime.send('{}', 'changed', 'event-plans:' || p_plan.event_id, true);
  end if;
  return found;
end $$;

-- Attempts are numbered, so that the member's latest choice of an audience counts, even if a response gets lost. The
-- plan's id is also the id of the publication.
create function public.post_event_room_plan(p_id uuid, p_attempt bigint, p_plan jsonb) returns public.event_room_plans
language plpgsql set search_path = '' as $$
declare
  v_plan public.event_room_plans := jsonb_populate_record(
    null::public.event_room_plans, p_plan || jsonb_build_object('id', p_id));
begin
  if private.begin_publication(p_id, p_attempt) is null then
    if not private.rewrite_plan(v_plan) then
      insert into public.event_room_plans (
        id, event_id, user_id, plan_type, title, body, meeting_label, meeting_at, max_group_size, festival_session_id,
        visibility)
      values (
        p_id, v_plan.event_id, auth.uid(), v_plan.plan_type, v_plan.title, v_plan.body, v_plan.meeting_label,
        v_plan.meeting_at, v_plan.max_group_size, v_plan.festival_session_id, v_plan.visibility);
    end if;
    perform private.keep_publication(p_id, array[p_id]);
  end if;
  select * into v_plan from public.event_room_plans where id = p_id and user_id = auth.uid();
  return v_plan;
end $$;

-- Live channels -------------------------------------------------------------------------------

create function private.channel_subject_id(p_prefix text) returns uuid
language sql stable set search_path = '' as $$
  select substring(realtime.topic() from '^' || p_prefix || ':([0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12})$')::uuid;
$$;

create policy "Anyone with access to an event can listen to its channels" on realtime.messages
  for select to anon, authenticated
  using (private.can_access_event(private.channel_subject_id('event-(?:room|plans|people)')));
create policy "Members share their presence in rooms that they can enter" on realtime.messages
  for insert to authenticated
  with check (extension = 'presence' and private.can_access_event(private.channel_subject_id('event-room')));

-- Chat state ----------------------------------------------------------------------------------

-- Stops counting at 100, which the app shows as "99+".
create function public.get_event_room_chat_unread_count(p_event_id uuid) returns integer
language sql stable set search_path = '' as $$
  select count(*)::integer from (
    select from public.content_comments
    where content_type = 'event' and content_id = p_event_id and user_id <> auth.uid()
      and created_at > coalesce(
        (select last_read_at from public.event_room_chat_reads where event_id = p_event_id and user_id = auth.uid()),
        '-infinity')
    limit 100) as unread;
$$;

create function public.mark_event_room_chat_read(p_event_id uuid) returns boolean
language sql set search_path = '' as $$
  insert into public.event_room_chat_reads (event_id, user_id, last_read_at) values (p_event_id, auth.uid(), now())
  on conflict (event_id, user_id) do update set last_read_at = excluded.last_read_at
  returning true;
$$;

create function public.set_event_room_chat_notifications_muted(p_event_id uuid, p_muted boolean) returns boolean
language sql set search_path = '' as $$
  insert into public.event_room_chat_reads (event_id, user_id, notifications_muted)
  values (p_event_id, auth.uid(), p_muted)
  on conflict (event_id, user_id) do update set notifications_muted = excluded.notifications_muted
  returning true;
$$;

