-- Venues: facts about them, their operators, and what is going on there.

create table public.venue_facts (
  watch_place_id uuid primary key references public.watch_places (id) on delete cascade,
  capacity integer check (capacity >= 0),
  age_policy text check (age_policy in ('all_ages', '18_plus', '21_plus')),
  space_type text check (space_type in ('indoor', 'outdoor', 'indoor_outdoor')),
  genre_tags text[] not null default '{}',
  typical_scene_tags text[] not null default '{}',
  accessibility_tags text[] not null default '{}',
  facts_source_url text check (facts_source_url ~ '^https://'),
  facts_verified_at timestamptz
);

create table public.venue_operator_relationships (
  watch_place_id uuid not null references public.watch_places (id) on delete cascade,
  operator_entity_id uuid not null references public.public_entities (id) on delete cascade,
  relationship_type text not null default 'operator' check (relationship_type <> ''),
  display_label text,
  status text not null default 'pending' check (status in ('pending', 'approved', 'rejected')),
  primary key (watch_place_id, operator_entity_id, relationship_type)
);
create index venue_operator_relationships_operator_idx on public.venue_operator_relationships (operator_entity_id);

alter table public.venue_facts enable row level security;
alter table public.venue_operator_relationships enable row level security;
revoke all on public.venue_facts, public.venue_operator_relationships from anon, authenticated;
grant select on public.venue_facts, public.venue_operator_relationships to anon, authenticated;
create policy "Anyone reads facts" on public.venue_facts for select to anon, authenticated using (true);
create policy "Anyone reads who runs a venue" on public.venue_operator_relationships for select to anon, authenticated
  using (status = 'approved');

-- Query one venue at a time, because computing the history of many is slow.
create view public.venue_discovery_cards with (security_invoker) as
select
  link.public_entity_id, place.id as watch_place_id, place.address_display, place.venue_type, place.place_category,
  place.city_name, place.lat, place.lng,
  fact.capacity, fact.age_policy, fact.space_type, fact.genre_tags, fact.typical_scene_tags, fact.accessibility_tags,
  fact.facts_source_url, fact.facts_verified_at,
  history.*, now() as computed_at
from public.watch_places place
join public.venue_public_entities link on link.watch_place_id = place.id
left join public.venue_facts fact on fact.watch_place_id = place.id
left join public.discovery_cities city on city.city_key = place.city_key
cross join lateral (
  with event as materialized (
    select starts_at, event_category, vibe_tags,
      lower(to_char(starts_at at time zone coalesce(city.time_zone, 'UTC'), 'FMday')) as day
    from public.watch_events
    where watch_place_id = place.id and is_listed and not is_location_hidden
    order by starts_at desc limit 500
  )
  select
    (select count(*)::integer from event) as historical_event_count,
    (select count(*)::integer from event where starts_at >= now()) as upcoming_event_count,
    (select mode() within group (order by extract(hour from starts_at at time zone 'UTC'))::integer from event)
      as typical_start_hour_utc,
    array(select event_category from event where event_category is not null group by 1 order by count(*) desc, 1 limit 4)
      as top_event_categories,
    array(select vibe from event, unnest(vibe_tags) as vibe group by 1 order by count(*) desc, 1 limit 6) as top_vibes,
    array(select day from event group by 1 having count(*) > 1 order by count(*) desc, 1 limit 2) as busiest_days
) history;
revoke all on public.venue_discovery_cards from anon, authenticated;
grant select on public.venue_discovery_cards to anon, authenticated;

-- Rates from 0 to 100 how well a venue suits an event. This is the average of the points below. A criterion is left out
-- if the caller didn't give it, or if nothing is known about it for the venue.
create function public.get_venue_fit(
  p_watch_place_id uuid, p_genres text[] default '{}', p_capacity integer default null, p_age_policy text default null,
  p_space_type text default null
) returns table (score integer, reasons jsonb)
language sql stable set search_path = '' as $$
  with venue as (
    select *, array(select lower(tag) from unnest(genre_tags || top_event_categories) as tag) as known_genres
    from public.venue_discovery_cards where watch_place_id = p_watch_place_id
  ), signal as (
    select 'genres' as name, 100.0 * count(*) filter (
      where regexp_replace(lower(btrim(genre)), '[^[:alnum:]]+', '_', 'g') = any (known_genres)) / count(*) as points
    from venue, unnest(p_genres[:20]) as genre where known_genres <> '{}' having count(*) > 0
    union all
    -- A venue that is too small loses points fast, and gets none at two thirds of the needed capacity. A venue that is
    -- too big loses points slowly, starting at 2.5 times the needed capacity.
    select 'capacity', case
      when p_capacity > capacity then greatest(0, 100 - 200 * (p_capacity::numeric / capacity - 1))
      else least(100, 250.0 * p_capacity / capacity) end
    from venue where capacity > 0 and p_capacity > 0
    union all
    -- Full points if the venue's age limit isn't higher than the event's.
    select 'agePolicy', case when age_policy = 'all_ages' or (p_age_policy <> 'all_ages' and p_age_policy >= age_policy)
      then 100 else 0 end
    from venue where age_policy is not null and p_age_policy is not null
    union all
    select 'spaceType', case when space_type in (p_space_type, 'indoor_outdoor') then 100
      when p_space_type = 'indoor_outdoor' then 50 else 0 end
    from venue where space_type is not null and p_space_type is not null
  )
  select round(avg(points))::integer,
    jsonb_build_object('evaluatedSignals', count(*)) || jsonb_object_agg(name, round(points))
  from signal having count(*) > 0;
$$;
grant execute on function public.get_venue_fit to anon;

-- Friends are members who follow each other. Other visitors count only for `active`, and only if at least three people
-- are at the venue's public events.
create function public.get_venue_social_pulse(p_watch_place_id uuid) returns jsonb
language sql stable security definer set search_path = '' as $$
  with friend as materialized (
    select p.id, jsonb_build_object(
      'userId', p.id, 'displayName', p.display_name, 'username', p.username, 'avatarUrl', p.avatar_url) as person
    from public.user_follows mine
    join public.user_follows theirs on theirs.user_id = mine.followed_user_id and theirs.followed_user_id = mine.user_id
    join public.profiles p on p.id = mine.followed_user_id
    where mine.user_id = auth.uid()
  ), event as materialized (
    select id, title, starts_at, effective_ends_at, is_public, checkin_count from public.watch_events
    where watch_place_id = p_watch_place_id and is_released and not is_location_hidden and takes_place
      and duplicate_of_event_id is null
      and starts_at > now() - interval '14 days' and effective_ends_at > now() - interval '1 hour'
    order by starts_at limit 100
  ), here as materialized (
    select c.user_id, c.event_id, c.checked_in_at, c.expires_at, c.visibility, event.is_public
    from event join public.event_checkins c on c.event_id = event.id
    where event.checkin_count > 0 and c.status = 'active' and c.expires_at > now()
  ), friend_here as materialized (
    select distinct on (friend.id) person, event_id, checked_in_at, expires_at
    from here join friend on friend.id = here.user_id
    where visibility <> 'private' and private.can_see_guest(event_id, user_id)
    order by friend.id, expires_at desc
  ), crowd as (
    select count(distinct user_id) as size, max(checked_in_at) as latest from here where is_public
  )
  select jsonb_build_object(
    'active', (
      select jsonb_build_object(
        'publicActivityBucket', case
          when size >= 30 then 'busy' when size >= 10 then 'active'
          when size >= 3 or exists (select from friend_here) then 'few' else 'none' end,
        'lastActivityAt', case when size >= 3 then latest else (select max(checked_in_at) from friend_here) end)
      from crowd),
    'friendsHereNow', coalesce((
      select jsonb_agg(person || jsonb_build_object('checkinExpiresAt', expires_at, 'eventId', event_id)
        order by checked_in_at desc) from friend_here), '[]'),
    'friendsGoing', coalesce((
      select jsonb_agg(person || jsonb_build_object(
        'eventId', event.id, 'eventName', event.title, 'eventStartTime', event.starts_at, 'rsvpStatus', r.status)
        order by event.starts_at)
      from event join public.event_rsvps r on r.event_id = event.id join friend on friend.id = r.user_id
      where event.effective_ends_at > now() and r.status in ('going', 'maybe') and r.visibility <> 'private'
        and private.is_let_in(r.approval_status) and private.can_see_guest(event.id, r.user_id)), '[]'),
    'friendsFollowingVenue', coalesce((
      select jsonb_agg(person order by f.created_at desc)
      from public.venue_public_entities venue
      join public.entity_follows f on f.public_entity_id = venue.public_entity_id
      join friend on friend.id = f.follower_user_id
      where venue.watch_place_id = p_watch_place_id and private.can_view_social_graph(friend.id)), '[]'));
$$;
grant execute on function public.get_venue_social_pulse to anon;

-- `offset 0` makes Postgres sort the members first. It then checks privacy settings only until it has found enough
-- members.
create function public.get_followers_you_know_for_entity(
  p_subject_type text, p_subject_key text, p_limit integer default 20
) returns table (user_id uuid, display_name text, username text, avatar_url text)
language sql stable security definer set search_path = '' as $$
  select known.id, known.display_name, known.username, known.avatar_url
  from (
    select p.*
    from public.user_follows mine
    join public.entity_follows f on f.follower_user_id = mine.followed_user_id
      and f.public_entity_id = case when pg_input_is_valid(p_subject_key, 'uuid') then p_subject_key::uuid end
    join public.public_entities entity on entity.id = f.public_entity_id and entity.entity_type = p_subject_type
    join public.profiles p on p.id = mine.followed_user_id
    where mine.user_id = auth.uid() and p.display_name is not null
    order by f.created_at desc offset 0
  ) as known
  where private.can_view_social_graph(known.id)
  limit least(greatest(p_limit, 1), 50);
$$;
