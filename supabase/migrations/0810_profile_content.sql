-- The content of member profiles. These functions read tables of many areas, so this file comes after them.

-- Returns everything for the tabs of the member's own profile, in one request. Events that the member created or has an
-- RSVP to are sorted by time: current and upcoming ones first, soonest on top, and then past ones, latest on top.
create function public.get_my_profile_content() returns jsonb
language sql stable set search_path = '' as $$
  select jsonb_build_object(
    'owned', array(
      select id from public.watch_events
      where created_by = (select auth.uid()) and deleted_at is null and status not in ('hidden', 'deleted', 'removed')
      order by effective_ends_at < now(), case when effective_ends_at >= now() then starts_at end, starts_at desc limit 100
    ),
    'saved', array(
      select event_id from public.event_saves where user_id = (select auth.uid()) order by created_at desc limit 100
    ),
    'going', array(
      select r.event_id from public.event_rsvps r join public.watch_events e on e.id = r.event_id
      where r.user_id = (select auth.uid()) and r.status = 'going' and private.is_let_in(r.approval_status)
      order by e.effective_ends_at < now(), case when e.effective_ends_at >= now() then e.starts_at end, e.starts_at desc
      limit 100
    ),
    'maybe', array(
      select r.event_id from public.event_rsvps r join public.watch_events e on e.id = r.event_id
      where r.user_id = (select auth.uid()) and r.status = 'maybe'
      order by e.effective_ends_at < now(), case when e.effective_ends_at >= now() then e.starts_at end, e.starts_at desc
      limit 100
    ),
    'reposted', array(
      select original_content_id from public.content_reposts
      where user_id = (select auth.uid()) and original_content_type = 'event' order by created_at desc limit 100
    ),
    'attended', array(
      select event_id from public.user_event_attendance
      where user_id = (select auth.uid()) and status = 'confirmed' order by updated_at desc limit 200
    ),
    'checkedIn', array(
      select event_id from public.event_checkins
      where user_id = (select auth.uid()) order by checked_in_at desc limit 200
    ),
    'clips', array(
      select c from public.pulse_clips c
      where creator_id = (select auth.uid()) and status in ('active', 'under_review')
      order by created_at desc, is_highlight desc limit 100
    ),
    'posts', array(
      select p from public.pulse_posts p
      where creator_id = (select auth.uid()) and status = 'active' order by created_at desc limit 100
    )
  );
$$;

-- Returns null if the caller may not see the member's connections. Counts all followed members, but only the latest
-- thousand other rows of `user_follows`, because `get_user_following_items` lists no more.
create function public.get_profile_social_counts(p_target_user_id uuid) returns jsonb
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
          and (p_target_user_id = auth.uid() or private.has_public_name(e))
      )
  )
  where private.can_view_social_graph(p_target_user_id);
$$;

create function private.describe_public_event(p_event public.watch_events) returns jsonb
language sql stable set search_path = '' as $$
  select jsonb_build_object(
    'eventId', p_event.id,
    'title', coalesce(p_event.display_title, p_event.title),
    'startsAt', p_event.starts_at,
    'city', p_event.city_name,
    'venue', coalesce(p_event.display_venue_name, p_event.venue_name),
    'status', p_event.status,
    'trustBadge', p_event.trust_badge,
    'imageUrl', p_event.image_url,
    'rsvpCount', p_event.going_count
  );
$$;

create function private.public_profile_events(p_user_id uuid) returns jsonb
language sql stable set search_path = '' as $$
  select jsonb_build_object(
    'createdEvents', array(
      select private.describe_public_event(e) from public.watch_events e
      where e.created_by = p_user_id and e.is_listed and e.effective_ends_at >= now()
      order by e.starts_at limit 20
    ),
    'upcomingEvents', array(
      select private.describe_public_event(e)
      from public.event_rsvps r join public.watch_events e on e.id = r.event_id
      where r.user_id = p_user_id and r.status = 'going' and r.visibility = 'public'
        and private.is_let_in(r.approval_status)
        and e.is_listed and not e.hide_guest_list and e.effective_ends_at >= now()
      order by e.starts_at limit 20
    ),
    'eventsAttended', (
      select count(*) from public.watch_events e
      where e.is_public and e.id in (
        select event_id from public.event_checkins where user_id = p_user_id and visibility <> 'private'
        union
        select event_id from public.user_event_attendance where user_id = p_user_id and status = 'confirmed'
      )
    ),
    'sceneHistoryByCategory', array(
      select jsonb_build_object('category', e.event_category, 'count', count(*))
      from public.event_checkins c join public.watch_events e on e.id = c.event_id
      where c.user_id = p_user_id and c.visibility <> 'private' and e.is_public
      group by e.event_category order by count(*) desc
    )
  );
$$;

create function private.public_profile_clips(p_user_id uuid) returns jsonb[]
language sql stable set search_path = '' as $$
  select array(
    select jsonb_build_object(
      'clipId', id, 'title', caption, 'mediaUrl', media_url, 'imageUrl', coalesce(thumbnail_url, media_url),
      'contentKind', content_kind, 'mediaType', metadata ->> 'media_type', 'eventId', event_id,
      'createdAt', created_at, 'expiresAt', expires_at)
    from public.pulse_clips
    where creator_id = p_user_id and visibility = 'public' and status = 'active' and moderation_status = 'active'
      and not hidden_by_owner and private.is_in_audience(creator_id, visibility, event_id)
      and (created_at > now() - interval '24 hours' or expires_at > now())
    order by created_at desc limit 24
  );
$$;

create function private.shared_connections(p_user_id uuid) returns jsonb[]
language sql stable set search_path = '' as $$
  select array(
    select jsonb_build_object('userId', id, 'displayName', coalesce(display_name, username))
    from (
      select p.* from public.profiles p
      where p.id in (select followed_user_id from public.user_follows where user_id = (select auth.uid()))
        and private.is_following(p.id, p_user_id)
        and private.can_view_social_graph(p_user_id)
      -- `offset 0` makes Postgres sort before it checks access below. So it checks only until it has found 12 people.
      order by p.display_name offset 0
    ) as shared
    where private.can_view_social_graph(id)
    limit 12
  );
$$;

create function public.get_public_user_profile(p_target_user_id uuid) returns jsonb
language sql stable security definer set search_path = '' as $$
  select coalesce(
    (
      select case when not private.can_view_profile(p.id) then '{"found": false, "reason": "not_visible"}'
      else jsonb_build_object(
        'found', true,
        'userId', p.id,
        'displayName', p.display_name,
        'username', p.username,
        'avatarUrl', p.avatar_url,
        'coverUrl', p.cover_url,
        'bio', p.bio,
        'pronouns', nullif(p.pronouns, 'prefer_not_to_say'),
        'websiteUrl', case when p.show_links then p.website_url end,
        'instagramHandle', case when p.show_links then p.instagram_handle end,
        'city', case when p.show_city then coalesce(f.home_city_name, p.home_city) end,
        'cityKey', case when p.show_city then f.home_city_key end,
        'profileVisibility', p.privacy_visibility,
        'isVerified', p.is_verified,
        'interestLabels', f.interest_clusters,
        'tribes', f.followed_tribes,
        'languages', f.languages,
        'teams', private.public_team_codes(f.world_cup_teams),
        'fanPulse', jsonb_build_object(
          'total', s.total_points,
          'eventsJoined', s.events_joined_points,
          'eventsCreated', s.events_created_points,
          'checkIns', s.checkin_points,
          'shares', s.share_points,
          'communityHelp', s.community_help_points
        ),
        'pulseClips', private.public_profile_clips(p.id),
        'sharedConnections', private.shared_connections(p.id),
        'viewerFollows', private.is_following((select auth.uid()), p.id),
        'showCity', p.show_city,
        'showLinks', p.show_links,
        'showRsvps', true,
        'allowMessages', private.can_message(p.id)
      ) || coalesce(public.get_profile_social_counts(p.id), '{}') || private.public_profile_events(p.id) end
      from public.profiles p
      left join public.fan_passports f on f.user_id = p.id
      left join public.fan_score_totals s on s.user_id = p.id
      where p.id = p_target_user_id
    ),
    '{"found": false, "reason": "not_found"}'
  );
$$;

-- If the caller can find the profile by name but may not open it, returns only the member's id. A shared link then
-- opens the same page as the search, where the caller can follow the member.
create function public.get_public_user_profile_by_username(p_username text) returns jsonb
language plpgsql stable security definer set search_path = '' as $$
declare
  v_id uuid := (select id from public.profiles where username = lower(p_username));
begin
  if auth.uid() is not null and not private.can_view_profile(v_id) and private.can_find_by_name(v_id) then
    return jsonb_build_object('found', true, 'userId', v_id);
  end if;
  return public.get_public_user_profile(v_id);
end $$;

grant execute on function public.get_public_user_profile, public.get_public_user_profile_by_username to anon;
