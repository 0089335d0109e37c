-- The search for members by name, and suggestions of members to follow. Each procedure first finds candidates through
-- an index, and then leaves out those whom the caller may not see.

-- Search --------------------------------------------------------------------------------------

create function private.fold_name(p_text text) returns text
language plpgsql immutable set search_path = '' as $$
begin
  return lower(extensions.unaccent('extensions.unaccent', p_text));
end $$;

-- The text that is indexed for the search. It begins with a space, so that a pattern such as "% jo%" also finds the
-- first word.
create function private.searched_name(p_display_name text, p_username text) returns text
language plpgsql immutable set search_path = '' as $$
begin
  return private.fold_name(concat_ws(' ', '', p_display_name, p_username));
end $$;

-- A trigram index can't find two letters in the middle of a word. So a query of two letters finds only words that begin
-- with them.
create function private.name_pattern(p_query text) returns text
language sql immutable set search_path = '' as $$
  select case char_length(p_query) when 2 then '% ' else '%' end || regexp_replace(p_query, '([\\%_])', '\\\1', 'g') || '%';
$$;

create index profiles_search_idx on public.profiles
  using gin (private.searched_name(display_name, username) extensions.gin_trgm_ops);
create index fan_passports_city_search_idx on public.fan_passports
  using gin (private.searched_name(home_city_name, null) extensions.gin_trgm_ops);
create index fan_passports_teams_idx on public.fan_passports using gin (world_cup_teams);

-- Onboarding suggests the privacy setting "event_only". Only followers can open such a profile. Other members must
-- still find it by name, or nobody new could follow the member. Members who chose "private" are found only by their
-- followers.
create function private.can_find_by_name(p_target uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return private.can_view_profile(p_target) or exists (
    select from public.profiles
    where id = p_target and privacy_visibility = 'event_only' and not private.is_blocked((select auth.uid()), id)
  );
end $$;

-- The city and the team are returned only if the caller may open the profile.
create function public.search_discoverable_profiles(p_query text, p_limit integer default 20)
returns table (
  user_id uuid, display_name text, username text, avatar_url text, city text, primary_team text, is_verified boolean,
  can_message boolean
)
language plpgsql stable security definer set search_path = '' set plan_cache_mode = force_custom_plan as $$
declare
  v_query text := private.fold_name(left(btrim(p_query), 80));
  v_pattern text := private.name_pattern(v_query);
  v_named uuid[];
  v_local uuid[];
begin
  if coalesce(char_length(v_query), 0) < 2 then
    return;
  end if;

  v_named := array(
    select p.id from public.profiles p
    where private.searched_name(p.display_name, p.username) like v_pattern and p.is_discoverable
    order by p.username = v_query desc, private.fold_name(p.display_name) = v_query desc, p.created_at desc
    limit 100);
  v_local := array(
    select f.user_id from public.fan_passports f join public.profiles p on p.id = f.user_id
    where private.searched_name(f.home_city_name, null) like v_pattern and p.is_discoverable and p.show_city
    order by p.created_at desc
    limit 100);

  return query
  select p.id, p.display_name, p.username, p.avatar_url, d.city, d.primary_team, p.is_verified, private.can_message(p.id)
  from public.profiles p
  -- The second condition keeps Postgres from reading the whole view.
  left join public.public_discoverable_profiles d on d.user_id = p.id and d.user_id = any (v_named || v_local)
  where p.id = any (v_named || v_local) and p.id <> auth.uid() and p.onboarding_completed
    and (d.user_id is not null or (p.id = any (v_named) and private.can_find_by_name(p.id)))
  order by array_position(v_named || v_local, p.id)
  limit least(greatest(p_limit, 1), 50);
end $$;

create function public.search_profiles_for_event_invite(p_query text, p_limit integer default 20)
returns table (id uuid, display_name text, username text, avatar_url text, is_verified boolean)
language plpgsql stable security definer set search_path = '' set plan_cache_mode = force_custom_plan as $$
declare
  v_query text := private.fold_name(ltrim(btrim(left(p_query, 80)), '@'));
begin
  if coalesce(char_length(v_query), 0) < 2 then
    return;
  end if;

  return query
  select found.id, found.display_name, found.username, found.avatar_url, found.is_verified
  from (
    select p.* from public.profiles p
    where private.searched_name(p.display_name, p.username) like private.name_pattern(v_query)
      and (starts_with(p.username, v_query) or strpos(private.fold_name(p.display_name), v_query) > 0)
      and p.is_discoverable and p.id <> auth.uid()
    -- "offset 0" makes Postgres sort first. It then calls can_find_by_name only until the limit is reached.
    order by p.username = v_query desc nulls last, p.display_name offset 0
  ) as found
  where private.can_find_by_name(found.id)
  limit least(greatest(coalesce(p_limit, 20), 1), 50);
end $$;

-- Suggestions ---------------------------------------------------------------------------------

-- A reason never reveals anything that the caller couldn't see anyway. The app compares and translates these English
-- texts, so change them in both places. The app also hides suggestions with too few points. The limits are in
-- src/domain/social/suggestions/eligibility.ts.
create function private.acquaintance_signals()
returns table (member_id uuid, reason text, points integer, priority integer)
language sql stable set search_path = '' as $$
  with me as (
    select (private.city_of(passport)).key as city_key,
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

create function public.suggest_profiles_for_user(p_limit integer default 20)
returns table (
  user_id uuid, display_name text, username text, avatar_url text, city text, primary_team text, is_verified boolean,
  reason text, score integer, is_following boolean, can_message boolean
)
language sql stable security definer set search_path = '' as $$
  with candidates as (
    select member_id, (array_agg(reason order by priority))[1] as reason, sum(points)::integer as score
    from private.acquaintance_signals()
    where member_id <> (select auth.uid())
      and not private.is_following((select auth.uid()), member_id)
      and not exists (
        select from public.suggestion_dismissals x
        where x.user_id = (select auth.uid()) and x.subject_type = 'user' and x.subject_key = member_id::text)
    group by member_id
  )
  select d.user_id, d.display_name, d.username, d.avatar_url, d.city, d.primary_team, d.is_verified,
    c.reason, c.score, false,
    private.can_message(d.user_id)
  from candidates c
  cross join lateral (select * from public.public_discoverable_profiles where user_id = c.member_id limit 1) d
  order by c.score desc, d.display_name
  limit least(greatest(p_limit, 1), 100);
$$;
