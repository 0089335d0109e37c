-- Live broadcasts. A session counts as live only while its host keeps sending heartbeats.

create table public.pulse_live_sessions (
  id uuid primary key default gen_random_uuid(),
  created_by uuid not null references auth.users (id) on delete cascade,
  title text not null check (char_length(title) between 1 and 300),
  caption text check (char_length(caption) <= 500),
  city_key text not null check (char_length(city_key) between 1 and 120),
  event_id uuid references public.watch_events (id) on delete cascade,
  place_id uuid references public.watch_places (id) on delete set null,
  match_id uuid references public.matches (id) on delete set null,
  team_id text check (char_length(team_id) <= 120),
  country_code text check (char_length(country_code) <= 20),
  status text not null default 'live' check (status in ('live', 'ended', 'removed')),
  visibility text not null default 'public' check (visibility in ('public', 'followers', 'private')),
  viewer_count integer not null default 0 check (viewer_count >= 0),
  clip_count integer not null default 0 check (clip_count >= 0),
  highlight_score double precision not null default 0,
  metadata jsonb not null default '{}' check (jsonb_typeof(metadata) = 'object'),
  started_at timestamptz not null default now(),
  ended_at timestamptz,
  last_heartbeat_at timestamptz,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
create index pulse_live_sessions_live_idx on public.pulse_live_sessions (city_key, started_at desc) where status = 'live';
create index pulse_live_sessions_ended_idx on public.pulse_live_sessions (ended_at);
create index pulse_live_sessions_host_idx on public.pulse_live_sessions (created_by, created_at desc);
create index pulse_live_sessions_event_idx on public.pulse_live_sessions (event_id);
create index pulse_live_sessions_place_idx on public.pulse_live_sessions (place_id);
create index pulse_live_sessions_match_idx on public.pulse_live_sessions (match_id);

alter table public.pulse_clips
  add foreign key (live_session_id) references public.pulse_live_sessions (id) on delete set null;
alter table public.pulse_activity
  add foreign key (live_session_id) references public.pulse_live_sessions (id) on delete cascade;
create index pulse_clips_live_session_idx on public.pulse_clips (live_session_id, created_at desc);
create index pulse_activity_live_session_idx on public.pulse_activity (live_session_id);

-- Uses the server's time in place of the times from the app. Otherwise, a phone with a wrong clock could send a
-- heartbeat from before the start or from the future.
create function private.guard_live_session() returns trigger
language plpgsql set search_path = '' as $$
begin
  if tg_op = 'INSERT' then
    perform private.enforce_rate_limit('go_live', 20, interval '1 hour');
  elsif new.status <> old.status and old.status <> 'live' and new.status <> 'removed' then
    raise exception 'live_session_not_active' using errcode = '22023';
  end if;
  if new.event_id is distinct from old.event_id and new.event_id is not null
    and not private.can_access_event(new.event_id)
  then
    raise exception 'event_access_denied' using errcode = '42501';
  end if;

  if new.last_heartbeat_at is distinct from old.last_heartbeat_at then
    new.last_heartbeat_at := now();
  end if;
  new.ended_at := case when new.status <> 'live' then coalesce(old.ended_at, now()) end;
  return new;
end $$;

create trigger guard before insert or update on public.pulse_live_sessions
  for each row when (private.is_client_write()) execute function private.guard_live_session();
create trigger admit_texts before insert or update of title, caption on public.pulse_live_sessions
  for each row when (private.is_client_write()) execute function private.admit_texts('title', 'caption');
create trigger step_1_keep_known_city before insert or update of city_key, event_id on public.pulse_live_sessions
  for each row when (private.is_client_write()) execute function private.keep_known_city();
create trigger set_updated_at before update on public.pulse_live_sessions
  for each row execute function private.set_updated_at();

create function private.count_live_clips() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.pulse_live_sessions s
  set clip_count = (select count(*) from public.pulse_clips c where c.live_session_id = s.id and c.status = 'active')
  where s.id in (old.live_session_id, new.live_session_id);
  return null;
end $$;

create trigger count_live_clips after insert or update of live_session_id, status or delete on public.pulse_clips
  for each row execute function private.count_live_clips();

-- Row-level security --------------------------------------------------------------------------

create function private.hosts_live_session(p_session_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (select from public.pulse_live_sessions where id = p_session_id and created_by = (select auth.uid()));
end $$;

alter table public.pulse_live_sessions enable row level security;
revoke all on public.pulse_live_sessions from anon, authenticated;
grant select on public.pulse_live_sessions to anon, authenticated;
grant
  insert (
    created_by, title, caption, city_key, event_id, place_id, match_id, team_id, country_code, status, visibility,
    last_heartbeat_at
  ),
  update (
    title, caption, city_key, event_id, place_id, match_id, team_id, country_code, status, visibility,
    last_heartbeat_at, ended_at, updated_at
  )
on public.pulse_live_sessions to authenticated;

create policy "Live sessions are visible to their audience" on public.pulse_live_sessions
  for select to anon, authenticated
  using (
    created_by = (select auth.uid())
    or (status <> 'removed' and private.is_in_audience(created_by, visibility, event_id)));
create policy "Members go live in their own name" on public.pulse_live_sessions for insert to authenticated
  with check (created_by = (select auth.uid()) and status = 'live');
create policy "Hosts run their own session" on public.pulse_live_sessions for update to authenticated
  using (created_by = (select auth.uid()));

create policy "Only the host adds clips to a live session" on public.pulse_clips
  as restrictive for insert to authenticated
  with check (live_session_id is null or private.hosts_live_session(live_session_id));
create policy "Only the host records activity about a live session" on public.pulse_activity
  as restrictive for insert to authenticated
  with check (live_session_id is null or private.hosts_live_session(live_session_id));
create policy "Activity about a live session is visible only if the session is" on public.pulse_activity
  as restrictive for select to anon, authenticated
  using (live_session_id is null or (select true from public.pulse_live_sessions s where s.id = live_session_id));

-- Procedures ----------------------------------------------------------------------------------

create function public.end_my_stale_pulse_live_sessions(p_idle_seconds integer default 7200) returns integer
language sql set search_path = '' as $$
  with ended as (
    update public.pulse_live_sessions set status = 'ended'
    where created_by = (select auth.uid()) and status = 'live'
      and coalesce(last_heartbeat_at, started_at) <= now() - make_interval(secs => greatest(p_idle_seconds, 300))
    returning id
  )
  select count(*)::integer from ended;
$$;

select cron.schedule('end-idle-lives', '*/5 * * * *', $$
  update public.pulse_live_sessions set status = 'ended', ended_at = now()
  where status = 'live' and coalesce(last_heartbeat_at, started_at) < now() - interval '2 hours'
$$);

create function public.attach_clip_to_live_session(p_session_id uuid, p_clip_id uuid)
returns public.pulse_live_sessions
language plpgsql security definer set search_path = '' as $$
begin
  if not exists (
    select from public.pulse_live_sessions where id = p_session_id and created_by = auth.uid() and status = 'live'
  ) then
    raise exception 'live_session_not_found' using errcode = '42501';
  end if;
  update public.pulse_clips set live_session_id = p_session_id where id = p_clip_id and creator_id = auth.uid();
  if not found then
    raise exception 'clip_not_owned' using errcode = '42501';
  end if;
  return (select s from public.pulse_live_sessions s where id = p_session_id);
end $$;

create function public.remove_pulse_live_session(p_session_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  update public.pulse_live_sessions
  set status = 'removed', visibility = 'private', ended_at = coalesce(ended_at, now())
  where id = p_session_id and created_by = auth.uid();
  if not found then
    raise exception 'live_session_not_found' using errcode = '42501';
  end if;
  update public.pulse_clips set status = 'removed', visibility = 'private'
  where live_session_id = p_session_id and creator_id = auth.uid();
end $$;

-- Notifying followers -------------------------------------------------------------------------

create function private.is_news_for_followers(p_session public.pulse_live_sessions) returns boolean
language sql stable set search_path = '' as $$
  select p_session.status = 'live' and p_session.visibility <> 'private'
    and not exists (select from public.watch_events where id = p_session.event_id and not is_public);
$$;

-- The app stores "Live now" for a broadcast without a title. That English title isn't sent, because each follower gets
-- a text in their own language.
create function private.notify_live_followers(p_session_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_session public.pulse_live_sessions;
  v_followers uuid[];
begin
  select * into v_session from public.pulse_live_sessions s where id = p_session_id and private.is_news_for_followers(s);
  v_followers := array(
    select distinct user_id from public.user_follows
    where followed_user_id = v_session.created_by and user_id > p_after
    order by user_id limit 200);

  perform private.notify_member(
    follower_id, 'go_live_started:' || v_session.id, 'system', null, nullif(v_session.title, 'Live now'),
    'live_session', v_session.id::text,
    private.told('live', 'nearby_live_enabled', jsonb_build_object('actor', private.name_of(v_session.created_by)))
      || jsonb_build_object(
      'live_session_id', v_session.id, 'actor_user_id', v_session.created_by,
      'deep_link', 'oravine://live/' || v_session.id, 'i18n_body_key', null),
    p_is_news => false)
  from unnest(v_followers) as follower_id
  where not exists (select from public.user_mutes where muter_id = follower_id and muted_id = v_session.created_by);
  return v_followers[200];
end $$;

create function public.notify_go_live_started(p_session_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  update public.pulse_live_sessions s set metadata = metadata || '{"followers_notified": true}'
  where id = p_session_id and created_by = auth.uid() and not metadata ? 'followers_notified'
    and private.is_news_for_followers(s);
  if found then
    perform private.start_work('notify_live_followers', p_session_id);
  end if;
end $$;

-- Media rooms ---------------------------------------------------------------------------------

-- Sound and video go through rooms of a media server, which can't read these tables. A token opens a room for ten
-- minutes, even if the room has been closed. So a job keeps closing the rooms in this table until the tokens have
-- expired. The job can't read the rooms from the broadcasts, because a broadcast is deleted with its host's account.
create table private.closed_media_rooms (
  room text primary key,
  closed_at timestamptz not null default now()
);
alter table private.closed_media_rooms enable row level security;

create function private.close_media_rooms(p_rooms text[]) returns void
language sql set search_path = '' as $$
  insert into private.closed_media_rooms (room) select unnest(p_rooms)
  on conflict (room) do update set closed_at = now();
  select private.invoke_function('clear-media-rooms', jsonb_build_object('rooms', p_rooms))
  where cardinality(p_rooms) > 0;
$$;

create function private.remove_from_media_rooms(p_member_id uuid, p_rooms text[]) returns void
language sql set search_path = '' as $$
  select private.invoke_function('clear-media-rooms', jsonb_build_object('rooms', p_rooms, 'member', p_member_id))
  where cardinality(p_rooms) > 0;
$$;

create function private.live_media_room(p_session_id uuid) returns text
language sql immutable set search_path = '' as $$
  select 'live-' || p_session_id;
$$;

create function private.close_live_media_room() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.close_media_rooms(array[private.live_media_room(old.id)]);
  return null;
end $$;

create trigger close_media_room after update on public.pulse_live_sessions
  for each row when (old.status = 'live' and new.status <> 'live') execute function private.close_live_media_room();
create trigger close_media_room_of_deleted after delete on public.pulse_live_sessions
  for each row when (old.status = 'live') execute function private.close_live_media_room();

-- After a block, neither member can stay in the other's broadcasts.
create function private.separate_blocked_in_lives() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.remove_from_media_rooms(viewer_id, array(
    select private.live_media_room(id) from public.pulse_live_sessions where created_by = host_id and status = 'live'))
  from (values (new.blocker_id, new.blocked_id), (new.blocked_id, new.blocker_id)) as pair (host_id, viewer_id);
  return null;
end $$;

create trigger separate_in_lives after insert or update on public.user_blocks
  for each row execute function private.separate_blocked_in_lives();

create function private.close_media_rooms_again() returns void
language sql set search_path = '' as $$
  delete from private.closed_media_rooms
  where closed_at < now() - interval '12 minutes'
    -- Stop closing the room of a broadcast that staff have restored after removing it by mistake.
    or room in (select private.live_media_room(id) from public.pulse_live_sessions where status = 'live');
  select private.invoke_function('clear-media-rooms', jsonb_build_object('rooms', jsonb_agg(room)))
  from private.closed_media_rooms having count(*) > 0;
$$;
revoke execute on function private.notify_live_followers, private.close_media_rooms_again from anon, authenticated;

select cron.schedule('close-ended-lives', '30 seconds', 'select private.close_media_rooms_again()');

-- Gives a member's devices the seats 0 to 4 of a broadcast in turn. They need different seats, because a device that
-- takes a seat disconnects the device that had it.
create function public.take_live_seat(p_session_id uuid) returns integer
language plpgsql security definer set search_path = '' as $$
declare
  v_seat integer;
begin
  perform private.enforce_rate_limit('live_entry', 300, interval '1 hour');
  insert into private.rate_limits as taken (action, subject, hits, resets_at)
  values ('live_seat', concat_ws(' ', auth.uid(), p_session_id), 1, now() + interval '1 day')
  on conflict (action, subject) do update set hits = taken.hits + 1, resets_at = excluded.resets_at
  returning hits % 5 into v_seat;
  return v_seat;
end $$;
