-- Access to uploaded files. When the audience of the content changes, the file moves to another bucket.

-- Access --------------------------------------------------------------------------------------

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

-- Runs with the caller's rights, so that the row-level security policies decide.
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

create policy "Private media is visible if its content is" on storage.objects for select to authenticated
  using (case bucket_id
    when 'ugc-published-private' then
      (storage.foldername(name))[1] = (select auth.uid())::text
      or private.can_see_media(((storage.foldername(name))[2])::uuid, ((storage.foldername(name))[1])::uuid)
    when 'ugc-withheld' then (select private.is_staff())
    else false end);

create function private.find_published_media(p_asset_id uuid) returns setof public.creator_media_assets
language sql stable security definer rows 1 set search_path = '' as $$
  select * from public.creator_media_assets where id = p_asset_id and status = 'published';
$$;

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

-- Changes of the audience ---------------------------------------------------------------------

-- Queues the file, because a change of its clip or post may have changed who can see it.
create function private.queue_media_of_content() returns trigger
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
        execute function private.queue_media_of_content();
      create trigger remove_media after delete on public.%1$I for each row
        when (old.creator_media_asset_id is not null) execute function private.queue_media_of_content();
    $rules$, content_table);
  end loop;
end $$;

-- A task that queues the files of an event's clips and posts after the event's audience has changed.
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

create function private.queue_event_media() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.queue_creator_media(new.creator_media_asset_id);
  perform private.start_work('move_event_media', new.id);
  return null;
end $$;
create trigger show_cover after insert on public.watch_events
  for each row when (new.creator_media_asset_id is not null) execute function private.queue_event_media();
create trigger move_media after update on public.watch_events for each row
  when (
    (old.is_public, old.visibility, old.awaits_change_review, old.creator_media_asset_id)
    is distinct from (new.is_public, new.visibility, new.awaits_change_review, new.creator_media_asset_id))
  execute function private.queue_event_media();

create function private.queue_ownerless_media() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.queue_creator_media(new.id);
  return null;
end $$;
create trigger remove_with_account after update of owner_id on public.creator_media_assets
  for each row when (new.owner_id is null) execute function private.queue_ownerless_media();

-- Deleting files ------------------------------------------------------------------------------

-- Deletes a file if no content shows it any more. Returns whether some content still does. A reported file is deleted
-- only after staff have decided.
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
