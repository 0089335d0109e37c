-- Rows that connect members to a public event, although they aren't going. The members first send an RSVP and then
-- withdraw it.

with visitors as (select unnest(array[:stranger, :blocked]) as id)
insert into event_rsvps (event_id, user_id, status) select :event, id, 'going' from visitors;
update event_rsvps set status = 'not_going' where user_id <> :owner;

with visitors as (select unnest(array[:stranger, :blocked]) as id),
  invited as (insert into event_invites (event_id, inviter_id, invitee_id) select :event, :friend, id from visitors),
  opened_link as (insert into private.event_token_redemptions (event_id, user_id, kind) select :event, id, 'link' from visitors),
  here as (insert into event_checkins (event_id, user_id, expires_at) select :event, id, now() + interval '1 hour' from visitors),
  attended as (insert into user_event_attendance (event_id, user_id, status) select :event, id, 'confirmed' from visitors),
  saved as (insert into event_saves (event_id, user_id) select :event, id from visitors),
  liked as (insert into content_likes (content_type, content_id, user_id) select 'event', :event, id from visitors),
  reposted as (
    insert into content_reposts (original_content_type, original_content_id, user_id) select 'event', :event, id from visitors),
  commented as (
    insert into content_comments (content_type, content_id, user_id, body) select 'event', :event, id, 'Nice' from visitors),
  planned as (
    insert into event_room_plans (event_id, user_id, plan_type, title) select :event, id, 'other', 'Tacos' from visitors),
  posted as (insert into pulse_posts (event_id, creator_id, content_text) select :event, id, 'Nice' from visitors)
insert into pulse_activity (event_id, actor_user_id, activity_type) select :event, id, 'view' from visitors;
