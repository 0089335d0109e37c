-- Photos and videos of clips, posts and event covers, from the upload to where others see them. The app registers an
-- upload, stores the file in quarantine and confirms it. The function "process-creator-media-assets" does the rest.

-- What not everybody may see. What everybody may see lies in the public buckets.
insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types)
select 'ugc-published-private', 'ugc-published-private', false, file_size_limit, allowed_mime_types
from storage.buckets where id = 'ugc-quarantine';

create table public.creator_media_assets (
  id uuid primary key default gen_random_uuid(),
  -- Null once the account is gone. The files then go too, and the row after them.
  owner_id uuid references auth.users (id) on delete set null,
  client_upload_id uuid not null,
  surface text not null
    check (surface in ('pulse_clip', 'pulse_post', 'scene', 'highlight', 'live_clip', 'event_cover')),
  media_kind text not null check (media_kind in ('image', 'video')),
  -- What the app says, until the file has been read.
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
  -- Known once the file has been read. Until it is published, it waits under this name in quarantine.
  published_path text,
  poster_path text,
  -- For what lies in a public bucket.
  display_url text,
  poster_url text,
  -- Staff hid or removed what shows it. The file stays for when they restore that, but nobody else sees it meanwhile.
  is_withheld boolean not null default false,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
-- A repeated attempt finds its upload again, and may begin anew once that has come to nothing.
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
create policy "Members follow their own media" on public.creator_media_assets for select to authenticated
  using (owner_id = (select auth.uid()));
alter publication supabase_realtime add table public.creator_media_assets;

-- Work --------------------------------------------------------------------------------------------

-- Assets that something is to be done with. A run takes one by putting it off until no run can still be at work.
create table private.creator_media_work (
  asset_id uuid primary key references public.creator_media_assets (id) on delete cascade,
  -- The versions of the confirmed files. A link signed earlier could still replace them.
  confirmed_versions text[],
  attempts integer not null default 0,
  run_after timestamptz not null default now(),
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

-- Uploads -----------------------------------------------------------------------------------------

create function private.suits_media_surface(p_surface text, p_mime_type text) returns boolean
language sql immutable set search_path = '' as $$
  select p_mime_type in (
    'image/jpeg', 'image/jpg', 'image/png', 'image/webp', 'image/heic', 'image/heif',
    'video/mp4', 'video/quicktime', 'video/x-m4v'
  ) or (p_surface = 'event_cover' and p_mime_type = 'image/gif');
$$;

-- The app also names a bucket, but the surface and the audience of the content decide where a file goes.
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
    -- Another attempt may have registered it meanwhile.
    on conflict (owner_id, client_upload_id) where status not in ('rejected', 'failed', 'cancelled', 'delete_requested')
      do update set updated_at = now()
    returning id, a.quarantine_bucket, a.quarantine_path, a.status;
end $$;

-- Nothing else lands in quarantine than photos of profiles and comments, and registered uploads until they are
-- confirmed. The frames of a video lie beside it.
create policy "Captures are registered before they are stored" on storage.objects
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

  -- The owner may have filed a record of their own.
  insert into public.media_upload_moderation_events (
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
    target_type = excluded.target_type, target_id = excluded.target_id, metadata = '{}';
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

-- What clips and posts name ---------------------------------------------------------------------------

-- Staff look at a live clip only once it is out. So it has to be one: of a broadcast that others can see.
create function private.is_live_for_others(p_session_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.pulse_live_sessions
    where id = p_session_id and status = 'live' and visibility <> 'private'
      and coalesce(last_heartbeat_at, started_at) > now() - interval '5 minutes');
end $$;

create function private.awaits_media_review(p_quarantine_path text) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.media_upload_moderation_events
    where bucket = 'ugc-quarantine' and object_path = p_quarantine_path and review_status = 'pending');
end $$;

-- The server decides what a new clip or post shows, and when. Row rules let members find only their own assets.
create function private.admit_pulse_media() returns trigger
language plpgsql set search_path = '' as $$
declare
  v_asset public.creator_media_assets;
  v_is_shown boolean;
begin
  if new.creator_media_asset_id is not null then
    select * into v_asset from public.creator_media_assets where id = new.creator_media_asset_id;
    if v_asset.id is null or v_asset.is_withheld
      or v_asset.status in ('rejected', 'failed', 'cancelled', 'delete_requested')
      -- Out before its review, as a live clip.
      or (v_asset.status in ('approved_pending_publish', 'publishing', 'published')
        and private.awaits_media_review(v_asset.quarantine_path)
        and not private.is_live_for_others((to_jsonb(new) ->> 'live_session_id')::uuid))
    then
      raise exception 'creator_media_not_usable' using errcode = '42501';
    end if;
  end if;

  if tg_table_name = 'pulse_posts' then
    new.media_urls := case
      when v_asset.id is null then new.media_urls
      else array_remove(array[coalesce(v_asset.display_url, 'asset:' || v_asset.id), v_asset.poster_url], null) end;
    -- The text of a post can be read while its photo is processed.
    v_is_shown := case
      when v_asset.id is null then new.media_urls = '{}'
      else v_asset.status = 'published' or btrim(new.content_text) <> '' end;
  else
    new.highlight_score := case when new.is_highlight then 1 else 0 end;
    if v_asset.id is not null then
      new.media_url := coalesce(v_asset.display_url, 'asset:' || v_asset.id);
      new.media_path := v_asset.published_path;
      new.thumbnail_url := v_asset.poster_url;
    end if;
    v_is_shown := coalesce(v_asset.status = 'published', false);
  end if;

  -- An address from elsewhere waits for a moderator.
  new.status := case when v_is_shown then 'active' else 'under_review' end;
  new.moderation_status := case when v_is_shown then 'active' else 'pending_review' end;
  return new;
end $$;

create trigger admit_media before insert on public.pulse_clips
  for each row when (private.is_client_write()) execute function private.admit_pulse_media();
create trigger admit_media before insert on public.pulse_posts
  for each row when (private.is_client_write()) execute function private.admit_pulse_media();

-- Members say what is a highlight, and the server what it scores.
create function private.keep_highlight_score() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.highlight_score := case when not new.is_highlight then 0 when old.is_highlight then old.highlight_score else 1 end;
  return new;
end $$;
create trigger keep_score before update of is_highlight, highlight_score on public.pulse_clips
  for each row when (private.is_client_write()) execute function private.keep_highlight_score();

-- A clip that a moderator hides or restores takes the others of the same file with it.
create function private.moderate_clips_of_file() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.pulse_clips set status = new.status, moderation_status = new.moderation_status
  where creator_media_asset_id = new.creator_media_asset_id and creator_id = new.creator_id
    and status = old.status and id <> new.id;
  return null;
end $$;
create trigger moderate_siblings after update of status on public.pulse_clips
  for each row when (
    new.creator_media_asset_id is not null and new.creator_id is distinct from auth.uid()
    and (new.status in ('hidden', 'removed') or old.status = 'hidden') and new.status <> old.status)
  execute function private.moderate_clips_of_file();

-- The file goes out of sight with whatever staff hid or removed, and comes back with it.
create function private.withhold_media() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.creator_media_assets set is_withheld = new.status in ('hidden', 'removed')
  where id = new.creator_media_asset_id and is_withheld <> (new.status in ('hidden', 'removed'));
  if found then
    perform private.queue_creator_media(new.creator_media_asset_id);
  end if;
  return null;
end $$;
create trigger withhold_media after update of status on public.pulse_clips
  for each row when (
    new.creator_media_asset_id is not null and new.creator_id is distinct from auth.uid()
    and (new.status in ('hidden', 'removed')) <> (old.status in ('hidden', 'removed')))
  execute function private.withhold_media();
create trigger withhold_media after update of status on public.pulse_posts
  for each row when (
    new.creator_media_asset_id is not null and new.creator_id is distinct from auth.uid()
    and (new.status in ('hidden', 'removed')) <> (old.status in ('hidden', 'removed')))
  execute function private.withhold_media();
-- Its creator hides an event too, but only staff remove one.
create trigger withhold_media after update of status on public.watch_events
  for each row when (
    new.creator_media_asset_id is not null and (new.status = 'removed') <> (old.status = 'removed'))
  execute function private.withhold_media();

-- Covers --------------------------------------------------------------------------------------

-- A cover is an uploaded file that its event names in `creator_media_asset_id`. Until the file is processed, the event
-- keeps the picture it had. Several events of one host may name one file, as copies do.
create index watch_events_cover_idx on public.watch_events (creator_media_asset_id)
  where creator_media_asset_id is not null;

-- Called with a processed file: shows it on the events of its owner that name it. An event names only the newest
-- upload, so an older one never comes back. The address is "asset:<id>" unless the file may be public.
create function private.show_event_cover(p_asset_id uuid, p_owner_id uuid, p_url text, p_poster_url text default null)
returns void
language sql set search_path = '' as $$
  update public.watch_events set
    image_url = coalesce(p_poster_url, p_url),
    image_is_fallback = false,
    fallback_image_key = null,
    source_payload = (source_payload - 'coverPosterUrl') || jsonb_strip_nulls(
      jsonb_build_object('mediaUrl', p_url, 'coverPosterUrl', p_poster_url))
  where creator_media_asset_id = p_asset_id and created_by = p_owner_id;
$$;

-- Whether the file may lie where everybody can open it: one of the events that show it is public.
create function private.is_public_event_cover(p_asset_id uuid, p_owner_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from public.watch_events
    where creator_media_asset_id = p_asset_id and created_by = p_owner_id and is_public);
$$;
revoke execute on function private.show_event_cover, private.is_public_event_cover from anon, authenticated;

-- Whether the caller may see an event that shows the file.
create function private.can_see_event_cover(p_asset_id uuid, p_owner_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.watch_events
    where creator_media_asset_id = p_asset_id and created_by = p_owner_id and private.can_see_event(id));
$$;

-- Who may see a file ------------------------------------------------------------------------------------

create function private.is_media_named(p_asset_id uuid, p_owner_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (
      select from public.pulse_clips
      where creator_media_asset_id = p_asset_id and creator_id = p_owner_id and status <> 'removed')
    or exists (
      select from public.pulse_posts
      where creator_media_asset_id = p_asset_id and creator_id = p_owner_id and status <> 'removed')
    or exists (
      select from public.watch_events
      where creator_media_asset_id = p_asset_id and created_by = p_owner_id and deleted_at is null);
$$;

create function private.is_media_withheld(p_asset_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (select from public.creator_media_assets where id = p_asset_id and is_withheld);
end $$;

create function private.is_media_for_everyone(p_asset_id uuid, p_owner_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select not private.is_media_withheld(p_asset_id) and (exists (
    select from (
      select creator_media_asset_id, creator_id, event_id, visibility, status, hidden_by_owner from public.pulse_clips
      union all
      select creator_media_asset_id, creator_id, event_id, visibility, status, hidden_by_owner from public.pulse_posts
    ) as content
    where creator_media_asset_id = p_asset_id and creator_id = p_owner_id
      and visibility = 'public' and status in ('active', 'under_review') and not hidden_by_owner
      and (event_id is null or private.can_access_event(event_id, null, true))
  ) or private.is_public_event_cover(p_asset_id, p_owner_id));
$$;

-- Row rules hide the content that is not for the caller.
create function private.can_see_media(p_asset_id uuid, p_owner_id uuid) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  return ((select private.is_staff()) or not private.is_media_withheld(p_asset_id)) and (
    exists (
      select from public.pulse_clips where creator_media_asset_id = p_asset_id and creator_id = p_owner_id)
    or exists (
      select from public.pulse_posts where creator_media_asset_id = p_asset_id and creator_id = p_owner_id)
    or private.can_see_event_cover(p_asset_id, p_owner_id));
end $$;

create policy "Private media shows with its content" on storage.objects for select to authenticated
  using (case when bucket_id = 'ugc-published-private' then
    (storage.foldername(name))[1] = (select auth.uid())::text
    or private.can_see_media(((storage.foldername(name))[2])::uuid, ((storage.foldername(name))[1])::uuid)
  else false end);

create function private.find_published_media(p_asset_id uuid) returns setof public.creator_media_assets
language sql stable security definer rows 1 set search_path = '' as $$
  select * from public.creator_media_assets where id = p_asset_id and status = 'published';
$$;

-- Where a file lies: for its owner at every stage, and for others once they may see it.
create function public.resolve_creator_media_asset(p_asset_id uuid)
returns table (
  id uuid, status text, visibility text, media_kind text, display_url text, poster_url text,
  published_bucket text, published_path text, poster_path text
)
language sql stable rows 1 set search_path = '' as $$
  select a.id, a.status, a.visibility, a.media_kind, a.display_url, a.poster_url,
    a.published_bucket, a.published_path, a.poster_path
  from (
    select * from public.creator_media_assets where id = p_asset_id
    union
    select * from private.find_published_media(p_asset_id) as published
    where private.can_see_media(published.id, published.owner_id)
  ) as a;
$$;

-- A file follows its audience. Each of these changes may move it.
create function private.follow_media_audience() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.queue_creator_media(old.creator_media_asset_id);
  return null;
end $$;

do $$
declare
  content_table text;
begin
  foreach content_table in array array['pulse_clips', 'pulse_posts'] loop
    execute format($rules$
      create trigger move_media after update on public.%1$I for each row
        when (old.creator_media_asset_id is not null
          and (old.visibility, old.hidden_by_owner, old.event_id, old.status in ('active', 'under_review'))
            is distinct from (new.visibility, new.hidden_by_owner, new.event_id, new.status in ('active', 'under_review')))
        execute function private.follow_media_audience();
      create trigger remove_media after delete on public.%1$I for each row
        when (old.creator_media_asset_id is not null) execute function private.follow_media_audience();
    $rules$, content_table);
  end loop;
end $$;

-- A task: the files of an event's clips and posts follow its audience.
create function private.move_event_media(p_event_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_assets uuid[] := array(
    select asset_id from (
      select creator_media_asset_id as asset_id from public.pulse_clips where event_id = p_event_id
      union
      select creator_media_asset_id from public.pulse_posts where event_id = p_event_id
    ) as media
    where asset_id > p_after order by asset_id limit 100);
begin
  perform private.queue_creator_media(asset_id) from unnest(v_assets) as asset_id;
  return v_assets[100];
end $$;

create function private.follow_event_media() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.queue_creator_media(new.creator_media_asset_id);
  perform private.start_work('move_event_media', new.id);
  return null;
end $$;
create trigger show_cover after insert on public.watch_events
  for each row when (new.creator_media_asset_id is not null) execute function private.follow_event_media();
create trigger move_media after update on public.watch_events for each row
  when (
    (old.is_public, old.visibility, old.awaits_change_review, old.creator_media_asset_id)
    is distinct from (new.is_public, new.visibility, new.awaits_change_review, new.creator_media_asset_id))
  execute function private.follow_event_media();

create function private.follow_media_owner() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.queue_creator_media(new.id);
  return null;
end $$;
create trigger remove_with_account after update of owner_id on public.creator_media_assets
  for each row when (new.owner_id is null) execute function private.follow_media_owner();

-- Ends a file that nothing shows any more. Answers whether something still does. A reported one ends after its report.
create function private.release_creator_media(p_asset_id uuid, p_owner_id uuid) returns boolean
language plpgsql security definer set search_path = '' as $$
begin
  if private.is_media_named(p_asset_id, p_owner_id) then
    return true;
  end if;
  update public.creator_media_assets
  set status = case status when 'published' then 'delete_requested' else 'cancelled' end
  where id = p_asset_id and owner_id = p_owner_id and not private.is_media_reported(p_asset_id::text)
    and status in ('published', 'queued', 'scanning', 'human_review', 'approved_pending_publish');
  perform private.queue_creator_media(p_asset_id);
  return false;
end $$;
revoke execute on function private.release_creator_media from anon, authenticated;

-- Ends a clip. Its file stays for as long as something else shows it.
create function public.release_pulse_clip_media(p_clip_id uuid) returns table (asset_retained boolean)
language plpgsql security definer set search_path = '' as $$
declare
  v_asset_id uuid;
begin
  update public.pulse_clips set status = 'removed' where id = p_clip_id and creator_id = auth.uid()
  returning creator_media_asset_id into v_asset_id;
  if not found then
    raise exception 'clip_not_owned' using errcode = '42501';
  end if;
  delete from public.pulse_activity where clip_id = p_clip_id;
  asset_retained := private.release_creator_media(v_asset_id, auth.uid());
  return next;
end $$;

-- Review --------------------------------------------------------------------------------------------------

create function private.refuse_creator_media(p_asset public.creator_media_assets) returns void
language sql security definer set search_path = '' as $$
  update public.creator_media_assets
  set status = case status when 'published' then 'delete_requested' else 'rejected' end,
    display_url = null, poster_url = null
  where id = p_asset.id and status in ('scanning', 'human_review', 'published');
  update public.pulse_clips set status = 'hidden', moderation_status = 'rejected'
  where creator_media_asset_id = p_asset.id and creator_id = p_asset.owner_id and status <> 'removed';
  -- What a post says stays. One that said nothing goes.
  update public.pulse_posts set
    media_urls = array['asset:' || p_asset.id],
    status = case btrim(content_text) when '' then 'hidden' else status end,
    moderation_status = case btrim(content_text) when '' then 'rejected' else moderation_status end
  where creator_media_asset_id = p_asset.id and creator_id = p_asset.owner_id and status <> 'removed';
  select private.queue_creator_media(p_asset.id);
$$;
revoke execute on function private.refuse_creator_media from anon, authenticated;

-- A moderator decides by setting an upload's review_status. A live clip may be out by then.
create function private.follow_media_review() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_asset public.creator_media_assets;
begin
  select * into v_asset from public.creator_media_assets where quarantine_path = new.object_path;
  if not found then
    return new;
  elsif new.review_status = 'rejected' then
    perform private.refuse_creator_media(v_asset);
  elsif v_asset.status = 'published' then
    new.review_status := 'published';
  elsif v_asset.status = 'human_review' then
    update public.creator_media_assets set status = 'approved_pending_publish' where id = v_asset.id;
    perform private.queue_creator_media(v_asset.id);
  end if;
  return new;
end $$;
create trigger follow_review before update of review_status on public.media_upload_moderation_events
  for each row when (
    old.review_status = 'pending' and new.review_status in ('approved', 'rejected') and new.bucket = 'ugc-quarantine')
  execute function private.follow_media_review();

-- Processing ------------------------------------------------------------------------------------------------

-- Takes one asset that is due, or the member's own, and gives up what was cut off or has failed too often.
create function public.claim_creator_media(p_asset_id uuid default null, p_owner_id uuid default null)
returns setof public.creator_media_assets
language plpgsql security definer set search_path = '' as $$
begin
  return query
    with due as (
      select work.asset_id, work.attempts from private.creator_media_work work
      join public.creator_media_assets a on a.id = work.asset_id
      where work.run_after <= now()
        and (p_asset_id is null or (work.asset_id = p_asset_id and a.owner_id = p_owner_id))
      order by work.run_after
      limit 1
      for update of work skip locked
    ),
    taken as (
      -- Longer than any run can take.
      update private.creator_media_work work
      set run_after = now() + interval '7 minutes', attempts = work.attempts + 1, is_due_again = false
      from due where work.asset_id = due.asset_id
      returning work.asset_id, due.attempts
    )
    update public.creator_media_assets a
    set status = case
      when taken.attempts >= 5 and a.status in ('queued', 'scanning', 'approved_pending_publish', 'publishing')
        then 'failed'
      when a.status = 'queued' then 'scanning'
      else a.status end
    from taken where a.id = taken.asset_id
    returning a.*;
end $$;

-- Records what a file is, and answers what follows. Without a type, it is nothing that can be shown.
create function public.finish_creator_media_scan(
  p_asset_id uuid, p_mime_type text, p_path text, p_poster_path text, p_auto_approve boolean
) returns text
language plpgsql security definer set search_path = '' as $$
declare
  v_asset public.creator_media_assets;
  v_review text;
  v_is_approved boolean;
begin
  select * into v_asset from public.creator_media_assets where id = p_asset_id for update;
  if v_asset.status <> 'scanning' then
    return v_asset.status;
  end if;

  select review_status into v_review from public.media_upload_moderation_events
  where bucket = 'ugc-quarantine' and object_path = v_asset.quarantine_path;
  if v_review = 'rejected' or not coalesce(private.suits_media_surface(v_asset.surface, p_mime_type), false)
    or private.stored_versions(v_asset.quarantine_path || v_asset.scan_frame_paths) is distinct from (
      select confirmed_versions from private.creator_media_work where asset_id = p_asset_id)
  then
    perform private.refuse_creator_media(v_asset);
    update public.media_upload_moderation_events set review_status = 'rejected'
    where bucket = 'ugc-quarantine' and object_path = v_asset.quarantine_path and review_status <> 'rejected';
    return 'rejected';
  end if;

  v_is_approved := p_auto_approve or v_review = 'approved' or (
    v_asset.surface = 'live_clip' and coalesce((
      select bool_and(private.is_live_for_others(session_id)) from (
        select live_session_id from public.pulse_clips where creator_media_asset_id = p_asset_id
        union all
        select null from public.pulse_posts where creator_media_asset_id = p_asset_id
        union all
        select null from public.watch_events where creator_media_asset_id = p_asset_id
      ) as content (session_id)), false));
  update public.creator_media_assets set
    status = case when v_is_approved then 'approved_pending_publish' else 'human_review' end,
    mime_type = p_mime_type,
    media_kind = split_part(p_mime_type, '/', 1),
    published_path = p_path,
    poster_path = p_poster_path
  where id = p_asset_id
  returning * into v_asset;
  if p_auto_approve then
    update public.media_upload_moderation_events set review_status = 'approved'
    where bucket = 'ugc-quarantine' and object_path = v_asset.quarantine_path and review_status = 'pending';
  end if;
  return v_asset.status;
end $$;

-- Answers the bucket where an approved or published file belongs, or null for one that does not.
create function public.place_creator_media(p_asset_id uuid) returns text
language plpgsql security definer set search_path = '' as $$
begin
  update public.creator_media_assets set status = 'publishing'
  where id = p_asset_id and status = 'approved_pending_publish';
  return (
    select case
      when not private.is_media_for_everyone(id, owner_id) then 'ugc-published-private'
      when surface = 'scene' then 'scene-media'
      when surface = 'highlight' then 'highlight-media'
      else 'pulse-clips' end
    from public.creator_media_assets
    where id = p_asset_id and owner_id is not null and status in ('publishing', 'published'));
end $$;

-- Called once the file lies where it belongs: gives its address to whatever names it. What waited for the file comes
-- out now, and its day begins.
create function public.show_creator_media(p_asset_id uuid, p_bucket text, p_url text, p_poster_url text) returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_asset public.creator_media_assets;
  v_address text := coalesce(p_url, 'asset:' || p_asset_id);
begin
  update public.creator_media_assets set
    status = 'published', published_bucket = p_bucket, display_url = p_url, poster_url = p_poster_url,
    visibility = case when p_url is null then 'private' else 'public' end
  where id = p_asset_id and status in ('publishing', 'published')
  returning * into v_asset;
  if not found then
    return;
  end if;

  update public.pulse_clips set
    media_url = v_address, media_path = v_asset.published_path, thumbnail_url = p_poster_url,
    status = case moderation_status when 'pending_review' then 'active' else status end,
    expires_at = case when moderation_status = 'pending_review' and expires_at is not null
      then now() + interval '24 hours' else expires_at end,
    moderation_status = case moderation_status when 'pending_review' then 'active' else moderation_status end
  where creator_media_asset_id = p_asset_id and creator_id = v_asset.owner_id and status <> 'removed'
    and (moderation_status = 'pending_review' or (media_url, thumbnail_url) is distinct from (v_address, p_poster_url));
  update public.pulse_posts set
    media_urls = array_remove(array[v_address, p_poster_url], null),
    status = case moderation_status when 'pending_review' then 'active' else status end,
    moderation_status = case moderation_status when 'pending_review' then 'active' else moderation_status end
  where creator_media_asset_id = p_asset_id and creator_id = v_asset.owner_id and status <> 'removed'
    and (moderation_status = 'pending_review' or media_urls[1] <> v_address);
  perform private.show_event_cover(p_asset_id, v_asset.owner_id, v_address, p_poster_url);

  update public.media_upload_moderation_events set review_status = 'published', media_url = p_url
  where bucket = 'ugc-quarantine' and object_path = v_asset.quarantine_path and review_status = 'approved';
end $$;

-- Ends a run. A failed one is repeated after a growing pause.
create function public.close_creator_media_run(p_asset_id uuid, p_has_failed boolean) returns void
language plpgsql security definer set search_path = '' as $$
begin
  if p_has_failed then
    update public.creator_media_assets
    set status = case status when 'scanning' then 'queued' else 'approved_pending_publish' end
    where id = p_asset_id and status in ('scanning', 'publishing');
    update private.creator_media_work
    set run_after = now() + least(interval '15 seconds' * power(4, attempts - 1), interval '1 hour')
    where asset_id = p_asset_id;
    return;
  end if;
  delete from public.creator_media_assets where id = p_asset_id and owner_id is null;
  delete from private.creator_media_work where asset_id = p_asset_id and not is_due_again;
  update private.creator_media_work set run_after = now(), attempts = 0 where asset_id = p_asset_id;
end $$;

-- Files in quarantine, and files for messages and comments, that were left behind a day ago or earlier.
create function public.list_abandoned_uploads() returns table (bucket text, path text)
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
  select stored.bucket_id, stored.name from storage.objects stored
  where stored.bucket_id = 'message-media' and stored.created_at < now() - interval '1 day'
    and not exists (select from public.dm_messages where media_path = stored.name and deleted_at is null)
    and not exists (select from public.content_comments where media_object_path = stored.name)
    and not private.is_photo_reported(stored.name)
  limit 200;
end $$;

revoke execute on function public.claim_creator_media, public.finish_creator_media_scan, public.place_creator_media,
  public.show_creator_media, public.close_creator_media_run, public.list_abandoned_uploads from authenticated;

-- Each call takes one. More than three large videos at once could need more memory than the function has.
select cron.schedule('process-creator-media', '5 seconds', $$
  select private.invoke_function('process-creator-media-assets')
  from (select from private.creator_media_work where run_after <= now() limit 3) as due
$$);

-- Ends uploads that were never confirmed, and files that nothing shows any more.
select cron.schedule('tidy-creator-media', '23 * * * *', $$
  with ended as (
    update public.creator_media_assets
    set status = case status when 'published' then 'delete_requested' else 'cancelled' end
    where created_at < now() - interval '1 day' and (
      status = 'upload_registered'
      or (status = 'published' and not is_withheld and not private.is_media_named(id, owner_id)
        and not private.is_media_reported(id::text)))
    returning id
  )
  select private.queue_creator_media(id) from ended;
  select private.invoke_function('process-creator-media-assets', '{"abandoned": true}')
  where exists (select from public.list_abandoned_uploads());
$$);
