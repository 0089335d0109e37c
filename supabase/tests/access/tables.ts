import {
  EVENT_ACTIVITY,
  EVENT_ACTIVITY_FOR_MEMBERS,
  EVERYONE,
  LISTED,
  NOBODY,
  OWNER,
  SHARED_WITH_EVENT,
  SHARED_WITH_EVENT_MEMBERS,
  SHARED_WITH_PROFILE,
  type TableRule,
  WITH_EVENT,
  WRITES,
} from './rules';

const sameFor = (rule: TableRule, names: string) =>
  Object.fromEntries(
    names
      .trim()
      .split(/\s+/)
      .map((name) => [name, rule]),
  );

/** All tables and views of the public schema. After `world.sql` has run, each must have a row. */
export const TABLES: Record<string, TableRule> = {
  // Reference data and the catalogue
  ...sameFor(
    [EVERYONE],
    `app_feature_flags discovery_cities event_images partner_entity_approvals
    teams matches sports_leagues sports_venues sports_teams sports_games
    organizers scenes public_entities entity_aliases entity_roles entity_categories taxonomy_registry
    promoter_updates venue_facts venue_operator_relationships venue_discovery_cards
    organizer_public_entities team_public_entities scene_public_entities venue_public_entities
    watch_places watch_place_affiliations watch_place_labels public_place_cards public_verified_venue_cards launch_ranked_watch_places
    city_activity_summary global_city_map_points global_country_rollups pulse_city_changes
    hospitality_groups hospitality_events hospitality_events_public`,
  ),
  candidate_places: [EVERYONE, 'insert'],
  watch_party_candidates: [EVERYONE],
  candidate_place_review_queue: [NOBODY],

  // Members
  profiles: [OWNER, 'insert', 'update'],
  fan_passports: [OWNER, 'insert', 'update'],
  public_discoverable_profiles: [SHARED_WITH_PROFILE],
  user_blocks: [OWNER, ...WRITES],
  user_mutes: [OWNER, ...WRITES],
  user_follows: [OWNER, ...WRITES],
  entity_follows: [SHARED_WITH_PROFILE, ...WRITES],
  organizer_memberships: [OWNER],
  curated_lists: [EVERYONE, ...WRITES],
  curated_list_cards: [EVERYONE],
  // Events that are over can't be added. So contributions.ts tests "insert" with another event.
  curated_list_items: [WITH_EVENT, 'update', 'delete'],
  curated_list_venue_items: [EVERYONE, ...WRITES],
  curated_list_discovery_metadata: [EVERYONE],
  curator_event_link_submissions: [OWNER, 'insert'],
  pilot_entitlements: [OWNER],
  entity_claims: [OWNER],
  venue_claims: [OWNER],
  organizer_claims: [OWNER, 'insert'],
  suggestion_dismissals: [OWNER, ...WRITES],
  profile_reports: [NOBODY],
  user_notifications: [OWNER, 'update'],
  user_notification_preferences: [OWNER, 'insert', 'update'],
  notification_devices: [OWNER, 'update'],
  user_feedback: [NOBODY],
  account_deletion_requests: [OWNER, 'insert'],
  app_releases: [EVERYONE],
  media_upload_moderation_events: [OWNER, 'insert'],
  creator_media_assets: [OWNER],
  user_preference_profiles: [OWNER],
  fan_score_ledger: [OWNER],
  fan_score_totals: [SHARED_WITH_PROFILE],
  user_badge_awards: [SHARED_WITH_PROFILE],

  // Telemetry
  client_error_logs: [NOBODY, 'insert'],
  user_interactions: [OWNER, 'insert'],
  user_activity_log: [OWNER, 'insert'],
  search_interest_signals: [NOBODY, 'insert'],
  app_sessions: [NOBODY],
  app_installs: [NOBODY],
  event_clicks: [NOBODY, 'insert'],

  // Events
  ...sameFor(
    [WITH_EVENT],
    `watch_event_counts event_entities promoter_update_events partner_event_attribution_approvals
    youtube_video_signals festival_sessions social_rooms`,
  ),
  ...sameFor(
    [LISTED],
    'public_event_cards event_social_signals city_trending_signals sports_game_activity_links world_cup_hub_cache',
  ),
  watch_events: [WITH_EVENT, 'insert', 'update'],
  event_hosts: [WITH_EVENT, ...WRITES],
  event_exact_locations: [OWNER],
  event_host_notes: [OWNER],
  event_saves: [OWNER, 'insert', 'delete'],
  event_rsvps: [EVENT_ACTIVITY, ...WRITES],
  event_rsvp_guest_names: [OWNER],
  watch_event_participations: [OWNER],
  event_checkins: [EVENT_ACTIVITY_FOR_MEMBERS],
  event_invites: [OWNER],
  user_event_attendance: [OWNER],

  // Rooms. `event_room_plans` has no "update" here, because the only possible change to a plan is its removal.
  event_room_plans: [SHARED_WITH_EVENT, 'insert'],
  event_room_chat_reads: [OWNER, 'insert', 'update'],
  festival_session_saves: [OWNER, 'insert', 'delete'],
  pulse_audio_rooms: [SHARED_WITH_EVENT],
  pulse_audio_room_participants: [OWNER],

  // Messages
  dm_conversations: [OWNER],
  dm_conversation_participants: [OWNER, 'update'],
  dm_messages: [OWNER, 'insert', 'update'],
  dm_reports: [OWNER, 'insert'],
  dm_meetup_join_requests: [OWNER],

  // Pulse and conversation
  pulse_clips: [SHARED_WITH_EVENT, 'insert', 'update'],
  pulse_posts: [SHARED_WITH_EVENT, 'insert', 'update'],
  pulse_live_sessions: [SHARED_WITH_EVENT, 'insert', 'update'],
  pulse_activity: [EVENT_ACTIVITY, 'insert'],
  pulse_reports: [OWNER, 'insert'],
  pulse_moderation_actions: [NOBODY],
  video_moments: [SHARED_WITH_EVENT],
  content_likes: [OWNER, 'insert', 'delete'],
  content_reposts: [EVENT_ACTIVITY, 'insert', 'delete'],
  content_comments: [SHARED_WITH_EVENT, 'insert', 'delete'],
  content_comment_reactions: [SHARED_WITH_EVENT, 'insert', 'delete'],
  content_comment_reports: [OWNER, 'insert'],
};

/**
 * The actors who may list a bucket's files and create signed links for them. In a public bucket, anybody with a file's
 * URL can also open the file.
 */
export const BUCKETS: Record<string, { isPublic: boolean; rule: TableRule }> = {
  'ugc-quarantine': { isPublic: false, rule: [OWNER, 'insert', 'delete'] },
  'ugc-published-private': { isPublic: false, rule: [SHARED_WITH_EVENT_MEMBERS] },
  'ugc-withheld': { isPublic: false, rule: [NOBODY] },
  'message-media': { isPublic: false, rule: [SHARED_WITH_EVENT, 'delete'] },
  avatars: { isPublic: true, rule: [NOBODY] },
  'event-images': { isPublic: true, rule: [NOBODY] },
  'pulse-clips': { isPublic: true, rule: [OWNER, 'delete'] },
  'scene-media': { isPublic: true, rule: [OWNER, 'delete'] },
  'highlight-media': { isPublic: true, rule: [OWNER, 'delete'] },
};

/**
 * Changes to these tables are sent live to everybody who may read the row. If a row is deleted, its key is sent to
 * everyone.
 */
export const LIVE_TABLES = [
  'content_comment_reactions',
  'content_comments',
  'creator_media_assets',
  'dm_conversation_participants',
  'dm_messages',
  'pulse_audio_room_participants',
  'pulse_audio_rooms',
  'pulse_city_changes',
  'user_notifications',
];
