-- Public events and places: the city feed, map boxes and the counts on the globe. The functions run as their owner,
-- which bypasses row-level security. So they choose events and places only from the two views below, which contain only
-- public content.

create view private.listed_events as
select e.* from public.watch_events e
where e.is_listed
  and not exists (select from public.watch_places p where p.id = e.watch_place_id and p.submission_status <> 'active');

create view public.public_place_cards with (security_invoker) as
select
  id, name, venue_type, place_category, feature_tags, audience_tags, website_url, phone,
  address_display, neighborhood, city_name, city_key, admin1_key, borough_key, neighborhood_key, country_code, lat, lng,
  same_address_group, venue_role, parent_watch_place_id,
  image_url, hero_image_url, image_is_fallback, image_source, image_source_type, image_provenance, image_status,
  verification, verification_status, verification_level, trust_score, general_venue_review_status,
  submission_status, is_active, merged_into_place_id, source_name, source_place_id
from public.watch_places
where is_listed;

-- These indexes contain only events with `is_listed`, and include the columns by which queries filter. So a page of ids
-- is read from an index alone, without the table.
create index watch_events_feed_idx on public.watch_events (city_key, starts_at, id)
  include (effective_ends_at, event_category, watch_place_id, is_world_cup_event, match_id)
  where is_listed;
create index watch_events_tile_idx on public.watch_events (floor(lat), floor(lng), starts_at, id)
  include (lat, lng, effective_ends_at, watch_place_id)
  where is_listed;
-- Only festivals last longer than a day, and queries read festivals separately. Any other event that started more than
-- 24 hours ago is over.
create index watch_events_long_running_idx on public.watch_events (effective_ends_at)
  where effective_ends_at - starts_at > interval '24 hours';
create statistics public.watch_events_duration_stats on (effective_ends_at - starts_at) from public.watch_events;
create index watch_places_withdrawn_idx on public.watch_places (id) where submission_status <> 'active';

-- Places --------------------------------------------------------------------------------------

create view public.public_verified_venue_cards with (security_invoker) as
select * from public.public_place_cards where general_venue_review_status = 'approved';

create view public.launch_ranked_watch_places with (security_invoker) as
select *, row_number() over (
  partition by city_key order by verification_level desc, trust_score desc nulls last, name, id
)::integer as city_rank
from public.public_place_cards
where lat is not null and lng is not null and (
  source_name = 'Ticketmaster Discovery API'
  or verification in ('official_source', 'venue_verified', 'community_confirmed')
  or verification_level >= 2
  or venue_type in (
    'sports_bar', 'bar_pub', 'nightlife', 'sports_venue', 'event_venue', 'restaurant', 'music_venue', 'bar', 'pub',
    'cocktail_bar', 'wine_bar', 'brewery', 'beer_garden', 'cantina', 'mezcaleria', 'pulqueria', 'jazz_club',
    'karaoke_bar', 'speakeasy', 'taqueria', 'seafood_restaurant', 'steakhouse', 'food_hall'));

create function private.bounded(p_value integer, p_default integer, p_min integer, p_max integer) returns integer
language sql immutable as $$
  select least(greatest(coalesce(p_value, p_default), p_min), p_max);
$$;

create function private.places_in_box(p_south float8, p_north float8, p_west float8, p_east float8)
returns setof public.public_place_cards
language sql stable as $$
  select * from public.public_place_cards where lat between p_south and p_north and lng between p_west and p_east;
$$;

create function public.get_watch_place_ids_in_bbox(
  p_south float8, p_north float8, p_west float8, p_east float8, p_limit integer default null
) returns table (id uuid)
language sql stable security definer set search_path = '' as $$
  select id from private.places_in_box(p_south, p_north, p_west, p_east)
  order by verification_level desc, id
  limit private.bounded(p_limit, 400, 1, 400);
$$;

create function public.get_verified_places_in_bbox(
  p_south float8, p_north float8, p_west float8, p_east float8, p_limit integer default null, p_offset integer default 0
) returns setof public.public_place_cards
language sql stable security definer set search_path = '' as $$
  select * from private.places_in_box(p_south, p_north, p_west, p_east)
  where verification in ('official', 'official_source', 'verified', 'venue_verified', 'community_confirmed')
    or verification_level >= 2
  order by id
  limit private.bounded(p_limit, 200, 1, 500) offset private.bounded(p_offset, 0, 0, 5000);
$$;

create function public.get_general_venues_in_bbox(
  p_south float8, p_north float8, p_west float8, p_east float8, p_limit integer default null, p_offset integer default 0
) returns setof public.public_place_cards
language sql stable security definer set search_path = '' as $$
  select * from private.places_in_box(p_south, p_north, p_west, p_east)
  where general_venue_review_status = 'approved'
  order by id
  limit private.bounded(p_limit, 300, 1, 400) offset private.bounded(p_offset, 0, 0, 5000);
$$;

-- The city feed -------------------------------------------------------------------------------

-- Returns all that an event card shows, so that a page of the feed takes one request.
create function private.event_feed_rows(p_ids uuid[]) returns setof jsonb
language sql stable set search_path = '' as $$
  select jsonb_strip_nulls(
    to_jsonb(card) - '{is_listed, dedupe_status, guest_approval_required, hide_guest_list, plus_ones_allowed}'::text[]
    || jsonb_build_object(
      'here_now_count', case when e.checkin_count > 0 then private.here_now_count(e.id) else 0 end,
      'watch_event_counts', jsonb_build_object('going_count', e.going_count, 'maybe_count', e.maybe_count),
      'pulse_score', score,
      'pulse_tier', private.event_pulse_tier(score),
      'credited_artist_ids', array(
        select public_entity_id from public.event_entities where event_id = e.id and role = 'artist' order by billing_order),
      'watch_places', (
        select to_jsonb(place)
          - '{trust_score, country_code, source_name, source_place_id, general_venue_review_status}'::text[]
          - '{feature_tags, audience_tags, is_active, is_listed, created_by, created_at, updated_at}'::text[]
          || jsonb_build_object('is_listed', nullif(place.is_listed, true), 'watch_place_affiliations', (
          select jsonb_agg(to_jsonb(affiliation) || jsonb_build_object(
            'scenes', (select jsonb_build_object('id', id, 'related_team_id', related_team_id)
              from public.scenes where id = affiliation.scene_id and submission_status = 'active')))
          from public.watch_place_affiliations affiliation where affiliation.watch_place_id = place.id))
        from public.watch_places place where place.id = e.watch_place_id),
      'matches', (
        select jsonb_build_object(
          'source_name', m.source_name, 'match_number', m.match_number,
          'team_a_id', m.team_a_id, 'team_b_id', m.team_b_id,
          'team_a', (select jsonb_build_object('id', id, 'code', code) from public.teams where id = m.team_a_id),
          'team_b', (select jsonb_build_object('id', id, 'code', code) from public.teams where id = m.team_b_id))
        from public.matches m where m.id = e.match_id)
    )) || jsonb_build_object('created_by', e.created_by)
  from unnest(p_ids) with ordinality as page (id, position),
    -- OFFSET 0 makes the planner look up each row by its key. Otherwise it may misjudge the length of the array, and
    -- scan the tables.
    lateral (select * from public.public_event_cards where id = page.id offset 0) as card,
    lateral (select w as whole, w.* from public.watch_events w where w.id = page.id offset 0) as e,
    private.event_pulse_score(e.whole) as score
  order by page.position;
$$;

-- enable_sort is off, because the planner might otherwise read and sort all events of a city, instead of reading one
-- page from the index.
create function public.get_events_for_city_keys_experience_v1(
  p_city_keys text[], p_time_mode text default 'all', p_timezone text default null,
  p_limit integer default null, p_offset integer default 0, p_world_cup_only boolean default false,
  p_from timestamptz default null, p_to timestamptz default null
) returns setof jsonb
language plpgsql stable security definer set search_path = '' set plan_cache_mode = force_custom_plan set jit = off
set enable_sort = off as $$
declare
  v_keys text[] := array(select distinct unnest(p_city_keys[1:200]));
  -- The app reads the events of a trip in one request, and a city's feed in pages.
  v_limit integer := private.bounded(p_limit, 100, 1, case when p_from is null then 100 else 250 end);
  v_offset integer := private.bounded(p_offset, 0, 0, 5000);
  v_any_sport boolean := p_world_cup_only is not true;
  v_zone text := coalesce(p_timezone, 'UTC');
  v_from timestamptz := greatest(now(), p_from);
  v_starts_by timestamptz := least(p_to, case p_time_mode
    when 'now' then now()
    when 'today' then
      (date_trunc('day', now() at time zone v_zone) + interval '1 day') at time zone v_zone - interval '1 microsecond'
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

create function public.get_sports_events_for_city_keys(
  p_city_keys text[], p_categories text[], p_from timestamptz, p_to timestamptz, p_limit integer default null
) returns setof jsonb
language plpgsql stable security definer set search_path = '' set plan_cache_mode = force_custom_plan set jit = off as $$
declare
  v_ids uuid[] := array(
    select id from private.listed_events
    where city_key = any (p_city_keys[1:200]) and event_category = any (p_categories)
      and starts_at between p_from - interval '24 hours' and p_to and effective_ends_at >= p_from
    order by starts_at, id limit private.bounded(p_limit, 500, 1, 500));
begin
  return query select * from private.event_feed_rows(v_ids);
end $$;

create function public.get_events_for_city_experience_v1(
  p_city_key text, p_time_mode text default 'all', p_timezone text default null,
  p_limit integer default null, p_offset integer default 0, p_world_cup_only boolean default false,
  p_from timestamptz default null, p_to timestamptz default null
) returns setof jsonb
language sql stable set search_path = '' as $$
  select public.get_events_for_city_keys_experience_v1(
    array[p_city_key], p_time_mode, p_timezone, p_limit, p_offset, p_world_cup_only, p_from, p_to);
$$;

-- Keeps the lists on screen true. `p_versions` has the `updated_at` of each event as the list shows it, or infinity if
-- that is unknown. Returns the events that are no longer listed, without a card, and the new cards of edited events.
create function public.find_changed_events(p_event_ids uuid[], p_versions timestamptz[])
returns table (event_id uuid, card jsonb)
language sql stable security definer set search_path = '' set jit = off as $$
  select held.id, null::jsonb from unnest(p_event_ids[1:1000]) as held (id)
  where not exists (
    select from public.watch_events e where e.id = held.id and e.is_listed and e.effective_ends_at >= now())
  union all
  select (changed ->> 'id')::uuid, changed
  from private.event_feed_rows(array(
    select e.id from unnest(p_event_ids[1:1000], p_versions[1:1000]) as held (id, version)
    join public.watch_events e on e.id = held.id and e.updated_at > held.version
    where e.is_listed and e.effective_ends_at >= now()
    limit 100)) as changed;
$$;

-- Map boxes -----------------------------------------------------------------------------------

-- With `p_cap`, returns at least the earliest `p_cap` events, and possibly more.
-- Reads a box of up to 400 square degrees in tiles of one degree, and the events of each tile by their start. So the
-- cost depends on the cap, not on the size of the city.
create function private.events_in_box(
  p_south float8, p_north float8, p_west float8, p_east float8, p_from timestamptz, p_to timestamptz, p_cap integer
) returns table (id uuid, starts_at timestamptz, lat float8, lng float8)
language sql stable as $$
  select e.*
  from generate_series(floor(greatest(p_south, -90))::integer, floor(least(p_north, 90))::integer) as tile_lat,
    generate_series(floor(greatest(p_west, -180))::integer, floor(least(p_east, 180))::integer) as tile_lng,
    lateral (
      select id, starts_at, lat, lng from private.listed_events
      where floor(lat) = tile_lat and floor(lng) = tile_lng
        and starts_at between p_from - interval '24 hours' and p_to and effective_ends_at >= p_from
        and lat + 0 between p_south and p_north and lng + 0 between p_west and p_east
      order by starts_at, id limit p_cap) as e
  where (p_north - p_south) * (p_east - p_west) <= 400
  union all
  (select id, starts_at, lat, lng from private.listed_events
    where (p_north - p_south) * (p_east - p_west) > 400
      and starts_at between p_from - interval '24 hours' and p_to and effective_ends_at >= p_from
      and lat between p_south and p_north and lng between p_west and p_east
    order by starts_at, id limit p_cap)
  union all
  select id, starts_at, lat, lng from private.listed_events
  where effective_ends_at - starts_at > interval '24 hours' and effective_ends_at >= p_from
    and starts_at < p_from - interval '24 hours'
    -- Adding zero keeps the planner from using the plain index on the position, which would read past events too.
    and lat + 0 between p_south and p_north and lng + 0 between p_west and p_east;
$$;

create function public.get_event_ids_in_bbox(
  p_south float8, p_north float8, p_west float8, p_east float8,
  p_from timestamptz default null, p_to timestamptz default null, p_limit integer default null, p_offset integer default 0
) returns table (id uuid)
language plpgsql stable security definer set search_path = '' set plan_cache_mode = force_custom_plan set jit = off
-- The planner underestimates the number of events in a tile. With enable_sort on, it would read and sort all of them.
set enable_sort = off as $$
declare
  v_limit integer := private.bounded(p_limit, 250, 1, 500);
  v_offset integer := private.bounded(p_offset, 0, 0, 5000);
begin
  return query
    select e.id
    from private.events_in_box(
      p_south, p_north, p_west, p_east, coalesce(p_from, now()), coalesce(p_to, 'infinity'), v_offset + v_limit) as e
    order by e.starts_at, e.id limit v_limit offset v_offset;
end $$;

-- From zoom 9, returns the places and events of the box. Further out, returns their counts on a grid of at most 14 by
-- 14 cells. If a cell is two degrees or larger, the counts come from map_tiles and may be a minute old.
create function public.get_map_entities_in_bbox(
  p_south float8, p_north float8, p_west float8, p_east float8, p_zoom float8, p_limit integer default null
) returns jsonb
language plpgsql stable security definer set search_path = '' set plan_cache_mode = force_custom_plan set jit = off as $$
declare
  v_limit integer := private.bounded(p_limit, 300, 1, 500);
  v_cell float8 := greatest(p_north - p_south, p_east - p_west, 0.01) / 13;
  v_place_total integer;
  v_event_total integer;
begin
  if p_zoom < 9 then
    return (
      select jsonb_build_object(
        'mode', 'clusters', 'places', '[]'::jsonb, 'events', '[]'::jsonb,
        'totals', jsonb_build_object(
          'places_in_bbox', coalesce(sum(place_count), 0), 'events_in_bbox', coalesce(sum(event_count), 0)),
        'clusters', coalesce(
          jsonb_agg(
            jsonb_build_object(
              'cell', concat(y, ':', x), 'lat', lat, 'lng', lng, 'event_count', event_count, 'place_count', place_count)
            order by event_count + place_count desc, y, x),
          '[]'))
      from (
        select floor(lat / v_cell) as y, floor(lng / v_cell) as x,
          sum(lat * (event_count + place_count)) / sum(event_count + place_count) as lat,
          sum(lng * (event_count + place_count)) / sum(event_count + place_count) as lng,
          sum(event_count) as event_count, sum(place_count) as place_count
        from (
          select lat, lng, 1 as event_count, 0 as place_count
          from private.events_in_box(p_south, p_north, p_west, p_east, now(), 'infinity', null)
          where v_cell < 2
          union all
          select lat, lng, 0, 1 from private.places_in_box(p_south, p_north, p_west, p_east) where v_cell < 2
          union all
          select lat, lng, event_count, place_count from private.map_tiles
          where v_cell >= 2 and lat between p_south and p_north and lng between p_west and p_east
        ) as pins
        group by y, x
      ) as cells);
  end if;

  v_place_total := (select count(*) from private.places_in_box(p_south, p_north, p_west, p_east));
  v_event_total := (
    select count(*) from private.events_in_box(p_south, p_north, p_west, p_east, now(), 'infinity', null));
  return jsonb_build_object(
    'mode', 'entities',
    'totals', jsonb_build_object('places_in_bbox', v_place_total, 'events_in_bbox', v_event_total),
    'truncated', jsonb_build_object('places', v_place_total > v_limit, 'events', v_event_total > v_limit),
    'places', to_jsonb(array(
      select jsonb_strip_nulls(
        to_jsonb(place) - '{trust_score, country_code, verification_status, general_venue_review_status}'::text[])
      from (
        select id from private.places_in_box(p_south, p_north, p_west, p_east)
        order by verification_level desc, trust_score desc nulls last, id limit v_limit
      ) as best
      join public.public_place_cards place using (id)
      order by place.verification_level desc, place.trust_score desc nulls last, id)),
    'events', to_jsonb(array(select private.event_feed_rows(array(
      select id from public.get_event_ids_in_bbox(p_south, p_north, p_west, p_east, p_limit => v_limit))))));
end $$;

-- The globe -----------------------------------------------------------------------------------

-- A job updates these counts every minute. Otherwise, each look at the globe would count the places and events of the
-- whole world.
create table private.city_activity (
  city_key text primary key,
  place_count integer not null,
  event_count integer not null,
  live_count integer not null
);
-- Tiles of one degree, each with the average position of its places and events.
create table private.map_tiles (
  tile_lat integer,
  tile_lng integer,
  lat float8 not null,
  lng float8 not null,
  place_count integer not null,
  event_count integer not null,
  primary key (tile_lat, tile_lng)
);
alter table private.city_activity enable row level security;
alter table private.map_tiles enable row level security;

create function private.count_world() returns void
language sql set search_path = '' as $$
  delete from private.city_activity where true;
  insert into private.city_activity
  select city_key, coalesce(places.count, 0), coalesce(events.count, 0), coalesce(live, 0)
  from (select city_key, count(*) from public.public_place_cards where city_key is not null group by city_key) as places
  full join (
    select city_key, count(*), count(*) filter (where starts_at <= now()) as live
    from private.listed_events where city_key is not null and effective_ends_at >= now() group by city_key
  ) as events using (city_key);

  delete from private.map_tiles where true;
  insert into private.map_tiles
  select floor(lat), floor(lng), avg(lat), avg(lng), count(*) filter (where not is_event), count(*) filter (where is_event)
  from (
    select lat, lng, false as is_event from public.public_place_cards
    union all
    select lat, lng, true from private.listed_events where effective_ends_at >= now()
  ) as pins
  where lat is not null and lng is not null
  group by 1, 2;
$$;
revoke execute on function private.count_world from anon, authenticated;

select cron.schedule('count-world', '* * * * *', 'select private.count_world()');

create function private.read_city_activity() returns setof private.city_activity
language sql stable security definer set search_path = '' as $$
  select * from private.city_activity;
$$;

create view public.city_activity_summary with (security_invoker) as
select city_key, place_count as active_watch_place_count, event_count as active_watch_event_count, live_count
from private.read_city_activity();

-- The counts of a metro include its boroughs and suburbs.
create view public.global_city_map_points with (security_invoker) as
select
  city.city_key, city.display_name as city, city.region, city.country, city.lat as latitude, city.lng as longitude,
  totals.places as watch_spots_count, totals.events as events_count, totals.live as live_count,
  (totals.events * 2 + totals.places * 0.25)::float8 as pulse_score,
  case when totals.live > 0 then 'live' when totals.events > 0 then 'active' else 'quiet' end as pulse_label,
  city.is_world_cup_host_city as is_world_cup_host,
  city.is_world_cup_host_city or city.is_global_fan_city as is_major_city
from (
  select coalesce(area.parent_city_key, area.city_key) as city_key,
    coalesce(sum(active_watch_place_count), 0)::integer as places,
    coalesce(sum(active_watch_event_count), 0)::integer as events,
    coalesce(sum(live_count), 0)::integer as live
  from public.discovery_cities area left join public.city_activity_summary using (city_key)
  group by 1
) as totals
join public.discovery_cities city using (city_key)
where city.city_scope <> 'future_city' or totals.places + totals.events > 0;

create view public.global_country_rollups with (security_invoker) as
select
  country as country_name, avg(latitude) as centroid_lat, avg(longitude) as centroid_lng,
  sum(events_count)::integer as event_count, sum(watch_spots_count)::integer as watch_spot_count,
  sum(live_count)::integer as live_count, sum(pulse_score) as pulse_score,
  to_jsonb((array_agg(jsonb_build_object(
    'city_key', city_key, 'city_name', city, 'event_count', events_count, 'watch_spot_count', watch_spots_count,
    'pulse_score', pulse_score) order by pulse_score desc, city_key))[1:5]) as top_cities
from public.global_city_map_points
group by country;

-- Grants --------------------------------------------------------------------------------------

revoke all on private.listed_events, public.public_place_cards, public.public_verified_venue_cards,
  public.launch_ranked_watch_places, public.city_activity_summary, public.global_city_map_points,
  public.global_country_rollups from anon, authenticated;
grant select on public.public_place_cards, public.public_verified_venue_cards, public.launch_ranked_watch_places,
  public.city_activity_summary, public.global_city_map_points, public.global_country_rollups to anon, authenticated;

grant execute on function public.get_events_for_city_experience_v1, public.get_events_for_city_keys_experience_v1,
  public.get_sports_events_for_city_keys, public.find_changed_events, public.get_watch_place_ids_in_bbox,
  public.get_verified_places_in_bbox, public.get_general_venues_in_bbox, public.get_event_ids_in_bbox,
  public.get_map_entities_in_bbox to anon;
