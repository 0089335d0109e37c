-- Notifications of follows, badges, reviewed places, comments, likes and RSVPs. Earlier migrations send the
-- notifications of invites and messages, and this migration only marks them as read or withdraws them.
-- The triggers are on tables of earlier migrations. If a trigger fails, it only logs a warning, so that the member's
-- action still succeeds.

-- Creators can name anybody as a host without asking. So a host who hasn't opened the event is notified only if the
-- event has passed review. Otherwise, a creator could send any text to strangers' phones.
create function private.is_host_notified(p_host public.event_hosts) returns boolean
language sql stable set search_path = '' as $$
  select p_host.invite_status = 'accepted' and (
    p_host.has_opened or (select review_status = 'approved' from public.watch_events where id = p_host.event_id));
$$;

create function private.guest_managers(p_event_id uuid) returns setof uuid
language sql stable set search_path = '' as $$
  select created_by from public.watch_events where id = p_event_id and created_by is not null
  union
  select user_id from public.event_hosts host
  where event_id = p_event_id and can_manage_guests and private.is_host_notified(host);
$$;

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

-- Guests and co-hosts know the event by its last approved name, while a new one waits for review or was refused.
create function private.with_approved_title(p_event public.watch_events) returns public.watch_events
language plpgsql stable set search_path = '' as $$
begin
  if p_event.review_status <> 'approved' then
    p_event.display_title := coalesce(
      (select title from private.told_events where event_id = p_event.id), p_event.display_title);
  end if;
  return p_event;
end $$;

-- `p_visibility` replaces the event's visibility, to find the members whose RSVP was active before the event was
-- hidden. Announcements aren't reviewed, so hosts who have never opened the event don't get them. Guests don't get them
-- either if they and the creator have blocked each other. They must still learn that the event moves or is cancelled.
create function private.next_event_people(
  p_event_id uuid, p_after uuid, p_is_announcement boolean default false, p_visibility text default null
) returns uuid[]
language sql stable set search_path = '' as $$
  select array(
    select user_id from (
      (select user_id from public.event_rsvps
       where event_id = p_event_id and user_id > p_after
         and private.is_active_rsvp(status, approval_status, coalesce(p_visibility, (
           select case when awaits_change_review then 'private' else visibility end
           from public.watch_events where id = p_event_id)))
         and not (p_is_announcement and private.is_blocked(
           user_id, (select created_by from public.watch_events where id = p_event_id)))
       order by user_id limit 200)
      union
      select user_id from public.event_hosts host
      where event_id = p_event_id and user_id > p_after and private.is_host_notified(host)
        and (has_opened or not p_is_announcement)
      union
      select created_by from public.watch_events where id = p_event_id and created_by > p_after
    ) people
    order by user_id limit 200);
$$;

-- Followers, badges and places ----------------------------------------------------------------

-- Groups the new followers of a day into one notification. A member who unfollows and follows again stays in the
-- earlier notification.
create function private.notify_of_follow(p_follow public.user_follows) returns void
language plpgsql set search_path = '' as $$
declare
  v_known_key text := (
    select notification_key from private.notification_actors
    where actor_id = p_follow.user_id and user_id = p_follow.followed_user_id
      and notification_key like 'new_follower:%');
begin
  perform private.add_notification_actor(
    p_follow.followed_user_id, coalesce(v_known_key, 'new_follower:' || current_date), p_follow.user_id,
    'system', 'user', p_follow.user_id::text,
    private.told('follow', 'followers_enabled') || '{"pipeline_type": "new_follower", "is_personal": true}');
end $$;

create function private.withdraw_follow(p_follow public.user_follows) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.remove_notification_actor(user_id, notification_key, actor_id) from private.notification_actors
  where actor_id = p_follow.user_id and user_id = p_follow.followed_user_id and notification_key like 'new_follower:%';
end $$;

create trigger tell_followed after insert on public.user_follows
  for each row when (new.followed_user_id is not null) execute function private.notify('notify_of_follow');
create trigger remove_notices after delete on public.user_follows
  for each row when (old.followed_user_id is not null) execute function private.notify('withdraw_follow');

-- Likes of a profile can't be undone, so each one sends one notification.
create function private.notify_of_profile_like(p_like private.profile_likes) returns void
language plpgsql set search_path = '' as $$
declare
  v_liker text := private.name_of(p_like.liker_id);
begin
  perform private.notify_member(
    p_like.liked_id, 'profile_like:' || p_like.liker_id, 'system', v_liker || ' liked your profile.', null,
    'user', p_like.liker_id::text,
    private.told('profileLike', null, jsonb_build_object('actor', v_liker)) || jsonb_build_object(
      'pipeline_type', 'profile_like', 'is_personal', true, 'actor_user_id', p_like.liker_id));
end $$;

create trigger tell_liked after insert on private.profile_likes
  for each row execute function private.notify('notify_of_profile_like');

-- If a member earns several badges within a minute, only the first one sends a push. The names are for the English
-- text; the app and the pushes translate a badge by its id.
create function private.notify_of_badge(p_award public.user_badge_awards) returns void
language plpgsql set search_path = '' as $$
declare
  v_badge text := coalesce((
    select name from (values
      ('pulse-getting-started', 'Getting Started'), ('pulse-early-explorer', 'Early Explorer'),
      ('pulse-scene-builder', 'Scene Builder'), ('pulse-legend', 'Pulse Legend'),
      ('scene-first-timer', 'First Timer'), ('scene-goer', 'Scene Goer'), ('scene-regular', 'Scene Regular'),
      ('scene-veteran', 'Scene Veteran'), ('host-first', 'First Host'), ('host-event', 'Event Host'),
      ('host-curator', 'Community Curator'), ('checkin-spotter', 'Scene Spotter'),
      ('checkin-regular', 'Check-in Regular'), ('checkin-on-the-ground', 'On the Ground')
    ) as badge (id, name) where id = p_award.badge_id), p_award.badge_id);
begin
  perform private.notify_member(
    p_award.user_id, 'badge_earned:' || p_award.badge_id, 'system', 'New badges', 'You earned ' || v_badge || '.',
    'system', p_award.badge_id,
    private.told('badge', null, jsonb_build_object('badge', v_badge, 'badge_id', p_award.badge_id), false)
      || '{"pipeline_type": "badge_earned", "is_personal": true, "deep_link": "oravine://badges"}',
    p_is_news => false,
    p_push_every => case when not exists (
      select from public.user_notifications
      where user_id = p_award.user_id and metadata ->> 'pipeline_type' = 'badge_earned'
        and created_at > now() - interval '1 minute'
    ) then interval '0' end);
end $$;

create trigger tell_member after insert on public.user_badge_awards
  for each row execute function private.notify('notify_of_badge');

create function private.notify_of_place_review(p_place public.candidate_places) returns void
language plpgsql set search_path = '' as $$
declare
  v_kind text := case p_place.review_status when 'approved' then 'spot_approved' else 'spot_rejected' end;
begin
  perform private.notify_member(
    p_place.created_by, v_kind || ':' || p_place.id, v_kind, null, null, null, null,
    private.told(case p_place.review_status when 'approved' then 'placeApproved' else 'placeRefused' end, null,
      jsonb_build_object('target', p_place.name))
      || case p_place.review_status when 'approved' then '{"deep_link": "oravine://home"}' else '{}' end::jsonb
      || '{"is_personal": true}');
end $$;

create trigger tell_member after update of review_status on public.candidate_places
  for each row when (
    old.review_status <> new.review_status and new.review_status in ('approved', 'rejected') and new.is_suggestion)
  execute function private.notify('notify_of_place_review');

-- Comments, reactions and likes ---------------------------------------------------------------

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

-- `p_verb` and the kind of item make up the key of the texts, such as `likePost`. Replies and reactions have the same
-- texts for every kind of item.
create function private.notify_of_response(
  p_user_id uuid, p_key text, p_actor_id uuid, p_verb text, p_type text, p_id uuid, p_each_time boolean default false
) returns void
language plpgsql set search_path = '' as $$
declare
  v_content record := private.describe_content(p_type, p_id);
  v_kind text := p_verb || case when p_verb in ('reply', 'reaction') then '' else v_content.noun end;
begin
  -- The author of a comment may have lost access to the event.
  if p_user_id is null or (p_type = 'event' and not private.can_access_event(p_id, p_user_id)) then
    return;
  end if;
  perform private.add_notification_actor(
    p_user_id, p_key, p_actor_id, 'system', case p_type when 'event' then 'event' end, p_id::text,
    v_content.metadata || private.told(
        v_kind, 'comments_reactions_enabled', jsonb_strip_nulls(jsonb_build_object('target', v_content.target)))
      || case p_verb when 'like' then '{"is_anonymous": true}' else '{}' end::jsonb,
    p_each_time);
end $$;

-- A comment with only a photo is hidden until the photo has passed review.
create function private.is_comment_open(p_comment public.content_comments) returns boolean
language sql immutable set search_path = '' as $$
  select coalesce(
    p_comment.deleted_at is null and (btrim(p_comment.body) <> '' or p_comment.media_url is not null)
      and not p_comment.is_host_announcement and p_comment.content_type <> 'social_room',
    false);
$$;

create function private.notify_of_comment(p_old public.content_comments, p_new public.content_comments) returns void
language plpgsql set search_path = '' as $$
declare
  v_owner_id uuid := (private.describe_content(p_new.content_type, p_new.content_id)).owner_id;
  v_parent_author_id uuid := (select user_id from public.content_comments where id = p_new.parent_comment_id);
begin
  if not private.is_comment_open(p_new) or private.is_comment_open(p_old) then
    return;
  end if;
  perform private.notify_of_response(
    v_parent_author_id, 'comment_reply:' || p_new.parent_comment_id, p_new.user_id, 'reply',
    p_new.content_type, p_new.content_id, true);
  if v_owner_id is distinct from v_parent_author_id then
    perform private.notify_of_response(
      v_owner_id, 'comment_on_content:' || p_new.content_id, p_new.user_id, 'comment',
      p_new.content_type, p_new.content_id, true);
  end if;
end $$;

create function private.withdraw_notices_of_comment(p_comment public.content_comments) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.withdraw_notification(
    p_comment.user_id, 'comment_reply:' || p_comment.id, 'comment_on_content:' || p_comment.id || ':reactions');
  perform private.remove_notification_actor(
    author.user_id, 'comment_reply:' || p_comment.parent_comment_id, p_comment.user_id)
  from public.content_comments author
  where author.id = p_comment.parent_comment_id and not exists (
    select from public.content_comments
    where parent_comment_id = p_comment.parent_comment_id and user_id = p_comment.user_id);
  if not exists (
    select from public.content_comments where content_id = p_comment.content_id and user_id = p_comment.user_id)
  then
    perform private.remove_notification_actor(
      (private.describe_content(p_comment.content_type, p_comment.content_id)).owner_id,
      'comment_on_content:' || p_comment.content_id, p_comment.user_id);
  end if;
end $$;

create trigger tell_author after insert or update of media_url on public.content_comments
  for each row execute function private.notify('notify_of_comment', 'old', 'new');
create trigger remove_notices after delete on public.content_comments
  for each row execute function private.notify('withdraw_notices_of_comment');

create function private.notify_of_reaction(p_reaction public.content_comment_reactions) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.notify_of_response(
    user_id, 'comment_on_content:' || id || ':reactions', p_reaction.user_id, 'reaction', content_type, content_id)
  from public.content_comments where id = p_reaction.comment_id;
end $$;

-- Members can have several reactions to the same comment.
create function private.withdraw_reaction(p_reaction public.content_comment_reactions) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.remove_notification_actor(user_id, 'comment_on_content:' || id || ':reactions', p_reaction.user_id)
  from public.content_comments
  where id = p_reaction.comment_id and not exists (
    select from public.content_comment_reactions
    where comment_id = p_reaction.comment_id and user_id = p_reaction.user_id);
end $$;

create trigger tell_author after insert on public.content_comment_reactions
  for each row execute function private.notify('notify_of_reaction');
create trigger remove_notices after delete on public.content_comment_reactions
  for each row execute function private.notify('withdraw_reaction');

-- Likes are private, so the item's owner is told only how many people liked it.
create function private.notify_of_like(p_like public.content_likes) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.notify_of_response(
    (private.describe_content(p_like.content_type, p_like.content_id)).owner_id, 'content_likes:' || p_like.content_id,
    p_like.user_id, 'like', p_like.content_type, p_like.content_id);
end $$;

create function private.withdraw_like(p_like public.content_likes) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.remove_notification_actor(
    (private.describe_content(p_like.content_type, p_like.content_id)).owner_id, 'content_likes:' || p_like.content_id,
    p_like.user_id);
end $$;

create trigger tell_owner after insert on public.content_likes
  for each row execute function private.notify('notify_of_like');
create trigger remove_notices after delete on public.content_likes
  for each row execute function private.notify('withdraw_like');

-- `private.start_work` runs this task when a post or clip is removed.
create function private.withdraw_comment_notices(p_content_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_people uuid[] := array(
    select distinct user_id from public.content_comments
    where content_id = p_content_id and user_id > p_after order by user_id limit 100);
begin
  perform private.withdraw_notifications(array(
    select n.id
    from public.content_comments comment
    cross join unnest(array['comment_reply:' || comment.id, 'comment_on_content:' || comment.id || ':reactions']) as key
    join public.user_notifications n on n.user_id = comment.user_id and n.metadata ->> 'notification_key' = key
    where comment.content_id = p_content_id and comment.user_id = any (v_people)));
  return v_people[100];
end $$;
revoke execute on function private.withdraw_comment_notices from anon, authenticated;

create function private.withdraw_content_notices(p_content anyelement) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.withdraw_notification(
    p_content.creator_id, 'comment_on_content:' || p_content.id, 'content_likes:' || p_content.id);
  perform private.start_work('withdraw_comment_notices', p_content.id);
end $$;

create trigger withdraw_notices after update of status on public.pulse_posts
  for each row when (new.status = 'removed' and old.status <> 'removed')
  execute function private.notify('withdraw_content_notices');
create trigger withdraw_notices after update of status on public.pulse_clips
  for each row when (new.status = 'removed' and old.status <> 'removed')
  execute function private.notify('withdraw_content_notices');

-- RSVPs ---------------------------------------------------------------------------------------

create function private.describe_rsvp(p_rsvp public.event_rsvps) returns text
language sql immutable set search_path = '' as $$
  select case
    when p_rsvp.id is null or p_rsvp.status = 'not_going' then null
    when p_rsvp.approval_status = 'denied' then 'answerRefused'
    when p_rsvp.approval_status = 'pending' then 'answerAsked'
    else case p_rsvp.status when 'going' then 'answerGoing' when 'maybe' then 'answerMaybe' else 'answerWaiting' end
  end;
$$;

-- The member gets a push only if somebody else changed the RSVP: a host decided, or a place became free.
create function private.notify_of_rsvp(p_old public.event_rsvps, p_new public.event_rsvps) returns void
language plpgsql set search_path = '' as $$
declare
  v_was text := private.describe_rsvp(p_old);
  v_is text := private.describe_rsvp(p_new);
  v_guest_id uuid := coalesce(p_new.user_id, p_old.user_id);
  v_event public.watch_events;
  v_known_event public.watch_events;
  v_metadata jsonb;
  v_manager_id uuid;
begin
  if v_is is not distinct from v_was then
    return;
  end if;
  select * into v_event from public.watch_events where id = coalesce(p_new.event_id, p_old.event_id);
  if not found then
    return;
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
    v_known_event := private.with_approved_title(v_event);
    perform private.notify_member(
      v_guest_id, 'rsvp_confirmed:' || v_event.id, 'event_rsvp', null, null, 'event', v_event.id::text,
      private.event_facts(v_known_event) || private.told(v_is, null, private.about_event(v_known_event))
        || '{"pipeline_type": "rsvp_confirmed", "is_personal": true}',
      p_is_news => v_was is not null,
      p_push_every => case when v_guest_id is distinct from auth.uid() then interval '0' end);
  end if;

  for v_manager_id in select private.guest_managers(v_event.id) loop
    if v_is = 'answerAsked' then
      perform private.add_notification_actor(
        v_manager_id, 'event_requests:' || v_event.id, v_guest_id, 'event_rsvp', 'event', v_event.id::text,
        v_metadata || private.told('request', 'rsvp_activity_enabled', private.about_event(v_event))
          || '{"pipeline_type": "rsvp_activity"}',
        -- The guest may be at the door, so the next push mustn't wait for an hour.
        p_each_time => true);
    else
      perform private.remove_notification_actor(v_manager_id, 'event_requests:' || v_event.id, v_guest_id);
    end if;
    if v_is in ('answerGoing', 'answerMaybe') then
      perform private.add_notification_actor(
        v_manager_id, 'event_rsvps:' || v_event.id, v_guest_id, 'event_rsvp', 'event', v_event.id::text,
        v_metadata || private.told('guest', 'rsvp_activity_enabled', private.about_event(v_event))
          || '{"pipeline_type": "rsvp_activity"}');
    else
      perform private.remove_notification_actor(v_manager_id, 'event_rsvps:' || v_event.id, v_guest_id);
    end if;
  end loop;
end $$;

create trigger tell_people after insert or update of status, approval_status or delete on public.event_rsvps
  for each row execute function private.notify('notify_of_rsvp', 'old', 'new');

-- Invites and messages ------------------------------------------------------------------------

-- These two functions are for invites to events and to crews. An invite has only one of the two keys.
create function private.read_invite_notification(p_invite anyelement) returns void
language plpgsql set search_path = '' as $$
begin
  update public.user_notifications set status = 'read', read_at = now()
  where user_id = p_invite.invitee_id and status = 'unread'
    and metadata ->> 'notification_key' in ('event_invite:' || p_invite.id, 'crew_invite:' || p_invite.id);
end $$;

create function private.withdraw_invite_notification(p_invite anyelement) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.withdraw_notification(
    p_invite.invitee_id, 'event_invite:' || p_invite.id, 'crew_invite:' || p_invite.id);
end $$;

create trigger settle_notification after update of responded_at on public.event_invites
  for each row when (new.responded_at is not null) execute function private.notify('read_invite_notification');
create trigger withdraw_notification after delete on public.event_invites
  for each row execute function private.notify('withdraw_invite_notification');
create trigger settle_notification after update of status on private.crew_invites
  for each row when (new.status <> 'pending') execute function private.notify('read_invite_notification');
create trigger withdraw_notification after delete on private.crew_invites
  for each row execute function private.notify('withdraw_invite_notification');

create function private.withdraw_message_notification(p_message public.dm_messages) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.withdraw_notification(p.user_id, 'dm_message:' || p_message.conversation_id)
  from public.dm_conversation_participants p
  where p.conversation_id = p_message.conversation_id and p.user_id <> p_message.sender_id
    and coalesce(p.last_read_at, '-infinity') < p_message.created_at
    and not exists (
      select from public.dm_messages m
      where m.conversation_id = p.conversation_id and m.sender_id <> p.user_id and m.deleted_at is null
        and m.created_at > coalesce(p.last_read_at, '-infinity') and m.id <> p_message.id);
end $$;

create trigger withdraw_notification after delete or update of deleted_at on public.dm_messages
  for each row execute function private.notify('withdraw_message_notification');

-- A member who left the group or was removed can't open it any more.
create function private.withdraw_group_notification(p_participant public.dm_conversation_participants) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.withdraw_notification(p_participant.user_id, 'dm_message:' || p_participant.conversation_id);
end $$;

create trigger withdraw_notification after delete on public.dm_conversation_participants
  for each row execute function private.notify('withdraw_group_notification');

-- Reading the inbox ---------------------------------------------------------------------------

create function private.renamed(p_text text, p_old text, p_new text) returns text
language sql immutable set search_path = '' as $$
  select case when p_old <> '' and starts_with(p_text, p_old) then p_new || substr(p_text, char_length(p_old) + 1)
    else p_text end;
$$;

-- This runs whenever a notification is read or pushed, so a rename doesn't have to update the rows of any inbox.
create function private.fill_notice_names(p_notice public.user_notifications) returns public.user_notifications
language plpgsql stable security definer set search_path = '' as $$
declare
  v_data jsonb := p_notice.metadata;
  v_params jsonb := coalesce(v_data -> 'i18n_params', '{}');
  v_actor_id uuid := coalesce(v_data ->> 'actor_user_id', v_data ->> 'inviter_user_id');
  v_actor text := v_params ->> 'actor';
  v_target text := v_params ->> 'target';
  v_entity public.public_entities;
  v_events uuid[];
  v_event public.watch_events;
  v_page text;
begin
  if v_data ->> 'notification_key' like 'entity_new_event:%' then
    v_events := array(
      select e.id from jsonb_array_elements_text(v_data -> 'event_ids') with ordinality as added (id, place)
      join public.watch_events e on e.id = added.id::uuid
      where e.is_listed and e.effective_ends_at >= now() order by added.place);
    select * into v_entity from public.public_entities where id = (v_data ->> 'public_entity_id')::uuid;
    select * into v_event from public.watch_events where id = v_events[1];
    if v_event.id is null or v_entity.id is null then
      return p_notice;
    end if;
    p_notice.entity_id := v_event.id;
    p_notice.metadata := v_data || private.event_facts(v_event)
      || case when cardinality(v_events) > 1 then private.entity_deep_link(v_entity) else '{}' end
      || jsonb_build_object('entity_name', v_entity.name, 'i18n_params', v_params || private.about_event(v_event)
        || jsonb_build_object('actor', v_entity.name, 'count', cardinality(v_events)));
    return p_notice;
  end if;

  if v_actor is not null and v_actor_id is not null then
    v_params := v_params || jsonb_build_object('actor', private.name_of(v_actor_id));
  end if;
  if v_target is not null and v_data ? 'event_id' then
    -- Members who can no longer open the event keep the stored name.
    select * into v_event from public.watch_events
    where id = (v_data ->> 'event_id')::uuid and private.can_see_event(id, p_notice.user_id);
    if found then
      if v_event.created_by is distinct from p_notice.user_id then
        v_event := private.with_approved_title(v_event);
      end if;
      v_params := v_params || private.about_event(v_event);
      v_data := v_data || jsonb_build_object('event_title', v_params -> 'target');
    end if;
  elsif v_target is not null and v_data ? 'conversation_id' then
    v_params := v_params || jsonb_build_object('target', coalesce(
      (select group_name from public.dm_conversations where id = (v_data ->> 'conversation_id')::uuid), v_target));
  end if;
  v_page := case
    when v_data ->> 'notification_key' like 'event_requests:%' then 'guests'
    when v_data ->> 'notification_key' like 'event_update:%' and v_data ? 'comment_id' then 'comments'
  end;
  if v_page is not null then
    v_data := v_data || jsonb_build_object('deep_link', concat_ws('/', 'oravine://event', v_data ->> 'event_id', v_page));
  end if;
  -- Some notifications also store a title and a body, which may begin with an old name.
  p_notice.title := private.renamed(p_notice.title, v_actor, v_params ->> 'actor');
  p_notice.body := private.renamed(p_notice.body, v_target, v_params ->> 'target');
  p_notice.metadata := v_data
    || case when v_data ? 'i18n_params' then jsonb_build_object('i18n_params', v_params) else '{}' end;
  return p_notice;
end $$;

create function public.get_my_notifications(p_limit integer default 100) returns setof public.user_notifications
language sql stable set search_path = '' as $$
  select filled.*
  from private.list_my_notices(p_limit) notice cross join lateral private.fill_notice_names(notice) filled
  order by filled.created_at desc;
$$;

-- Clients may not call these functions, because they read or write other members' data.
revoke execute on function
  private.is_host_notified, private.guest_managers, private.next_event_people, private.describe_content,
  private.notify_of_response, private.notify_of_follow, private.withdraw_follow, private.notify_of_profile_like,
  private.notify_of_badge, private.notify_of_place_review, private.notify_of_comment,
  private.withdraw_notices_of_comment, private.notify_of_reaction, private.withdraw_reaction, private.notify_of_like,
  private.withdraw_like, private.withdraw_content_notices, private.notify_of_rsvp, private.read_invite_notification,
  private.withdraw_invite_notification, private.withdraw_message_notification, private.withdraw_group_notification
from anon, authenticated;
