-- Creates a row in every table of the schema `public`, and in some private ones. Rows belong to the owner if possible,
-- and are as public as possible. A name after a colon stands for a fixed id. Triggers add the derived rows.

insert into profiles (id, display_name, username, bio, onboarding_completed, is_contact_discoverable)
values (:owner, 'Olive Owner', 'olive', 'Hello', true, true);
insert into fan_passports (user_id, home_city_key, world_cup_teams) values (:owner, 'austin', '{MEX}');
insert into user_blocks values (:owner, :blocked);
insert into user_mutes values (:owner, :friend);
insert into user_follows (user_id, subject_type, subject_key) values (:owner, 'user', :friend::text);
insert into profile_reports (reporter_id, reported_user_id, reason) values (:owner, :friend, 'spam');
insert into suggestion_dismissals values (:owner, 'user', 'someone');
insert into private.contact_matching (user_id, email_hash, consented_at)
values (:owner, 'hash', now()), (:stranger, null, now()), (:blocked, null, now());
insert into private.rate_limits (action, subject, hits, resets_at)
select 'email_check_reserved', private.email_check_subject(email), 1, now() + interval '1 day'
from unnest(array['owner@example.com', 'tester@example.com']) as email;
update private.contact_matching set reserved_batches = array[private.contact_hash('{hash}')];
insert into private.beta_testers values ('tester@example.com');
select private.notify_member(:owner, 'welcome', 'system', 'Welcome', null);
insert into user_notification_preferences (user_id) values (:owner);
insert into notification_devices (user_id, expo_push_token, platform, is_active) values (:owner, 'phone', 'ios', false);
insert into app_releases (id, platform, version, build_number, title, body) values (:release, 'all', '9.0.0', '1', 'News', 'More to find');
insert into user_feedback (user_id, feedback_text) values (:owner, 'Nice');
insert into auth.sessions (id, user_id, authentication_method) values (:owner, :owner, 'otp');
insert into account_deletion_requests (user_id, reason) values (:owner, 'Moving away');

insert into private.scene_statuses (user_id, intent, city_key, city_name, genre_tags, audience, expires_at)
values (:owner, 'maybe_later', 'austin', 'Austin', '{}', 'followers', now() + interval '1 hour');

insert into app_feature_flags values ('probe', true);
insert into client_error_logs (user_id, session_id, code, message, severity) values (:owner, '1', 'X', 'x', 'error');
insert into user_interactions (user_id, interaction_type, entity_type) values (:owner, 'view', 'event');
insert into user_activity_log (user_id, activity_type, entity_type) values (:owner, 'view', 'event');
insert into search_interest_signals (user_id, topic_key, city_key) values (:owner, 'watch_party', 'austin');
insert into app_sessions (id, user_id, install_id, platform) values (:visit, :owner, :install, 'web');
insert into app_installs (user_id, install_id, platform) values (:owner, :install, 'web');
insert into media_upload_moderation_events (uploader_user_id, surface, bucket, object_path, decision)
values (:owner, 'avatar', 'ugc-quarantine', :owner || '/submitted.jpg', 'allow_pending_review');
insert into media_upload_moderation_events (uploader_user_id, surface, bucket, object_path, decision, review_status)
values (:owner, 'scene', 'ugc-quarantine', :owner || '/published.jpg', 'allow_pending_review', 'approved');

insert into teams (id, code, name) values (:team, 'MEX', 'Mexico');
insert into matches (team_a_id) values (:team);
insert into sports_leagues values ('first', 'Without teams', 'soccer'), ('mls', 'MLS', 'soccer');
insert into sports_venues (name) values ('Stadium');
insert into sports_teams (id, league_key, name) values (:home, 'mls', 'Home'), (:away, 'mls', 'Away');
insert into sports_games (league_key, home_team_id, away_team_id, starts_at) values ('mls', :home, :away, now());

insert into organizers (id, name) values (:organizer, 'Night Owls');
insert into organizer_memberships (organizer_id, user_id) values (:organizer, :owner);
insert into scenes (id, name) values (:scene, 'Salsa');
insert into public_entities (id, entity_type, name) values (:entity, 'artist', 'The Lanterns');
insert into entity_roles values (:entity, 'artist');
insert into taxonomy_registry values ('genre', 'salsa', 'Salsa');
insert into entity_categories values (:entity, 'genre', 'salsa', null, 'approved');
insert into entity_follows (follower_user_id, public_entity_id) values (:owner, :entity);
insert into public_entities (id, entity_type, name) values (:society, 'organization', 'Salsa Society');
insert into public_entities (id, entity_type, name, claimed_by_user_id)
values (:person, 'person', 'Olive Owner', :owner), (:bar, 'venue', 'Olive Bar', :owner);
insert into pilot_entitlements values (:owner, 'promoter_organizer_beta');
insert into private.ticketing_connections (public_entity_id, partner_organizer_id) values (:person, '4711');
insert into partner_entity_approvals values (:entity, 'approved', now());
insert into event_images (slug, public_url) values ('probe', 'https://example.com/probe.jpg');

insert into watch_places (id, name, city_key, lat, lng, verification_level, general_venue_review_status)
values (:place, 'The Lantern', 'austin', 30.2, -97.7, 2, 'approved');
insert into watch_place_affiliations values (:place, :scene);
insert into venue_facts (watch_place_id, capacity) values (:place, 120);
insert into venue_operator_relationships values (:place, :entity, 'operator', null, 'approved');
insert into candidate_places (id, name, source_candidate_key, created_by) values (:candidate, 'New Bar', 'own:1', :owner);
insert into candidate_places (name, review_status, has_watch_party_signal) values ('Big Screen Bar', 'approved', true);
insert into watch_place_labels values (:place, 'country_fan_bar', 'brazil');
insert into candidate_place_review_queue (candidate_place_id, reason, requested_by) values (:candidate, 'new', :owner);

-- Both events are at the owner's home, so their address is hidden even while they are public.
insert into watch_events (id, created_by, title, starts_at, city_key, venue_address, lat, lng, plus_ones_allowed)
values
  (:event, :owner, 'Rooftop Salsa', now() - interval '1 hour', 'austin', '12 Oak Lane', 30.2, -97.7, true),
  (:past_event, :owner, 'Last Week', now() - interval '7 days', 'austin', '12 Oak Lane', 30.2, -97.7, true);
update watch_events set vibe_tags = '{tailgate}' where id = :event;
update watch_events set event_category = 'sports' where id = :past_event;
insert into event_hosts (event_id, user_id, role) values (:event, :owner, 'owner');
insert into event_host_notes values (:event, 'The key is under the mat');
insert into event_entities values (:event, :entity, 'artist'), (:event, :organizer, 'organizer');
insert into world_cup_hub_cache (section, event_id) values ('hot_scene', :event);
insert into sports_game_activity_links (sports_game_id, activity_id) select id, :event from sports_games;
insert into entity_claims (public_entity_id, claimant_user_id) values (:entity, :owner), (:place, :owner);
insert into organizer_claims (organizer_id, claimant_user_id) values (:organizer, :owner);
insert into promoter_updates (id, entity_id, author_user_id, body) values (:update, :organizer, :owner, 'Doors at nine');
insert into promoter_update_events values (:update, :event);
insert into public_entities (id, entity_type, name, source_name)
values (:series, 'event_series', 'Olive on the roof', 'member_series');
insert into private.member_series values (:series, :owner);
insert into event_entities values (:event, :series, 'series');
insert into entity_follows (follower_user_id, public_entity_id) values (:owner, :series);
insert into event_saves values (:owner, :event);
insert into event_rsvps (id, event_id, user_id, status, plus_one_count) values (:rsvp, :event, :owner, 'going', 1);
insert into event_rsvp_guest_names values (:rsvp, 1, 'Sam');
insert into event_checkins (event_id, user_id, expires_at) values (:event, :owner, now() + interval '1 hour');
insert into event_invites (id, event_id, inviter_id, invitee_id) values (:invite, :event, :friend, :owner);
insert into private.event_tokens (token_hash, event_id, recipient_email, issued_by)
values (sha256('link'), :event, null, :owner), (sha256('mail'), :event, 'owner@example.com', :owner);
insert into user_event_attendance (event_id, user_id, status) values (:past_event, :owner, 'confirmed');
insert into event_clicks (event_id, user_id, click_type) values (:event, :owner, 'ticket');
insert into curated_lists (id, curator_entity_id, title, city_key, published_at)
values (:list, :person, 'Best of', 'miami', now());
insert into entity_roles values (:person, 'curator');
insert into curated_list_items (list_id, event_id) values (:list, :past_event);
insert into curated_list_venue_items (list_id, watch_place_id) values (:list, :place);
insert into curated_list_discovery_metadata (list_id, editorial_status) values (:list, 'approved');
insert into curator_event_link_submissions (list_id, source_url, normalized_url)
values (:list, 'https://example.com/e', 'https://example.com/e');
insert into partner_event_attribution_approvals values (:event, :entity, 'approved', now());
insert into user_preference_profiles (user_id) values (:owner);
insert into event_social_signals (event_id, signal_score) values (:event, 0.6);
insert into city_trending_signals (city_key, topic, topic_type, signal_score, related_event_id, expires_at)
values ('austin', 'Rooftop Salsa', 'event', 0.6, :event, now() + interval '1 hour');

insert into pulse_live_sessions (id, created_by, title, city_key, event_id) values (:live, :owner, 'Live', 'austin', :event);
insert into creator_media_assets (
  id, owner_id, client_upload_id, surface, media_kind, visibility, status, quarantine_path)
values
  (:asset, :owner, :upload, 'scene', 'image', 'private', 'published', :owner || '/published.jpg'),
  (:waiting_asset, :owner, :waiting_upload, 'scene', 'image', 'private', 'upload_registered', :owner || '/file.jpg');
insert into pulse_clips (id, creator_id, event_id, media_url, creator_media_asset_id)
values (:clip, :owner, :event, 'https://example.com/c.jpg', :asset);
insert into pulse_posts (id, creator_id, event_id, content_text) values (:post, :owner, :event, 'Great night');
insert into pulse_reports (reporter_user_id, content_id, content_type, reason) values (:owner, :clip, 'clip', 'spam');
insert into pulse_moderation_actions (moderator_user_id, content_id, content_type, action) values (:owner, :clip, 'clip', 'restore');
insert into video_moments (source_type, provider, event_id, created_by, rights_status, moderation_status)
values ('user_clip', 'upload', :event, :owner, 'user_generated', 'approved');
insert into youtube_video_signals (youtube_video_id, event_id) values ('probe', :event);

insert into content_likes (user_id, content_type, content_id) values (:owner, 'event', :event);
insert into content_reposts (user_id, original_content_type, original_content_id) values (:owner, 'event', :event);
insert into content_comments (id, user_id, content_type, content_id, body, media_object_path)
values (:comment, :owner, 'event', :event, 'See you there', :owner || '/file.jpg');
insert into content_comment_reactions (comment_id, user_id, reaction) values (:comment, :owner, '👍');
insert into content_comment_reports (comment_id, reporter_id, reason, status) values (:comment, :owner, 'spam', 'dismissed');

insert into event_room_plans (id, event_id, user_id, plan_type, title) values (:plan, :event, :owner, 'other', 'Tacos first');
insert into event_room_chat_reads values (:event, :owner);
insert into pulse_audio_rooms (id, event_id, host_id, title) values (:audio, :event, :owner, 'Before the doors open');
insert into pulse_audio_room_participants (room_id, user_id, role) values (:audio, :owner, 'host');
insert into festival_sessions (id, parent_event_id, title, artist_name, festival_day, starts_at, ends_at, stage_name, stage_type)
values (:set, :event, 'Opening', 'The Lanterns', current_date, now(), now() + interval '1 hour', 'Main', 'main');
update social_rooms set id = :room;
insert into festival_session_saves values (:owner, :set);
insert into hospitality_groups values (:group, 'Lantern Group');
insert into hospitality_events (id, source_group_id, is_published, title, starts_at, city_key)
values (:listing, :group, true, 'Brunch', now() + interval '1 day', 'austin');

insert into dm_conversations (id, first_member_id, second_member_id)
values (:chat, least(:owner, :friend), greatest(:owner, :friend));
insert into dm_conversations (id, kind, group_name, meetup_plan_id)
values (:crew, 'crew', 'Night Owls', null), (:other_crew, 'crew', 'Early Birds', null), (:meetup, 'meetup', 'Tacos', :plan);
insert into dm_conversation_participants (conversation_id, user_id, role)
select id, :owner, case kind when 'direct' then 'member' else 'admin' end from dm_conversations where id <> :other_crew;
insert into dm_conversation_participants (conversation_id, user_id) select id, :friend from dm_conversations;
insert into dm_messages (conversation_id, sender_id, body) values (:chat, :owner, 'Hello');
insert into dm_reports (conversation_id, reporter_id, reason) values (:chat, :owner, 'spam');
insert into private.crew_invites (id, conversation_id, invitee_id, invited_by) values (:crew_invite, :other_crew, :owner, :friend);
insert into dm_meetup_join_requests (plan_id, requester_id) values (:plan, :friend);

-- Replace all activity rows by a single row, of a kind that members may write themselves.
delete from pulse_activity where true;
insert into pulse_activity (actor_user_id, event_id, activity_type) values (:owner, :event, 'share');

select private.count_world();

insert into storage.objects (bucket_id, name)
select id, concat_ws('/', :owner, case id when 'ugc-published-private' then :asset end, 'file.jpg') from storage.buckets;
