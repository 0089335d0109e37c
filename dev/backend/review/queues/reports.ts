import { MEMBER_NAME, nameOf, type ReviewQueue } from './reviewQueue';

export const REPORTS: Record<string, ReviewQueue> = {
  contentReports: {
    title: 'Reported events and posts',
    waiting: `
      select report.id, report.created_at as since, report.reason || ': ' || report.content_type as title,
        report.reporter_user_id as sender, report.details, reported.words as as_reported,
        coalesce(event.title, clip.caption, post.content_text, activity.summary) as content,
        array[event.image_url, event.source_payload ->> 'mediaUrl', clip.media_url, clip.thumbnail_url]
          || post.media_urls as picture,
        array[media.published_path, media.poster_path] as file, media.published_bucket as bucket
      from pulse_reports report
      left join private.reported_words reported on reported.report_id = report.id
      left join watch_events event on event.id = report.content_id
      left join pulse_clips clip on clip.id = report.content_id
      left join pulse_posts post on post.id = report.content_id
      left join pulse_activity activity on activity.id = report.content_id
      left join creator_media_assets media on media.status = 'published' and media.id = coalesce(
        event.creator_media_asset_id, clip.creator_media_asset_id, post.creator_media_asset_id)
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
    removals: ['Remove'],
  },

  commentReports: {
    title: 'Reported comments',
    waiting: `
      select report.id, report.created_at as since, report.reason as title, report.reporter_id as sender,
        report.notes, reported.body as comment, ${MEMBER_NAME} as by, reported.media_object_path as file,
        'message-media' as bucket
      from content_comment_reports report
      join private.reported_comments reported on reported.comment_id = report.comment_id
      left join profiles member on member.id = reported.author_id
      where report.status = 'open'`,
    decisions: {
      // This also deletes the comment's reports, and a job deletes its photo within seconds.
      Remove: `
        with comment as (
          delete from content_comments where id = (select comment_id from content_comment_reports where id = $1)),
        photo as (
          insert into private.unshown_files
          select 'message-media', media_object_path from private.reported_comments
          where media_object_path is not null
            and comment_id = (select comment_id from content_comment_reports where id = $1)
          on conflict do nothing)
        delete from private.reported_comments
        where comment_id = (select comment_id from content_comment_reports where id = $1)`,
      Dismiss: `update content_comment_reports set status = 'dismissed' where id = $1`,
    },
    removals: ['Remove'],
  },

  profileReports: {
    title: 'Reported members',
    waiting: `
      select report.id, report.created_at as since, report.reason as title, report.reporter_id as sender,
        ${MEMBER_NAME} as member, member.bio, report.reported_words as as_reported, member.avatar_url as picture
      from profile_reports report
      left join profiles member on member.id = report.reported_user_id
      where report.status = 'pending'`,
    decisions: {
      'Mark as handled': `update profile_reports set status = 'actioned' where id = $1`,
      Dismiss: `update profile_reports set status = 'dismissed' where id = $1`,
    },
    removals: ['Mark as handled'],
  },

  conversationReports: {
    title: 'Reported conversations',
    waiting: `
      select report.id, report.created_at as since, report.reason as title, report.reporter_id as sender,
        ${MEMBER_NAME} as by,
        case when report.reported_user_id is not null then ${nameOf('reported')} end as reported,
        conversation.group_name as group, kept.messages, kept.files as file, 'message-media' as bucket
      from dm_reports report
      left join profiles member on member.id = report.reporter_id
      left join profiles reported on reported.id = report.reported_user_id
      left join dm_conversations conversation on conversation.id = report.conversation_id
      cross join lateral (
        select string_agg(concat(${nameOf('sender')}, ': ', message.body,
            case when sent.media_version <> stored.version then ' (replaced this file after sending it)' end,
            case when sent.deleted_at is not null then ' (deleted this message)' end),
            E'\\n' order by message.sent_at) as messages,
          array_agg(message.media_path order by message.sent_at) as files
        from private.reported_messages message
        left join profiles sender on sender.id = message.sender_id
        left join dm_messages sent on sent.id = message.message_id
        left join storage.objects stored on stored.bucket_id = 'message-media' and stored.name = message.media_path
        where message.report_id = report.id
      ) as kept
      where report.status = 'open'`,
    decisions: {
      'Mark as handled': `update dm_reports set status = 'actioned' where id = $1`,
      Dismiss: `update dm_reports set status = 'dismissed' where id = $1`,
    },
    removals: ['Mark as handled'],
  },

  feedback: {
    title: 'Feedback',
    waiting: `
      select feedback.id, feedback.created_at as since, feedback.feedback_text as title, feedback.user_id as sender,
        ${MEMBER_NAME} as by, feedback.app_version as version, feedback.platform
      from user_feedback feedback
      left join profiles member on member.id = feedback.user_id
      where feedback.status = 'new'`,
    decisions: {
      'Mark as read': `update user_feedback set status = 'read' where id = $1`,
      Delete: `delete from user_feedback where id = $1`,
    },
  },
};
