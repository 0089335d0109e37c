-- Publishing in numbered attempts. A draft is published only once, and as the member sent it last, even if responses get
-- lost or attempts arrive in the wrong order.
-- - An attempt stores its content and confirms its file in one transaction.
-- - A draft keeps its id, and each attempt has a higher number.
-- - The app withdraws each attempt that failed or got no answer before it makes the next one. This deletes the attempt's
--   content. An event stays if it already has saves, comments, invites or RSVPs. The next attempt then updates it.
-- - A device can get back an old copy of a published draft, for example after a crash. This never changes what was
--   published. The same content isn't published again, and other content is published separately.

create table private.publications (
  owner_id uuid not null references auth.users (id) on delete cascade,
  -- The id of the draft.
  id uuid not null,
  attempt bigint not null,
  -- - begun: only inside the transaction that publishes the content
  -- - published: the attempt can still be withdrawn
  -- - edited: the event was edited after the attempt, so the attempt can't be withdrawn any more
  -- - withdrawn: the attempt failed for the member, even if its request arrives later
  state text not null check (state in ('begun', 'published', 'edited', 'withdrawn')),
  -- Attempts with the same hash publish the same thing. Null for edits, and for drafts that the device doesn't store.
  content_hash text,
  -- The rows that the attempt created or updated.
  content_ids uuid[],
  created_at timestamptz not null default now(),
  primary key (owner_id, id, attempt)
);
create index publications_withdrawn_idx on private.publications (created_at) where state = 'withdrawn';
alter table private.publications enable row level security;

create function private.list_published_content(p_id uuid) returns setof uuid
language sql stable security definer set search_path = '' as $$
  select unnest(content_ids) from private.publications
  where owner_id = auth.uid() and id = p_id and state in ('published', 'edited');
$$;

-- Withdrawing an attempt ----------------------------------------------------------------------

-- Deletes the events that this draft created, so that the draft can be published again. Events that it only edited stay.
create function private.delete_attempted_event(p_id uuid, p_content_ids uuid[]) returns void
language sql security definer set search_path = '' as $$
  update public.watch_events event set
    status = 'deleted', visibility = 'private', hidden_reason = 'owner_deleted',
    source_payload = source_payload - 'client_publish_id'
  where id = any (p_content_ids) and created_by = auth.uid()
    and exists (
      select from private.publications
      where owner_id = auth.uid() and id = p_id and created_at = event.created_at and event.id = any (content_ids))
    and save_count = 0
    and not exists (select from public.content_comments where content_id = event.id)
    and not exists (select from public.event_rsvps where event_id = event.id)
    and not exists (select from public.event_invites where event_id = event.id);
$$;
revoke execute on function private.delete_attempted_event from anon, authenticated;

-- After an edit of an event, its publication can't be withdrawn any more. A device that was offline may try to withdraw
-- it long afterwards, when the creator has already edited the event on another device. This also keeps an event that
-- survived its withdrawal and was then edited. If the draft itself updates such an event, that isn't an edit.
-- Publications that only edited an event keep their state, because withdrawing them doesn't change the event.
create function private.settle_event_publication() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update private.publications publication set state = 'edited'
  where owner_id = old.created_by and content_ids @> array[old.id] and state in ('published', 'withdrawn')
    and content_hash is not null
    and not exists (
      select from private.publications
      where owner_id = old.created_by and id = publication.id and state = 'begun');
  return null;
end $$;
create trigger settle_publication after update on public.watch_events
  for each row when (private.is_client_write()) execute function private.settle_event_publication();

-- Deletes the clips, posts and updates of an attempt that was withdrawn. Also ends its broadcast, because the host never
-- learned that it had started. Events and plans stay, because a later attempt updates them.
create function private.delete_attempted_content(p_content_ids uuid[]) returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_owner_id uuid := auth.uid();
  v_ids uuid[] := array(
    select id from public.pulse_clips
    where id = any (p_content_ids) and creator_id = v_owner_id and status in ('active', 'under_review')
    union all
    select id from public.pulse_posts
    where id = any (p_content_ids) and creator_id = v_owner_id and status in ('active', 'under_review'));
  v_unreported uuid[] := array(
    select id from unnest(v_ids) as id except select content_id from public.pulse_reports where content_id = any (v_ids));
  v_assets uuid[] := array(
    select creator_media_asset_id from public.pulse_clips where id = any (v_ids)
    union
    select creator_media_asset_id from public.pulse_posts where id = any (v_ids));
begin
  -- To avoid a deadlock, lock the uploads first, as cancel_creator_media_upload_intent does.
  perform from public.creator_media_assets where id = any (v_assets) order by id for no key update;
  update public.pulse_clips set status = 'removed' where id = any (v_ids);
  update public.pulse_posts set status = 'removed' where id = any (v_ids);
  delete from public.pulse_activity where clip_id = any (v_ids);
  delete from public.pulse_clips where id = any (v_unreported);
  delete from public.pulse_posts where id = any (v_unreported);
  delete from public.promoter_updates where id = any (p_content_ids) and author_user_id = v_owner_id;
  perform private.release_creator_media(asset_id, v_owner_id) from unnest(v_assets) as asset_id;

  update public.pulse_live_sessions set status = 'ended', ended_at = now()
  where id = any (p_content_ids) and created_by = v_owner_id and status = 'live';
end $$;
revoke execute on function private.delete_attempted_content from anon, authenticated;

-- Attempts ------------------------------------------------------------------------------------

-- Lets one request at a time work on a draft. To avoid a deadlock, this function locks the draft's events before its
-- publications, because an edit of an event does the same.
create function private.lock_publication(p_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  if auth.uid() is null then
    raise exception 'not_authenticated' using errcode = '42501';
  end if;
  perform private.enforce_rate_limit('publication', 600, interval '1 hour');
  perform pg_advisory_xact_lock(hashtextextended(concat('publication:', auth.uid(), p_id), 0));
  perform from public.watch_events
  where id in (
    select unnest(content_ids) from private.publications where owner_id = auth.uid() and id = p_id)
  order by id for no key update;
end $$;

-- Content that was deleted, removed or cancelled, or has expired, can be published again.
create function private.is_still_published(p_content_ids uuid[]) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
      select from public.watch_events
      where id = any (p_content_ids) and status not in ('deleted', 'removed', 'cancelled'))
    or exists (
      select from public.pulse_clips
      where id = any (p_content_ids) and status <> 'removed' and (content_kind = 'clip' or expires_at > now()))
    or exists (select from public.pulse_posts where id = any (p_content_ids) and status <> 'removed')
    or exists (select from public.promoter_updates where id = any (p_content_ids));
end $$;
revoke execute on function private.is_still_published from anon, authenticated;

-- Returns the ids of the published rows if this attempt was already made and only its response got lost, or if the draft
-- has already published the same content. Otherwise returns null. The caller then publishes the content, and calls
-- `keep_publication`.
create function private.begin_publication(
  p_id uuid, p_attempt bigint, p_content jsonb default null, p_asset_id uuid default null
) returns uuid[]
language plpgsql security definer set search_path = '' as $$
declare
  -- After a restart, the same file is uploaded again with another id. So this compares the files by their checksums.
  v_file text := (
    select object.metadata ->> 'eTag'
    from public.creator_media_assets asset
    join storage.objects object on object.bucket_id = asset.quarantine_bucket and object.name = asset.quarantine_path
    where asset.id = p_asset_id and asset.owner_id = auth.uid());
  v_hash text := md5((p_content || jsonb_build_array(coalesce(v_file, p_asset_id::text)))::text);
  v_known private.publications;
begin
  perform private.lock_publication(p_id);
  select * into v_known from private.publications where owner_id = auth.uid() and id = p_id and attempt = p_attempt;
  if v_known.state in ('published', 'edited') then
    return v_known.content_ids;
  elsif exists (select from private.publications where owner_id = auth.uid() and id = p_id and attempt >= p_attempt) then
    raise exception 'publication_replaced' using errcode = '22023';
  end if;

  select * into v_known from private.publications
  where owner_id = auth.uid() and id = p_id and state in ('published', 'edited') and content_hash = v_hash
    and private.is_still_published(content_ids)
  order by attempt desc limit 1;
  -- The draft may differ from the event in its other fields, so the member must not think that they were published.
  if exists (select from public.watch_events where id = any (v_known.content_ids) and status <> 'draft') then
    raise exception 'event_already_published' using errcode = '22023', detail = v_known.content_ids[1];
  end if;
  insert into private.publications (owner_id, id, attempt, state, content_hash, content_ids)
  values (
    auth.uid(), p_id, p_attempt, case when v_known.id is null then 'begun' else 'published' end, v_hash,
    v_known.content_ids);
  return v_known.content_ids;
end $$;

-- Separates the draft from the events that it has published, so that it becomes a new event.
create function private.leave_published_events(p_id uuid) returns void
language sql security definer set search_path = '' as $$
  update public.watch_events set source_payload = source_payload - 'client_publish_id'
  where created_by = auth.uid() and source_payload ->> 'client_publish_id' = p_id::text
    and (status = 'deleted' or id in (select private.list_published_content(p_id)));
$$;

create function private.keep_publication(p_id uuid, p_content_ids uuid[]) returns void
language sql security definer set search_path = '' as $$
  update private.publications set state = 'published', content_ids = p_content_ids
  where owner_id = auth.uid() and id = p_id and state = 'begun';
$$;

-- Runs with the caller's rights, so that the row-level security policies apply.
create function public.publish_pulse_content(
  p_publication_id uuid, p_attempt bigint, p_clips jsonb default '[]', p_posts jsonb default '[]',
  p_asset_id uuid default null, p_scan_frame_paths text[] default '{}'
) returns uuid[]
language plpgsql set search_path = '' as $$
declare
  -- The app calculates when a story expires from the time of the attempt.
  v_ids uuid[] := private.begin_publication(
    p_publication_id, p_attempt,
    p_posts || to_jsonb(array(select clip - 'expires_at' from jsonb_array_elements(p_clips) as clip)), p_asset_id);
  v_clip public.pulse_clips;
  v_post public.pulse_posts;
  v_id uuid;
begin
  if v_ids is not null then
    return v_ids;
  end if;

  for v_clip in select * from jsonb_populate_recordset(null::public.pulse_clips, p_clips) loop
    insert into public.pulse_clips (
      creator_id, content_kind, event_id, place_id, match_id, team_id, country_code, city_key, live_session_id, media_url,
      creator_media_asset_id, caption, visibility, is_highlight, highlight_reason, metadata, expires_at)
    values (
      auth.uid(), v_clip.content_kind, v_clip.event_id, v_clip.place_id, v_clip.match_id, v_clip.team_id,
      v_clip.country_code, v_clip.city_key, v_clip.live_session_id, 'asset:' || p_asset_id, p_asset_id, v_clip.caption,
      v_clip.visibility, v_clip.is_highlight, v_clip.highlight_reason, v_clip.metadata, v_clip.expires_at)
    returning id into v_id;
    v_ids := v_ids || v_id;
  end loop;
  for v_post in select * from jsonb_populate_recordset(null::public.pulse_posts, p_posts) loop
    insert into public.pulse_posts (
      creator_id, content_text, media_urls, creator_media_asset_id, event_id, place_id, match_id, team_id, country_code,
      city_key, visibility, metadata)
    values (
      auth.uid(), v_post.content_text, coalesce(v_post.media_urls, '{}'), p_asset_id, v_post.event_id, v_post.place_id,
      v_post.match_id, v_post.team_id, v_post.country_code, v_post.city_key, v_post.visibility, v_post.metadata)
    returning id into v_id;
    v_ids := v_ids || v_id;
  end loop;

  if p_asset_id is not null then
    perform public.confirm_creator_media_upload(p_asset_id, 0, p_scan_frame_paths);
  end if;
  perform private.keep_publication(p_publication_id, v_ids);
  return v_ids;
end $$;

-- Runs with the caller's rights, so that the row-level security policies apply.
create function public.start_pulse_live_session(p_publication_id uuid, p_attempt bigint, p_session jsonb)
returns public.pulse_live_sessions
language plpgsql set search_path = '' as $$
declare
  v_session public.pulse_live_sessions := jsonb_populate_record(null::public.pulse_live_sessions, p_session);
  v_started uuid[] := private.begin_publication(p_publication_id, p_attempt);
begin
  if v_started is null then
    insert into public.pulse_live_sessions (
      created_by, title, caption, city_key, event_id, place_id, match_id, team_id, country_code, visibility,
      last_heartbeat_at)
    values (
      auth.uid(), v_session.title, v_session.caption, v_session.city_key, v_session.event_id, v_session.place_id,
      v_session.match_id, v_session.team_id, v_session.country_code, v_session.visibility, now())
    returning * into v_session;
    perform private.keep_publication(p_publication_id, array[v_session.id]);
  else
    select * into v_session from public.pulse_live_sessions where id = v_started[1];
  end if;
  return v_session;
end $$;

-- A device asks this after it lost the connection during an attempt. Without `p_attempt`, this checks the draft's latest
-- attempt. The device may have got back an old copy of the draft.
create function public.is_published(p_publication_id uuid, p_attempt bigint default null) returns boolean
language sql stable security definer set search_path = '' as $$
  select coalesce((
    select state in ('published', 'edited') from private.publications
    where owner_id = auth.uid() and id = p_publication_id and attempt = coalesce(p_attempt, attempt)
    order by attempt desc limit 1), false);
$$;

-- If the request of a withdrawn attempt arrives only after this, `begin_publication` refuses it.
create function public.withdraw_publication(p_publication_id uuid, p_attempt bigint) returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_content_ids uuid[];
begin
  perform private.lock_publication(p_publication_id);
  insert into private.publications as publication (owner_id, id, attempt, state)
  values (auth.uid(), p_publication_id, p_attempt, 'withdrawn')
  on conflict (owner_id, id, attempt) do update set state = 'withdrawn' where publication.state <> 'edited'
  returning content_ids into v_content_ids;

  -- Another attempt may have published the same content.
  v_content_ids := array(
    select unnest(v_content_ids) except select private.list_published_content(p_publication_id));
  perform private.delete_attempted_content(v_content_ids);
  perform private.delete_attempted_event(p_publication_id, v_content_ids);
end $$;

-- Devices hardly ever repeat an attempt after 30 days. But an old copy of a published draft may come back at any time.
select cron.schedule('forget-publications', '41 * * * *', $$
  delete from private.publications where state = 'withdrawn' and created_at < now() - interval '30 days'
$$);
