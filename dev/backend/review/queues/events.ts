import { LIST_VENUE, LISTED_PLACE } from './places';
import { MEMBER_NAME, type ReviewQueue } from './reviewQueue';

/**
 * The public events whose venue staff can list. Unlisted venues with a house number are treated as homes. An address
 * from a map provider can start with the venue's name, which is left out here.
 */
const UNLISTED_VENUES = `
  select event.id, event.city_key, event.city_name, event.country_code, place.name,
    replace(place.address, place.name || ', ', '') as address, coalesce(exact.lat, event.lat) as lat,
    coalesce(exact.lng, event.lng) as lng, jsonb_build_object('location', exact.picked_location) as picked
  from watch_events event
  left join event_exact_locations exact on exact.event_id = event.id
  cross join lateral (
    select coalesce(exact.venue_name, event.venue_name) as name, coalesce(exact.venue_address, event.venue_address) as address
  ) place
  where event.visibility = 'public' and event.watch_place_id is null and event.lat is not null
    and place.name <> '' and place.address <> ''`;

export const EVENTS: Record<string, ReviewQueue> = {
  events: {
    title: 'Events',
    waiting: `
      select event.id, event.created_at as since, event.title, event.description, event.starts_at as starts,
        coalesce(unlisted.name, event.venue_name) as venue, coalesce(unlisted.address, event.venue_address) as address,
        unlisted.lat || ', ' || unlisted.lng as position, event.created_by as sender,
        case when unlisted.id is null then '${LIST_VENUE}' end as except,
        case when unlisted.id is not null and event.is_location_hidden
          then 'only guests, unless you list the venue' end as address_shown_to,
        event.city_name as city, event.city_key as listed_in, event.event_category as category,
        event.visibility, array_to_string(event.vibe_tags, ', ') as tags, event.source_payload ->> 'eventLink' as link,
        event.source_payload ->> 'playlist' as playlist, (
          select string_agg(credit.role || ': ' || profile.name, '; ' order by credit.role, profile.name)
          from event_entities credit join public_entities profile on profile.id = credit.public_entity_id
          where credit.event_id = event.id) as credits, ${MEMBER_NAME} as host, (
          select string_agg(person ->> 'displayName', ', ')
          from jsonb_path_query(event.source_payload, '$.coHostPeople[*]') as person) as co_hosts,
        case when event.awaits_change_review then 'changed after its approval' end as state, asked.note as reason, (
          select string_agg(key || ': ' || value, '; ' order by key)
          from jsonb_each_text(private.reviewed_content(event) -> -1)
          where key not in ('eventLink', 'playlist', 'location', 'coHostPeople', 'coHosts')
            and value not in (coalesce(event.description, ''), coalesce(event.image_url, ''))
        ) as further,
        array[event.image_url, event.source_payload ->> 'mediaUrl', event.source_payload ->> 'coverPosterUrl'] as picture,
        array[cover.published_path, cover.poster_path] as file,
        case cover.status when 'published' then cover.published_bucket end as bucket
      from watch_events event
      left join (${UNLISTED_VENUES}) unlisted on unlisted.id = event.id
      left join profiles member on member.id = event.created_by
      left join creator_media_assets cover on cover.id = event.creator_media_asset_id
      left join private.event_review_notes asked on asked.event_id = event.id and asked.kind = 'publication'
      where event.review_status not in ('approved', 'rejected') and event.deleted_at is null
        and event.status not in ('draft', 'cancelled', 'hidden', 'deleted', 'removed')
        and coalesce(event.effective_ends_at >= now(), true)`,
    decisions: {
      Approve: `update watch_events set review_status = 'approved' where id = $1`,
      // Everybody then sees the venue's address, also at later events there.
      [LIST_VENUE]: `
        with venue as (select * from (${UNLISTED_VENUES}) unlisted where id = $1),
        ${LISTED_PLACE}
        update watch_events event set review_status = 'approved', watch_place_id = place.id, venue_name = venue.name,
          venue_address = venue.address, source_payload = event.source_payload || jsonb_strip_nulls(venue.picked)
        from venue, place where event.id = venue.id`,
      Refuse: `update watch_events set review_status = 'rejected' where id = $1`,
    },
  },

  verifications: {
    title: 'Hosts who ask to be verified',
    waiting: `
      select event.id, coalesce(event.verification_requested_at, event.created_at) as since, event.title,
        event.created_by as sender, event.venue_name as venue, event.city_name as city, ${MEMBER_NAME} as host,
        asked.note as wanted, asked.evidence_url as evidence
      from watch_events event
      left join profiles member on member.id = event.created_by
      left join private.event_review_notes asked on asked.event_id = event.id and asked.kind = 'verification'
      where event.verification_status = 'pending' and event.is_released and event.takes_place
        and coalesce(event.effective_ends_at >= now(), true)`,
    decisions: {
      Verify: `
        update watch_events set verification_status = 'verified_host', trust_badge = 'verified_host' where id = $1`,
      Refuse: `update watch_events set verification_status = 'rejected', trust_badge = null where id = $1`,
    },
  },

  promotions: {
    title: 'Events, lives, clips and posts to promote',
    waiting: `
      select request.id, request.created_at as since,
        coalesce(event.title, live.title, clip.caption, post.content_text, request.content_type) as title,
        request.user_id as sender, request.content_type as kind, request.audience, request.city_key as city,
        ${MEMBER_NAME} as by,
        array[event.image_url, event.source_payload ->> 'mediaUrl', clip.media_url, clip.thumbnail_url]
          || post.media_urls as picture,
        array[media.published_path, media.poster_path] as file, media.published_bucket as bucket
      from private.promotion_requests request
      left join watch_events event on event.id = request.content_id
      left join pulse_live_sessions live on live.id = request.content_id
      left join pulse_clips clip on clip.id = request.content_id
      left join pulse_posts post on post.id = request.content_id
      left join creator_media_assets media on media.status = 'published' and media.id = coalesce(
        event.creator_media_asset_id, clip.creator_media_asset_id, post.creator_media_asset_id)
      left join profiles member on member.id = request.user_id
      where request.status = 'pending'
        and private.is_promotable(request.user_id, request.content_type, request.content_id)`,
    decisions: {
      Approve: `update private.promotion_requests set status = 'approved' where id = $1`,
      Refuse: `update private.promotion_requests set status = 'rejected' where id = $1`,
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
      where approval.approval_status = 'pending' and event.takes_place
        and event.status not in ('draft', 'hidden', 'deleted', 'removed')`,
    decisions: {
      Approve: `
        update partner_event_attribution_approvals set approval_status = 'approved', approved_at = now()
        where event_id || ' ' || public_entity_id = $1`,
      Refuse: `
        update partner_event_attribution_approvals set approval_status = 'revoked'
        where event_id || ' ' || public_entity_id = $1`,
    },
  },
};
