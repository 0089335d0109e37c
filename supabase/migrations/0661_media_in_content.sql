-- The uploaded files that clips, posts and events show.

-- Clips and posts -----------------------------------------------------------------------------

-- While others can watch a broadcast, its clips are published before their review.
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

-- Sets the status of a new clip or post and the addresses of its file, whatever the app sent. Refuses a file that the
-- author hasn't uploaded. Runs with the caller's rights, so that the row-level security policies let members use only
-- their own assets.
create function private.admit_pulse_media() returns trigger
language plpgsql set search_path = '' as $$
declare
  v_url text := coalesce(to_jsonb(new) ->> 'media_url', to_jsonb(new) #>> '{media_urls, 0}');
  v_asset public.creator_media_assets;
  v_is_shown boolean;
begin
  if new.creator_media_asset_id is not null or v_url is not null then
    new.creator_media_asset_id := coalesce(new.creator_media_asset_id, private.find_upload(auth.uid(), v_url));
    select * into v_asset from public.creator_media_assets where id = new.creator_media_asset_id;
    if v_asset.id is null or v_asset.is_withheld
      or v_asset.status in ('rejected', 'failed', 'cancelled', 'delete_requested')
      -- A live clip's file can be published before its review. Other content can't use the file until staff approve it.
      or (v_asset.status in ('approved_pending_publish', 'publishing', 'published')
        and private.awaits_media_review(v_asset.quarantine_path)
        and not private.is_live_for_others((to_jsonb(new) ->> 'live_session_id')::uuid))
    then
      raise exception 'creator_media_not_usable' using errcode = '42501';
    end if;
  end if;

  if tg_table_name = 'pulse_posts' then
    new.media_urls := array_remove(array[coalesce(v_asset.display_url, 'asset:' || v_asset.id), v_asset.poster_url], null);
    -- A post with text is published immediately, and shows its photo later.
    v_is_shown := coalesce(v_asset.status = 'published', true) or btrim(new.content_text) <> '';
  else
    new.highlight_score := case when new.is_highlight then 1 else 0 end;
    new.media_url := coalesce(v_asset.display_url, 'asset:' || v_asset.id);
    new.media_path := v_asset.published_path;
    new.thumbnail_url := v_asset.poster_url;
    v_is_shown := v_asset.status = 'published';
  end if;

  new.status := case when v_is_shown then 'active' else 'under_review' end;
  new.moderation_status := case when v_is_shown then 'active' else 'pending_review' end;
  return new;
end $$;

create trigger admit_media before insert on public.pulse_clips
  for each row when (private.is_client_write()) execute function private.admit_pulse_media();
create trigger admit_media before insert on public.pulse_posts
  for each row when (private.is_client_write()) execute function private.admit_pulse_media();

-- Members can mark a clip as a highlight, but can't choose its score.
create function private.keep_highlight_score() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.highlight_score := case when not new.is_highlight then 0 when old.is_highlight then old.highlight_score else 1 end;
  return new;
end $$;
create trigger keep_score before update of is_highlight, highlight_score on public.pulse_clips
  for each row when (private.is_client_write()) execute function private.keep_highlight_score();

-- When a moderator hides, removes or restores a clip, the same happens to its author's other clips of the same file.
-- Clips whose status already differed stay as they are.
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

-- Checks the file's owner, because an event's row can name any file as its cover.
create function private.withhold_media() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_author_id uuid := coalesce(to_jsonb(new) ->> 'creator_id', to_jsonb(new) ->> 'created_by');
begin
  update public.creator_media_assets set is_withheld = new.status in ('hidden', 'removed')
  where id = new.creator_media_asset_id and owner_id = v_author_id
    and is_withheld <> (new.status in ('hidden', 'removed'));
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
-- An event's file is withheld only if the event is removed, which only staff can do. Hosts can hide their own events.
create trigger withhold_media after update of status on public.watch_events
  for each row when (
    new.creator_media_asset_id is not null and (new.status = 'removed') <> (old.status = 'removed'))
  execute function private.withhold_media();

-- Covers --------------------------------------------------------------------------------------

-- An event's `creator_media_asset_id` is the uploaded file of its cover. The event keeps its previous picture until the
-- file has been processed. A copy of an event uses the same file.
create index watch_events_cover_idx on public.watch_events (creator_media_asset_id)
  where creator_media_asset_id is not null;

-- The address is "asset:<id>" unless the file is public. An event refers only to its newest upload, so an older upload
-- can't replace the cover.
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

create function private.is_public_event_cover(p_asset_id uuid, p_owner_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from public.watch_events
    where creator_media_asset_id = p_asset_id and created_by = p_owner_id and is_public);
$$;
revoke execute on function private.show_event_cover, private.is_public_event_cover from anon, authenticated;

create function private.can_see_event_cover(p_asset_id uuid, p_owner_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.watch_events
    where creator_media_asset_id = p_asset_id and created_by = p_owner_id and private.can_see_event(id));
$$;
