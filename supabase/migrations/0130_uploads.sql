-- Uploads: photos and clips wait in a private quarantine bucket until they are approved. A server function then
-- publishes them. Files in private messages don't wait.

-- Submitted uploads ---------------------------------------------------------------------------

insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types) values
  ('ugc-quarantine', 'ugc-quarantine', false, 26214400, array[
    'image/jpeg', 'image/jpg', 'image/png', 'image/webp', 'image/heic', 'image/heif', 'image/gif',
    'video/mp4', 'video/quicktime', 'video/x-m4v'
  ]),
  ('avatars', 'avatars', true, 5242880, array[
    'image/jpeg', 'image/jpg', 'image/png', 'image/webp', 'image/heic', 'image/heif'
  ]);

-- The target and the metadata come from the uploader and may be false, so the server checks them before it uses them.
create table public.media_upload_moderation_events (
  id uuid primary key default gen_random_uuid(),
  uploader_user_id uuid not null references auth.users (id) on delete cascade,
  surface text not null check (surface in (
    'pulse_clip', 'scene', 'highlight', 'live_clip', 'event_cover', 'comment', 'dm_image', 'dm_video', 'avatar'
  )),
  bucket text not null check (char_length(bucket) <= 100),
  object_path text not null check (char_length(object_path) <= 500),
  media_url text check (char_length(media_url) <= 2000),
  content_type text check (char_length(content_type) <= 100),
  byte_length bigint check (byte_length >= 0),
  priority text not null default 'normal' check (priority in ('high', 'normal')),
  decision text not null check (decision in ('reject_mime', 'reject_size', 'allow_active', 'allow_pending_review')),
  decision_reason text check (char_length(decision_reason) <= 100),
  review_status text not null default 'pending'
    check (review_status in ('pending', 'approved', 'rejected', 'published', 'failed')),
  target_type text check (char_length(target_type) <= 100),
  target_id text check (char_length(target_id) <= 200),
  metadata jsonb not null default '{}' check (octet_length(metadata::text) <= 2000),
  created_at timestamptz not null default now(),
  -- Set by the server: the version of the file when it was submitted. A review applies to this version only.
  file_version text,
  -- Set by the server: when it last tried to publish the file. Files that were never tried are first in the queue. So a
  -- file that fails each time, or crashes the server function, doesn't delay the others.
  tried_at timestamptz,
  profile_slot text generated always as (
    case when bucket = 'ugc-quarantine'
      then substring(object_path from '^[0-9a-f-]{36}/profile-review/[0-9a-z-]+/(avatar|cover)\.[a-z]+$')
    end
  ) stored,
  unique (bucket, object_path),
  constraint media_upload_in_own_folder check (starts_with(object_path, uploader_user_id::text || '/')),
  -- Storage makes no link to a file with another path. A single one would keep staff from opening their page.
  constraint media_upload_plain_path check (object_path !~ '(^|/)\.|[^0-9A-Za-z_./-]')
);
create index media_upload_uploader_idx on public.media_upload_moderation_events (uploader_user_id, created_at);
create index media_upload_open_idx on public.media_upload_moderation_events (review_status, created_at)
  where review_status in ('pending', 'approved');

-- Thousands of uploads from one member would delay the photos of all others.
create trigger limit_rate before insert on public.media_upload_moderation_events
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('submit_upload', 300);

create function private.remember_file_version() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.file_version := (select version from storage.objects where bucket_id = new.bucket and name = new.object_path);
  return new;
end $$;
create trigger remember_version before insert on public.media_upload_moderation_events
  for each row execute function private.remember_file_version();

alter table public.media_upload_moderation_events enable row level security;
revoke all on public.media_upload_moderation_events from anon, authenticated;
grant select, insert (
  uploader_user_id, surface, bucket, object_path, media_url, content_type, byte_length, priority, decision,
  decision_reason, review_status, target_type, target_id, metadata
) on public.media_upload_moderation_events to authenticated;

create policy "Members read their own uploads" on public.media_upload_moderation_events for select to authenticated
  using (uploader_user_id = (select auth.uid()));
create policy "Members submit their own uploads" on public.media_upload_moderation_events for insert to authenticated
  with check (uploader_user_id = (select auth.uid()) and review_status = 'pending');

-- The quarantine bucket -----------------------------------------------------------------------

-- The range of names can use the index; `like` would read the whole bucket, because its pattern isn't known when the
-- query is planned. '0' is the character after '/'.
create function private.list_own_files(p_bucket text) returns setof storage.objects
language plpgsql stable security definer set search_path = '' as $$
begin
  return query select * from storage.objects
  where bucket_id = p_bucket
    and name collate "C" >= auth.uid() || '/' and name collate "C" < auth.uid() || '0';
end $$;
revoke execute on function private.list_own_files from anon, authenticated;

-- Limits the photos that a member uploads without submitting them. A job deletes those after a day. Clips have a limit
-- of their own, because they are registered before the upload.
create function private.has_few_unsubmitted_photos() returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return (
    select count(*) < 100 from private.list_own_files('ugc-quarantine') photo
    where (storage.foldername(name))[2] in ('profile-review', 'comments')
      and not exists (
        select from public.media_upload_moderation_events where bucket = photo.bucket_id and object_path = photo.name));
end $$;

-- Nobody can upload to a path that was submitted. Otherwise a member could replace the file after its approval.
create policy "Members upload to their own quarantine folder" on storage.objects for insert to authenticated
  with check (
    bucket_id = 'ugc-quarantine'
    and (storage.foldername(name))[1] = (select auth.uid())::text
    and (
      select true from public.media_upload_moderation_events submitted
      where submitted.bucket = 'ugc-quarantine' and submitted.object_path = objects.name limit 1
    ) is null
    and private.has_few_unsubmitted_photos()
  );
create policy "Members read their own quarantine folder" on storage.objects for select to authenticated
  using (bucket_id = 'ugc-quarantine' and (storage.foldername(name))[1] = (select auth.uid())::text);
create policy "Members delete files from their own quarantine folder" on storage.objects for delete to authenticated
  using (bucket_id = 'ugc-quarantine' and (storage.foldername(name))[1] = (select auth.uid())::text);

-- Storage checks the policies when an upload begins. A signed link or a resumable upload can end hours later, and would
-- then replace a file that was already sent, reported or approved. The app uploads each file in a single request.
create policy "Members upload each file in a single request" on storage.objects as restrictive for insert to authenticated
  with check (coalesce(storage.operation(), '') !~ 'sign|multipart|tus');

-- Each photo that storage resizes costs money, even if its owner deletes it right after. This limit is only for loops.
-- The app ignores a refusal, and a job deletes the file later.
create function private.may_remove_file() returns boolean
language plpgsql set search_path = '' as $$
begin
  return private.consume_rate_limit('remove_file', 200, interval '1 hour');
end $$;
create policy "Members remove at most 200 files an hour" on storage.objects as restrictive for delete to authenticated
  using (private.may_remove_file());

-- False if the file was replaced after it was submitted. An upload that began earlier, or an upload link that was
-- signed earlier, can still replace the file. The time of creation can't show this, because it stays the same.
create function private.is_submitted_file(p_upload public.media_upload_moderation_events) returns boolean
language sql stable set search_path = '' as $$
  select not exists (
    select from storage.objects
    where bucket_id = p_upload.bucket and name = p_upload.object_path and version is distinct from p_upload.file_version);
$$;

-- Public files --------------------------------------------------------------------------------

-- Public files that nothing shows any more. The server function `publish-uploads` deletes them.
create table private.unshown_files (
  bucket text not null,
  path text not null,
  primary key (bucket, path)
);
alter table private.unshown_files enable row level security;

create function private.forget_public_file(p_url text) returns void
language sql set search_path = '' as $$
  insert into private.unshown_files
  select found[1], found[2] from regexp_match(p_url, '/storage/v1/object/public/([^/]+)/([^?]+)') as found
  where found is not null
  on conflict do nothing;
$$;

create function public.list_unshown_files() returns table (bucket text, path text)
language sql set search_path = '' as $$
  delete from private.unshown_files file
  where not exists (select from storage.objects where bucket_id = file.bucket and name = file.path);
  select bucket, path from private.unshown_files limit 100;
$$;
grant all on private.unshown_files to service_role;

-- Two runs may copy the same upload at the same time, because a run can start before the previous one has ended. The
-- second run finds nothing to do, and must not delete the file that the first one has just published.
create function private.finish_publication(p_id uuid, p_public_url text)
returns setof public.media_upload_moderation_events
language plpgsql set search_path = '' as $$
declare
  v_upload public.media_upload_moderation_events;
begin
  update public.media_upload_moderation_events upload
  set review_status = case
    when p_public_url is not null and private.is_submitted_file(upload) then 'published' else 'failed' end,
    media_url = p_public_url
  where id = p_id and review_status in ('pending', 'approved')
  returning * into v_upload;
  if v_upload.review_status = 'published' then
    return next v_upload;
  elsif not exists (
    select from public.media_upload_moderation_events
    where id = p_id and review_status = 'published' and media_url = p_public_url)
  then
    perform private.forget_public_file(p_public_url);
  end if;
end $$;

revoke execute on function private.finish_publication, private.forget_public_file from anon, authenticated;

-- Profile photos ------------------------------------------------------------------------------

-- A moderator approves a photo by setting its `review_status` to "approved".

-- Storage can refuse to resize images for a while, for example when the project's quota is used up. Each photo is then
-- retried every five minutes. Without this pause, every run of the job would download the photo again.
create function private.may_try_upload(p_tried_at timestamptz) returns boolean
language sql stable set search_path = '' as $$
  select coalesce(p_tried_at < now() - interval '5 minutes', true);
$$;

create function public.list_publishable_profile_photos(p_auto_approve boolean default false)
returns table (id uuid, object_path text)
language sql stable set search_path = '' as $$
  select id, object_path from public.media_upload_moderation_events upload
  where profile_slot is not null and (review_status = 'approved' or (p_auto_approve and review_status = 'pending'))
    and private.may_try_upload(tried_at) and private.is_submitted_file(upload)
  order by tried_at nulls first, created_at
  limit 25;
$$;

create function public.finish_profile_photo_publication(p_id uuid, p_public_url text) returns void
language sql set search_path = '' as $$
  update public.profiles set
    avatar_url = case when finished.profile_slot = 'avatar' then p_public_url else avatar_url end,
    cover_url = case when finished.profile_slot = 'cover' then p_public_url else cover_url end
  from private.finish_publication(p_id, p_public_url) as finished
  where profiles.id = finished.uploader_user_id
    and not exists (
      select from public.media_upload_moderation_events newer
      where newer.uploader_user_id = finished.uploader_user_id and newer.profile_slot = finished.profile_slot
        and newer.review_status = 'published' and newer.created_at > finished.created_at
    );
$$;

-- Queues the file of a replaced or removed photo for deletion, so that its address stops working.
create function private.forget_profile_photo() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.forget_public_file(address)
  from unnest(array[old.avatar_url, old.cover_url]) as address
  where address like '%/avatars/' || old.id || '/%'
    and address <> all (array_remove(array[new.avatar_url, new.cover_url], null));
  return null;
end $$;
create trigger forget_photo after update of avatar_url, cover_url on public.profiles
  for each row when ((old.avatar_url, old.cover_url) is distinct from (new.avatar_url, new.cover_url))
  execute function private.forget_profile_photo();

revoke execute on function public.list_publishable_profile_photos, public.finish_profile_photo_publication,
  public.list_unshown_files from authenticated;

select cron.schedule('publish-profile-photos', '10 seconds', $$
  select private.invoke_function('publish-uploads', '{"target": "profile"}')
  where exists (select from public.list_publishable_profile_photos(true)) or exists (select from private.unshown_files)
$$);

create function public.clear_my_profile_cover() returns void
language sql security definer set search_path = '' as $$
  update public.profiles set cover_url = null where id = (select auth.uid());
  update public.media_upload_moderation_events set review_status = 'failed'
  where uploader_user_id = (select auth.uid()) and profile_slot = 'cover' and review_status in ('pending', 'approved');
$$;
