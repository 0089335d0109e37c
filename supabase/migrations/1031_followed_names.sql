-- Whoever follows a venue, a team or an organizer doesn't say what it is called.

-- Null for what has no record, or none that anybody but a member vouches for.
create function private.name_subject(p_type text, p_key text) returns text
language plpgsql stable security definer set search_path = '' as $$
declare
  v_type text := case p_type when 'place' then 'venue' else p_type end;
  v_id uuid := case when pg_input_is_valid(p_key, 'uuid') then p_key end;
begin
  return coalesce(
    (select name from private.find_canonical_record(v_type, p_key, p_key)),
    (
      select name from public.public_entities
      where id = coalesce(v_id, private.find_entity_by_name(v_type, replace(p_key, '-', ' '), null, null))
        and status <> 'removed' and source_name is distinct from 'member_request'
    ));
end $$;

-- The app has professional teams of its own, and names them itself. What else has no name shows only to its follower.
create function private.shows_to_others(p_follow public.user_follows) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  return p_follow.followed_user_id is not null
    or (p_follow.subject_type = 'team' and starts_with(p_follow.subject_key, 'local-pro:'))
    or private.name_subject(p_follow.subject_type, p_follow.subject_key) is not null;
end $$;

create function private.name_followed_subject() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.display_name := case when new.subject_type in ('user', 'profile') then private.name_of(new.subject_key::uuid)
    else coalesce(left(private.name_subject(new.subject_type, new.subject_key), 200), new.display_name) end;
  return new;
end $$;

create trigger name_subject before insert or update on public.user_follows
  for each row when (private.is_client_write()) execute function private.name_followed_subject();

drop function public.get_user_following_items;

-- Everything that a member follows, with entities under the keys that their subjects have in user_follows. Each is called
-- by its own name, and what has none shows only to its follower.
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
    -- The picture that a follower stored with the follow is unreviewed.
    p.avatar_url, coalesce(p.is_verified, false), f.created_at
  from public.user_follows f
  left join public.profiles p on p.id = f.followed_user_id
  where f.user_id = p_target_user_id and not private.is_blocked(auth.uid(), f.followed_user_id)
    and (v_is_own or private.shows_to_others(f))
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
    e.name, null, e.avatar_url, false, f.created_at
  from public.entity_follows f
  join public.public_entities e on e.id = f.public_entity_id and e.status <> 'removed'
    and (v_is_own or e.source_name is distinct from 'member_request')
  left join public.venue_public_entities venue on venue.public_entity_id = e.id
  left join public.scene_public_entities scene on scene.public_entity_id = e.id
  left join public.team_public_entities team_link on team_link.public_entity_id = e.id
  left join public.teams team on team.id = team_link.team_id
  where f.follower_user_id = p_target_user_id
  order by 7 desc
  limit least(greatest(p_limit, 1), 1000);
end $$;

-- Null for whoever may not see the member's connections. Counts what the list of follows shows, which names a thousand.
create or replace function public.get_profile_social_counts(p_target_user_id uuid) returns jsonb
language sql stable security definer set search_path = '' as $$
  select jsonb_build_object(
    'followersCount', (select count(distinct user_id) from public.user_follows where followed_user_id = p_target_user_id),
    'followingCount',
      (
        select count(distinct followed_user_id) from public.user_follows where user_id = p_target_user_id
      ) + (
        select count(distinct (case subject_type when 'place' then 'venue' else subject_type end, subject_key))
        from (
          select follow, subject_type, subject_key from public.user_follows follow
          where user_id = p_target_user_id and followed_user_id is null
          order by created_at desc limit 1000
        ) as subject
        where p_target_user_id = auth.uid() or private.shows_to_others(follow)
      ) + (
        select count(*) from public.entity_follows f join public.public_entities e on e.id = f.public_entity_id
        where f.follower_user_id = p_target_user_id and e.status <> 'removed'
          and (p_target_user_id = auth.uid() or e.source_name is distinct from 'member_request')
      )
  )
  where private.can_view_social_graph(p_target_user_id);
$$;
