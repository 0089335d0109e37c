-- Uploads of photos and videos for clips, posts and event covers. The app registers an upload, stores the file in
-- quarantine and confirms it. The server function "process-creator-media-assets" then checks, publishes, moves and
-- deletes the file.

-- Files that only some people may see, and files that staff have taken down. Only staff can open the latter. The other
-- published files are in public buckets.
insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types)
select new_id, new_id, false, file_size_limit, allowed_mime_types
from storage.buckets, unnest(array['ugc-published-private', 'ugc-withheld']) as new_id
where id = 'ugc-quarantine';

create table public.creator_media_assets (
  id uuid primary key default gen_random_uuid(),
  -- Null if the account has been deleted. A job then deletes the files, and after them this row.
  owner_id uuid references auth.users (id) on delete set null,
  client_upload_id uuid not null,
  surface text not null
    check (surface in ('pulse_clip', 'pulse_post', 'scene', 'highlight', 'live_clip', 'event_cover')),
  media_kind text not null check (media_kind in ('image', 'video')),
  -- The type that the app sent, until the server has read the file.
  mime_type text check (char_length(mime_type) <= 100),
  visibility text not null check (visibility in ('public', 'unlisted', 'private')),
  status text not null default 'upload_registered' check (status in (
    'upload_registered', 'queued', 'scanning', 'human_review', 'approved_pending_publish', 'publishing', 'published',
    'rejected', 'failed', 'cancelled', 'delete_requested'
  )),
  quarantine_bucket text not null default 'ugc-quarantine',
  quarantine_path text not null unique,
  scan_frame_paths text[] not null default '{}',
  byte_size bigint check (byte_size >= 0),
  published_bucket text,
  -- The path of the clean copy that the server makes. The path is the same in quarantine and in the published bucket.
  published_path text,
  poster_path text,
  -- Null unless the files are in a public bucket.
  display_url text,
  poster_url text,
  -- True while staff have taken down the content that shows the file. The file then moves to another bucket, so that
  -- links that members created earlier stop working. It isn't deleted, because staff can restore the content.
  is_withheld boolean not null default false,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
-- A retry finds the same upload again by its client_upload_id. If that upload was refused, cancelled or deleted, or has
-- failed, the retry starts a new one.
create unique index creator_media_assets_upload_idx on public.creator_media_assets (owner_id, client_upload_id)
  where status not in ('rejected', 'failed', 'cancelled', 'delete_requested');
create index creator_media_assets_owner_idx on public.creator_media_assets (owner_id, created_at desc);
create index pulse_clips_asset_idx on public.pulse_clips (creator_media_asset_id)
  where creator_media_asset_id is not null;
create index pulse_posts_asset_idx on public.pulse_posts (creator_media_asset_id)
  where creator_media_asset_id is not null;

create function private.guard_creator_media_status() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.updated_at := now();
  if new.status <> old.status and not new.status = any (case old.status
    when 'upload_registered' then array['queued', 'failed', 'cancelled']
    when 'queued' then array['scanning', 'failed', 'cancelled', 'delete_requested']
    when 'scanning' then array['approved_pending_publish', 'human_review', 'rejected', 'failed', 'cancelled', 'queued']
    when 'human_review' then array['approved_pending_publish', 'rejected', 'failed', 'cancelled']
    when 'approved_pending_publish' then array['publishing', 'failed', 'cancelled']
    when 'publishing' then array['published', 'approved_pending_publish', 'failed']
    when 'published' then array['delete_requested', 'failed']
    when 'failed' then array['queued', 'approved_pending_publish', 'delete_requested']
    when 'delete_requested' then '{}'
    else array['delete_requested']
  end) then
    raise exception 'creator_media_cannot_become_%', new.status using errcode = '22023';
  end if;
  return new;
end $$;
create trigger guard_status before update on public.creator_media_assets
  for each row execute function private.guard_creator_media_status();

alter table public.creator_media_assets enable row level security;
revoke all on public.creator_media_assets from anon, authenticated;
grant select on public.creator_media_assets to authenticated;
create policy "Members read their own media" on public.creator_media_assets for select to authenticated
  using (owner_id = (select auth.uid()));
alter publication supabase_realtime add table public.creator_media_assets;

-- Work ----------------------------------------------------------------------------------------

-- The queue of assets to process. A run claims an asset by moving run_after to a time when the run must have ended.
create table private.creator_media_work (
  asset_id uuid primary key references public.creator_media_assets (id) on delete cascade,
  -- The versions of the files when they were confirmed. If someone replaces a file later, with an older upload link,
  -- the asset is rejected.
  confirmed_versions text[],
  attempts integer not null default 0,
  run_after timestamptz not null default now(),
  -- Set when the asset is queued again during a run.
  is_due_again boolean not null default false
);
create index creator_media_work_due_idx on private.creator_media_work (run_after);
alter table private.creator_media_work enable row level security;

create function private.queue_creator_media(p_asset_id uuid) returns void
language sql security definer set search_path = '' as $$
  insert into private.creator_media_work as work (asset_id)
  select id from public.creator_media_assets
  where id = p_asset_id and (status <> 'upload_registered' or owner_id is null)
  on conflict (asset_id) do update set is_due_again = true;
$$;
revoke execute on function private.queue_creator_media from anon, authenticated;

create function private.stored_versions(p_names text[]) returns text[]
language sql stable set search_path = '' as $$
  select array_agg(name || ' ' || version order by name) from storage.objects
  where bucket_id = 'ugc-quarantine' and name = any (p_names);
$$;

-- Uploads -------------------------------------------------------------------------------------

create function private.suits_media_surface(p_surface text, p_mime_type text) returns boolean
language sql immutable set search_path = '' as $$
  select p_mime_type in (
    'image/jpeg', 'image/jpg', 'image/png', 'image/webp', 'image/heic', 'image/heif',
    'video/mp4', 'video/quicktime', 'video/x-m4v'
  ) or (p_surface = 'event_cover' and p_mime_type = 'image/gif');
$$;

-- Ignores p_published_bucket, because the surface and the audience of the content decide the bucket.
create function public.create_creator_media_upload_intent(
  p_client_upload_id uuid, p_media_kind text, p_mime_type text, p_visibility text, p_published_bucket text,
  p_surface text
) returns table (asset_id uuid, quarantine_bucket text, quarantine_path text, status text)
language plpgsql security definer set search_path = '' as $$
#variable_conflict use_column
declare
  v_user_id uuid := auth.uid();
  v_asset_id uuid := gen_random_uuid();
  v_type text := lower(btrim(split_part(p_mime_type, ';', 1)));
begin
  if v_user_id is null then
    raise exception 'not_authenticated' using errcode = '42501';
  end if;
  if v_type is not null and not private.suits_media_surface(p_surface, v_type) then
    raise exception 'mime_not_allowed' using errcode = '22023';
  end if;

  return query
    select id, a.quarantine_bucket, a.quarantine_path, a.status from public.creator_media_assets a
    where owner_id = v_user_id and client_upload_id = p_client_upload_id
      and a.status not in ('rejected', 'failed', 'cancelled', 'delete_requested');
  if found then
    return;
  end if;

  perform private.enforce_rate_limit('creator_media_upload', 120, interval '1 hour');
  return query
    insert into public.creator_media_assets as a (
      id, owner_id, client_upload_id, surface, media_kind, mime_type, visibility, quarantine_path)
    values (
      v_asset_id, v_user_id, p_client_upload_id, p_surface, p_media_kind, v_type, p_visibility,
      concat(v_user_id, '/', v_asset_id, '/source.', case
        when v_type in ('image/jpeg', 'image/jpg') then 'jpg'
        when v_type in ('image/png', 'image/webp') then split_part(v_type, '/', 2)
        when v_type in ('image/heic', 'image/heif') then 'heic'
        when p_media_kind = 'video' then 'mp4'
        else 'bin'
      end))
    -- Another attempt may have registered the upload at the same moment.
    on conflict (owner_id, client_upload_id) where status not in ('rejected', 'failed', 'cancelled', 'delete_requested')
      do update set updated_at = now()
    returning id, a.quarantine_bucket, a.quarantine_path, a.status;
end $$;

-- Limits the space that a member's uploads take up in quarantine. Each upload may contain a video and three frames. It
-- stays there until staff have decided, or for a day if it is never confirmed.
create function private.limit_waiting_uploads() returns trigger
language plpgsql set search_path = '' as $$
begin
  if (
    select count(*) from public.creator_media_assets
    where owner_id = new.owner_id and status in ('upload_registered', 'queued', 'scanning', 'human_review')) >= 100
  then
    raise exception 'too_many_waiting_uploads' using errcode = '22023';
  end if;
  return new;
end $$;
create trigger limit_waiting before insert on public.creator_media_assets
  for each row when (new.status = 'upload_registered') execute function private.limit_waiting_uploads();

-- Members can store two kinds of files in quarantine: photos for profiles and comments, and the files of a registered
-- upload until it is confirmed. A frame has the path of its video, followed by ".frame-0.jpg" or a similar ending.
create policy "Captures must be registered before they are uploaded" on storage.objects
  as restrictive for insert to authenticated
  with check (
    bucket_id <> 'ugc-quarantine'
    or (storage.foldername(name))[2] in ('profile-review', 'comments')
    or (
      select true from public.creator_media_assets a
      where a.quarantine_path = regexp_replace(objects.name, '\.frame-[0-2]\.jpg$', '') and a.status = 'upload_registered'
    ));

create function public.confirm_creator_media_upload(
  p_asset_id uuid, p_byte_size bigint, p_scan_frame_paths text[] default '{}'
) returns public.creator_media_assets
language plpgsql security definer set search_path = '' as $$
declare
  v_asset public.creator_media_assets;
  v_size bigint;
begin
  select * into v_asset from public.creator_media_assets where id = p_asset_id and owner_id = auth.uid() for update;
  if not found then
    raise exception 'creator_media_not_found' using errcode = '42501';
  elsif v_asset.status in ('rejected', 'failed', 'cancelled', 'delete_requested') then
    raise exception 'creator_media_has_ended' using errcode = '22023';
  elsif v_asset.status <> 'upload_registered' then
    return v_asset;
  end if;

  select (metadata ->> 'size')::bigint into v_size from storage.objects
  where bucket_id = 'ugc-quarantine' and name = v_asset.quarantine_path;
  if not found then
    raise exception 'quarantine_object_missing' using errcode = '22023';
  elsif v_size > 26214400 then
    raise exception 'byte_size_too_large' using errcode = '22023';
  end if;

  update public.creator_media_assets set
    status = 'queued',
    byte_size = v_size,
    scan_frame_paths = array(
      select name from storage.objects
      where bucket_id = 'ugc-quarantine' and name = any (p_scan_frame_paths)
        and starts_with(name, v_asset.quarantine_path || '.frame-')
      order by name)
  where id = p_asset_id
  returning * into v_asset;

  insert into private.creator_media_work (asset_id, confirmed_versions)
  values (p_asset_id, private.stored_versions(v_asset.quarantine_path || v_asset.scan_frame_paths));

  -- Overwrites a record of this file that the member may have inserted. Staff may have approved that record before all
  -- files were uploaded, so they must review it again.
  insert into public.media_upload_moderation_events as known (
    uploader_user_id, surface, bucket, object_path, content_type, byte_length, priority, decision, decision_reason,
    target_type, target_id)
  values (
    v_asset.owner_id, case v_asset.surface when 'pulse_post' then 'pulse_clip' else v_asset.surface end,
    'ugc-quarantine', v_asset.quarantine_path, v_asset.mime_type, v_size,
    case v_asset.surface when 'live_clip' then 'high' else 'normal' end,
    case v_asset.surface when 'live_clip' then 'allow_active' else 'allow_pending_review' end,
    case v_asset.surface when 'live_clip' then 'immediate_publish_with_audit' else 'public_ugc_requires_review' end,
    'creator_media_asset', v_asset.id::text)
  on conflict (bucket, object_path) do update set
    surface = excluded.surface, content_type = excluded.content_type, byte_length = excluded.byte_length,
    priority = excluded.priority, decision = excluded.decision, decision_reason = excluded.decision_reason,
    target_type = excluded.target_type, target_id = excluded.target_id, metadata = '{}',
    review_status = case known.review_status when 'rejected' then 'rejected' else 'pending' end;
  return v_asset;
end $$;

create function public.cancel_creator_media_upload_intent(p_asset_id uuid) returns public.creator_media_assets
language plpgsql security definer set search_path = '' as $$
declare
  v_asset public.creator_media_assets;
begin
  update public.creator_media_assets set status = 'cancelled'
  where id = p_asset_id and owner_id = auth.uid() and status in (
    'upload_registered', 'queued', 'scanning', 'human_review', 'approved_pending_publish', 'cancelled')
  returning * into v_asset;
  if not found then
    raise exception 'not_cancellable' using errcode = '22023';
  end if;
  update public.pulse_clips set status = 'removed' where creator_media_asset_id = p_asset_id and status = 'under_review';
  perform private.queue_creator_media(p_asset_id);
  return v_asset;
end $$;
