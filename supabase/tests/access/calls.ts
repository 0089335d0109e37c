import {
  EVENT_ACTIVITY_FOR_MEMBERS,
  type Audience,
  EVERYONE,
  FOUND_BY_OTHERS,
  LISTED,
  MEMBERS,
  MEMBERS_WITH_EVENT,
  NOBODY,
  OTHERS,
  OWNER,
  SHARED_WITH_EVENT,
  SHARED_WITH_PROFILE,
  SHARED_WITH_EVENT_MEMBERS,
  SHARED_WITH_PROFILE_MEMBERS,
  UNBLOCKED,
  until,
  WITH_EVENT,
} from './rules';

const BOX = '30, 31, -98, -97';

/** For a call that returns nothing, even to callers who may make it. */
const runs = (call: string) => `(select count(*) from ${call})`;

/** The item in a message, as the reader of the message sees it. */
const shared = (
  kind: string,
  id: string,
) => `shared_item(jsonb_populate_record(null::dm_messages, jsonb_build_object(
  'message_type', 'event_share', 'metadata', jsonb_build_object('attachment_type', '${kind}', 'attachment_id', ${id}::text))))`;

/**
 * A call of every public procedure, and who gets an answer. A refusal, no row, null and false all count as no answer.
 */
export const CALLS: Record<string, Audience> = {
  // Signing in
  [runs("reserve_email_check('sam@example.com')")]: EVERYONE,
  "does_email_have_account('owner@example.com')": EVERYONE,
  "is_beta_tester_approved('tester@example.com')": EVERYONE,
  "check_username_available('unclaimed')": EVERYONE,
  "check_username_available('olive', :owner)": OWNER,
  "get_name_refusal('Oravine Support')": EVERYONE,

  // The caller's own account. Only the owner has a profile that can be changed.
  'update_my_privacy_patches()': MEMBERS,
  'set_my_contact_discoverability(true)': OWNER,
  [runs('clear_my_profile_cover()')]: MEMBERS,
  "save_my_travel_mode('{}')": MEMBERS,
  "get_my_profile_content() -> 'owned' ->> 0": OWNER,
  ':blocked = any (get_my_bidirectional_blocked_user_ids())': OWNER,
  "touch_app_session(:install, 'web', :visit) = :visit": OWNER,
  "record_app_state(:install, 'web')": MEMBERS,
  "upsert_my_contact_hashes(encode(sha256('email:owner@example.com'), 'hex'))": OWNER,
  [runs('give_contact_matching_consent()')]: MEMBERS,
  'nullif(get_unread_notification_count(), 0)': OWNER,
  'get_my_notifications()': OWNER,
  "ensure_welcome_notification('Welcome', 'Hello')": OWNER,
  'announce_app_release(:release)': OWNER,
  "change_my_notification_settings('{}')": MEMBERS,
  [runs('request_my_event_start_reminders()')]: MEMBERS,
  [runs('request_my_team_match_reminders()')]: MEMBERS,
  "submit_user_feedback('Nice')": MEMBERS,
  "upsert_notification_device('phone', 'ios')": MEMBERS,
  [runs("retire_notification_device('phone', :owner)")]: EVERYONE,
  [runs('claim_pushes()')]: NOBODY,
  [runs("return_pushes('{}')")]: NOBODY,
  [runs("keep_push_tickets('[]')")]: NOBODY,
  [runs('take_push_tickets()')]: NOBODY,
  [runs("drop_push_tokens('{}')")]: NOBODY,
  [runs('claim_account_deletions()')]: NOBODY,
  [runs('list_member_files(:owner)')]: NOBODY,
  [runs('list_unshown_files()')]: NOBODY,

  // Other members
  "get_public_user_profile(:owner) ->> 'bio'": SHARED_WITH_PROFILE,
  "get_public_user_profile_by_username('olive') ->> 'bio'": SHARED_WITH_PROFILE,
  '(select display_name from get_profile_cards(array[:owner]))': UNBLOCKED,
  '(select bio from get_profile_cards(array[:owner]))': SHARED_WITH_PROFILE,
  "get_profile_interaction_privacy(:owner) ->> 'canViewSocialGraph'": SHARED_WITH_PROFILE_MEMBERS,
  'get_profile_social_counts(:owner)': SHARED_WITH_PROFILE_MEMBERS,
  'get_user_following_items(:owner)': SHARED_WITH_PROFILE_MEMBERS,
  // This person accepts messages only from followers, and has none.
  '(select accepts_messages(entity) from public_entities entity where id = :person)': NOBODY,
  [runs('get_my_mutual_follows()')]: MEMBERS,
  [runs('get_user_followers_page(:owner)')]: SHARED_WITH_PROFILE_MEMBERS,
  [runs('get_user_following_page(:owner)')]: SHARED_WITH_PROFILE_MEMBERS,
  "search_discoverable_profiles('olive')": FOUND_BY_OTHERS,
  "search_profiles_for_event_invite('olive')": FOUND_BY_OTHERS,
  [runs('suggest_profiles_for_user()')]: MEMBERS,
  [runs("reserve_contact_match('{hash}')")]: MEMBERS,
  "match_contact_hashes('{hash}')": OTHERS,
  "enqueue_profile_report(:friend, 'spam')": MEMBERS,
  [runs('get_profile_like_state(:owner)')]: MEMBERS,
  [runs('like_profile(:owner)')]: FOUND_BY_OTHERS,

  // Members' statuses
  "get_my_scene_status() -> 'intent'": OWNER,
  "set_my_scene_status('maybe_later', 'austin', 'Austin', '{}', 'mutuals', 60)": MEMBERS,
  [runs("get_visible_scene_statuses('austin')")]: MEMBERS,
  'clear_my_scene_status()': OWNER,

  // The catalogue
  "resolve_or_create_public_entity('artist', 'Someone New')": MEMBERS,
  "find_open_candidate_place('own:1')": OWNER,
  "enqueue_candidate_place_review_system(:candidate, 'again')": MEMBERS,
  [`get_watch_place_ids_in_bbox(${BOX})`]: EVERYONE,
  [`get_verified_places_in_bbox(${BOX})`]: EVERYONE,
  [`get_general_venues_in_bbox(${BOX})`]: EVERYONE,
  "get_hospitality_events_for_city('austin')": EVERYONE,
  "get_hospitality_events_for_city_v2('austin')": EVERYONE,
  'get_hospitality_event_by_id(:listing)': EVERYONE,
  'get_hospitality_event_by_id_v2(:listing)': EVERYONE,

  // Finding events
  "get_events_for_city_experience_v1('austin')": LISTED,
  "get_events_for_city_keys_experience_v1('{austin}', 'past')": LISTED,
  "get_sports_events_for_city_keys('{austin}', '{sports, music}', '-infinity', 'infinity')": LISTED,
  [runs("get_next_events_in_city('Austin')")]: MEMBERS,
  [`get_event_ids_in_bbox(${BOX})`]: LISTED,
  [`get_map_entities_in_bbox(${BOX}, 12) -> 'events' ->> 0`]: LISTED,
  'ov_get_globe_city_activity_v1()': LISTED,
  'get_entity_events(:entity)': LISTED,
  "(select card from find_changed_events(array[:event], '{-infinity}'))": LISTED,
  'get_super_bowl_event_ids()': LISTED,
  'get_venue_fit(:place, p_capacity => 100)': EVERYONE,
  'get_venue_social_pulse(:place)': EVERYONE,
  [runs("get_followers_you_know_for_entity('artist', :entity::text)")]: MEMBERS,
  "search_scene('rooftop')": LISTED,
  "search_scene('oak lane')": NOBODY,
  // The number of members who searched for this, but never who they are.
  "nullif(get_team_intent_heatmap('watch_party', 'austin'), 0)": EVERYONE,
  'get_recent_event_scenes_v1(array[:event])': SHARED_WITH_EVENT,
  [runs("take_similarity_turn('probe')")]: NOBODY,
  // Only chooses a seat number for the member's device. The server function has already checked their access.
  [runs('take_live_seat(gen_random_uuid())')]: MEMBERS,

  // Taking part
  'get_comment_reactions(array[:comment])': SHARED_WITH_EVENT_MEMBERS,
  'can_access_event(:event)': WITH_EVENT,
  'get_pending_event_invites()': OWNER,
  'get_event_standing(:event)': WITH_EVENT,
  'get_people_here_now(:event)': EVENT_ACTIVITY_FOR_MEMBERS,
  'get_event_pulse_v1(array[:event])': WITH_EVENT,
  [runs('record_event_view(:event)')]: EVERYONE,
  [runs('record_event_ticket_click(:event)')]: EVERYONE,
  'get_my_referral_count(:event)': MEMBERS,
  'check_in_at_event(:event, 30.2, -97.7, 10)': OWNER,
  'record_my_event_attendance(:past_event, true)': MEMBERS_WITH_EVENT,
  "save_event_rsvp_guest_names(:rsvp, '{Alex}')": OWNER,
  "respond_to_guest_request(:rsvp, 'approved')": OWNER,
  "resolve_social_room_access(:room) = 'allowed'": WITH_EVENT,
  // After the event has turned private, the owner still has unread messages that others wrote before.
  'get_event_room_chat_unread_count(:event) > 0': {
    ...until(['events'], ['stranger'], []),
    whenEventsTurnPrivate: ['owner'],
  },
  'mark_event_room_chat_read(:event)': MEMBERS_WITH_EVENT,
  'set_event_room_chat_notifications_muted(:event, false)': MEMBERS_WITH_EVENT,

  // Messages and crews
  'get_my_inbox()': OWNER,
  [shared('watch_event', ':event')]: MEMBERS_WITH_EVENT,
  [shared('pulse_clip', ':clip')]: SHARED_WITH_EVENT_MEMBERS,
  [shared('post', ':post')]: SHARED_WITH_EVENT_MEMBERS,
  'get_or_create_direct_dm_conversation(:friend)': OWNER,
  "create_crew('After dark')": MEMBERS,
  'invite_crew_member(:crew, :stranger)': NOBODY,
  'list_my_crew_invites()': OWNER,
  'respond_crew_invite(:crew_invite, true)': OWNER,
  "manage_crew_member(:crew, :friend, 'promote')": OWNER,
  'set_group_muted(:crew, true)': OWNER,
  'is_group_muted(:crew)': NOBODY,
  [`(post_event_room_plan(:visit, 1, jsonb_build_object(
    'event_id', :event, 'plan_type', 'other', 'title', 'Tacos', 'visibility', 'event'))).id`]:
    MEMBERS_WITH_EVENT,
  'open_meetup_chat(:plan)': OWNER,
  'request_meetup_join(:plan)': until(['events'], ['stranger'], []),
  'decide_meetup_join(:plan, :friend, true)': OWNER,
  'leave_meetup_chat(:plan)': OWNER,
  'remove_meetup_chat_member(:plan, :friend)': OWNER,
  "offer_meetup_crew(:plan, 'Taco crew')": OWNER,

  // Invitations. Only unlisted events have links. This event isn't one, so not even its host gets a link.
  'send_event_invite(:event, :friend)': MEMBERS_WITH_EVENT,
  "respond_to_event_invite_atomic(:invite, :event, 'declined')": OWNER,
  'issue_unlisted_event_link(:event)': NOBODY,
  "issue_recipient_event_email_invite(:event, 'sam@example.com')": OWNER,
  "redeem_unlisted_event_link(:event, 'link')": until(['events'], ['stranger', 'owner'], []),
  "redeem_recipient_event_email_invite(:event, 'mail')": OWNER,

  // Publishing
  [`publish_my_event('{"title": "New"}')`]: MEMBERS,
  "duplicate_my_event(:event, 'copy')": OWNER,
  [runs('enqueue_watch_event_review_system(:event)')]: OWNER,
  [runs('enqueue_event_verification_review_system(:event)')]: OWNER,
  'request_venue_claim(:place)': MEMBERS,
  'claim_artist_entity(:entity)': MEMBERS,
  'claim_organizer_entity(:organizer)': MEMBERS,
  'claim_curator_entity(:society)': MEMBERS,
  'get_curator_follower_count(:person)': OWNER,
  'get_curator_event_count(:person)': OWNER,
  "claim_my_promoter_entity('Olive Presents')": OWNER,
  "create_my_curator_organization('Night Guides', 'Austin', '{music}')": MEMBERS,
  "request_new_organization_entity('Night Guides')": MEMBERS,
  'update_my_entity_collaboration_profile(:person)': OWNER,
  'update_my_venue_profile(:bar)': OWNER,
  "publish_promoter_update(:organizer, 'Doors at ten')": OWNER,
  [runs('record_entity_profile_view(:entity)')]: EVERYONE,
  [runs('record_promoter_update_view(:update)')]: EVERYONE,
  "get_entity_analytics(:organizer) ->> 'follower_count'": OWNER,
  'get_entity_event_analytics(:organizer) -> 0': OWNER,
  "connect_shotgun_organizer(:person, '4711', 'secret')": OWNER,
  'disconnect_shotgun_organizer(:person)': OWNER,
  [runs('get_shotgun_connection_status(:person)')]: OWNER,
  [runs('claim_ticketing_syncs()')]: NOBODY,
  [runs("keep_ticketing_events(:sync, '[]')")]: NOBODY,
  [runs("fail_ticketing_sync(:sync, 'partner_refused')")]: NOBODY,
  "get_venue_promo_access_status() ->> 'is_authenticated'": MEMBERS,
  "enqueue_content_promotion_request('event', :event, 'miami', 'nearby')": until(['events'], ['owner'], []),
  'enqueue_venue_promo_access_request()': until([], ['stranger', 'blocked']),
  [runs('link_my_event_to_entity(:event, :organizer)')]: OWNER,
  "link_published_event_to_my_professional_entity(:event) ->> 'status'": OWNER,
  // Only a public event can be added to a series.
  "link_event_to_series(:event, 'Salsa nights')": until(['events'], ['owner'], []),
  // Everyone can read the catalogue, but a series is visible only to those who can see one of its events.
  '(select name from public_entities where id = :series)': WITH_EVENT,
  '(select normalized_alias from entity_aliases where entity_id = :series)': WITH_EVENT,
  '(select display_name from get_user_following_items(:owner) where subject_key = :series::text)':
    EVENT_ACTIVITY_FOR_MEMBERS,

  // Going live
  'attach_clip_to_live_session(:live, :clip)': OWNER,
  'remove_pulse_live_session(:live)': OWNER,
  'notify_go_live_started(:live)': MEMBERS,
  'end_my_stale_pulse_live_sessions()': MEMBERS,
  [`(start_pulse_live_session(:visit, 1, '{"title": "Hi", "city_key": "miami", "visibility": "public"}')).id`]:
    MEMBERS,

  // Photos and videos
  "create_creator_media_upload_intent(:visit, 'image', 'image/png', 'public', 'scene-media', 'scene')":
    MEMBERS,
  '(confirm_creator_media_upload(:asset, 1)).id': OWNER,
  '(cancel_creator_media_upload_intent(:waiting_asset)).id': OWNER,
  'resolve_creator_media_asset(:asset)': SHARED_WITH_EVENT_MEMBERS,
  [runs('release_pulse_clip_media(:clip)')]: OWNER,
  [`publish_pulse_content(:visit, 1, p_posts => '[{"content_text": "Hi", "visibility": "public", "metadata": {}}]')`]:
    MEMBERS,
  [runs('withdraw_publication(:visit, 1)')]: MEMBERS,
  [runs('is_published(:visit, 1)')]: MEMBERS,

  // Audio rooms
  "(open_audio_room(:event, 'Hi')).id": MEMBERS_WITH_EVENT,
  [runs('join_audio_room(:audio)')]: SHARED_WITH_EVENT_MEMBERS,
  'get_audio_room_roster(:audio)': OWNER,
  [runs('update_my_audio_room_seat(:audio, true)')]: MEMBERS,
  [runs('leave_audio_room(:audio)')]: MEMBERS,
  [runs('notify_audio_room_opened(:audio)')]: MEMBERS,
  'close_audio_room(:audio)': OWNER,

  // Only for the server
  [runs("moderate_audio_room(:owner, :audio, :stranger, 'kick')")]: NOBODY,
  [runs('list_audio_room_rosters()')]: NOBODY,
  [runs("note_audio_room_presence(:audio, '{}')")]: NOBODY,
  [runs("list_live_outsiders(:audio, '{}')")]: NOBODY,
  [runs('claim_creator_media()')]: NOBODY,
  "finish_creator_media_scan(:asset, 'image/png', 'a', null, true)": NOBODY,
  'place_creator_media(:asset)': NOBODY,
  [runs('show_creator_media(:asset, null, null, null)')]: NOBODY,
  [runs('close_creator_media_run(:asset, false)')]: NOBODY,
  [runs('list_abandoned_uploads()')]: NOBODY,
  [runs('list_publishable_profile_photos()')]: NOBODY,
  [runs('list_publishable_comment_photos()')]: NOBODY,
  [runs('finish_profile_photo_publication(:clip, null)')]: NOBODY,
  [runs('finish_comment_photo_publication(:clip, null)')]: NOBODY,
};

/**
 * The private channels. Each name ends with a row of `world.sql`, whose id is the end of the channel's name. Only the
 * server sends broadcasts.
 */
export const CHANNELS: Record<string, { hear: Audience; showPresence: Audience }> = {
  'event-room:event': { hear: WITH_EVENT, showPresence: MEMBERS_WITH_EVENT },
  'event-plans:event': { hear: WITH_EVENT, showPresence: NOBODY },
  'event-people:event': { hear: WITH_EVENT, showPresence: NOBODY },
  'dm:thread:chat': { hear: OWNER, showPresence: NOBODY },
  'unknown:event': { hear: NOBODY, showPresence: NOBODY },
};

/** The policies for which the list above was written. */
export const CHANNEL_POLICIES = [
  'Anyone with access to an event can listen to its channels',
  'Members listen to the channels of their own conversations',
  'Members share their presence in rooms that they can enter',
];
