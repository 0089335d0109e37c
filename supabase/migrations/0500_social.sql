-- Lists of a member's followers and follows, and the suggestions that a member dismissed. The tables of follows are
-- created with the profiles and the entities.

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

create policy "Members manage their own dismissals" on public.suggestion_dismissals for all to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));

-- Followers and followed members --------------------------------------------------------------

-- Raises an error, because an empty list would look as if there were no follows.
create function private.require_social_graph(p_target_user_id uuid) returns void
language plpgsql stable set search_path = '' as $$
begin
  if not private.can_view_social_graph(p_target_user_id) then
    raise exception 'social_graph_private' using errcode = '42501';
  end if;
end $$;

-- Postgres plans the query again for each call, because each side needs a different index.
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

-- This needs no privacy check, because members may always see their own follows and followers.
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

-- Followed places, teams, organizers and scenes -----------------------------------------------

-- Whether lists of follows may show the entity's name to others. False for an entity that exists only because of a
-- member's request, and for a member's series if the caller can't see any of its events.
create function private.has_public_name(p_entity public.public_entities) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  return case p_entity.source_name
    when 'member_request' then false
    when 'organization_request' then p_entity.status <> 'inactive'
    when 'member_series' then exists (
      select from public.event_entities credit
      where credit.public_entity_id = p_entity.id and private.can_see_event(credit.event_id))
    else true end;
end $$;

-- Null if the subject has no name that others may see.
create function private.name_subject(p_type text, p_key text) returns text
language plpgsql stable security definer set search_path = '' as $$
declare
  v_type text := case p_type when 'place' then 'venue' else p_type end;
  v_id uuid := case when pg_input_is_valid(p_key, 'uuid') then p_key end;
begin
  return coalesce(
    (select name from private.find_canonical_record(v_type, p_key, p_key)),
    (
      select name from public.public_entities entity
      where id = coalesce(v_id, private.find_entity_by_name(v_type, replace(p_key, '-', ' '), null, null))
        and status <> 'removed' and private.has_public_name(entity)
    ));
end $$;

-- The app knows the names of its built-in teams ("local-pro:"). Any other subject without a public name is shown only
-- to its follower.
create function private.shows_to_others(p_follow public.user_follows) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  return p_follow.followed_user_id is not null
    or (p_follow.subject_type = 'team' and starts_with(p_follow.subject_key, 'local-pro:'))
    or private.name_subject(p_follow.subject_type, p_follow.subject_key) is not null;
end $$;

-- Without a public name, the name that the follower sent is kept, and only the follower sees it.
create function private.name_followed_subject() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.display_name := case when new.subject_type in ('user', 'profile') then private.name_of(new.subject_key::uuid)
    else coalesce(left(private.name_subject(new.subject_type, new.subject_key), 200), new.display_name) end;
  return new;
end $$;
create trigger name_subject before insert or update on public.user_follows
  for each row when (private.is_client_write()) execute function private.name_followed_subject();

-- Rows from entity_follows get the same type and key as in user_follows, so that the app can match the two.
create function public.get_user_following_items(p_target_user_id uuid, p_limit integer default 1000)
returns table (
  subject_type text, subject_key text, display_name text, username text, avatar_url text, is_verified boolean,
  followed_at timestamptz
)
language plpgsql stable security definer set search_path = '' as $$
declare
  v_is_own boolean := p_target_user_id = auth.uid();
begin
  perform private.require_social_graph(p_target_user_id);

  return query
  select
    f.subject_type, f.subject_key,
    case when f.followed_user_id is not null then private.name_of(f.followed_user_id)
      else coalesce(private.name_subject(f.subject_type, f.subject_key), case when v_is_own then f.display_name end) end,
    p.username,
    -- Don't return the picture that was sent with the follow, because nobody has reviewed it.
    p.avatar_url, coalesce(p.is_verified, false), f.created_at
  from public.user_follows f
  left join public.profiles p on p.id = f.followed_user_id
  where f.user_id = p_target_user_id and not private.is_blocked(auth.uid(), f.followed_user_id)
    and (v_is_own or private.shows_to_others(f))
  union all
  select
    -- The app shows promoters as organizers.
    case e.entity_type when 'promoter' then 'organizer' else e.entity_type end,
    coalesce(
      venue.watch_place_id::text, team.code, scene.scene_id::text,
      -- Null for a name without Latin letters or digits. The entity's id is the key then.
      case when e.entity_type = 'organizer' then
        nullif(btrim(regexp_replace(lower(e.name), '[^a-z0-9]+', '-', 'g'), '-'), '')
      end,
      e.id::text),
    e.name, null, e.avatar_url, false, f.created_at
  from public.entity_follows f
  join public.public_entities e on e.id = f.public_entity_id and e.status <> 'removed'
    and (v_is_own or private.has_public_name(e))
  left join public.venue_public_entities venue on venue.public_entity_id = e.id
  left join public.scene_public_entities scene on scene.public_entity_id = e.id
  left join public.team_public_entities team_link on team_link.public_entity_id = e.id
  left join public.teams team on team.id = team_link.team_id
  where f.follower_user_id = p_target_user_id
  order by 7 desc
  limit least(greatest(p_limit, 1), 1000);
end $$;
