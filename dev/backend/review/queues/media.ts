import { MEMBER_NAME, type ReviewQueue } from './reviewQueue';

export const MEDIA: Record<string, ReviewQueue> = {
  photos: {
    title: 'Photos of profiles and comments',
    waiting: `
      select upload.id, upload.created_at as since, coalesce(upload.profile_slot, upload.surface) as title,
        ${MEMBER_NAME} as by, upload.uploader_user_id as sender, upload.object_path as file
      from media_upload_moderation_events upload
      left join profiles member on member.id = upload.uploader_user_id
      where upload.review_status = 'pending' and upload.bucket = 'ugc-quarantine'
        and upload.surface in ('avatar', 'comment')`,
    decisions: {
      Approve: `update media_upload_moderation_events set review_status = 'approved' where id = $1`,
      Refuse: `update media_upload_moderation_events set review_status = 'rejected' where id = $1`,
    },
    removals: ['Refuse'],
  },

  uploads: {
    title: 'Photos and videos of clips, posts and events',
    waiting: `
      select upload.id, upload.created_at as since,
        coalesce(clip.caption, nullif(post.content_text, ''), event.title, asset.surface) as title, ${MEMBER_NAME} as by,
        asset.owner_id as sender,
        array[asset.published_path, asset.poster_path] as file,
        case asset.status when 'published' then asset.published_bucket end as bucket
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
    removals: ['Refuse'],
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
