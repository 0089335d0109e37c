-- Uploads of photos and videos: staff see all that they approve, and a member stores only so much that nobody has approved.

-- Records what a file is, and answers what follows. Without a type, the file is refused. The moderation row that staff decide on
-- names both files that an approval publishes: a video can have another picture as its poster.
create or replace function public.finish_creator_media_scan(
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
  update public.media_upload_moderation_events set
    metadata = metadata || jsonb_strip_nulls(jsonb_build_object('media_path', p_path, 'poster_path', p_poster_path)),
    review_status = case when p_auto_approve and review_status = 'pending' then 'approved' else review_status end
  where bucket = 'ugc-quarantine' and object_path = v_asset.quarantine_path;
  return v_asset.status;
end $$;

-- Each may hold a video and three frames, and stay until staff decide. Unconfirmed ones stay for a day.
create function private.limit_waiting_uploads() returns trigger
language plpgsql set search_path = '' as $$
begin
  if (
    select count(*) from public.creator_media_assets
    where owner_id = new.owner_id and status in ('upload_registered', 'queued', 'scanning', 'human_review')) >= 100
  then
    raise exception 'rate_limited' using detail = 'waiting_uploads';
  end if;
  return new;
end $$;
create trigger limit_waiting before insert on public.creator_media_assets
  for each row when (new.status = 'upload_registered') execute function private.limit_waiting_uploads();
