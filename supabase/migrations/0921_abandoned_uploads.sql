set lock_timeout = '2s';

-- Looks for reports only about the few files that nothing shows. Asking for each file of a chat took longer than the 8
-- seconds that the server function has, from half a million files on.
create or replace function public.list_abandoned_uploads() returns table (bucket text, path text)
language plpgsql stable security definer set search_path = '' as $$
begin
  return query
  select stored.bucket_id, stored.name from storage.objects stored
  where stored.bucket_id = 'ugc-quarantine' and stored.created_at < now() - interval '1 day'
    and not exists (
      select from public.media_upload_moderation_events upload
      where upload.bucket = stored.bucket_id and upload.object_path = stored.name
        and upload.review_status in ('pending', 'approved'))
    and not exists (
      select from public.creator_media_assets a
      where a.id::text = (storage.foldername(stored.name))[2]
        and a.status in ('upload_registered', 'queued', 'scanning', 'human_review', 'approved_pending_publish', 'publishing'))
  union all
  select unused.bucket_id, unused.name from (
    select stored.bucket_id, stored.name from storage.objects stored
    where stored.bucket_id = 'message-media' and stored.created_at < now() - interval '1 day'
      and not exists (select from public.dm_messages where media_path = stored.name and deleted_at is null)
      and not exists (select from public.content_comments where media_object_path = stored.name)
    offset 0
  ) unused
  where not private.is_photo_reported(unused.name)
  limit 200;
end $$;
