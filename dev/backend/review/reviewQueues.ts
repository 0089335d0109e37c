import { COLLECTION_MOODS } from '@/domain/curated/verifiedCollections';

export type ReviewQueue = {
  title: string;
  /**
   * What waits. Each row has an `id`, a `title` and the time `since` when it waits. A `picture` is an address, a
   * `file` the name of a stored one, in quarantine unless there is a `bucket`. Any further column is shown beside its
   * name, unless it is null.
   */
  waiting: string;
  /** The button, and the statement that it runs for the row whose `id` is $1. Triggers and jobs do the rest. */
  decisions: Record<string, string>;
  /**
   * Something to write along with the decision, and the statement that stores it as $2. With `choices` it is ticked
   * instead, and stored as their names between commas.
   */
  note?: { label: string; choices?: readonly string[]; store: string };
};

const NAME = `coalesce(member.display_name, member.username, 'A member')`;

/** Everything that staff decide, in the order of the page. */
export const REVIEW_QUEUES: Record<string, ReviewQueue> = {
  contentReports: {
    title: 'Reported events and posts',
    waiting: `
      select report.id, report.created_at as since, report.reason || ': ' || report.content_type as title,
        report.details, coalesce(event.title, clip.caption, post.content_text, activity.summary) as content,
        coalesce(event.image_url, clip.thumbnail_url, post.media_urls[1]) as picture
      from pulse_reports report
      left join watch_events event on event.id = report.content_id
      left join pulse_clips clip on clip.id = report.content_id
      left join pulse_posts post on post.id = report.content_id
      left join pulse_activity activity on activity.id = report.content_id
      where report.status = 'open'`,
    decisions: {
      Remove: `
        with report as (select * from pulse_reports where id = $1),
        event as (update watch_events set status = 'removed' where id = (select content_id from report)),
        clip as (update pulse_clips set status = 'removed' where id = (select content_id from report)),
        post as (update pulse_posts set status = 'removed' where id = (select content_id from report)),
        activity as (update pulse_activity set status = 'removed' where id = (select content_id from report)),
        record as (
          insert into pulse_moderation_actions (content_id, content_type, action)
          select content_id, content_type, 'remove' from report where content_type <> 'event')
        update pulse_reports set status = 'actioned'
        where status = 'open' and content_id = (select content_id from report)`,
      Dismiss: `update pulse_reports set status = 'dismissed' where id = $1`,
    },
  },

  commentReports: {
    title: 'Reported comments',
    waiting: `
      select report.id, report.created_at as since, report.reason as title, report.notes,
        comment.body as comment, ${NAME} as by
      from content_comment_reports report
      join content_comments comment on comment.id = report.comment_id
      left join profiles member on member.id = comment.user_id
      where report.status = 'open'`,
    decisions: {
      // Its reports go with it.
      Remove: `
        delete from content_comments
        where id = (select comment_id from content_comment_reports where id = $1)`,
      Dismiss: `update content_comment_reports set status = 'dismissed' where id = $1`,
    },
  },

  profileReports: {
    title: 'Reported members',
    waiting: `
      select report.id, report.created_at as since, report.reason as title, ${NAME} as member, member.bio,
        member.avatar_url as picture
      from profile_reports report
      left join profiles member on member.id = report.reported_user_id
      where report.status = 'pending'`,
    decisions: {
      'Mark as handled': `update profile_reports set status = 'actioned' where id = $1`,
      Dismiss: `update profile_reports set status = 'dismissed' where id = $1`,
    },
  },

  conversationReports: {
    title: 'Reported conversations',
    waiting: `
      select report.id, report.created_at as since, report.reason as title, ${NAME} as by, message.body as message
      from dm_reports report
      left join profiles member on member.id = report.reporter_id
      left join dm_messages message
        on message.conversation_id = report.conversation_id and message.id::text = report.metadata ->> 'message_id'
      where report.status = 'open'`,
    decisions: {
      'Mark as handled': `update dm_reports set status = 'actioned' where id = $1`,
      Dismiss: `update dm_reports set status = 'dismissed' where id = $1`,
    },
  },

  events: {
    title: 'Events',
    waiting: `
      select event.id, event.created_at as since, event.title, event.description, event.starts_at as starts,
        event.venue_name as venue, event.city_name as city, event.visibility, ${NAME} as host,
        case when event.awaits_change_review then 'changed after its approval' end as state, asked.note as reason,
        event.image_url as picture, coalesce(cover.poster_path, cover.published_path) as file,
        case cover.status when 'published' then cover.published_bucket end as bucket
      from watch_events event
      left join profiles member on member.id = event.created_by
      left join creator_media_assets cover on cover.id = event.creator_media_asset_id
      left join private.event_review_notes asked on asked.event_id = event.id and asked.kind = 'publication'
      where event.review_status not in ('approved', 'rejected') and event.deleted_at is null
        and event.status not in ('draft', 'deleted', 'removed')`,
    decisions: {
      Approve: `update watch_events set review_status = 'approved' where id = $1`,
      Refuse: `update watch_events set review_status = 'rejected' where id = $1`,
    },
  },

  verifications: {
    title: 'Hosts who ask to be verified',
    waiting: `
      select event.id, coalesce(event.verification_requested_at, event.created_at) as since, event.title,
        event.venue_name as venue, event.city_name as city, ${NAME} as host, asked.note as wanted,
        asked.evidence_url as evidence
      from watch_events event
      left join profiles member on member.id = event.created_by
      left join private.event_review_notes asked on asked.event_id = event.id and asked.kind = 'verification'
      where event.verification_status = 'pending' and event.is_released`,
    decisions: {
      Verify: `
        update watch_events set verification_status = 'verified_host', trust_badge = 'verified_host' where id = $1`,
      Refuse: `update watch_events set verification_status = 'rejected', trust_badge = null where id = $1`,
    },
  },

  photos: {
    title: 'Photos of profiles and comments',
    waiting: `
      select upload.id, upload.created_at as since, coalesce(upload.profile_slot, upload.surface) as title,
        ${NAME} as by, upload.object_path as file
      from media_upload_moderation_events upload
      left join profiles member on member.id = upload.uploader_user_id
      where upload.review_status = 'pending' and upload.bucket = 'ugc-quarantine'
        and upload.surface in ('avatar', 'comment')`,
    decisions: {
      Approve: `update media_upload_moderation_events set review_status = 'approved' where id = $1`,
      Refuse: `update media_upload_moderation_events set review_status = 'rejected' where id = $1`,
    },
  },

  uploads: {
    title: 'Photos and videos of clips, posts and events',
    waiting: `
      select upload.id, upload.created_at as since,
        coalesce(clip.caption, nullif(post.content_text, ''), event.title, asset.surface) as title, ${NAME} as by,
        asset.published_path as file, case asset.status when 'published' then asset.published_bucket end as bucket
      from media_upload_moderation_events upload
      join creator_media_assets asset on asset.quarantine_path = upload.object_path
      left join profiles member on member.id = asset.owner_id
      left join lateral (select caption from pulse_clips where creator_media_asset_id = asset.id limit 1) clip on true
      left join lateral (select content_text from pulse_posts where creator_media_asset_id = asset.id limit 1) post on true
      left join lateral (select title from watch_events where creator_media_asset_id = asset.id limit 1) event on true
      where upload.review_status = 'pending' and asset.status in ('human_review', 'published')`,
    decisions: {
      Approve: `update media_upload_moderation_events set review_status = 'approved' where id = $1`,
      Refuse: `update media_upload_moderation_events set review_status = 'rejected' where id = $1`,
    },
  },

  pulse: {
    title: 'Clips, stories and posts with media from elsewhere',
    waiting: `
      select content.id, content.created_at as since, content.title, ${NAME} as by, content.picture
      from (
        select id, created_at, creator_id, coalesce(caption, content_kind) as title, thumbnail_url as picture
        from pulse_clips
        where moderation_status = 'pending_review' and status <> 'removed' and creator_media_asset_id is null
        union all
        select id, created_at, creator_id, content_text, media_urls[1]
        from pulse_posts
        where moderation_status = 'pending_review' and status <> 'removed' and creator_media_asset_id is null
      ) content
      left join profiles member on member.id = content.creator_id`,
    decisions: {
      Approve: `
        with clip as (update pulse_clips set status = 'active', moderation_status = 'active' where id = $1)
        update pulse_posts set status = 'active', moderation_status = 'active' where id = $1`,
      Refuse: `
        with clip as (update pulse_clips set status = 'hidden', moderation_status = 'rejected' where id = $1)
        update pulse_posts set status = 'hidden', moderation_status = 'rejected' where id = $1`,
    },
  },

  places: {
    title: 'Requested places',
    waiting: `
      select place.id, place.created_at as since, place.name as title, place.address_display as address,
        place.city_name as city, place.notes, ${NAME} as by,
        (select string_agg(reason, ', ') from candidate_place_review_queue where candidate_place_id = place.id) as reasons
      from candidate_places place
      left join profiles member on member.id = place.created_by
      where place.review_status not in ('approved', 'rejected')`,
    decisions: {
      Approve: `update candidate_places set review_status = 'approved' where id = $1`,
      Refuse: `update candidate_places set review_status = 'rejected' where id = $1`,
    },
    note: {
      label: 'What everyone may read about it',
      store: `update candidate_places set public_caption = left($2, 300) where id = $1`,
    },
  },

  profileClaims: {
    title: 'Claims of venues, artists, organizers and curators',
    waiting: `
      select claim.id, claim.created_at as since, entity.name as title, entity.entity_type as kind,
        entity.city_name as city, case when claim.as_curator then 'curator' end as role, ${NAME} as by,
        evidence.business_email as mail, evidence.business_phone as phone, evidence.website_url as address,
        evidence.note
      from entity_claims claim
      join public_entities entity on entity.id = claim.public_entity_id
      left join private.claim_evidence evidence on evidence.claim_id = claim.id
      left join profiles member on member.id = claim.claimant_user_id
      where claim.status = 'pending'`,
    decisions: {
      Approve: `update entity_claims set status = 'approved' where id = $1`,
      Refuse: `update entity_claims set status = 'rejected' where id = $1`,
    },
  },

  organizerAccess: {
    title: 'Members who ask to work for an organizer',
    waiting: `
      select claim.id, claim.created_at as since, organizer.name as title, ${NAME} as by, evidence.note
      from organizer_claims claim
      left join private.organizer_claim_notes evidence on evidence.claim_id = claim.id
      join organizers organizer on organizer.id = claim.organizer_id
      left join profiles member on member.id = claim.claimant_user_id
      where claim.status = 'pending'`,
    decisions: {
      Approve: `update organizer_claims set status = 'approved' where id = $1`,
      Refuse: `update organizer_claims set status = 'rejected' where id = $1`,
    },
  },

  venuePromoAccess: {
    title: 'Members who ask to promote venues',
    waiting: `
      select request.id, request.created_at as since, ${NAME} as title, request.notes
      from private.venue_promo_requests request
      left join profiles member on member.id = request.user_id
      where request.status = 'pending'`,
    decisions: {
      Approve: `update private.venue_promo_requests set status = 'approved' where id = $1`,
      Refuse: `update private.venue_promo_requests set status = 'rejected' where id = $1`,
    },
  },

  promotions: {
    title: 'Events, lives, clips and posts to promote',
    waiting: `
      select request.id, request.created_at as since,
        coalesce(event.title, live.title, clip.caption, post.content_text, request.content_type) as title,
        request.content_type as kind, request.audience, request.city_key as city, ${NAME} as by,
        coalesce(event.image_url, clip.thumbnail_url, post.media_urls[1]) as picture
      from private.promotion_requests request
      left join watch_events event on event.id = request.content_id
      left join pulse_live_sessions live on live.id = request.content_id
      left join pulse_clips clip on clip.id = request.content_id
      left join pulse_posts post on post.id = request.content_id
      left join profiles member on member.id = request.user_id
      where request.status = 'pending'`,
    decisions: {
      Approve: `update private.promotion_requests set status = 'approved' where id = $1`,
      Refuse: `update private.promotion_requests set status = 'rejected' where id = $1`,
    },
  },

  roundups: {
    title: 'City roundups to announce to their city',
    waiting: `
      select list.id, list.published_at as since, list.title, list.city_key as city, curator.name as curator,
        (select count(*) from curated_list_items where list_id = list.id) as events
      from curated_lists list
      left join public_entities curator on curator.id = list.curator_entity_id
      where list.published_at is not null and list.editorial_status <> 'rejected' and private.is_city_roundup(list.title)
        and not exists (select from private.roundup_decisions where list_id = list.id)`,
    decisions: {
      Announce: `insert into private.roundup_decisions (list_id, is_approved) values ($1, true)`,
      'Not this one': `insert into private.roundup_decisions (list_id, is_approved) values ($1, false)`,
    },
  },

  feedback: {
    title: 'Feedback',
    waiting: `
      select feedback.id, feedback.created_at as since, feedback.feedback_text as title, ${NAME} as by,
        feedback.app_version as version, feedback.platform
      from user_feedback feedback
      left join profiles member on member.id = feedback.user_id
      where feedback.status = 'new'`,
    decisions: {
      'Mark as read': `update user_feedback set status = 'read' where id = $1`,
      Delete: `delete from user_feedback where id = $1`,
    },
  },

  curatedCollections: {
    title: 'Curated lists for the collections on home',
    waiting: `
      select list.id, list.published_at as since, list.title, list.description, curator.name as curator,
        list.city_key as city, list.cover_image_url as picture
      from curated_lists list
      join public_entities curator on curator.id = list.curator_entity_id
      where list.published_at is not null and list.editorial_status = 'open'
        and not exists (select from curated_list_discovery_metadata where list_id = list.id)`,
    decisions: {
      Feature: `
        insert into curated_list_discovery_metadata (list_id, editorial_status, country_code, genre_tags)
        select list.id, 'approved', city.country, array(
          select case topic when 'food_drink' then 'food' when 'arts_culture' then 'arts' else topic end
          from unnest(curator.categories) topic)
        from curated_lists list
        join public_entities curator on curator.id = list.curator_entity_id
        join discovery_cities city on city.city_key = list.city_key
        where list.id = $1`,
      'Leave as it is': `insert into curated_list_discovery_metadata (list_id, editorial_status) values ($1, 'rejected')`,
      'Hide from everyone': `update curated_lists set editorial_status = 'rejected' where id = $1`,
    },
    note: {
      label: 'Moods',
      choices: COLLECTION_MOODS,
      store: `update curated_list_discovery_metadata set vibe_tags = string_to_array($2, ',') where list_id = $1`,
    },
  },

  curatorLinks: {
    title: 'Links to events that the catalogue lacks',
    waiting: `
      select link.id, link.created_at as since, link.source_url as title, list.title as list
      from curator_event_link_submissions link
      join curated_lists list on list.id = link.list_id
      where link.status in ('pending', 'needs_review')`,
    decisions: {
      'Match by address': `
        update curator_event_link_submissions link
        set status = 'matched_existing', resolved_event_id = event.id
        from watch_events event
        where link.id = $1 and event.is_public and link.normalized_url in (event.source_url, event.ticket_url)`,
      Refuse: `
        update curator_event_link_submissions set status = 'rejected', public_feedback = 'We could not use this link.'
        where id = $1`,
    },
  },

  partners: {
    title: 'Partners',
    waiting: `
      select entity.id, entity.created_at as since, entity.name as title, entity.entity_type as kind,
        entity.city_name as city, entity.avatar_url as picture
      from partner_entity_approvals approval
      join public_entities entity on entity.id = approval.public_entity_id
      where approval.approval_status = 'pending'`,
    decisions: {
      Approve: `
        update partner_entity_approvals set approval_status = 'approved', approved_at = now()
        where public_entity_id = $1`,
      Refuse: `update partner_entity_approvals set approval_status = 'revoked' where public_entity_id = $1`,
    },
  },

  partnerEvents: {
    title: 'Events that name a partner',
    waiting: `
      select approval.event_id || ' ' || approval.public_entity_id as id, event.created_at as since, event.title,
        entity.name as partner
      from partner_event_attribution_approvals approval
      join watch_events event on event.id = approval.event_id
      join public_entities entity on entity.id = approval.public_entity_id
      where approval.approval_status = 'pending'`,
    decisions: {
      Approve: `
        update partner_event_attribution_approvals set approval_status = 'approved', approved_at = now()
        where event_id || ' ' || public_entity_id = $1`,
      Refuse: `
        update partner_event_attribution_approvals set approval_status = 'revoked'
        where event_id || ' ' || public_entity_id = $1`,
    },
  },

  venues: {
    title: 'Venues to list',
    waiting: `
      select id, created_at as since, name as title, address_display as address, city_name as city,
        coalesce(hero_image_url, image_url) as picture
      from watch_places
      where general_venue_review_status = 'pending'`,
    decisions: {
      Approve: `update watch_places set general_venue_review_status = 'approved' where id = $1`,
      Refuse: `update watch_places set general_venue_review_status = 'rejected' where id = $1`,
    },
  },

  categories: {
    title: 'Categories of artists, venues and scenes',
    waiting: `
      select concat_ws(' ', entity.id, category.category_group, category.category_key) as id,
        entity.created_at as since, entity.name as title, category.category_key as category, category.source
      from entity_categories category
      join public_entities entity on entity.id = category.entity_id
      where category.review_status = 'pending'`,
    decisions: {
      Approve: `
        update entity_categories set review_status = 'approved'
        where concat_ws(' ', entity_id, category_group, category_key) = $1`,
      Refuse: `
        update entity_categories set review_status = 'rejected'
        where concat_ws(' ', entity_id, category_group, category_key) = $1`,
    },
  },

  videos: {
    title: 'Match and fan videos',
    waiting: `
      select id, created_at as since, coalesce(title, provider) as title, rights_status as rights,
        source_name as source, source_url as address, thumbnail_url as picture
      from video_moments
      where moderation_status = 'pending'`,
    decisions: {
      Approve: `update video_moments set moderation_status = 'approved' where id = $1`,
      Refuse: `update video_moments set moderation_status = 'rejected' where id = $1`,
    },
  },
};
