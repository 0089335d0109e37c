-- Photos wait while storage resizes nothing, and an upload asks only about the member's own files.

-- Storage can refuse to resize anything for a while, as it does over the project's quota. Each photo is then tried again
-- every five minutes. Without the pause, each run of the job would download it again.
create function private.may_try_upload(p_tried_at timestamptz) returns boolean
language sql stable set search_path = '' as $$
  select coalesce(p_tried_at < now() - interval '5 minutes', true);
$$;

create or replace function public.list_publishable_profile_photos(p_auto_approve boolean default false)
returns table (id uuid, object_path text)
language sql stable set search_path = '' as $$
  select id, object_path from public.media_upload_moderation_events upload
  where profile_slot is not null and (review_status = 'approved' or (p_auto_approve and review_status = 'pending'))
    and private.may_try_upload(tried_at) and private.is_submitted_file(upload)
  order by tried_at nulls first, created_at
  limit 25;
$$;

create or replace function public.list_publishable_comment_photos(p_auto_approve boolean default false)
returns table (id uuid, object_path text)
language sql stable set search_path = '' as $$
  select upload.id, upload.object_path
  from public.media_upload_moderation_events upload
  join public.content_comments comment on comment.user_id = upload.uploader_user_id and comment.id::text = upload.target_id
  where upload.bucket = 'ugc-quarantine'
    and (upload.review_status = 'approved' or (p_auto_approve and upload.review_status = 'pending'))
    and comment.media_type is not null and comment.media_url is null
    and private.may_try_upload(upload.tried_at) and private.is_submitted_file(upload)
    and upload.object_path
      ~ format('^%s/comments/%s/%s/[0-9a-z-]+\.[a-z]+$', comment.user_id, comment.content_type, comment.content_id)
  order by upload.tried_at nulls first, upload.created_at
  limit 25;
$$;

-- Ends a run. A failed one is repeated after a growing pause, and `claim_creator_media` gives the file up after five. A run
-- that storage refused says nothing about the file, so it doesn't count.
drop function public.close_creator_media_run(uuid, boolean);
create function public.close_creator_media_run(
  p_asset_id uuid, p_has_failed boolean, p_was_refused boolean default false
) returns void
language plpgsql security definer set search_path = '' as $$
begin
  if p_has_failed then
    update public.creator_media_assets
    set status = case status when 'scanning' then 'queued' else 'approved_pending_publish' end
    where id = p_asset_id and status in ('scanning', 'publishing');
    update private.creator_media_work set
      attempts = case when p_was_refused then attempts - 1 else attempts end,
      run_after = now() + case when p_was_refused then interval '5 minutes'
        else least(interval '15 seconds' * power(4, attempts - 1), interval '1 hour') end
    where asset_id = p_asset_id;
    return;
  end if;
  delete from public.creator_media_assets where id = p_asset_id and owner_id is null;
  delete from private.creator_media_work where asset_id = p_asset_id and not is_due_again;
  update private.creator_media_work set run_after = now(), attempts = 0 where asset_id = p_asset_id;
end $$;
revoke execute on function public.close_creator_media_run from anon, authenticated;

-- Uploads --------------------------------------------------------------------------------------------------

-- The member's own files in a bucket. `like` would read the whole bucket, since its pattern isn't known when the query is
-- planned. '0' is the character after '/'.
create function private.list_own_files(p_bucket text) returns setof storage.objects
language plpgsql stable security definer set search_path = '' as $$
begin
  return query select * from storage.objects
  where bucket_id = p_bucket
    and name collate "C" >= auth.uid() || '/' and name collate "C" < auth.uid() || '0';
end $$;
revoke execute on function private.list_own_files from anon, authenticated;

create or replace function private.has_few_unsubmitted_photos() returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return (
    select count(*) < 100 from private.list_own_files('ugc-quarantine') photo
    where (storage.foldername(name))[2] in ('profile-review', 'comments')
      and not exists (
        select from public.media_upload_moderation_events where bucket = photo.bucket_id and object_path = photo.name));
end $$;

create or replace function private.can_add_message_file(p_path text) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return private.can_use_conversation(
      substring(p_path from format('^%s/([0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12})/[0-9A-Za-z-]+\.[0-9a-z]+$', auth.uid()))::uuid)
    and not exists (select from public.dm_messages where media_path = p_path)
    and not exists (
      select from public.media_upload_moderation_events where bucket = 'message-media' and object_path = p_path)
    -- What is never sent is removed after a day.
    and (
      select count(*) < 100 from private.list_own_files('message-media') unsent
      where created_at > now() - interval '1 day'
        and not exists (select from public.dm_messages where media_path = unsent.name)
        and not exists (select from public.content_comments where media_object_path = unsent.name));
end $$;
