-- Events follow the rule of clips and posts: attempts to publish are numbered, and the latest counts, whatever answer got
-- lost. A later attempt is written onto the event that is there, so that its guests stay.

-- Lays changes over an event. Of the payload, a member that is null goes.
create function private.change_event(p_event public.watch_events, p_changes jsonb) returns public.watch_events
language plpgsql stable set search_path = '' as $$
declare
  v_changes jsonb := p_changes;
  v_payload jsonb := coalesce(p_changes -> 'source_payload', '{}') - 'client_publish_id';
  v_new public.watch_events;
begin
  -- Until an upload has been processed, the event keeps its picture, which may be this very upload. Of a video, the app
  -- holds only the still picture.
  if v_changes ->> 'creator_media_asset_id' is not null then
    v_changes := v_changes - '{image_url, image_is_fallback, fallback_image_key}'::text[];
    v_payload := v_payload - '{mediaUrl, coverPosterUrl}'::text[];
  elsif v_changes ->> 'image_url' = p_event.image_url then
    v_changes := v_changes - 'creator_media_asset_id';
    v_payload := v_payload - '{mediaUrl, coverPosterUrl}'::text[];
  end if;

  v_new := jsonb_populate_record(p_event, v_changes - 'source_payload');
  -- A place and notes are kept elsewhere, where their absence means "as before".
  v_new.source_payload := (p_event.source_payload || v_payload) - array(
    select key from jsonb_each(v_payload) where value = 'null' and key not in ('location', 'hostNotes'));
  -- Publishing opens an event that waits, and leaves a cancelled or full one what it is.
  if p_event.created_by is distinct from auth.uid()
    or (v_new.status <> 'draft' and p_event.status not in ('draft', 'published', 'pending_review', 'scheduled', 'live'))
  then
    v_new.status := p_event.status;
  end if;
  return v_new;
end $$;

-- The co-hosts whom the creator lists. Who stepped down is refused and stays away, and who closed their account is gone.
create function private.list_event_hosts(p_event_id uuid, p_host_ids uuid[]) returns void
language plpgsql set search_path = '' as $$
declare
  v_host_id uuid;
begin
  -- An event has ten at most.
  if cardinality(p_host_ids) > 20 then
    raise exception 'too_many_hosts' using errcode = '22023';
  end if;
  delete from public.event_hosts where event_id = p_event_id and role = 'host' and user_id <> all (p_host_ids);
  for v_host_id in
    select id from unnest(p_host_ids) with ordinality as listed (id, place)
    where id <> auth.uid()
      and not exists (select from public.event_hosts where event_id = p_event_id and user_id = listed.id)
    order by place
  loop
    begin
      -- Editing stays with the creator.
      insert into public.event_hosts (event_id, user_id, role, can_manage_guests, can_send_blasts)
      values (p_event_id, v_host_id, 'host', true, true);
    exception when insufficient_privilege or foreign_key_violation or unique_violation then
      null;
    end;
  end loop;
end $$;

-- Stores a new event, or with `p_event_id` what was changed on one, together with its hosts and its uploaded cover. Runs as
-- its caller, so that the checks of a member's write apply. Without the number of an attempt, as earlier releases of the app
-- call it, publishing twice under one id answers the same event.
drop function public.publish_my_event;
create function public.publish_my_event(
  p_event jsonb, p_enqueue_review boolean default false, p_review_reason text default null,
  p_attempt bigint default null, p_event_id uuid default null, p_host_ids uuid[] default null,
  p_scan_frame_paths text[] default '{}'
) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_publish_id text := p_event #>> '{source_payload, client_publish_id}';
  v_sent uuid[];
  v_old public.watch_events;
  v_event public.watch_events;
  v_id uuid;
begin
  if p_attempt is not null then
    v_sent := private.begin_publication(v_publish_id::uuid, p_attempt);
    if v_sent is not null then
      return v_sent[1];
    end if;
  end if;

  if p_event_id is not null then
    select * into v_old from public.watch_events where id = p_event_id for update;
    if not found then
      raise exception 'event_not_editable' using errcode = '42501';
    end if;
  elsif p_attempt is not null then
    select * into v_old from public.watch_events
    where created_by = (select auth.uid()) and source_payload ->> 'client_publish_id' = v_publish_id for update;
  end if;
  if v_old.status in ('deleted', 'removed') then
    raise exception 'event_closed' using errcode = '22023';
  end if;

  v_event := case when v_old.id is null then jsonb_populate_record(null::public.watch_events, p_event)
    else private.change_event(v_old, p_event) end;
  if v_event.status is distinct from 'draft' and coalesce(v_old.status, 'draft') = 'draft'
    and coalesce(v_event.ends_at, v_event.starts_at + interval '4 hours') < now()
  then
    raise exception 'event_already_over' using errcode = '22023';
  end if;

  if v_old.id is not null then
    update public.watch_events set
      title = v_event.title, description = v_event.description, status = v_event.status,
      visibility = v_event.visibility, audience_tags = v_event.audience_tags, vibe_tags = v_event.vibe_tags,
      starts_at = v_event.starts_at, ends_at = v_event.ends_at, timezone = v_event.timezone,
      watch_place_id = v_event.watch_place_id, venue_name = v_event.venue_name, city_name = v_event.city_name,
      city_key = v_event.city_key, match_id = v_event.match_id, event_category = v_event.event_category,
      is_world_cup_event = v_event.is_world_cup_event, is_general_event = v_event.is_general_event,
      image_url = v_event.image_url, image_is_fallback = v_event.image_is_fallback,
      fallback_image_key = v_event.fallback_image_key, creator_media_asset_id = v_event.creator_media_asset_id,
      source = v_event.source, source_payload = v_event.source_payload,
      listed_capacity = v_event.listed_capacity, rsvp_closes_at = v_event.rsvp_closes_at,
      plus_ones_allowed = v_event.plus_ones_allowed, guest_approval_required = v_event.guest_approval_required,
      hide_guest_list = v_event.hide_guest_list
    where id = v_old.id returning id into v_id;
  else
    begin
      insert into public.watch_events (
        created_by, title, description, status, visibility, audience_tags, vibe_tags, starts_at, ends_at, timezone,
        watch_place_id, venue_name, city_name, city_key, match_id, event_category, is_world_cup_event, is_general_event,
        image_url, image_is_fallback, fallback_image_key, creator_media_asset_id, source, source_payload,
        listed_capacity, rsvp_closes_at, plus_ones_allowed, guest_approval_required, hide_guest_list)
      values (
        (select auth.uid()), v_event.title, v_event.description, coalesce(v_event.status, 'published'),
        coalesce(v_event.visibility, 'public'), coalesce(v_event.audience_tags, '{}'), coalesce(v_event.vibe_tags, '{}'),
        v_event.starts_at, v_event.ends_at, v_event.timezone,
        v_event.watch_place_id, v_event.venue_name, v_event.city_name, v_event.city_key, v_event.match_id,
        v_event.event_category, coalesce(v_event.is_world_cup_event, false), coalesce(v_event.is_general_event, true),
        v_event.image_url, coalesce(v_event.image_is_fallback, false), v_event.fallback_image_key,
        v_event.creator_media_asset_id, v_event.source, jsonb_strip_nulls(coalesce(v_event.source_payload, '{}')),
        v_event.listed_capacity, v_event.rsvp_closes_at, coalesce(v_event.plus_ones_allowed, false),
        coalesce(v_event.guest_approval_required, false), coalesce(v_event.hide_guest_list, false))
      returning id into v_id;
    exception when unique_violation then
      select id into strict v_id from public.watch_events
      where created_by = (select auth.uid()) and source_payload ->> 'client_publish_id' = v_publish_id;
    end;
  end if;

  if p_enqueue_review and private.created_event(v_id) then
    perform public.enqueue_watch_event_review_system(v_id, p_review_reason);
  end if;
  if p_attempt is null then
    return v_id;
  end if;

  if v_event.status is distinct from 'draft' and private.created_event(v_id) then
    insert into public.event_hosts (event_id, user_id, role) values (v_id, (select auth.uid()), 'owner')
    on conflict do nothing;
    perform private.list_event_hosts(v_id, p_host_ids) where p_host_ids is not null;
  end if;
  if p_event ->> 'creator_media_asset_id' is not null then
    perform public.confirm_creator_media_upload(v_event.creator_media_asset_id, 0, p_scan_frame_paths);
  end if;
  perform private.keep_publication(v_publish_id::uuid, array[v_id]);
  return v_id;
end $$;

-- Deletes an event of whose publication its creator never heard, so that the same draft can be published anew. It stays
-- once others know of it, or its creator has gone on with it.
create function private.take_back_event(p_publication private.publications) returns void
language sql security definer set search_path = '' as $$
  update public.watch_events event set
    status = 'deleted', visibility = 'private', hidden_reason = 'owner_deleted',
    source_payload = source_payload - 'client_publish_id'
  where id = any (p_publication.content_ids) and created_by = p_publication.owner_id
    and source_payload ->> 'client_publish_id' = p_publication.id::text
    and save_count = 0 and comment_count = 0
    and not exists (select from public.event_rsvps where event_id = event.id)
    and not exists (select from public.event_invites where event_id = event.id);
$$;
revoke execute on function private.take_back_event from anon, authenticated;

create or replace function public.withdraw_publication(p_publication_id uuid, p_attempt bigint) returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_last private.publications := private.lock_publication(p_publication_id);
begin
  if v_last.attempt <= p_attempt then
    perform private.take_back_content(v_last.content_ids);
    perform private.take_back_event(v_last);
    update private.publications set attempt = p_attempt, content_ids = null, updated_at = now()
    where owner_id = v_last.owner_id and id = p_publication_id;
  end if;
end $$;

create or replace function public.is_published(p_publication_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from private.publications
    where owner_id = auth.uid() and id = p_publication_id and content_ids is not null)
  or exists (
    select from public.watch_events
    where created_by = auth.uid() and source_payload ->> 'client_publish_id' = p_publication_id::text);
$$;
