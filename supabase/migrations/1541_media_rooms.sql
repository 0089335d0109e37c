-- Media rooms end with their broadcast or audio room, and a member has only a few seats in a broadcast.

-- A token opens a media room for ten minutes, also once the room was closed. So a job closes each room again for that long. It
-- reads the rooms from this table, because a broadcast's row is deleted with its host's account.
create table private.closed_media_rooms (
  room text primary key,
  closed_at timestamptz not null default now()
);
alter table private.closed_media_rooms enable row level security;

create or replace function private.close_media_rooms(p_rooms text[]) returns void
language sql set search_path = '' as $$
  insert into private.closed_media_rooms (room) select unnest(p_rooms)
  on conflict (room) do update set closed_at = now();
  select private.invoke_function('tend-media-rooms', jsonb_build_object('rooms', p_rooms))
  where cardinality(p_rooms) > 0;
$$;

create function private.close_media_rooms_again() returns void
language sql set search_path = '' as $$
  delete from private.closed_media_rooms
  where closed_at < now() - interval '12 minutes'
    -- Staff may bring back a broadcast that they removed by mistake.
    or room in (select private.live_media_room(id) from public.pulse_live_sessions where status = 'live');
  select private.invoke_function('tend-media-rooms', jsonb_build_object('rooms', jsonb_agg(room)))
  from private.closed_media_rooms having count(*) > 0;
$$;
revoke execute on function private.close_media_rooms_again from anon, authenticated;

select cron.schedule('close-ended-lives', '30 seconds', 'select private.close_media_rooms_again()');

-- As before, without the rooms that the job above closes.
create or replace function private.tend_audio_rooms() returns void
language sql set search_path = '' as $$
  update public.pulse_audio_rooms r set status = 'closed'
  where status = 'open' and created_at < now() - interval '5 minutes'
    and not exists (
      select from public.pulse_audio_room_participants
      where room_id = r.id and user_id = r.host_id and coalesce(left_at, 'infinity') > now() - interval '5 minutes');

  select private.invoke_function('tend-audio-rooms')
  where exists (select from public.pulse_audio_rooms where status = 'open');
$$;

-- Answers which of their five seats in a broadcast the caller takes next. The media server gives a seat to one device at a
-- time, so a sixth device replaces the first.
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
