-- Notifies members of broadcasts in their city, and withdraws the notifications of ended broadcasts and audio rooms.

create index fan_passports_city_walk_idx on public.fan_passports (home_city_key, user_id);

-- The notification contains neither the host's name nor the title. Otherwise, any member could send a text to a whole
-- city. Followers are skipped, because they get a notification of their own.
create function private.notify_neighbours_of_live(p_session_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_session public.pulse_live_sessions;
  v_city public.discovery_cities;
  v_people uuid[];
begin
  select * into v_session from public.pulse_live_sessions s
  where id = p_session_id and visibility = 'public' and private.is_news_for_followers(s);
  select * into v_city from public.discovery_cities where city_key = v_session.city_key;
  v_people := array(
    select user_id from public.fan_passports
    where home_city_key = v_city.city_key and user_id > p_after order by user_id limit 200);

  perform private.notify_member(
    member_id, concat_ws(':', 'nearby_live_started', v_city.city_key, current_date), 'nearby_spot', null, null,
    'live_session', v_session.id::text,
    private.told('nearbyLive', 'nearby_live_enabled', jsonb_build_object('city', v_city.display_name)) || jsonb_build_object(
      'pipeline_type', 'nearby_live_started', 'live_session_id', v_session.id, 'city_key', v_city.city_key,
      'city', v_city.display_name, 'is_personal', false, 'deep_link', 'oravine://live/' || v_session.id),
    p_is_news => false)
  from unnest(v_people) as member_id
  where member_id <> v_session.created_by and not private.is_blocked(member_id, v_session.created_by)
    and not private.is_following(member_id, v_session.created_by)
    and not exists (select from public.user_mutes where muter_id = member_id and muted_id = v_session.created_by);
  return v_people[200];
end $$;

-- Nobody reviews a broadcast, and its host can choose any city. So a city hears only of hosts whom staff know: verified
-- members, members with a role, and creators of an approved event in that city.
create function private.is_known_in_city(p_user_id uuid, p_city_key text) returns boolean
language sql stable set search_path = '' as $$
  select private.creator_trust_level(p_user_id) <> 'community'
    or exists (select from public.profiles where id = p_user_id and is_verified)
    or exists (select from public.watch_events where created_by = p_user_id and city_key = p_city_key and is_listed);
$$;

create function private.notify_neighbours(p_session public.pulse_live_sessions) returns void
language plpgsql set search_path = '' as $$
begin
  if private.is_known_in_city(p_session.created_by, p_session.city_key)
    and private.consume_rate_limit('nearby_live', 1, interval '20 hours', p_session.city_key)
  then
    perform private.start_work('notify_neighbours_of_live', p_session.id);
  end if;
end $$;

create trigger tell_neighbours after update of metadata on public.pulse_live_sessions
  for each row when (
    new.visibility = 'public' and new.metadata ? 'followers_notified' and not old.metadata ? 'followers_notified')
  execute function private.notify('notify_neighbours');

create function private.withdraw_live_notices(p_live_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_people uuid[] := array(
    select distinct user_id from public.user_notifications
    where entity_id = p_live_id::text and user_id > p_after order by user_id limit 200);
begin
  perform private.withdraw_notifications(array(
    select id from public.user_notifications where entity_id = p_live_id::text and user_id = any (v_people)));
  return v_people[200];
end $$;

create function private.follow_live_end(p_live anyelement) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.start_work('withdraw_live_notices', p_live.id);
end $$;

create trigger withdraw_notices after update of status on public.pulse_live_sessions
  for each row when (old.status = 'live' and new.status <> 'live') execute function private.notify('follow_live_end');
create trigger withdraw_notices_of_deleted after delete on public.pulse_live_sessions
  for each row execute function private.notify('follow_live_end');
create trigger withdraw_notices after update of status on public.pulse_audio_rooms
  for each row when (old.status = 'open' and new.status <> 'open') execute function private.notify('follow_live_end');
create trigger withdraw_notices_of_deleted after delete on public.pulse_audio_rooms
  for each row execute function private.notify('follow_live_end');

-- Clients may not call these functions, because they write to other members' inboxes.
revoke execute on function
  private.notify_neighbours_of_live, private.withdraw_live_notices, private.notify_neighbours, private.follow_live_end
from anon, authenticated;
