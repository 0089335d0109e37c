-- Who is told of what. Each trigger watches a table of an earlier migration, and never fails the act that it tells of.

-- Nobody is asked before a creator names them. Until they have opened the event, they hear of it only in words that staff
-- have seen, or anybody could put any words on strangers' phones.
create function private.hears_of_event(p_host public.event_hosts) returns boolean
language sql stable set search_path = '' as $$
  select p_host.invite_status = 'accepted' and (
    p_host.has_opened or (select review_status = 'approved' from public.watch_events where id = p_host.event_id));
$$;

-- The creator, and the co-hosts who look after the guests.
create function private.guest_managers(p_event_id uuid) returns setof uuid
language sql stable set search_path = '' as $$
  select created_by from public.watch_events where id = p_event_id and created_by is not null
  union
  select user_id from public.event_hosts host
  where event_id = p_event_id and can_manage_guests and private.hears_of_event(host);
$$;

-- What a notification about an event says of it.
create function private.event_facts(p_event public.watch_events) returns jsonb
language sql stable set search_path = '' as $$
  select jsonb_build_object(
    'event_id', p_event.id, 'event_title', coalesce(p_event.display_title, p_event.title),
    'event_starts_at', p_event.starts_at, 'deep_link', 'oravine://event/' || p_event.id);
$$;

create function private.about_event(p_event public.watch_events) returns jsonb
language sql stable set search_path = '' as $$
  select jsonb_build_object('target', coalesce(p_event.display_title, p_event.title));
$$;

-- Two hundred at a time: the members who hold an answer to an event, and its hosts. Of a past visibility, those who held
-- one by then. No announcement is reviewed, so it passes over hosts who never opened the event.
create function private.next_event_people(
  p_event_id uuid, p_after uuid, p_is_announcement boolean default false, p_visibility text default null
) returns uuid[]
language sql stable set search_path = '' as $$
  select array(
    select user_id from (
      (select user_id from public.event_rsvps
       where event_id = p_event_id and user_id > p_after
         and private.holds_answer(status, approval_status, coalesce(p_visibility, (
           select case when awaits_change_review then 'private' else visibility end
           from public.watch_events where id = p_event_id)))
         and not private.is_blocked(user_id, (select created_by from public.watch_events where id = p_event_id))
       order by user_id limit 200)
      union
      select user_id from public.event_hosts host
      where event_id = p_event_id and user_id > p_after and private.hears_of_event(host)
        and (has_opened or not p_is_announcement)
      union
      select created_by from public.watch_events where id = p_event_id and created_by > p_after
    ) people
    order by user_id limit 200);
$$;

-- Followers, badges and places ----------------------------------------------------------------

-- A day's new followers are one notification. Following anew is told in the old one.
create function private.tell_of_follow() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_follower_id uuid := coalesce(new.user_id, old.user_id);
  v_followed_id uuid := coalesce(new.followed_user_id, old.followed_user_id);
  v_key text := (
    select notification_key from private.notification_crowds
    where actor_id = v_follower_id and user_id = v_followed_id and notification_key like 'new_follower:%');
begin
  if tg_op = 'DELETE' then
    perform private.leave_crowd(v_followed_id, v_key, v_follower_id);
  else
    perform private.join_crowd(
      v_followed_id, coalesce(v_key, 'new_follower:' || current_date), v_follower_id, 'system', 'user', v_follower_id::text,
      private.told('follow', 'followers_enabled') || jsonb_build_object('pipeline_type', 'new_follower', 'is_personal', true));
  end if;
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger tell_followed after insert on public.user_follows
  for each row when (new.followed_user_id is not null) execute function private.tell_of_follow();
create trigger untell_followed after delete on public.user_follows
  for each row when (old.followed_user_id is not null) execute function private.tell_of_follow();

-- A like is never taken back, so each is told once.
create function private.tell_of_profile_like() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_liker text := private.name_of(new.liker_id);
begin
  perform private.notify_member(
    new.liked_id, 'profile_like:' || new.liker_id, 'system', v_liker || ' liked your profile.', null,
    'user', new.liker_id::text,
    private.told('profileLike', null, jsonb_build_object('actor', v_liker)) || jsonb_build_object(
      'pipeline_type', 'profile_like', 'is_personal', true, 'actor_user_id', new.liker_id));
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger tell_liked after insert on private.profile_likes
  for each row execute function private.tell_of_profile_like();

-- The app joins those of one minute into one card, so only the first is pushed.
create function private.tell_of_badge() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_badge text := coalesce((
    select name from (values
      ('pulse-getting-started', 'Getting Started'), ('pulse-early-explorer', 'Early Explorer'),
      ('pulse-scene-builder', 'Scene Builder'), ('pulse-legend', 'Pulse Legend'),
      ('scene-first-timer', 'First Timer'), ('scene-goer', 'Scene Goer'), ('scene-regular', 'Scene Regular'),
      ('scene-veteran', 'Scene Veteran'), ('host-first', 'First Host'), ('host-event', 'Event Host'),
      ('host-curator', 'Community Curator'), ('checkin-spotter', 'Scene Spotter'),
      ('checkin-regular', 'Check-in Regular'), ('checkin-on-the-ground', 'On the Ground')
    ) as badge (id, name) where id = new.badge_id), new.badge_id);
begin
  perform private.notify_member(
    new.user_id, 'badge_earned:' || new.badge_id, 'system', 'New badges', 'You earned ' || v_badge || '.',
    'system', new.badge_id,
    private.told('badge', null, jsonb_build_object('badge', v_badge), false)
      || '{"pipeline_type": "badge_earned", "is_personal": true, "deep_link": "oravine://badges"}',
    p_is_news => false,
    p_push_every => case when not exists (
      select from public.user_notifications
      where user_id = new.user_id and metadata ->> 'pipeline_type' = 'badge_earned' and created_at > now() - interval '1 minute'
    ) then interval '0' end);
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger tell_member after insert on public.user_badge_awards
  for each row execute function private.tell_of_badge();

create function private.tell_of_place_review() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_kind text := case new.review_status when 'approved' then 'spot_approved' else 'spot_rejected' end;
begin
  perform private.notify_member(
    new.created_by, v_kind || ':' || new.id, v_kind, null, null, null, null,
    private.told(case new.review_status when 'approved' then 'placeApproved' else 'placeRefused' end, null,
      jsonb_build_object('target', new.name))
      || case new.review_status when 'approved' then '{"deep_link": "oravine://home"}' else '{}' end::jsonb
      || '{"is_personal": true}');
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger tell_member after update of review_status on public.candidate_places
  for each row when (
    old.review_status <> new.review_status and new.review_status in ('approved', 'rejected') and new.is_suggestion)
  execute function private.tell_of_place_review();

-- Comments, reactions and likes ---------------------------------------------------------------

-- Whose an item is, what the notifications about it call it, and where they lead.
create function private.describe_content(
  p_type text, p_id uuid, out owner_id uuid, out noun text, out target text, out metadata jsonb
)
language plpgsql stable set search_path = '' as $$
declare
  v_event public.watch_events;
begin
  if p_type = 'event' then
    select * into v_event from public.watch_events where id = p_id;
    owner_id := v_event.created_by;
    noun := 'Event';
    target := coalesce(v_event.display_title, v_event.title);
    metadata := private.event_facts(v_event) || jsonb_build_object('deep_link', 'oravine://event/' || p_id || '/comments');
  elsif p_type = 'pulse_post' then
    select creator_id into owner_id from public.pulse_posts where id = p_id;
    noun := 'Post';
    metadata := jsonb_build_object('post_id', p_id, 'deep_link', 'oravine://pulse/post/' || p_id);
  else
    select creator_id into owner_id from public.pulse_clips where id = p_id;
    if owner_id is null then
      select created_by into owner_id from public.pulse_live_sessions where id = p_id;
    end if;
    noun := 'Post';
    metadata := case when exists (select from public.pulse_clips where id = p_id)
      then jsonb_build_object('deep_link', 'oravine://scene/' || p_id) else '{}' end;
  end if;
  metadata := metadata || jsonb_build_object(
    'content_type', p_type, 'content_id', p_id, 'pipeline_type', 'comment_activity', 'is_personal', true);
end $$;

-- What somebody did to an item or to a comment on it. `p_verb` begins the name of the texts.
create function private.tell_of_response(
  p_user_id uuid, p_key text, p_actor_id uuid, p_verb text, p_type text, p_id uuid, p_each_time boolean default false
) returns void
language plpgsql set search_path = '' as $$
declare
  v_content record := private.describe_content(p_type, p_id);
  v_kind text := p_verb || case when p_verb in ('reply', 'reaction') then '' else v_content.noun end;
begin
  -- The author of a comment may have left the event since.
  if p_user_id is null or (p_type = 'event' and not private.can_access_event(p_id, p_user_id)) then
    return;
  end if;
  perform private.join_crowd(
    p_user_id, p_key, p_actor_id, 'system', case p_type when 'event' then 'event' end, p_id::text,
    v_content.metadata || private.told(
        v_kind, 'comments_reactions_enabled', jsonb_strip_nulls(jsonb_build_object('target', v_content.target)))
      || case p_verb when 'like' then '{"is_anonymous": true}' else '{}' end::jsonb,
    p_each_time);
end $$;

-- A photo without words counts once it has passed review.
create function private.is_comment_open(p_comment public.content_comments) returns boolean
language sql immutable set search_path = '' as $$
  select coalesce(
    p_comment.deleted_at is null and (btrim(p_comment.body) <> '' or p_comment.media_url is not null)
      and not p_comment.is_host_announcement and p_comment.content_type <> 'social_room',
    false);
$$;

create function private.tell_of_comment() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_owner_id uuid := (private.describe_content(new.content_type, new.content_id)).owner_id;
  v_parent_author_id uuid := (select user_id from public.content_comments where id = new.parent_comment_id);
begin
  if not private.is_comment_open(new) or private.is_comment_open(old) then
    return null;
  end if;
  perform private.tell_of_response(
    v_parent_author_id, 'comment_reply:' || new.parent_comment_id, new.user_id, 'reply', new.content_type, new.content_id, true);
  if v_owner_id is distinct from v_parent_author_id then
    perform private.tell_of_response(
      v_owner_id, 'comment_on_content:' || new.content_id, new.user_id, 'comment', new.content_type, new.content_id, true);
  end if;
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create function private.untell_of_comment() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.withdraw_notification(old.user_id, key)
  from unnest(array['comment_reply:' || old.id, 'comment_on_content:' || old.id || ':reactions']) as key;

  perform private.leave_crowd(author.user_id, 'comment_reply:' || old.parent_comment_id, old.user_id)
  from public.content_comments author
  where author.id = old.parent_comment_id and not exists (
    select from public.content_comments where parent_comment_id = old.parent_comment_id and user_id = old.user_id);
  if not exists (select from public.content_comments where content_id = old.content_id and user_id = old.user_id) then
    perform private.leave_crowd(
      (private.describe_content(old.content_type, old.content_id)).owner_id, 'comment_on_content:' || old.content_id,
      old.user_id);
  end if;
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger tell_author after insert or update of media_url on public.content_comments
  for each row execute function private.tell_of_comment();
create trigger untell_author after delete on public.content_comments
  for each row execute function private.untell_of_comment();

create function private.tell_of_reaction() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_comment public.content_comments;
  v_key text := 'comment_on_content:' || coalesce(new.comment_id, old.comment_id) || ':reactions';
begin
  select * into v_comment from public.content_comments where id = coalesce(new.comment_id, old.comment_id);
  if tg_op = 'INSERT' then
    perform private.tell_of_response(
      v_comment.user_id, v_key, new.user_id, 'reaction', v_comment.content_type, v_comment.content_id);
  elsif not exists (
    select from public.content_comment_reactions where comment_id = old.comment_id and user_id = old.user_id)
  then
    perform private.leave_crowd(v_comment.user_id, v_key, old.user_id);
  end if;
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger tell_author after insert or delete on public.content_comment_reactions
  for each row execute function private.tell_of_reaction();

-- Who likes an item is theirs to know, so its owner is told only how many do.
create function private.tell_of_like() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if tg_op = 'INSERT' then
    perform private.tell_of_response(
      (private.describe_content(new.content_type, new.content_id)).owner_id, 'content_likes:' || new.content_id,
      new.user_id, 'like', new.content_type, new.content_id);
  else
    perform private.leave_crowd(
      (private.describe_content(old.content_type, old.content_id)).owner_id, 'content_likes:' || old.content_id, old.user_id);
  end if;
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger tell_owner after insert or delete on public.content_likes
  for each row execute function private.tell_of_like();

-- A removed post or clip takes along what its owner, and whoever commented, were told about it.
create function private.withdraw_content_notices() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.withdraw_notifications(array(
    select n.id
    from (
      select new.creator_id, unnest(array['comment_on_content:' || new.id, 'content_likes:' || new.id])
      union all
      select user_id, unnest(array['comment_reply:' || id, 'comment_on_content:' || id || ':reactions'])
      from public.content_comments where content_id = new.id
    ) as notice (user_id, key)
    join public.user_notifications n on n.user_id = notice.user_id and n.metadata ->> 'notification_key' = notice.key));
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger withdraw_notices after update of status on public.pulse_posts
  for each row when (new.status = 'removed' and old.status <> 'removed') execute function private.withdraw_content_notices();
create trigger withdraw_notices after update of status on public.pulse_clips
  for each row when (new.status = 'removed' and old.status <> 'removed') execute function private.withdraw_content_notices();

-- Answers to an event -------------------------------------------------------------------------

create function private.describe_answer(p_rsvp public.event_rsvps) returns text
language sql immutable set search_path = '' as $$
  select case
    when p_rsvp.id is null or p_rsvp.status = 'not_going' then null
    when p_rsvp.approval_status = 'denied' then 'answerRefused'
    when p_rsvp.approval_status = 'pending' then 'answerAsked'
    else case p_rsvp.status when 'going' then 'answerGoing' when 'maybe' then 'answerMaybe' else 'answerWaiting' end
  end;
$$;

-- The member's own answer is confirmed without a push. What a host or a free place makes of it is pushed.
create function private.tell_of_answer() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_was text := private.describe_answer(old);
  v_is text := private.describe_answer(new);
  v_guest_id uuid := coalesce(new.user_id, old.user_id);
  v_event public.watch_events;
  v_metadata jsonb;
  v_manager_id uuid;
begin
  if v_is is not distinct from v_was then
    return null;
  end if;
  select * into v_event from public.watch_events where id = coalesce(new.event_id, old.event_id);
  if not found then
    return null;
  end if;
  v_metadata := private.event_facts(v_event) || '{"is_personal": true}';

  if v_is is null then
    perform private.withdraw_notifications(array(
      select id from public.user_notifications
      where user_id = v_guest_id and entity_id = v_event.id::text
        and metadata ->> 'notification_key' ~ '^(rsvp_confirmed|match_reminder|event_update):'));
  else
    if v_is not in ('answerGoing', 'answerMaybe') then
      perform private.withdraw_notifications(array(
        select id from public.user_notifications
        where user_id = v_guest_id and entity_id = v_event.id::text
          and metadata ->> 'notification_key' like 'match_reminder:%'));
    end if;
    perform private.notify_member(
      v_guest_id, 'rsvp_confirmed:' || v_event.id, 'event_rsvp', null, null, 'event', v_event.id::text,
      v_metadata || private.told(v_is, null, private.about_event(v_event)) || '{"pipeline_type": "rsvp_confirmed"}',
      p_is_news => v_was is not null,
      p_push_every => case when v_guest_id is distinct from auth.uid() then interval '0' end);
  end if;

  for v_manager_id in select private.guest_managers(v_event.id) loop
    if v_is = 'answerAsked' then
      perform private.join_crowd(
        v_manager_id, 'event_requests:' || v_event.id, v_guest_id, 'event_rsvp', 'event', v_event.id::text,
        v_metadata || private.told('request', 'rsvp_activity_enabled', private.about_event(v_event))
          || '{"pipeline_type": "rsvp_activity"}');
    else
      perform private.leave_crowd(v_manager_id, 'event_requests:' || v_event.id, v_guest_id);
    end if;
    if v_is in ('answerGoing', 'answerMaybe') then
      perform private.join_crowd(
        v_manager_id, 'event_rsvps:' || v_event.id, v_guest_id, 'event_rsvp', 'event', v_event.id::text,
        v_metadata || private.told('guest', 'rsvp_activity_enabled', private.about_event(v_event))
          || '{"pipeline_type": "rsvp_activity"}');
    else
      perform private.leave_crowd(v_manager_id, 'event_rsvps:' || v_event.id, v_guest_id);
    end if;
  end loop;
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger tell_people after insert or update of status, approval_status or delete on public.event_rsvps
  for each row execute function private.tell_of_answer();

-- An answered invite is read; one taken back is gone.
create function private.settle_invite() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_key text := tg_argv[0] || coalesce(new.id, old.id);
begin
  if tg_op = 'DELETE' then
    perform private.withdraw_notification(old.invitee_id, v_key);
  else
    update public.user_notifications set status = 'read', read_at = now()
    where user_id = new.invitee_id and metadata ->> 'notification_key' = v_key and status = 'unread';
  end if;
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger settle_notification after update of responded_at on public.event_invites
  for each row when (new.responded_at is not null) execute function private.settle_invite('event_invite:');
create trigger withdraw_notification after delete on public.event_invites
  for each row execute function private.settle_invite('event_invite:');
create trigger settle_notification after update of status on private.crew_invites
  for each row when (new.status <> 'pending') execute function private.settle_invite('crew_invite:');
create trigger withdraw_notification after delete on private.crew_invites
  for each row execute function private.settle_invite('crew_invite:');

-- A deleted message takes its notification along, unless another one waits to be read.
create function private.withdraw_message_notification() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.withdraw_notification(p.user_id, 'dm_message:' || old.conversation_id)
  from public.dm_conversation_participants p
  where p.conversation_id = old.conversation_id and p.user_id <> old.sender_id
    and coalesce(p.last_read_at, '-infinity') < old.created_at
    and not exists (
      select from public.dm_messages m
      where m.conversation_id = p.conversation_id and m.sender_id <> p.user_id and m.deleted_at is null
        and m.created_at > coalesce(p.last_read_at, '-infinity') and m.id <> old.id);
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger withdraw_notification after delete or update of deleted_at on public.dm_messages
  for each row execute function private.withdraw_message_notification();

-- Whoever left a group, or was removed from it, can no longer open what they were told of.
create function private.withdraw_group_notification() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.withdraw_notification(old.user_id, 'dm_message:' || old.conversation_id);
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger withdraw_notification after delete on public.dm_conversation_participants
  for each row execute function private.withdraw_group_notification();

-- News about events ---------------------------------------------------------------------------

create index user_notifications_entity_idx on public.user_notifications (entity_id, user_id) where entity_id is not null;

-- What an event's guests know of it. A start that was put off is one that they don't know, and a place that changed since
-- is told together with the next start.
create table private.told_events (
  event_id uuid primary key references public.watch_events (id) on delete cascade,
  starts_at timestamptz,
  place_hash text
);
alter table private.told_events enable row level security;

create table private.event_news (
  id uuid primary key default gen_random_uuid(),
  event_id uuid not null references public.watch_events (id) on delete cascade,
  kind text not null check (kind in ('time', 'place', 'time_place', 'cancelled', 'postponed', 'announcement')),
  -- Followers hear of a change only once it has passed review.
  awaits_review boolean not null default false,
  -- Putting an event away makes it private, and yet those who had asked to come are told.
  visibility_before text,
  actor_id uuid references auth.users (id) on delete cascade,
  comment_id uuid unique references public.content_comments (id) on delete cascade,
  created_at timestamptz not null default now()
);
create index event_news_event_idx on private.event_news (event_id, created_at desc);
create index event_news_actor_idx on private.event_news (actor_id);
alter table private.event_news enable row level security;

-- Guests may be followers too, and are told once. Of a new time or place they hear again with each further piece of news
-- until they have read of it, since the later one takes the place of the earlier.
create function private.tell_event_news(p_user_id uuid, p_news private.event_news, p_event public.watch_events) returns void
language plpgsql set search_path = '' as $$
declare
  v_unread jsonb := (
    select metadata -> 'changes' from public.user_notifications
    where user_id = p_user_id and metadata ->> 'notification_key' = 'event_update:' || p_event.id and status = 'unread');
  v_changes text[] := array(
    select change from unnest('{time,place}'::text[]) as change
    where change = any (string_to_array(p_news.kind, '_')) or v_unread ? change);
begin
  if p_user_id = p_news.actor_id or exists (
    select from public.user_notifications
    where user_id = p_user_id and entity_id = p_event.id::text and metadata ->> 'news_id' = p_news.id::text)
  then
    return;
  end if;
  perform private.notify_member(
    p_user_id, concat_ws(':', 'event_update', p_event.id, p_news.comment_id),
    case p_news.kind when 'cancelled' then 'entity_event_cancelled' else 'entity_event_updated' end,
    null, (select left(body, 300) from public.content_comments where id = p_news.comment_id),
    'event', p_event.id::text,
    private.event_facts(p_event) || private.told(
      'event_' || case when p_news.kind in ('time', 'place', 'time_place') then array_to_string(v_changes, '_')
        else p_news.kind end,
      null, private.about_event(p_event))
      || jsonb_build_object('actor_user_id', coalesce(p_news.actor_id, p_event.created_by), 'pipeline_type',
        case p_news.kind when 'place' then 'event_venue_update' when 'announcement' then 'event_organizer_update'
          else 'event_schedule_change' end)
      || jsonb_build_object('news_id', p_news.id)
      || case when p_news.comment_id is null then jsonb_build_object('changes', v_changes)
        else jsonb_build_object('comment_id', p_news.comment_id, 'i18n_body_key', null) end);
end $$;

-- A task.
create function private.tell_guests(p_news_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_news private.event_news;
  v_event public.watch_events;
  v_people uuid[];
begin
  select * into v_news from private.event_news where id = p_news_id;
  select * into v_event from public.watch_events
  where id = v_news.event_id and (is_released or awaits_change_review or v_news.kind = 'cancelled');
  v_people := private.next_event_people(
    v_event.id, p_after, v_news.kind = 'announcement', v_news.visibility_before);
  perform private.tell_event_news(member_id, v_news, v_event) from unnest(v_people) as member_id;
  return v_people[200];
end $$;

-- Followers of whoever an event is credited to, two hundred at a time, with the first of those that they follow.
create index entity_follows_walk_idx on public.entity_follows (public_entity_id, follower_user_id);

create function private.next_event_followers(p_event_id uuid, p_after uuid, p_levels text[])
returns table (user_id uuid, entity_id uuid)
language sql stable set search_path = '' as $$
  select distinct on (f.follower_user_id) f.follower_user_id, f.public_entity_id
  from (select distinct public_entity_id from public.event_entities where event_id = p_event_id) credit
  cross join lateral (
    select follower_user_id, public_entity_id from public.entity_follows
    where public_entity_id = credit.public_entity_id and follower_user_id > p_after and notification_level = any (p_levels)
    order by follower_user_id limit 200
  ) f
  order by f.follower_user_id, f.public_entity_id
  limit 200;
$$;

-- A task. Followers who asked for every update hear of changes, and those who want only what matters of cancellations.
create function private.tell_followers_of_news(p_news_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_news private.event_news;
  v_event public.watch_events;
  v_people uuid[];
begin
  select * into v_news from private.event_news where id = p_news_id;
  select * into v_event from public.watch_events where id = v_news.event_id and is_public;
  v_people := array(
    select user_id from private.next_event_followers(v_event.id, p_after,
      case v_news.kind when 'cancelled' then array['all_updates', 'important_only'] else array['all_updates'] end));
  perform private.tell_event_news(member_id, v_news, v_event) from unnest(v_people) as member_id;
  return v_people[200];
end $$;

-- The new events that an entity's followers are told of. Those of one day are one notification, or an imported season
-- would fill the inbox.
create table private.new_entity_events (
  entity_id uuid not null references public.public_entities (id) on delete cascade,
  event_id uuid not null references public.watch_events (id) on delete cascade,
  told_on date not null,
  primary key (entity_id, event_id)
);
create index new_entity_events_event_idx on private.new_entity_events (event_id);
alter table private.new_entity_events enable row level security;
insert into private.kept_rows values ('private.new_entity_events', '1 month', 'told_on');

create function private.leads_to_entity(p_entity public.public_entities) returns jsonb
language sql immutable set search_path = '' as $$
  select jsonb_build_object('deep_link', concat_ws('/', 'oravine://entity', p_entity.entity_type, p_entity.id));
$$;

-- A task. Whoever follows several entities of an event hears of it from the first.
create function private.tell_followers_of_events(p_entity_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_levels constant text[] := array['all_updates', 'new_events'];
  v_day date := (select max(told_on) from private.new_entity_events where entity_id = p_entity_id);
  v_key text := concat_ws(':', 'entity_new_event', p_entity_id, v_day);
  v_entity public.public_entities;
  v_followers uuid[];
  v_news record;
  v_event public.watch_events;
  v_count integer;
begin
  select * into v_entity from public.public_entities where id = p_entity_id;
  v_followers := array(
    select follower_user_id from public.entity_follows
    where public_entity_id = p_entity_id and follower_user_id > p_after and notification_level = any (v_levels)
    order by follower_user_id limit 200);

  for v_news in
    select follower_id, known.metadata -> 'event_ids' as known_ids, array_agg(e.id order by e.starts_at, e.id) as event_ids
    from unnest(v_followers) as follower_id
    left join public.user_notifications known on known.user_id = follower_id
      and known.metadata ->> 'notification_key' = v_key and not known.metadata ? 'withdrawn'
    join private.new_entity_events added on added.entity_id = p_entity_id and added.told_on = v_day
    join public.watch_events e on e.id = added.event_id and e.is_listed and e.starts_at > now()
    where follower_id is distinct from e.created_by
      and (known.metadata -> 'event_ids' ? e.id::text) is not true
      and not exists (
        select from public.user_mutes where muter_id = follower_id and muted_id = e.created_by and mute_scenes)
      and not exists (
        select from public.event_entities credit
        join public.entity_follows f on f.public_entity_id = credit.public_entity_id
        where credit.event_id = e.id and credit.public_entity_id < p_entity_id and f.follower_user_id = follower_id
          and f.notification_level = any (v_levels))
    group by follower_id, known.metadata -> 'event_ids'
  loop
    v_count := least(jsonb_array_length(coalesce(v_news.known_ids, '[]')) + cardinality(v_news.event_ids), 100);
    if v_news.known_ids is null then
      select * into v_event from public.watch_events where id = v_news.event_ids[1];
      perform private.notify_member(
        v_news.follower_id, v_key, 'entity_new_event', null, null, 'event', v_event.id::text,
        private.event_facts(v_event)
          || private.told(
            'newEvent', null, private.about_event(v_event) || jsonb_build_object('actor', v_entity.name, 'count', v_count))
          || jsonb_build_object(
            'event_ids', v_news.event_ids[:100], 'public_entity_id', v_entity.id,
            'entity_type', v_entity.entity_type, 'entity_name', v_entity.name)
          || case when v_event.created_by is null then '{}' else jsonb_build_object('actor_user_id', v_event.created_by) end
          || case when v_count = 1 then '{}' else private.leads_to_entity(v_entity) end,
        p_is_news => false);
    else
      update public.user_notifications set metadata = metadata || private.leads_to_entity(v_entity) || jsonb_build_object(
        'event_ids', jsonb_path_query_array(v_news.known_ids || to_jsonb(v_news.event_ids), '$[0 to 99]'),
        'i18n_params', metadata -> 'i18n_params' || jsonb_build_object('count', v_count))
      where user_id = v_news.follower_id and metadata ->> 'notification_key' = v_key;
    end if;
  end loop;
  return v_followers[200];
end $$;

-- An event that comes while followers are still being told of others joins their notification.
create function private.announce_event(p_event_id uuid, p_entity_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  if not exists (select from public.entity_follows where public_entity_id = p_entity_id) then
    return;
  end if;
  insert into private.new_entity_events (entity_id, event_id, told_on)
  select p_entity_id, p_event_id, coalesce(max(told_on), current_date)
  from private.new_entity_events
  where entity_id = p_entity_id
    and exists (select from private.queued_work where task = 'tell_followers_of_events' and subject_id = p_entity_id)
  on conflict (entity_id, event_id) do update set told_on = excluded.told_on;
  perform private.start_work('tell_followers_of_events', p_entity_id);
end $$;

create function private.tell_of_credit() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if exists (select from public.watch_events where id = new.event_id and is_public and starts_at > now()) then
    perform private.announce_event(new.event_id, new.public_entity_id);
  end if;
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger tell_followers after insert on public.event_entities
  for each row execute function private.tell_of_credit();

-- A task: takes back the reminders of a start that no longer holds, the announcements that were deleted, who comes from
-- whoever no longer looks after the guests, and everything from who can no longer open the event, which nobody can once it
-- was put away. Only that it was called off stays with its guests, and leads nowhere then.
create function private.tidy_event_notices(p_event_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_event public.watch_events;
  v_is_away boolean;
  v_people uuid[] := array(
    select distinct user_id from public.user_notifications
    where entity_id = p_event_id::text and user_id > p_after order by user_id limit 200);
begin
  select * into v_event from public.watch_events where id = p_event_id;
  v_is_away := coalesce(v_event.status in ('hidden', 'deleted'), true);
  perform private.withdraw_notifications(array(
    select n.id from public.user_notifications n
    where n.entity_id = p_event_id::text and n.user_id = any (v_people) and case
      when n.metadata ->> 'notification_key' like 'match_reminder:%'
        then (n.metadata ->> 'event_starts_at')::timestamptz is distinct from v_event.starts_at
      when n.metadata ? 'comment_id'
        then not exists (select from public.content_comments where id::text = n.metadata ->> 'comment_id')
      when n.metadata ->> 'notification_key' ~ '^event_(requests|rsvps):'
        then not private.hosts_event(p_event_id, 'guests', n.user_id)
      else false end));
  if v_event.is_public is not true then
    update public.user_notifications n set
      entity_id = null, entity_type = null,
      metadata = metadata - '{event_id,deep_link}'::text[]
        || jsonb_build_object('notification_key', 'event_cancelled:' || p_event_id)
    where entity_id = p_event_id::text and user_id = any (v_people) and metadata ->> 'told' = 'event_cancelled'
      and (v_is_away or not private.can_see_event(p_event_id, n.user_id));
    perform private.withdraw_notifications(array(
      select n.id from public.user_notifications n
      where n.entity_id = p_event_id::text and n.user_id = any (v_people)
        and (v_is_away or not private.can_see_event(p_event_id, n.user_id))));
  end if;
  -- The others may hold no longer, or again. Devices that show the list hear of a row that was written, and read anew.
  update public.user_notifications set status = status
  where entity_id = p_event_id::text and user_id = any (v_people) and status <> 'dismissed';
  return v_people[200];
end $$;

create function private.hash_place(p_event public.watch_events) returns text
language sql stable set search_path = '' as $$
  select md5(concat_ws('|', p_event.watch_place_id, coalesce(exact.venue_name, p_event.venue_name),
    coalesce(exact.venue_address, p_event.venue_address)))
  from (values (1)) one left join public.event_exact_locations exact on exact.event_id = p_event.id;
$$;

-- What is news to an event's guests and hosts, who keep it while a change is reviewed. Putting it away calls it off, unless
-- another listing stands for it.
create function private.find_event_news(p_old public.watch_events, p_new public.watch_events) returns text
language plpgsql stable set search_path = '' as $$
declare
  v_is_ahead boolean := p_old.status = 'postponed' or coalesce(p_old.effective_ends_at >= now(), true);
  v_known private.told_events;
begin
  if p_new.status in ('cancelled', 'hidden', 'deleted') then
    return case when (p_old.is_released or p_old.awaits_change_review) and p_old.status <> 'cancelled' and v_is_ahead
      and p_new.duplicate_of_event_id is null then 'cancelled' end;
  elsif not (p_new.is_released or p_new.awaits_change_review) then
    return null;
  elsif p_new.status = 'postponed' then
    return case when p_old.status <> 'postponed' or p_old.starts_at <> p_new.starts_at then 'postponed' end;
  end if;
  select * into v_known from private.told_events where event_id = p_new.id;
  return case when found and private.is_event_open(p_new) then nullif(concat_ws('_',
    case when v_known.starts_at is distinct from p_new.starts_at then 'time' end,
    case when v_known.place_hash <> private.hash_place(p_new) then 'place' end), '') end;
end $$;

create function private.follow_event_news() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_kind text := private.find_event_news(old, new);
  v_news_id uuid;
begin
  if new.is_public and old.is_public is not true and new.starts_at > now() then
    perform private.announce_event(new.id, public_entity_id)
    from (select distinct public_entity_id from public.event_entities where event_id = new.id) as credit;
  end if;

  if new.review_status <> old.review_status and new.review_status in ('approved', 'rejected')
    and new.status not in ('cancelled', 'hidden', 'deleted', 'removed') then
    perform private.notify_member(
      new.created_by, 'event_' || new.review_status || ':' || new.id,
      case new.review_status when 'approved' then 'spot_approved' else 'spot_rejected' end,
      case new.review_status when 'approved' then 'Event approved' else 'Event not approved' end,
      'Your event "' || new.title || '" ' || case new.review_status when 'approved' then 'is now live on Oravine'
        else 'was not approved.' end,
      'event', new.id::text,
      private.event_facts(new) || '{"is_personal": true}' || private.told(
        case new.review_status when 'approved' then 'eventApproved' else 'eventRefused' end, null,
        private.about_event(new), false));
  end if;

  if new.is_released or new.awaits_change_review then
    insert into private.told_events (event_id, starts_at, place_hash)
    values (new.id, case when new.status <> 'postponed' then new.starts_at end, private.hash_place(new))
    on conflict (event_id) do update set starts_at = excluded.starts_at,
      place_hash = case when new.status = 'postponed' then told_events.place_hash else excluded.place_hash end;
  end if;
  if v_kind is not null then
    insert into private.event_news (event_id, kind, actor_id, awaits_review, visibility_before)
    values (new.id, v_kind, new.created_by, new.awaits_change_review, case
      when new.status in ('hidden', 'deleted') and not old.awaits_change_review then old.visibility end)
    returning id into v_news_id;
    perform private.start_work('tell_guests', v_news_id);
  end if;
  -- A host who closes their account leaves with all events at once, and followers need no word about each.
  if new.is_public and (new.created_by is not null or old.created_by is null) then
    for v_news_id in
      update private.event_news set awaits_review = false
      where event_id = new.id and (awaits_review or id = v_news_id) returning id
    loop
      perform private.start_work('tell_followers_of_news', v_news_id);
    end loop;
  end if;
  if tg_op = 'UPDATE' and (new.starts_at, new.status, new.visibility, new.is_released, new.awaits_change_review)
    is distinct from (old.starts_at, old.status, old.visibility, old.is_released, old.awaits_change_review)
  then
    perform private.start_work('tidy_event_notices', new.id);
  end if;
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger follow_news after insert or update of
  starts_at, status, review_status, visibility, deleted_at, watch_place_id, venue_name, venue_address
on public.watch_events for each row execute function private.follow_event_news();

-- Creators find their own changes noted in the inbox, and whether they wait for review. No push tells them so.
create function private.note_event_change() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify_member(
    new.created_by, 'event_saved:' || new.id, 'entity_event_updated', null, null, 'event', new.id::text,
    private.event_facts(new) || '{"is_personal": true, "pipeline_type": "event_organizer_update"}' || private.told(
      case new.review_status when 'approved' then 'eventChanged' else 'eventSubmitted' end, null, private.about_event(new)),
    p_push_every => null);
  return null;
end $$;

create trigger note_change after update on public.watch_events
  for each row when (
    new.created_by = auth.uid() and new.status <> 'draft' and private.is_client_write()
    and (new.title, new.description, new.starts_at, new.ends_at, new.venue_name, new.image_url, new.source_payload)
      is distinct from
      (old.title, old.description, old.starts_at, old.ends_at, old.venue_name, old.image_url, old.source_payload))
  execute function private.note_event_change();

-- Argument: the column that holds the event's id.
create function private.tidy_after_event() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.start_work('tidy_event_notices', (to_jsonb(old) ->> tg_argv[0])::uuid);
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger tidy_notices after delete on public.watch_events
  for each row execute function private.tidy_after_event('id');
create trigger tidy_notices after delete on public.event_hosts
  for each row execute function private.tidy_after_event('event_id');

create function private.tell_of_announcement() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_news_id uuid;
begin
  insert into private.event_news (event_id, kind, actor_id, comment_id)
  values (new.content_id, 'announcement', new.user_id, new.id) returning id into v_news_id;
  perform private.start_work('tell_guests', v_news_id);
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger tell_guests after insert on public.content_comments
  for each row when (new.is_host_announcement) execute function private.tell_of_announcement();
create trigger untell_guests after delete on public.content_comments
  for each row when (old.is_host_announcement) execute function private.tidy_after_event('content_id');

-- Reminders -----------------------------------------------------------------------------------

-- The key ends in the start, so that a moved event or match reminds anew. Answers whether there was none yet.
create function private.remind_of_event(p_user_id uuid, p_event public.watch_events) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_key text := concat_ws(':', 'match_reminder', p_event.id, extract(epoch from p_event.starts_at)::bigint);
  v_hours integer := greatest(1, round(extract(epoch from p_event.starts_at - now()) / 3600));
begin
  if exists (
    select from public.user_notifications where user_id = p_user_id and metadata ->> 'notification_key' = v_key
      and not metadata ? 'withdrawn')
  then
    return false;
  end if;
  return private.notify_member(
    p_user_id, v_key, 'match_reminder', 'Event reminder',
    format('%s starts in about %s hour%s', p_event.title, v_hours, case when v_hours > 1 then 's' else '' end),
    'event', p_event.id::text,
    private.event_facts(p_event) || '{"pipeline_type": "event_starting_soon", "is_personal": true}'
      || private.told(
        'reminder', 'event_reminders_enabled', private.about_event(p_event) || jsonb_build_object('count', v_hours), false),
    p_is_news => false) is not null;
end $$;

create function private.is_about_to_start(p_event public.watch_events) returns boolean
language sql stable set search_path = '' as $$
  select p_event.starts_at > now() and p_event.starts_at <= now() + interval '24 hours' and private.is_event_open(p_event);
$$;

-- A task. Whoever only waits for a place is not reminded.
create function private.remind_event_people(p_event_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_event public.watch_events;
  v_people uuid[];
begin
  select * into v_event from public.watch_events e where id = p_event_id and private.is_about_to_start(e);
  v_people := private.next_event_people(v_event.id, p_after);
  perform private.remind_of_event(member_id, v_event)
  from unnest(v_people) as member_id
  where not exists (
    select from public.event_rsvps
    where event_id = p_event_id and user_id = member_id
      and (status not in ('going', 'maybe') or not private.is_let_in(approval_status)));
  return v_people[200];
end $$;

create function public.request_my_event_start_reminders() returns integer
language sql security definer set search_path = '' as $$
  select count(*) filter (where private.remind_of_event(auth.uid(), e))::integer
  from public.watch_events e
  where private.is_about_to_start(e) and e.id in (
    select event_id from public.event_rsvps
    where user_id = auth.uid() and status in ('going', 'maybe') and private.is_let_in(approval_status)
    union all
    select event_id from public.event_hosts host where user_id = auth.uid() and private.hears_of_event(host)
    union all
    select id from public.watch_events
    where created_by = auth.uid() and starts_at between now() and now() + interval '24 hours');
$$;

create function private.remind_of_match(p_user_id uuid, p_match public.matches) returns boolean
language sql set search_path = '' as $$
  select private.notify_member(
    p_user_id, notice.key, 'match_reminder', 'Match starting soon', 'A match you follow kicks off soon.', null, null,
    jsonb_build_object(
      'pipeline_type', 'team_match_soon', 'event_starts_at', p_match.kickoff_at, 'city_key', p_match.city_key,
      'deep_link', coalesce(
        'oravine://match/wc2026-' || case p_match.source_name
          when 'openfootball/worldcup.json' then lpad(p_match.match_number::text, 3, '0') end,
        'oravine://world-cup'))
      || private.told(
        'match', 'team_match_reminders_enabled',
        jsonb_build_object('home', p_match.team1_name, 'away', p_match.team2_name), false),
    p_is_news => false) is not null
  from (select concat_ws(':', 'team_match_soon', p_match.id, extract(epoch from p_match.kickoff_at)::bigint)) notice (key)
  where not exists (
    select from public.user_notifications where user_id = p_user_id and metadata ->> 'notification_key' = notice.key);
$$;

-- The codes by which members follow the sides of a match.
create function private.match_codes(p_match public.matches) returns text[]
language sql stable set search_path = '' as $$
  select coalesce(array_agg(code), '{}') from public.teams where id in (p_match.team_a_id, p_match.team_b_id) and code is not null;
$$;

-- Unless they switched off the alerts of all matches, of football or of the team.
create function private.wants_match(p_teams text[], p_codes text[]) returns boolean
language sql immutable set search_path = '' as $$
  select not p_teams && array[
    'pref:matchAlertsAndUpdates:0',
    'sport-pref:football_soccer:events:0:alerts:0', 'sport-pref:football_soccer:events:1:alerts:0'
  ] and exists (
    select from unnest(p_codes) as code
    where code = any (p_teams) and not exists (
      select from unnest(p_teams) as entry where entry like 'team-pref:' || code || ':alerts:%:reminders:0'));
$$;

-- A task.
create function private.remind_team_fans(p_match_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_match public.matches;
  v_codes text[];
  v_fans uuid[];
begin
  select * into v_match from public.matches where id = p_match_id and kickoff_at > now() and status = 'scheduled';
  v_codes := private.match_codes(v_match);
  v_fans := array(
    select user_id from public.fan_passports
    where world_cup_teams && v_codes and user_id > p_after and private.wants_match(world_cup_teams, v_codes)
    order by user_id limit 200);
  perform private.remind_of_match(fan_id, v_match) from unnest(v_fans) as fan_id;
  return v_fans[200];
end $$;

create function public.request_my_team_match_reminders() returns integer
language sql security definer set search_path = '' as $$
  select count(*) filter (where private.remind_of_match(auth.uid(), m))::integer
  from public.matches m
  join public.fan_passports f on f.user_id = auth.uid() and private.wants_match(f.world_cup_teams, private.match_codes(m))
  where m.kickoff_at > now() and m.kickoff_at <= now() + interval '24 hours' and m.status = 'scheduled';
$$;

-- Each start is gone through a day before, and once more two hours before for those who came to it meanwhile.
create table private.reminded_starts (
  subject_id uuid not null,
  starts_at timestamptz not null,
  is_close boolean not null,
  primary key (subject_id, starts_at, is_close)
);
alter table private.reminded_starts enable row level security;
insert into private.kept_rows values ('private.reminded_starts', '1 day', 'starts_at');

create function private.remind_of_starts() returns void
language plpgsql set search_path = '' as $$
declare
  v_start record;
begin
  for v_start in
    select task, id, starts_at, starts_at <= now() + interval '2 hours' as is_close
    from (
      select 'remind_event_people' as task, id, starts_at from public.watch_events e
      where starts_at > now() and starts_at <= now() + interval '24 hours' and private.is_about_to_start(e)
        and (created_by is not null or going_count + maybe_count > 0)
      union all
      select 'remind_team_fans', id, kickoff_at from public.matches
      where kickoff_at > now() and kickoff_at <= now() + interval '24 hours' and status = 'scheduled'
    ) soon
    where not exists (
      select from private.reminded_starts r
      where r.subject_id = soon.id and r.starts_at = soon.starts_at and r.is_close = (soon.starts_at <= now() + interval '2 hours'))
    order by starts_at limit 200
  loop
    insert into private.reminded_starts values (v_start.id, v_start.starts_at, v_start.is_close);
    perform private.start_work(v_start.task, v_start.id);
  end loop;
end $$;

select cron.schedule('remind-of-starts', '*/5 * * * *', 'select private.remind_of_starts()');

-- Live broadcasts -----------------------------------------------------------------------------

create index fan_passports_city_walk_idx on public.fan_passports (home_city_key, user_id);

-- A task. It names nobody and quotes nothing, or any member could address a whole city.
create function private.tell_neighbours_of_live(p_session_id uuid, p_after uuid) returns uuid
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

-- Once a day for each city.
create function private.tell_neighbours() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if private.consume_rate_limit('nearby_live', 1, interval '20 hours', new.city_key) then
    perform private.start_work('tell_neighbours_of_live', new.id);
  end if;
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger tell_neighbours after update of metadata on public.pulse_live_sessions
  for each row when (
    new.visibility = 'public' and new.metadata ? 'followers_notified' and not old.metadata ? 'followers_notified')
  execute function private.tell_neighbours();

-- A task for a broadcast or an audio room that is over.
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

create function private.follow_live_end() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.start_work('withdraw_live_notices', old.id);
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger withdraw_notices after update of status on public.pulse_live_sessions
  for each row when (old.status = 'live' and new.status <> 'live') execute function private.follow_live_end();
create trigger withdraw_notices_of_deleted after delete on public.pulse_live_sessions
  for each row execute function private.follow_live_end();
create trigger withdraw_notices after update of status on public.pulse_audio_rooms
  for each row when (old.status = 'open' and new.status <> 'open') execute function private.follow_live_end();
create trigger withdraw_notices_of_deleted after delete on public.pulse_audio_rooms
  for each row execute function private.follow_live_end();

-- City roundups -------------------------------------------------------------------------------

-- Staff decide which published lists are announced to their city.
create table private.roundup_decisions (
  list_id uuid primary key references public.curated_lists (id) on delete cascade,
  is_approved boolean not null,
  decided_at timestamptz not null default now()
);
alter table private.roundup_decisions enable row level security;
grant select, insert on private.roundup_decisions to service_role;

create function private.is_city_roundup(p_title text) returns boolean
language sql immutable set search_path = '' as $$
  select p_title ~* '\y(upcoming|picks|roundup|this week)\y' and p_title !~* '\yrave (girls|picks|roundup)\y';
$$;

-- Lists and members may still name a city by an older key.
create function private.canonical_city(p_key text) returns text
language sql immutable set search_path = '' as $$
  select coalesce('{
    "nyc_jersey": "nyc-new-jersey", "nyc-jersey": "nyc-new-jersey", "nyc-metro": "nyc-new-jersey",
    "staten_island": "staten-island", "jersey-city": "jersey-city-nj-us", "hoboken": "hoboken-nj-us",
    "newark": "newark-nj-us", "union-city": "union-city-nj-us", "pittsburgh-metro": "pittsburgh",
    "denver-co-us": "denver", "orlando-fl-us": "orlando", "tampa-bay-fl-us": "tampa-bay",
    "las-vegas-nv-us": "las-vegas", "salt-lake-city-ut-us": "salt-lake-city", "columbus-oh-us": "columbus",
    "detroit-mi-us": "detroit", "charlotte-nc-us": "charlotte", "new-orleans-la-us": "new-orleans",
    "minneapolis-st-paul": "minneapolis", "twin-cities-metro": "minneapolis", "minneapolis-mn-us": "minneapolis",
    "san-francisco-ca-us": "san-francisco", "los-angeles-ca-us": "los-angeles", "san-diego-ca-us": "san-diego"
  }'::jsonb ->> key, key)
  from nullif(lower(btrim(p_key)), '') as key;
$$;

-- The city whose roundups a member gets. Somebody from Hoboken lives in the metropolis next door, and yet elsewhere.
create function private.roundup_city(p_passport public.fan_passports) returns text
language sql stable set search_path = '' as $$
  select case
    when own.name_key is null or (own.key is not null and own.key not in (own.name_key, own.metro_1, own.metro_2)) then own.key
    else own.name_key
  end
  from (
    select private.canonical_city(place.key), nearby.key, nearby.metro_1, nearby.metro_2
    from (
      select coalesce(
          p_passport.travel_mode_enabled and btrim(p_passport.travel_city_key) <> ''
            and coalesce(p_passport.travel_until, 'infinity') >= current_date, false)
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

-- A task. One roundup a week, and none for those who want no product news.
create function private.announce_roundup(p_list_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_list public.curated_lists;
  v_city text;
  v_people uuid[];
begin
  select * into v_list from public.curated_lists l
  where id = p_list_id and published_at <= now() and private.is_city_roundup(title)
    and exists (select from private.roundup_decisions where list_id = l.id and is_approved)
    and exists (select from public.curated_list_items where list_id = l.id);
  v_city := coalesce(
    (select display_name from public.discovery_cities where city_key = private.canonical_city(v_list.city_key)),
    initcap(replace(v_list.city_key, '-', ' ')));
  v_people := array(
    select user_id from public.fan_passports f
    where private.roundup_city(f) = private.canonical_city(v_list.city_key) and user_id > p_after order by user_id limit 200);

  perform private.notify_member(
    member_id, 'product_update:curated_list:' || v_list.city_key || ':' || v_list.id, 'system',
    'Nuevo roundup · ' || v_city,
    btrim(v_list.title) || E' is here! 🎉\n\nDiscover what''s happening around you this week. Your next scene is waiting.',
    'system', v_list.id::text,
    private.told(
      'roundup', 'app_updates_enabled', jsonb_build_object('city', v_city, 'list', btrim(v_list.title)), false) || jsonb_build_object(
      'pipeline_type', 'product_update', 'campaign', 'curated_roundup', 'city_key', v_list.city_key,
      'curated_list_id', v_list.id, 'deep_link', 'oravine://curated-list/' || v_list.id),
    p_is_news => false)
  from unnest(v_people) as member_id
  where coalesce(
      (select app_updates_enabled from public.user_notification_preferences where user_id = member_id), true)
    and not exists (
      select from public.user_notifications
      where user_id = member_id and metadata ->> 'notification_key' like 'product_update:curated_list:%'
        and created_at > now() - interval '7 days');
  return v_people[200];
end $$;

create function private.follow_roundup_decision() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.start_work('announce_roundup', new.list_id);
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;

create trigger announce after insert on private.roundup_decisions
  for each row when (new.is_approved) execute function private.follow_roundup_decision();

-- Clients may call none of this: it writes to other members' inboxes.
do $$
declare
  v_function regprocedure;
begin
  for v_function in
    select oid::regprocedure from pg_proc
    where pronamespace = 'private'::regnamespace and proname in (
      'hears_of_event', 'guest_managers', 'next_event_people', 'describe_content', 'tell_of_response',
      'find_event_news', 'tell_event_news', 'tell_guests', 'next_event_followers', 'tell_followers_of_news', 'leads_to_entity',
      'tell_followers_of_events', 'announce_event', 'tidy_event_notices', 'remind_of_event', 'remind_event_people',
      'remind_of_match', 'remind_team_fans',
      'remind_of_starts', 'tell_neighbours_of_live', 'withdraw_live_notices', 'announce_roundup')
  loop
    execute format('revoke execute on function %s from anon, authenticated', v_function);
  end loop;
end $$;
