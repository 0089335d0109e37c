-- A friend's reactions to the owner's clip, post and broadcast while these are public, and the owner's activity about
-- the clip and the broadcast.

with item as (
  select * from (values ('pulse_clip', :clip), ('pulse_post', :post), ('live_session', :live)) as items (type, id)
), liked as (
  insert into content_likes (user_id, content_type, content_id) select :friend, type, id from item
), reposted as (
  insert into content_reposts (user_id, original_content_type, original_content_id) select :friend, type, id from item)
insert into content_comments (user_id, content_type, content_id, body)
select :friend, type, id, 'Nice' from item where type <> 'live_session';

insert into content_comment_reactions (comment_id, user_id, reaction)
select id, :friend, '👍' from content_comments where user_id = :friend;

insert into pulse_activity (actor_user_id, activity_type, clip_id, metadata)
values (:owner, 'clip', :clip, jsonb_build_object('clip_id', :clip));
insert into pulse_activity (actor_user_id, activity_type, live_session_id, metadata)
values (:owner, 'live_started', :live, jsonb_build_object('live_session_id', :live));
