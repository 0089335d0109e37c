-- Audio rooms, in which the people of an event talk. The sound of each room goes through a room at the media server.
-- When a member leaves or a room closes, the row is only marked and not deleted, because the live feed reports only the
-- id of a deleted row.

create table public.pulse_audio_rooms (
  id uuid primary key default gen_random_uuid(),
  event_id uuid not null references public.watch_events (id) on delete cascade,
  host_id uuid not null references auth.users (id) on delete cascade,
  title text not null check (title ~ '[^\s\u00a0\u2007\u202f\ufeff]' and char_length(title) <= 80),
  max_speakers smallint not null default 8 check (max_speakers between 1 and 50),
  status text not null default 'open' check (status in ('open', 'closed')),
  created_at timestamptz not null default now(),
  closed_at timestamptz,
  is_announced boolean not null default false
);
create index pulse_audio_rooms_event_idx on public.pulse_audio_rooms (event_id, created_at desc);
create index pulse_audio_rooms_host_idx on public.pulse_audio_rooms (host_id);
create index pulse_audio_rooms_open_idx on public.pulse_audio_rooms (id) where status = 'open';
create index pulse_audio_rooms_closed_idx on public.pulse_audio_rooms (closed_at);

create table public.pulse_audio_room_participants (
  -- The live feed sends the key of a deleted row to everyone, so the key doesn't contain the member's id.
  id uuid primary key default gen_random_uuid(),
  room_id uuid not null references public.pulse_audio_rooms (id) on delete cascade,
  user_id uuid not null references auth.users (id) on delete cascade,
  role text not null default 'listener' check (role in ('host', 'speaker', 'listener')),
  muted boolean not null default false,
  hand_raised_at timestamptz,
  joined_at timestamptz not null default now(),
  left_at timestamptz,
  -- The host removed the member, who can't come back.
  is_removed boolean not null default false,
  -- When the media server first reported the member as missing. Null while they are connected.
  missing_since timestamptz,
  unique (room_id, user_id)
);
create index pulse_audio_room_participants_user_idx on public.pulse_audio_room_participants (user_id);

-- Row-level security --------------------------------------------------------------------------

create function private.can_enter_audio_room(p_event_id uuid, p_host_id uuid) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  return not private.is_blocked(p_host_id, (select auth.uid())) and private.shares_event(p_event_id, p_host_id);
end $$;

create function private.is_in_audio_room(p_room_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.pulse_audio_room_participants s join public.pulse_audio_rooms r on r.id = s.room_id
    where s.room_id = p_room_id and s.user_id = (select auth.uid()) and s.left_at is null
      and private.can_enter_audio_room(r.event_id, r.host_id));
end $$;

alter table public.pulse_audio_rooms enable row level security;
alter table public.pulse_audio_room_participants enable row level security;
revoke all on public.pulse_audio_rooms, public.pulse_audio_room_participants from anon, authenticated;
grant select on public.pulse_audio_rooms to anon, authenticated;
grant select on public.pulse_audio_room_participants to authenticated;

create policy "Audio rooms are visible to those who may enter them" on public.pulse_audio_rooms
  for select to anon, authenticated
  using (private.can_enter_audio_room(event_id, host_id));
create policy "Participants of an audio room see each other" on public.pulse_audio_room_participants
  for select to authenticated
  using (user_id = (select auth.uid()) or private.is_in_audio_room(room_id));

alter publication supabase_realtime add table public.pulse_audio_rooms, public.pulse_audio_room_participants;

-- Joining and taking part ---------------------------------------------------------------------

-- If the response gets lost, a retry returns the room that is already open.
create function public.open_audio_room(p_event_id uuid, p_title text) returns public.pulse_audio_rooms
language plpgsql security definer set search_path = '' as $$
declare
  v_room public.pulse_audio_rooms;
begin
  if not private.can_access_event(p_event_id) then
    raise exception 'event_access_denied' using errcode = '42501';
  end if;
  select * into v_room from public.pulse_audio_rooms
  where event_id = p_event_id and host_id = auth.uid() and title = btrim(p_title) and status = 'open';
  if found then
    return v_room;
  end if;

  perform private.enforce_rate_limit('open_audio_room', 10, interval '1 hour');
  insert into public.pulse_audio_rooms (event_id, host_id, title)
  values (p_event_id, auth.uid(), private.admit_text(btrim(p_title)))
  returning * into v_room;
  return v_room;
end $$;

-- A member who lost the connection gets their old role back, unless they have been taken off the roster since.
create function public.join_audio_room(p_room_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_room public.pulse_audio_rooms;
begin
  perform private.enforce_rate_limit('join_audio_room', 200, interval '1 hour');
  select * into v_room from public.pulse_audio_rooms
  where id = p_room_id and private.can_enter_audio_room(event_id, host_id);
  if not found then
    raise exception 'audio_room_not_found' using errcode = '42501';
  elsif v_room.status = 'closed' then
    raise exception 'audio_room_closed' using errcode = '22023';
  end if;

  insert into public.pulse_audio_room_participants as seat (room_id, user_id, role, muted)
  values (
    p_room_id, auth.uid(), case when v_room.host_id = auth.uid() then 'host' else 'listener' end,
    v_room.host_id = auth.uid())
  on conflict (room_id, user_id) do update set
    role = case when seat.left_at is null then seat.role else excluded.role end,
    muted = case when seat.left_at is null then seat.role <> 'listener' else excluded.muted end,
    hand_raised_at = null, joined_at = now(), left_at = null, missing_since = null
  where not seat.is_removed;
  if not found then
    raise exception 'audio_room_removed' using errcode = '42501';
  end if;
end $$;

create function public.leave_audio_room(p_room_id uuid) returns void
language sql security definer set search_path = '' as $$
  update public.pulse_audio_room_participants set left_at = now(), hand_raised_at = null
  where room_id = p_room_id and user_id = (select auth.uid()) and left_at is null;
$$;

-- A null argument leaves the setting as it is.
create function public.update_my_audio_room_seat(
  p_room_id uuid, p_muted boolean default null, p_hand_raised boolean default null
) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.enforce_rate_limit('audio_room_seat', 600, interval '1 hour');
  update public.pulse_audio_room_participants set
    muted = coalesce(p_muted, muted),
    hand_raised_at = case p_hand_raised
      when true then coalesce(hand_raised_at, now()) when false then null else hand_raised_at end
  where room_id = p_room_id and user_id = auth.uid() and left_at is null;
end $$;

create function public.close_audio_room(p_room_id uuid) returns boolean
language sql security definer set search_path = '' as $$
  with closed as (
    update public.pulse_audio_rooms set status = 'closed'
    where id = p_room_id and host_id = (select auth.uid()) and status = 'open'
    returning id
  )
  select exists (select from closed);
$$;

create function public.get_audio_room_roster(p_room_id uuid)
returns table (
  room_id uuid, user_id uuid, role text, muted boolean, hand_raised_at timestamptz, joined_at timestamptz,
  left_at timestamptz, display_name text, avatar_url text
)
language sql stable security definer set search_path = '' as $$
  with caller as materialized (select where private.is_in_audio_room(p_room_id))
  select s.room_id, s.user_id, s.role, s.muted, s.hand_raised_at, s.joined_at, s.left_at, p.display_name, p.avatar_url
  from caller, public.pulse_audio_room_participants s
  left join public.profiles p on p.id = s.user_id
  where s.room_id = p_room_id and s.left_at is null
  order by
    s.user_id <> (select auth.uid()), array_position(array['host', 'speaker'], s.role), s.hand_raised_at, s.joined_at
  limit 200;
$$;

-- Moderation ----------------------------------------------------------------------------------

-- Called by the server function that also changes the member's rights at the media server. The error messages are codes
-- that the app knows.
create function public.moderate_audio_room(p_host_id uuid, p_room_id uuid, p_member_id uuid, p_action text)
returns public.pulse_audio_room_participants
language plpgsql set search_path = '' as $$
declare
  v_room public.pulse_audio_rooms;
  v_seat public.pulse_audio_room_participants;
begin
  -- Lock the room, so that two promotions at the same time can't exceed the limit of speakers.
  select * into v_room from public.pulse_audio_rooms where id = p_room_id for update;
  select * into v_seat from public.pulse_audio_room_participants
  where room_id = p_room_id and user_id = p_member_id and left_at is null;

  case
    when v_room.id is null then raise exception 'ROOM_NOT_FOUND';
    when v_room.host_id <> p_host_id then raise exception 'FORBIDDEN';
    when v_room.status = 'closed' then raise exception 'ROOM_NOT_ALLOWED';
    when v_seat.user_id is null then raise exception 'PARTICIPANT_NOT_FOUND';
    when v_seat.role = 'host' then raise exception 'ACTION_NOT_ALLOWED';
    when p_action = 'promote' and v_room.max_speakers <= (
      select count(*) from public.pulse_audio_room_participants
      where room_id = p_room_id and role = 'speaker' and left_at is null and user_id <> p_member_id
    ) then raise exception 'ACTION_NOT_ALLOWED';
    else null;
  end case;

  -- A new speaker starts muted, and turns on the microphone themselves.
  update public.pulse_audio_room_participants set
    role = case p_action when 'promote' then 'speaker' else 'listener' end,
    muted = p_action = 'promote',
    hand_raised_at = null,
    left_at = case when p_action = 'kick' then now() end,
    is_removed = p_action = 'kick'
  where room_id = p_room_id and user_id = p_member_id
  returning * into v_seat;
  return v_seat;
end $$;

-- Notifying followers -------------------------------------------------------------------------

create function private.notify_audio_room_followers(p_room_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_room public.pulse_audio_rooms;
  v_followers uuid[];
begin
  select * into v_room from public.pulse_audio_rooms where id = p_room_id and status = 'open';
  v_followers := array(
    select distinct user_id from public.user_follows
    where followed_user_id = v_room.host_id and user_id > p_after
    order by user_id limit 100);

  perform private.notify_member(
    follower_id, 'audio_room:' || v_room.id, 'system', null, v_room.title, 'audio_room', v_room.id::text,
    private.told('audioRoom', null, jsonb_build_object('actor', private.name_of(v_room.host_id))) || jsonb_build_object(
      'audio_room_id', v_room.id, 'event_id', v_room.event_id, 'actor_user_id', v_room.host_id,
      'deep_link', 'oravine://room/' || v_room.id, 'i18n_body_key', null),
    p_is_news => false)
  from unnest(v_followers) as follower_id
  where not exists (select from public.user_mutes m where m.muter_id = follower_id and m.muted_id = v_room.host_id)
    and private.can_access_event(v_room.event_id, follower_id);
  return v_followers[100];
end $$;

create function public.notify_audio_room_opened(p_room_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  update public.pulse_audio_rooms set is_announced = true
  where id = p_room_id and host_id = auth.uid() and status = 'open' and not is_announced
    and private.can_access_event(event_id);
  if found then
    perform private.start_work('notify_audio_room_followers', p_room_id);
  end if;
end $$;

-- Media rooms ---------------------------------------------------------------------------------

create function private.audio_media_room(p_room_id uuid) returns text
language sql immutable set search_path = '' as $$
  select 'audio-' || p_room_id;
$$;

create function private.note_audio_room_end() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.close_media_rooms(array[private.audio_media_room(old.id)]);
  if tg_op = 'DELETE' then
    return old;
  end if;
  new.closed_at := now();
  return new;
end $$;

create trigger note_end before update on public.pulse_audio_rooms
  for each row when (old.status = 'open' and new.status = 'closed') execute function private.note_audio_room_end();
create trigger note_end_of_deleted before delete on public.pulse_audio_rooms
  for each row when (old.status = 'open') execute function private.note_audio_room_end();

create function private.separate_blocked_in_audio_rooms() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_parted public.pulse_audio_room_participants;
begin
  for v_parted in
    update public.pulse_audio_room_participants s set left_at = now(), hand_raised_at = null
    from public.pulse_audio_rooms r
    where r.id = s.room_id and r.status = 'open' and s.left_at is null
      and (r.host_id, s.user_id) in ((new.blocker_id, new.blocked_id), (new.blocked_id, new.blocker_id))
    returning s.*
  loop
    perform private.remove_from_media_rooms(v_parted.user_id, array[private.audio_media_room(v_parted.room_id)]);
  end loop;
  return null;
end $$;

create trigger separate_in_audio_rooms after insert or update on public.user_blocks
  for each row execute function private.separate_blocked_in_audio_rooms();

-- Called by the server function that compares the rosters with the members at the media server.
create function public.list_audio_room_rosters() returns table (room_id uuid, roles jsonb)
language sql stable set search_path = '' as $$
  select r.id, coalesce(
    (select jsonb_object_agg(user_id, role) from public.pulse_audio_room_participants
      where room_id = r.id and left_at is null), '{}')
  from public.pulse_audio_rooms r where r.status = 'open';
$$;

-- Takes a member off the roster if two checks, more than 20 seconds apart, didn't find them at the media server.
create function public.note_audio_room_presence(p_room_id uuid, p_present uuid[]) returns void
language sql set search_path = '' as $$
  update public.pulse_audio_room_participants set
    left_at = case when missing_since < now() - interval '20 seconds' then now() end,
    missing_since = coalesce(missing_since, now())
  where room_id = p_room_id and left_at is null and user_id <> all (p_present)
    and joined_at < now() - interval '20 seconds';
  update public.pulse_audio_room_participants set missing_since = null
  where room_id = p_room_id and user_id = any (p_present) and missing_since is not null;
$$;

revoke execute on function public.moderate_audio_room, public.list_audio_room_rosters, public.note_audio_room_presence
from authenticated;

create function private.check_audio_rooms() returns void
language sql set search_path = '' as $$
  update public.pulse_audio_rooms r set status = 'closed'
  where status = 'open' and created_at < now() - interval '5 minutes'
    and not exists (
      select from public.pulse_audio_room_participants
      where room_id = r.id and user_id = r.host_id and coalesce(left_at, 'infinity') > now() - interval '5 minutes');

  select private.invoke_function('check-audio-rooms')
  where exists (select from public.pulse_audio_rooms where status = 'open');
$$;
revoke execute on function private.notify_audio_room_followers, private.check_audio_rooms from anon, authenticated;

select cron.schedule('check-audio-rooms', '30 seconds', 'select private.check_audio_rooms()');
