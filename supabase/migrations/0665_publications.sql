-- Publishing in numbered attempts. A draft is published only once, and in its latest form, even if responses get lost
-- or attempts arrive in the wrong order.
-- - An attempt stores its content and confirms its file in one transaction.
-- - A draft keeps its id, and each attempt has a higher number.
-- - Withdrawing an attempt removes its content. An event stays if it already has saves, comments, invites or RSVPs. The
--   next attempt then updates it.
-- - The app withdraws each attempt that failed or got no answer before it makes the next one. So an attempt that wasn't
--   withdrawn was published, and a later attempt must not replace it. This happens if a device gets back an old copy of
--   its storage, for example after a crash, and the member writes something else into the old draft.

create table private.publications (
  owner_id uuid not null references auth.users (id) on delete cascade,
  id uuid not null,
  -- The highest number that was sent or withdrawn.
  attempt bigint not null,
  -- The attempt that was published. Null if there is none, or if it was withdrawn. 0 if its row was already forgotten.
  published_attempt bigint,
  -- The rows that the published attempt created. Null if its event was edited later.
  content_ids uuid[],
  -- The time of the latest attempt.
  updated_at timestamptz not null default now(),
  primary key (owner_id, id)
);
create index publications_updated_idx on private.publications (updated_at);
alter table private.publications enable row level security;

-- Withdrawing an attempt ----------------------------------------------------------------------

-- Deletes the event that a withdrawn attempt created, so that the same draft can be published again. An event that the
-- attempt only updated stays.
create function private.delete_attempted_event(p_publication private.publications) returns void
language sql security definer set search_path = '' as $$
  update public.watch_events event set
    status = 'deleted', visibility = 'private', hidden_reason = 'owner_deleted',
    source_payload = source_payload - 'client_publish_id'
  where id = any (p_publication.content_ids) and created_by = p_publication.owner_id
    and source_payload ->> 'client_publish_id' = p_publication.id::text
    and created_at = p_publication.updated_at
    and save_count = 0
    and not exists (select from public.content_comments where content_id = event.id)
    and not exists (select from public.event_rsvps where event_id = event.id)
    and not exists (select from public.event_invites where event_id = event.id);
$$;
revoke execute on function private.delete_attempted_event from anon, authenticated;

-- After an edit of an event, its publication can't be withdrawn any more. A device that was offline may try to withdraw
-- it long afterwards, when the creator has already edited the event on another device. A later attempt records the
-- event again.
create function private.settle_event_publication() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update private.publications set content_ids = null
  where owner_id = old.created_by and id::text = old.source_payload ->> 'client_publish_id';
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

-- To avoid a deadlock, this function locks the draft's event first, because an edit of the event also locks the event
-- before the publication.
create function private.lock_publication(p_id uuid) returns private.publications
language plpgsql security definer set search_path = '' as $$
declare
  v_publication private.publications;
begin
  if auth.uid() is null then
    raise exception 'not_authenticated' using errcode = '42501';
  end if;
  perform private.enforce_rate_limit('publication', 600, interval '1 hour');
  perform from public.watch_events
  where created_by = auth.uid() and source_payload ->> 'client_publish_id' = p_id::text for no key update;
  insert into private.publications (owner_id, id, attempt, published_attempt)
  values (auth.uid(), p_id, 0, case when found then 0 end) on conflict do nothing;
  select * into v_publication from private.publications where owner_id = auth.uid() and id = p_id for update;
  return v_publication;
end $$;

-- If the same attempt was already made and only its response got lost, returns the ids of the rows that it created.
create function private.begin_publication(p_id uuid, p_attempt bigint) returns uuid[]
language plpgsql security definer set search_path = '' as $$
declare
  v_last private.publications := private.lock_publication(p_id);
begin
  if p_attempt = v_last.published_attempt and v_last.content_ids is not null then
    return v_last.content_ids;
  elsif p_attempt <= v_last.attempt then
    raise exception 'publication_replaced' using errcode = '22023';
  end if;

  update private.publications set attempt = p_attempt, updated_at = now()
  where owner_id = v_last.owner_id and id = p_id;
  return null;
end $$;

-- Separates the draft from its published event if the draft now has another title or start, or if the event was deleted.
-- The draft then becomes a new event. Otherwise, the member is publishing the same event again, for example because the
-- app crashed before it could say that the event was published.
create function private.keep_published_event(p_id uuid, p_event jsonb) returns void
language sql security definer set search_path = '' as $$
  update public.watch_events event set source_payload = event.source_payload - 'client_publish_id'
  from private.publications publication
  where publication.owner_id = auth.uid() and publication.id = p_id and publication.published_attempt is not null
    and event.created_by = auth.uid() and event.source_payload ->> 'client_publish_id' = p_id::text
    and (event.status = 'deleted' or (event.title, event.starts_at) is distinct from
      (p_event ->> 'title', (p_event ->> 'starts_at')::timestamptz));
$$;

create function private.keep_publication(p_id uuid, p_content_ids uuid[]) returns void
language sql security definer set search_path = '' as $$
  update private.publications set published_attempt = attempt, content_ids = p_content_ids
  where owner_id = auth.uid() and id = p_id;
$$;

-- Runs with the caller's rights, so that the row-level security policies apply.
create function public.publish_pulse_content(
  p_publication_id uuid, p_attempt bigint, p_clips jsonb default '[]', p_posts jsonb default '[]',
  p_asset_id uuid default null, p_scan_frame_paths text[] default '{}'
) returns uuid[]
language plpgsql set search_path = '' as $$
declare
  v_ids uuid[] := private.begin_publication(p_publication_id, p_attempt);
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

-- A device asks this after it lost the connection during an attempt.
create function public.is_published(p_publication_id uuid, p_attempt bigint) returns boolean
language sql stable security definer set search_path = '' as $$
  select coalesce(
    (select published_attempt is not distinct from p_attempt from private.publications
      where owner_id = auth.uid() and id = p_publication_id),
    exists (
      select from public.watch_events
      where created_by = auth.uid() and source_payload ->> 'client_publish_id' = p_publication_id::text));
$$;

-- If the request of a withdrawn attempt arrives only after this, `begin_publication` refuses it.
create function public.withdraw_publication(p_publication_id uuid, p_attempt bigint) returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_last private.publications := private.lock_publication(p_publication_id);
begin
  if v_last.published_attempt = p_attempt then
    perform private.delete_attempted_content(v_last.content_ids);
    perform private.delete_attempted_event(v_last);
    update private.publications set published_attempt = null, content_ids = null
    where owner_id = v_last.owner_id and id = p_publication_id;
  end if;
  update private.publications set attempt = greatest(attempt, p_attempt)
  where owner_id = v_last.owner_id and id = p_publication_id;
end $$;

-- Devices hardly ever repeat or withdraw an attempt after 30 days.
select cron.schedule('forget-publications', '41 * * * *', $$
  delete from private.publications where updated_at < now() - interval '30 days'
$$);
