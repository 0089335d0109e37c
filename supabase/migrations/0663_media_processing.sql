-- Processing of confirmed uploads: review, publication and deletion.

-- Review --------------------------------------------------------------------------------------

create function private.refuse_creator_media(p_asset public.creator_media_assets) returns void
language sql security definer set search_path = '' as $$
  update public.creator_media_assets
  set status = case status when 'published' then 'delete_requested' else 'rejected' end,
    display_url = null, poster_url = null
  where id = p_asset.id and status in ('scanning', 'human_review', 'published');
  update public.pulse_clips set status = 'hidden', moderation_status = 'rejected'
  where creator_media_asset_id = p_asset.id and creator_id = p_asset.owner_id and status <> 'removed';
  -- Posts with text stay visible without the file.
  update public.pulse_posts set
    media_urls = array['asset:' || p_asset.id],
    status = case btrim(content_text) when '' then 'hidden' else status end,
    moderation_status = case btrim(content_text) when '' then 'rejected' else moderation_status end
  where creator_media_asset_id = p_asset.id and creator_id = p_asset.owner_id and status <> 'removed';
  select private.queue_creator_media(p_asset.id);
$$;
revoke execute on function private.refuse_creator_media from anon, authenticated;

-- A live clip may already be published when a moderator decides.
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

-- Processing ----------------------------------------------------------------------------------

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
      -- No run takes seven minutes, so after that time the run must have failed.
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

-- Staff must review the poster too, because it may show something else than the video. So the upload's record gets the
-- paths of both files.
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
  update public.media_upload_moderation_events set
    metadata = metadata || jsonb_strip_nulls(jsonb_build_object('media_path', p_path, 'poster_path', p_poster_path)),
    review_status = case when p_auto_approve and review_status = 'pending' then 'approved' else review_status end
  where bucket = 'ugc-quarantine' and object_path = v_asset.quarantine_path;
  return v_asset.status;
end $$;

create function public.place_creator_media(p_asset_id uuid) returns text
language plpgsql security definer set search_path = '' as $$
begin
  update public.creator_media_assets set status = 'publishing'
  where id = p_asset_id and status = 'approved_pending_publish';
  return (
    select case
      when is_withheld then 'ugc-withheld'
      when not private.is_media_for_everyone(id, owner_id) then 'ugc-published-private'
      when surface = 'scene' then 'scene-media'
      when surface = 'highlight' then 'highlight-media'
      else 'pulse-clips' end
    from public.creator_media_assets
    where id = p_asset_id and owner_id is not null and status in ('publishing', 'published'));
end $$;

-- Called after the file has been copied to its final bucket.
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

-- While storage refuses to resize photos (p_was_refused), the run is repeated every five minutes. These runs don't
-- count as attempts.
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

revoke execute on function public.claim_creator_media, public.finish_creator_media_scan, public.place_creator_media,
  public.show_creator_media, public.close_creator_media_run from authenticated;

-- Each call processes one asset. Six large videos at the same time need more memory than the server function has, so
-- the job starts fewer calls while other files are still being read. It always starts one, because an asset whose call
-- broke off stays 'scanning' for minutes.
select cron.schedule('process-creator-media', '5 seconds', $$
  select private.invoke_function('process-creator-media-assets')
  from (
    select from private.creator_media_work where run_after <= now()
    limit greatest(1, 3 - (
      select count(*) from private.creator_media_work work
      join public.creator_media_assets asset on asset.id = work.asset_id
      where asset.status = 'scanning'))
  ) as due
$$);

-- Deleting files ------------------------------------------------------------------------------

-- Looks for reports only about the few files that nothing shows. Asking for each file of a chat took longer than the 8
-- seconds that the server function has, from half a million files on.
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
revoke execute on function public.list_abandoned_uploads from authenticated;

-- Deletes uploads that were never confirmed, and files that no content shows any more.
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
