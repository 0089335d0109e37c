-- The social graph as others read it: lists of follows, suggestions, people search and contact matching.
-- The follows themselves are defined with the profiles and the entities.

-- Dismissed suggestions -----------------------------------------------------------------------

create table public.suggestion_dismissals (
  user_id uuid not null references auth.users (id) on delete cascade,
  subject_type text not null check (char_length(btrim(subject_type)) between 1 and 40),
  subject_key text not null check (char_length(btrim(subject_key)) between 1 and 200),
  reason text not null default 'not_interested' check (char_length(reason) <= 80),
  created_at timestamptz not null default now(),
  primary key (user_id, subject_type, subject_key)
);

create trigger limit_rate after insert on public.suggestion_dismissals
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('dismiss_suggestion', 1000);

alter table public.suggestion_dismissals enable row level security;
revoke all on public.suggestion_dismissals from anon, authenticated;
grant
  select, delete,
  insert (user_id, subject_type, subject_key, reason),
  update (user_id, subject_type, subject_key, reason)
on public.suggestion_dismissals to authenticated;

create policy "Members keep their own dismissals" on public.suggestion_dismissals for all to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));

-- Lists of follows ----------------------------------------------------------------------------

-- A list is refused, rather than left empty, to whoever may not see the member's connections.
create function private.require_social_graph(p_target_user_id uuid) returns void
language plpgsql stable set search_path = '' as $$
begin
  if not private.can_view_social_graph(p_target_user_id) then
    raise exception 'social_graph_private' using errcode = '42501';
  end if;
end $$;

-- A member's 'followers' or those they are 'following', newest first. Planned for each call, so that either side
-- reaches its own index.
create function private.page_of_follows(
  p_member_id uuid, p_side text, p_limit integer, p_cursor_created_at timestamptz, p_cursor_follow_id uuid
) returns table (
  user_id uuid, display_name text, username text, avatar_url text, is_verified boolean,
  follow_created_at timestamptz, follow_id uuid
)
language plpgsql stable set search_path = '' set plan_cache_mode = force_custom_plan as $$
begin
  perform private.require_social_graph(p_member_id);

  return query
  select p.id, p.display_name, p.username, p.avatar_url, p.is_verified, f.created_at, f.id
  from public.user_follows f
  join public.profiles p on p.id = case p_side when 'followers' then f.user_id else f.followed_user_id end
  where p_member_id = case p_side when 'followers' then f.followed_user_id else f.user_id end
    and (p_cursor_created_at is null or (f.created_at, f.id) < (p_cursor_created_at, p_cursor_follow_id))
    and not private.is_blocked(auth.uid(), p.id)
  order by f.created_at desc, f.id desc
  limit least(greatest(p_limit, 1), 50);
end $$;

create function public.get_user_followers_page(
  p_target_user_id uuid,
  p_limit integer default 50,
  p_cursor_created_at timestamptz default null,
  p_cursor_follow_id uuid default null
) returns table (
  user_id uuid, display_name text, username text, avatar_url text, is_verified boolean,
  follow_created_at timestamptz, follow_id uuid
)
language sql stable security definer set search_path = '' as $$
  select * from private.page_of_follows(p_target_user_id, 'followers', p_limit, p_cursor_created_at, p_cursor_follow_id);
$$;

create function public.get_user_following_page(
  p_target_user_id uuid,
  p_limit integer default 50,
  p_cursor_created_at timestamptz default null,
  p_cursor_follow_id uuid default null
) returns table (
  user_id uuid, display_name text, username text, avatar_url text, is_verified boolean,
  follow_created_at timestamptz, follow_id uuid
)
language sql stable security definer set search_path = '' as $$
  select * from private.page_of_follows(p_target_user_id, 'following', p_limit, p_cursor_created_at, p_cursor_follow_id);
$$;

-- Whom the caller follows and is followed by. Both they may see anyway.
create function public.get_my_mutual_follows()
returns table (user_id uuid, display_name text, username text, avatar_url text, is_verified boolean)
language sql stable security definer set search_path = '' as $$
  select p.id, p.display_name, p.username, p.avatar_url, p.is_verified
  from public.user_follows mine
  join public.user_follows theirs on theirs.user_id = mine.followed_user_id and theirs.followed_user_id = mine.user_id
  join public.profiles p on p.id = mine.followed_user_id
  where mine.user_id = auth.uid()
  order by lower(p.display_name), p.id
  limit 1000;
$$;

-- Everything that a member follows, with entities under the keys that their subjects have in user_follows.
create function public.get_user_following_items(p_target_user_id uuid, p_limit integer default 1000)
returns table (
  subject_type text, subject_key text, display_name text, username text, avatar_url text, followed_at timestamptz
)
language plpgsql stable security definer set search_path = '' as $$
begin
  perform private.require_social_graph(p_target_user_id);

  return query
  select
    f.subject_type, f.subject_key, coalesce(p.display_name, f.display_name), p.username,
    -- The picture that a follower stored with the follow is unreviewed.
    p.avatar_url, f.created_at
  from public.user_follows f
  left join public.profiles p on p.id = f.followed_user_id
  where f.user_id = p_target_user_id and not private.is_blocked(auth.uid(), f.followed_user_id)
  union all
  select
    -- The app lists a promoter among the organizers.
    case e.entity_type when 'promoter' then 'organizer' else e.entity_type end,
    coalesce(
      venue.watch_place_id::text, team.code, scene.scene_id::text,
      -- A name in another script leaves no key.
      case when e.entity_type = 'organizer' then
        nullif(btrim(regexp_replace(lower(e.name), '[^a-z0-9]+', '-', 'g'), '-'), '')
      end,
      e.id::text),
    e.name, null, e.avatar_url, f.created_at
  from public.entity_follows f
  join public.public_entities e on e.id = f.public_entity_id and e.status <> 'removed'
  left join public.venue_public_entities venue on venue.public_entity_id = e.id
  left join public.scene_public_entities scene on scene.public_entity_id = e.id
  left join public.team_public_entities team_link on team_link.public_entity_id = e.id
  left join public.teams team on team.id = team_link.team_id
  where f.follower_user_id = p_target_user_id
  order by 6 desc
  limit least(greatest(p_limit, 1), 1000);
end $$;

-- Finding people ------------------------------------------------------------------------------
-- Each procedure narrows the members down first, and lets public_discoverable_profiles decide who is shown.

create function private.fold_name(p_text text) returns text
language plpgsql immutable set search_path = '' as $$
begin
  return lower(extensions.unaccent('extensions.unaccent', p_text));
end $$;

-- Each text is indexed with a space before it, so that a pattern can ask for the beginning of any word.
create function private.searched_name(p_display_name text, p_username text) returns text
language plpgsql immutable set search_path = '' as $$
begin
  return private.fold_name(concat_ws(' ', '', p_display_name, p_username));
end $$;

-- No index finds two letters within a word, so those are looked for where words begin.
create function private.name_pattern(p_query text) returns text
language sql immutable set search_path = '' as $$
  select case char_length(p_query) when 2 then '% ' else '%' end || regexp_replace(p_query, '([\\%_])', '\\\1', 'g') || '%';
$$;

create index profiles_search_idx on public.profiles
  using gin (private.searched_name(display_name, username) extensions.gin_trgm_ops);
create index fan_passports_city_search_idx on public.fan_passports
  using gin (private.searched_name(home_city_name, null) extensions.gin_trgm_ops);
create index fan_passports_teams_idx on public.fan_passports using gin (world_cup_teams);

-- By name, handle or city, in that order.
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
  select d.user_id, d.display_name, d.username, d.avatar_url, d.city, d.primary_team, d.is_verified,
    private.can_message(d.user_id)
  from public.public_discoverable_profiles d
  where d.user_id = any (v_named || v_local) and d.user_id <> auth.uid()
  order by array_position(v_named || v_local, d.user_id)
  limit least(greatest(p_limit, 1), 50);
end $$;

-- Someone to invite, by the beginning of their handle or by any part of their name.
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
    -- Sorted first, so that only those who are listed are asked about.
    order by p.username = v_query desc nulls last, p.display_name offset 0
  ) as found
  where private.can_view_profile(found.id)
  limit least(greatest(coalesce(p_limit, 20), 1), 50);
end $$;

-- Why the caller might know each member. The app reads these very words, and keeps a member from elsewhere only
-- for shared activity of 15 points or a shared team of 40. No reason tells what the caller could not see anyway.
create function private.acquaintance_signals()
returns table (member_id uuid, reason text, points integer, priority integer)
language sql stable set search_path = '' as $$
  with me as (
    select
      case when travel_mode_enabled and travel_until >= current_date then travel_city_key else home_city_key end
        as city_key,
      array(select entry from unnest(world_cup_teams) entry where entry not like '%:%') as national_teams
    from public.fan_passports where user_id = (select auth.uid())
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
  select d.user_id, d.display_name, d.username, d.avatar_url, d.city, d.primary_team, d.is_verified, c.reason, c.score, false,
    private.can_message(d.user_id)
  from candidates c
  cross join lateral (select * from public.public_discoverable_profiles where user_id = c.member_id limit 1) d
  order by c.score desc, d.display_name
  limit least(greatest(p_limit, 1), 100);
$$;

-- Contact matching ----------------------------------------------------------------------------

-- No client reads this table: a hash of an address is as good as the address to whoever can guess it.
create table private.contact_matching (
  user_id uuid primary key references auth.users (id) on delete cascade,
  email_hash text,
  phone_hash text,
  consented_at timestamptz,
  hashes_matched integer not null default 0,
  -- A digest of each batch that was counted against the quota and is not answered yet.
  reserved_batches text[] not null default '{}',
  -- A digest of each batch that the day's quota holds already. Looking the same contacts up again costs nothing.
  counted_batches text[] not null default '{}',
  quota_resets_at timestamptz not null default now()
);
create index contact_matching_email_idx on private.contact_matching (email_hash);
create index contact_matching_phone_idx on private.contact_matching (phone_hash);
alter table private.contact_matching enable row level security;

create function private.contact_hash(p_identifier text) returns text
language sql immutable set search_path = '' as $$
  select encode(sha256(convert_to(p_identifier, 'UTF8')), 'hex');
$$;

-- Takes only the hashes of the caller's own confirmed address and number, or anyone could be found as anyone.
-- For the same reason the account, and not p_phone_verified, says whether the number is confirmed.
create function public.upsert_my_contact_hashes(
  p_email_hash text default null, p_phone_hash text default null, p_phone_verified boolean default null
) returns void
language plpgsql security definer set search_path = '' as $$
begin
  if not exists (
    select from auth.users u
    where u.id = auth.uid()
      and (p_email_hash is null
        or (u.email_confirmed_at is not null and p_email_hash = private.contact_hash('email:' || lower(u.email))))
      and (p_phone_hash is null
        or (u.phone_confirmed_at is not null and p_phone_hash = private.contact_hash('phone:+' || ltrim(u.phone, '+'))))
  ) then
    raise exception 'contact_hash_not_yours' using errcode = '42501';
  end if;

  insert into private.contact_matching as held (user_id, email_hash, phone_hash)
  values (auth.uid(), p_email_hash, p_phone_hash)
  on conflict (user_id) do update set
    email_hash = coalesce(excluded.email_hash, held.email_hash),
    phone_hash = coalesce(excluded.phone_hash, held.phone_hash);
end $$;

create function public.give_contact_matching_consent() returns void
language sql security definer set search_path = '' as $$
  insert into private.contact_matching (user_id, consented_at) values ((select auth.uid()), now())
  on conflict (user_id) do update set consented_at = excluded.consented_at;
$$;

-- Counts a batch against the 2000 hashes that a member may match in a day, if it fits.
-- This is a request of its own, because a caller can make one fail once it has its answer ("select=username::int"):
-- the error tells the answer, and whatever that request counted is rolled back.
create function public.reserve_contact_match(p_contact_hashes text[]) returns void
language sql security definer set search_path = '' as $$
  update private.contact_matching
  set hashes_matched = 0, reserved_batches = '{}', counted_batches = '{}', quota_resets_at = now() + interval '1 day'
  where user_id = (select auth.uid()) and quota_resets_at <= now();

  update private.contact_matching
  set
    hashes_matched = hashes_matched + case when batch = any (counted_batches) then 0 else cardinality(p_contact_hashes) end,
    reserved_batches = reserved_batches || batch,
    counted_batches = array_remove(counted_batches, batch) || batch
  from private.contact_hash(p_contact_hashes::text) as batch
  where user_id = (select auth.uid()) and consented_at is not null
    and batch <> all (reserved_batches)
    and (batch = any (counted_batches) or hashes_matched + cardinality(p_contact_hashes) <= 2000);
$$;

-- Answers a batch that was reserved. The hashes that are sent are not kept.
create function public.match_contact_hashes(p_contact_hashes text[])
returns table (
  user_id uuid, display_name text, username text, avatar_url text, city text, primary_team text,
  reason text, is_following boolean
)
language plpgsql security definer set search_path = '' as $$
declare
  v_batch text := private.contact_hash(p_contact_hashes::text);
begin
  if not exists (select from private.contact_matching m where m.user_id = auth.uid() and m.consented_at is not null) then
    raise exception 'contact_matching_consent_required' using errcode = '42501';
  end if;

  update private.contact_matching m set reserved_batches = array_remove(m.reserved_batches, v_batch)
  where m.user_id = auth.uid() and v_batch = any (m.reserved_batches);
  if not found then
    raise exception 'contact_match_quota_exceeded';
  end if;

  return query
  select
    p.id, p.display_name, p.username, p.avatar_url, d.city, d.primary_team,
    'In your contacts', private.is_following(auth.uid(), p.id)
  from private.contact_matching m
  join public.profiles p on p.id = m.user_id
  left join lateral (select * from public.public_discoverable_profiles v where v.user_id = p.id limit 1) d on true
  where (m.email_hash = any (p_contact_hashes) or m.phone_hash = any (p_contact_hashes))
    and p.is_contact_discoverable and p.onboarding_completed
    and p.id <> auth.uid() and not private.is_blocked(auth.uid(), p.id)
  order by p.display_name;
end $$;

-- Likes of profiles ---------------------------------------------------------------------------

-- Who liked whom is told to these two alone, through the two procedures.
create table private.profile_likes (
  liker_id uuid not null references auth.users (id) on delete cascade,
  liked_id uuid not null references auth.users (id) on delete cascade,
  created_at timestamptz not null default now(),
  primary key (liker_id, liked_id),
  check (liker_id <> liked_id)
);
create index profile_likes_liked_idx on private.profile_likes (liked_id);

create function public.like_profile(p_target_user_id uuid) returns table (liked boolean, already boolean)
language plpgsql security definer set search_path = '' as $$
begin
  perform private.enforce_rate_limit('like_profile', 60, interval '1 hour');
  if auth.uid() = p_target_user_id or private.is_blocked(auth.uid(), p_target_user_id) or not exists (
    select from public.profiles where id = p_target_user_id and privacy_visibility = 'public'
  ) then
    raise exception 'profile_not_likeable' using errcode = '42501';
  end if;
  insert into private.profile_likes (liker_id, liked_id) values (auth.uid(), p_target_user_id) on conflict do nothing;
  return query select true, not found;
end $$;

create function public.get_profile_like_state(p_target_user_id uuid)
returns table (liked_by_viewer boolean, liked_viewer boolean)
language sql stable security definer set search_path = '' as $$
  select
    exists (select from private.profile_likes where liker_id = auth.uid() and liked_id = p_target_user_id),
    exists (select from private.profile_likes where liker_id = p_target_user_id and liked_id = auth.uid())
      and not private.is_blocked(auth.uid(), p_target_user_id);
$$;
