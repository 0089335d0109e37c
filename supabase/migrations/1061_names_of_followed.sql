-- The list with verified members had gone back to the names that followers write themselves.
create or replace function public.get_user_following_items(p_target_user_id uuid, p_limit integer default 1000)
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
