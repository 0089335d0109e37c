import {
  type Audience,
  MEMBERS,
  MEMBERS_WITH_EVENT,
  NOBODY,
  OWNER,
  SHARED_WITH_EVENT_MEMBERS,
  until,
  WITH_EVENT,
} from './rules';

const UPLOAD = `(select 'asset:' || asset_id from create_creator_media_upload_intent(
  gen_random_uuid(), 'image', 'image/jpeg', 'public', 'pulse-clips', 'pulse_clip'))`;

/**
 * Rows that clients can add to something that belongs to the owner, and who may add them. Every table in which a client
 * can refer to an event, an item, a comment or a session needs an entry.
 */
export const CONTRIBUTIONS: Record<string, Audience> = {
  // To an event
  'event_saves (user_id, event_id) values (auth.uid(), :event)': MEMBERS_WITH_EVENT,
  // The event is at a home, whose address blocked members never get.
  "event_rsvps (user_id, event_id, status) values (auth.uid(), :event, 'going')": SHARED_WITH_EVENT_MEMBERS,
  'event_hosts (user_id, event_id, can_edit_details) values (:stranger, :event, true)': OWNER,
  "event_clicks (user_id, event_id, click_type) values (auth.uid(), :event, 'ticket')": WITH_EVENT,
  "event_room_plans (user_id, event_id, plan_type, title) values (auth.uid(), :event, 'other', 'Tacos')":
    MEMBERS_WITH_EVENT,
  'event_room_chat_reads (user_id, event_id) values (auth.uid(), :event)': MEMBERS_WITH_EVENT,
  'festival_session_saves (user_id, festival_session_id) values (auth.uid(), :set)': MEMBERS_WITH_EVENT,
  "pulse_posts (creator_id, event_id, content_text) values (auth.uid(), :event, 'Hi')": MEMBERS_WITH_EVENT,
  [`pulse_clips (creator_id, event_id, media_url) values (auth.uid(), :event, ${UPLOAD})`]:
    MEMBERS_WITH_EVENT,
  "pulse_live_sessions (created_by, event_id, title, city_key) values (auth.uid(), :event, 'Hi', 'austin')":
    MEMBERS_WITH_EVENT,
  "pulse_activity (actor_user_id, event_id, activity_type) values (auth.uid(), :event, 'share')":
    MEMBERS_WITH_EVENT,
  "content_comments (user_id, content_type, content_id, body) values (auth.uid(), 'event', :event, 'Hi')":
    MEMBERS_WITH_EVENT,
  "content_comments (user_id, content_type, content_id, body) values (auth.uid(), 'social_room', :room, 'Hi')":
    MEMBERS_WITH_EVENT,
  "content_comments (user_id, content_type, content_id, body, is_host_announcement) values (auth.uid(), 'event', :event, 'Hi', true)":
    OWNER,
  'curated_list_items (list_id, event_id) values (:list, :event)': until(['events'], ['owner'], []),

  // To a clip, a comment or a live session, which are also hidden from blocked members
  "content_comments (user_id, content_type, content_id, body) values (auth.uid(), 'pulse_clip', :clip, 'Hi')":
    SHARED_WITH_EVENT_MEMBERS,
  "content_likes (user_id, content_type, content_id) values (auth.uid(), 'pulse_clip', :clip)":
    SHARED_WITH_EVENT_MEMBERS,
  "content_reposts (user_id, original_content_type, original_content_id) values (auth.uid(), 'pulse_clip', :clip)":
    SHARED_WITH_EVENT_MEMBERS,
  "content_comment_reactions (user_id, comment_id, reaction) values (auth.uid(), :comment, '👍')":
    SHARED_WITH_EVENT_MEMBERS,
  "content_comment_reports (reporter_id, comment_id, reason) values (auth.uid(), :comment, 'spam')":
    SHARED_WITH_EVENT_MEMBERS,
  [`pulse_clips (creator_id, live_session_id, media_url) values (auth.uid(), :live, ${UPLOAD})`]: OWNER,
  "pulse_activity (actor_user_id, live_session_id, activity_type) values (auth.uid(), :live, 'live_ended')":
    OWNER,

  // Every member may report content, even content that they can't see any more. Only a moderator can act on a report.
  "pulse_reports (reporter_user_id, content_type, content_id, reason) values (auth.uid(), 'clip', :clip, 'spam')":
    MEMBERS,
  "pulse_moderation_actions (moderator_user_id, content_type, content_id, action) values (auth.uid(), 'clip', :clip, 'hide')":
    NOBODY,
};
