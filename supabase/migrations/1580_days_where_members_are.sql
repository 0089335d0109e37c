-- Days end at midnight where the member is, not at midnight UTC, and may last 23 or 25 hours.

-- The last day of a trip counts until midnight at its destination.
create function private.is_travelling(p_passport public.fan_passports) returns boolean
language plpgsql stable set search_path = '' as $$
declare
  v_zone text := coalesce(
    nullif(btrim(p_passport.travel_timezone), ''),
    (select time_zone from public.discovery_cities where city_key = lower(btrim(p_passport.travel_city_key))),
    'UTC');
begin
  return coalesce(p_passport.travel_mode_enabled, false)
    and coalesce(p_passport.travel_until, 'infinity') >= (now() at time zone v_zone)::date;
exception when invalid_parameter_value then
  -- The member's device may name a zone that the database doesn't know.
  return coalesce(p_passport.travel_until, 'infinity') >= current_date;
end $$;

-- Where the member is, by their travel mode or their home.
create or replace function private.city_of(p_passport public.fan_passports) returns text
language sql stable set search_path = '' as $$
  select lower(coalesce(
    case when private.is_travelling(p_passport)
      then nullif(btrim(p_passport.travel_city_key), '') end,
    nullif(btrim(p_passport.home_city_key), '')));
$$;

-- Why the caller might know each member. The app reads these very words, and keeps a member from elsewhere only
-- for shared activity of 15 points or a shared team of 40. No reason tells what the caller could not see anyway.
create or replace function private.acquaintance_signals()
returns table (member_id uuid, reason text, points integer, priority integer)
language sql stable set search_path = '' as $$
  with me as (
    select
      case when private.is_travelling(passport) then travel_city_key else home_city_key end
        as city_key,
      array(select entry from unnest(world_cup_teams) entry where entry not like '%:%') as national_teams
    from public.fan_passports passport where user_id = (select auth.uid())
  )
  (
    select distinct latest.user_id, 'Going to the same event', 30, 1
    from (
      select e.id as event_id, theirs.user_id
      from public.event_rsvps mine
      join public.watch_events e on e.id = mine.event_id and private.is_event_open(e)
      cross join lateral (
        select user_id, created_at from public.event_rsvps
        where event_id = e.id and status = 'going' and visibility <> 'private' and private.is_let_in(approval_status)
        order by created_at desc limit 200
      ) as theirs
      where mine.user_id = (select auth.uid()) and mine.status = 'going'
      order by theirs.created_at desc limit 300
    ) as latest
    where private.can_see_guest(latest.event_id, latest.user_id)
    limit 200
  )
  union all (
    select
      theirs.followed_user_id,
      count(*) || case when count(*) = 1 then ' mutual follow' else ' mutual follows' end,
      least(10 + 5 * count(*), 40)::integer, 2
    from (
      select followed_user_id from (
        select followed_user_id from public.user_follows
        where user_id = (select auth.uid()) and followed_user_id is not null
        order by created_at desc limit 200
      ) as latest
      where private.can_view_social_graph(followed_user_id) offset 0
    ) as mine
    join public.user_follows theirs on theirs.user_id = mine.followed_user_id and theirs.followed_user_id is not null
    group by theirs.followed_user_id
    order by count(*) desc
    limit 200
  )
  union all (
    select
      f.user_id,
      'Also follows ' || (select code from unnest(me.national_teams) code where code = any (f.world_cup_teams) limit 1),
      40, 3
    from me join public.fan_passports f on f.world_cup_teams && me.national_teams
    order by f.updated_at desc
    limit 200
  )
  union all (
    select f.user_id, 'Fan near you', 50, 4
    from me
    join public.fan_passports f on f.home_city_key = me.city_key
    join public.profiles p on p.id = f.user_id and p.show_city
    order by f.updated_at desc
    limit 200
  );
$$;

-- The city whose roundups a member gets. Somebody from Hoboken lives in the metropolis next door, and yet elsewhere.
create or replace function private.roundup_city(p_passport public.fan_passports) returns text
language sql stable set search_path = '' as $$
  select case
    when own.name_key is null or (own.key is not null and own.key not in (own.name_key, own.metro_1, own.metro_2)) then own.key
    else own.name_key
  end
  from (
    select private.canonical_city(place.key), nearby.key, nearby.metro_1, nearby.metro_2
    from (
      select coalesce(btrim(p_passport.travel_city_key) <> '' and private.is_travelling(p_passport), false)
    ) as trip (is_on)
    cross join lateral (
      select case when trip.is_on then p_passport.travel_city_key else p_passport.home_city_key end,
        case when trip.is_on then p_passport.travel_city_name else p_passport.home_city_name end
    ) as place (key, name)
    left join (values
      ('jersey city', 'jersey-city-nj-us', 'nyc-new-jersey', ''), ('hoboken', 'hoboken-nj-us', 'nyc-new-jersey', ''),
      ('newark', 'newark-nj-us', 'nyc-new-jersey', ''), ('union city', 'union-city-nj-us', 'nyc-new-jersey', ''),
      ('santa clara', 'santa-clara', 'bay-area', 'san-francisco'), ('san francisco', 'san-francisco', 'bay-area', '')
    ) as nearby (name, key, metro_1, metro_2) on nearby.name = lower(btrim(place.name))
  ) as own (key, name_key, metro_1, metro_2);
$$;

-- Sorting is discouraged, or the planner may read and sort a whole city in place of walking the index for one page.
create or replace function public.get_events_for_city_keys_experience_v1(
  p_city_keys text[], p_time_mode text default 'all', p_timezone text default null,
  p_limit integer default null, p_offset integer default 0, p_world_cup_only boolean default false,
  p_from timestamptz default null, p_to timestamptz default null
) returns setof jsonb
language plpgsql stable security definer set search_path = '' set plan_cache_mode = force_custom_plan set jit = off
set enable_sort = off as $$
declare
  v_keys text[] := array(select distinct unnest(p_city_keys[1:200]));
  -- A trip is read at once, and a city's feed page by page.
  v_limit integer := private.bounded(p_limit, 100, 1, case when p_from is null then 100 else 250 end);
  v_offset integer := private.bounded(p_offset, 0, 0, 5000);
  v_any_sport boolean := p_world_cup_only is not true;
  v_zone text := coalesce(p_timezone, 'UTC');
  v_from timestamptz := greatest(now(), p_from);
  v_starts_by timestamptz := least(p_to, case p_time_mode
    when 'now' then now()
    when 'today' then (date_trunc('day', now() at time zone v_zone) + interval '1 day') at time zone v_zone - interval '1 microsecond'
    else 'infinity'
  end);
  v_ids uuid[];
begin
  if p_time_mode = 'past' then
    v_ids := array(
      select e.id from unnest(v_keys) as city (key), lateral (
        select id, starts_at from private.listed_events
        where city_key = city.key and starts_at < now() and effective_ends_at < now()
          and (v_any_sport or is_world_cup_event or match_id is not null)
        order by starts_at desc, id desc limit v_offset + v_limit) as e
      order by e.starts_at desc, e.id desc limit v_limit offset v_offset);
  else
    v_ids := array(
      select id from (
        select e.* from unnest(v_keys) as city (key), lateral (
          select id, starts_at from private.listed_events
          where city_key = city.key and starts_at between v_from - interval '24 hours' and v_starts_by
            and effective_ends_at >= v_from and (v_any_sport or is_world_cup_event or match_id is not null)
          order by starts_at, id limit v_offset + v_limit) as e
        union all
        select id, starts_at from private.listed_events
        where effective_ends_at - starts_at > interval '24 hours' and effective_ends_at >= v_from
          and city_key = any (v_keys) and starts_at < v_from - interval '24 hours'
          and (v_any_sport or is_world_cup_event or match_id is not null)
      ) as candidates
      order by starts_at, id limit v_limit offset v_offset);
  end if;
  return query select * from private.event_feed_rows(v_ids);
end $$;
