-- Columns for which the query planner collects no statistics, because they have private data.
-- The planner estimates counts from samples of all rows, including those that row-level security hides. So a client
-- could work out the samples by requesting estimated counts with different filters. `private.check_request` refuses
-- such requests, but of two "Prefer" headers it sees only the last.
-- These columns hold private texts and positions, or show how many people block a member or how much a member writes.
-- The planner can do without their statistics.

do $$
declare
  unsampled record;
begin
  for unsampled in
    select table_name, unnest(column_names) as column_name
    from (values
      ('profiles', array['bio']),
      ('fan_passports', array['home_lat', 'home_lng', 'travel_lat', 'travel_lng']),
      ('user_blocks', array['blocker_id', 'blocked_id']),
      ('candidate_places', array['name', 'address_display', 'lat', 'lng']),
      ('user_notifications', array['title', 'body', 'metadata', 'entity_id']),
      ('notification_devices', array['expo_push_token', 'device_id_hash']),
      ('user_notification_preferences', array['settings']),
      ('user_feedback', array['feedback_text']),
      ('account_deletion_requests', array['email', 'reason']),
      ('watch_events', array['title', 'display_title', 'description', 'venue_name', 'image_url']),
      ('curated_lists', array['title', 'description']),
      ('event_exact_locations', array['venue_name', 'venue_address', 'lat', 'lng']),
      ('event_host_notes', array['notes']),
      ('event_rsvp_guest_names', array['name']),
      ('pulse_clips', array['caption', 'media_url', 'media_path', 'thumbnail_url']),
      ('creator_media_assets', array['display_url', 'poster_url', 'published_path', 'poster_path', 'quarantine_path']),
      ('pulse_posts', array['content_text', 'media_urls']),
      ('pulse_activity', array['summary']),
      ('pulse_reports', array['details']),
      ('pulse_moderation_actions', array['reason']),
      ('pulse_live_sessions', array['title', 'caption']),
      ('content_reposts', array['commentary']),
      ('content_comments', array['body']),
      ('content_comment_reports', array['notes']),
      ('pulse_audio_rooms', array['title']),
      ('event_room_plans', array['title', 'body', 'meeting_label']),
      ('dm_conversations', array['group_name', 'last_message_preview']),
      ('dm_messages', array['sender_id', 'body', 'metadata', 'media_path']),
      ('dm_reports', array['reason', 'metadata'])
    ) as secrets (table_name, column_names)
  loop
    execute format('alter table public.%I alter %I set statistics 0', unsampled.table_name, unsampled.column_name);
  end loop;
end $$;

-- An index on an expression has its own statistics.
alter index public.user_notifications_key_idx alter column 2 set statistics 0;
alter index public.user_notifications_actor_idx alter column 1 set statistics 0;
