-- Publishing events: the limits of the form, changes that need a review, hosts and their notes, and copies.

-- The form ------------------------------------------------------------------------------------

create function private.find_form_faults(p_event public.watch_events) returns text[]
language sql immutable set search_path = '' as $$
  select coalesce(array_agg(name), '{}')
  from (select p_event.source_payload) as sent (payload), lateral (values
    ('title', char_length(btrim(p_event.title)) between 3 and 80),
    ('description', greatest(char_length(p_event.description), char_length(payload ->> 'description')) <= 500),
    ('ends_at', p_event.ends_at >= p_event.starts_at + interval '30 minutes'),
    ('vibe_tags', cardinality(p_event.vibe_tags) <= 12 and '' <> all (p_event.vibe_tags)
      and char_length(array_to_string(p_event.vibe_tags, '')) <= 1000),
    ('audience_tags', p_event.audience_tags <@ array['private', 'unlisted'] and cardinality(p_event.audience_tags) <= 2),
    ('timezone', char_length(p_event.timezone) <= 100),
    ('fallback_image_key', char_length(p_event.fallback_image_key) <= 200),
    ('hidden_reason', char_length(p_event.hidden_reason) <= 500),
    -- Only the server may call an event a fan zone, because fan zones are official.
    ('event_category', p_event.event_category ~ '^[a-z_]{1,40}$'
      and p_event.event_category not in ('fan_zone', 'official_fan_zone')),
    ('image_url', p_event.image_url ~* '^(https?://|asset:)' and char_length(p_event.image_url) <= 2000),
    ('eventLink', payload ->> 'eventLink' ~* '^(https?://\S+)?$'),
    ('playlist', payload ->> 'playlist' ~* '^(https?://\S+)?$'),
    ('eventCapacity', payload ->> 'eventCapacity' ~ '^(0*[1-9]\d{0,4}|0*100000)?$'),
    ('rsvpDeadline', payload ->> 'rsvpDeadline' ~ '^(\d{4}-\d\d-\d\d([ T]([01]\d|2[0-3]):[0-5]\d)?)?$'),
    ('mediaType', payload ->> 'mediaType' in ('image', 'video', 'flyer', 'gif')),
    ('hostNotes', char_length(payload ->> 'hostNotes') <= 1000),
    ('location', char_length(payload ->> 'location') <= 4000)
  ) as field (name, is_fit)
  where not is_fit;
$$;

-- Refuses an event that breaks the limits of the app's form. Values that already broke a limit may stay, so that the
-- rest of the event can still be edited.
create function private.check_event_form(p_old public.watch_events, p_new public.watch_events) returns void
language plpgsql set search_path = '' as $$
declare
  v_faults text[] := private.find_form_faults(p_new);
begin
  if not v_faults <@ private.find_form_faults(p_old) then
    raise exception 'event_form_invalid: %', v_faults using errcode = '22023';
  end if;
end $$;

-- Changes -------------------------------------------------------------------------------------

-- The app stores an ordinary event as "local_event", and its real category in the payload.
create function private.chosen_category(p_event public.watch_events) returns text
language sql immutable set search_path = '' as $$
  select case
    when p_event.event_category = 'local_event' and p_event.source_payload ->> 'category' in (
      'sports', 'music', 'nightlife', 'food', 'community', 'watch_party', 'fan_meetup', 'general_event')
    then p_event.source_payload ->> 'category'
    else p_event.event_category end;
$$;

-- The parts of an event whose changes need a review.
create function private.reviewed_content(p_event public.watch_events) returns jsonb
language sql stable set search_path = '' as $$
  select jsonb_build_array(
    p_event.title, coalesce(p_event.description, ''), p_event.image_url, p_event.creator_media_asset_id,
    p_event.vibe_tags, p_event.watch_place_id, p_event.venue_name, p_event.city_name, p_event.city_key,
    private.chosen_category(p_event), p_event.is_world_cup_event, p_event.match_id,
    jsonb_strip_nulls(p_event.source_payload) - array[
      'hostNotes', 'eventCapacity', 'rsvpDeadline', 'category', 'titleStyleId', 'presentation', 'mediaType',
      'coverTemplateVersion', 'creatorTrustLevel', 'client_publish_id']);
$$;

-- If this write changes the event's place, clears the old address and position.
-- If the payload has no `location`, the place changes only if the venue does. If `location` is null, the place is
-- removed. For a hidden place, the host's app sends back the values that it read. This doesn't count as a change.
create function private.change_event_place(p_old public.watch_events, p_new public.watch_events)
returns public.watch_events
language plpgsql set search_path = '' as $$
declare
  v_exact public.event_exact_locations;
  v_sent jsonb := p_new.source_payload -> 'location';
  v_known jsonb := p_old.source_payload -> 'location';
  v_is_same boolean;
begin
  if p_old.is_location_hidden then
    select * into v_exact from public.event_exact_locations where event_id = p_old.id;
    v_known := v_exact.picked_location;
  end if;

  v_is_same := p_new.watch_place_id is not distinct from p_old.watch_place_id and case
    when jsonb_typeof(v_sent) = 'object' then v_sent is not distinct from v_known
    when v_sent is not null and jsonb_typeof(v_known) = 'object' then false
    else p_new.venue_name is not distinct from p_old.venue_name or p_new.venue_name = v_exact.venue_name
  end;
  if v_is_same then
    if p_old.is_location_hidden then
      p_new.venue_name := p_old.venue_name;
      p_new.source_payload := p_new.source_payload - 'location';
    end if;
    return p_new;
  end if;

  delete from public.event_exact_locations where event_id = p_old.id;
  p_new.venue_address := null;
  p_new.neighborhood := null;
  p_new.neighborhood_key := null;
  p_new.borough_key := null;
  p_new.lat := null;
  p_new.lng := null;
  return p_new;
end $$;

-- Members can show only files that they have uploaded. A file on another server could change after its review, and its
-- owner would learn who looks at it. Returns the id of the upload, or null for any other address.
create function private.find_upload(p_owner_id uuid, p_url text) returns uuid
language plpgsql stable security definer set search_path = '' as $$
begin
  return (
    select id from public.creator_media_assets
    where owner_id = p_owner_id and p_url in (display_url, poster_url, 'asset:' || id) limit 1);
end $$;

-- If the address ends like that of one of the app's own pictures, such as a poster, returns the picture's address in this
-- project. Otherwise returns null.
create function private.find_catalog_picture(p_url text) returns text
language sql stable security definer set search_path = '' as $$
  select decrypted_secret || found[1]
  from vault.decrypted_secrets,
    regexp_match(p_url, '/storage/v1/object/public/event-images/fallback-catalog/bundled/[a-z0-9/-]+\.jpg$') as found
  where name = 'project_url' and found is not null;
$$;
revoke execute on function private.find_catalog_picture from anon, authenticated;

-- Refuses a new cover that is neither the creator's upload nor one of the app's posters. A copy of an event may keep the
-- cover of the original.
create function private.check_event_cover(p_old public.watch_events, p_new public.watch_events) returns void
language plpgsql stable set search_path = '' as $$
begin
  if p_new.image_url <> '' and p_new.image_url is distinct from p_old.image_url
    and private.find_upload(p_new.created_by, p_new.image_url) is null
    and private.find_catalog_picture(p_new.image_url) is null
    and not exists (select from public.watch_events where created_by = p_new.created_by and image_url = p_new.image_url)
  then
    raise exception 'creator_media_not_usable' using errcode = '42501';
  end if;
end $$;

-- Returns the event's payload without the URLs of unreviewed pictures and videos. Staff review only the picture in
-- `image_url` and the creator's uploads.
create function private.without_unseen_media(p_old public.watch_events, p_new public.watch_events) returns jsonb
language plpgsql stable set search_path = '' as $$
begin
  return p_new.source_payload - array(
    select key from jsonb_each_text(p_new.source_payload)
    where key in ('mediaUrl', 'media_url', 'coverPosterUrl') and value not in ('', coalesce(p_new.image_url, ''))
      and value is distinct from p_old.source_payload ->> key
      and private.find_upload(p_new.created_by, value) is null);
end $$;

-- A copied event shows the same cover as the original. Returns the id of the cover's upload, so that both events are
-- linked to it. Deleting one of the events then doesn't delete the file.
create function private.find_shown_cover(p_event public.watch_events) returns uuid
language sql stable set search_path = '' as $$
  select creator_media_asset_id from public.watch_events
  where created_by = p_event.created_by and image_url = p_event.image_url and creator_media_asset_id is not null
  limit 1;
$$;

-- Hosts' notes --------------------------------------------------------------------------------

-- Notes that only the hosts read. The app sends them as `hostNotes` in the source payload, which everyone can read, so
-- a trigger moves them here.
create table public.event_host_notes (
  -- The foreign key is deferred, because a trigger inserts this row before the event's own row.
  event_id uuid primary key references public.watch_events (id) on delete cascade deferrable initially deferred,
  notes text not null
);
alter table public.event_host_notes enable row level security;
revoke all on public.event_host_notes from anon, authenticated;
grant select on public.event_host_notes to authenticated;
create policy "Only hosts read an event's notes" on public.event_host_notes for select to authenticated
  using (private.hosts_event(event_id));

create function private.sort_event_payload() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_notes jsonb := new.source_payload -> 'hostNotes';
begin
  new.source_payload := new.source_payload - 'hostNotes';
  new.event_category := private.chosen_category(new);

  -- An upsert of an existing event also fires the insert trigger, before Postgres checks whether the caller may edit
  -- the event. So don't store the notes in that case.
  if v_notes is not null and (tg_op = 'UPDATE' or not exists (select from public.watch_events where id = new.id)) then
    delete from public.event_host_notes where event_id = new.id;
    insert into public.event_host_notes (event_id, notes)
    select new.id, notes from btrim(v_notes #>> '{}') as notes where notes <> '';
  end if;
  return new;
end $$;

create trigger step_2_sort_payload before insert or update of source_payload, event_category on public.watch_events
  for each row execute function private.sort_event_payload();

-- Co-hosts ------------------------------------------------------------------------------------

-- Co-hosts who stepped down. The creator can't name them as hosts again.
create table private.departed_hosts (
  event_id uuid not null references public.watch_events (id) on delete cascade,
  user_id uuid not null references auth.users (id) on delete cascade,
  primary key (event_id, user_id)
);
create index departed_hosts_user_idx on private.departed_hosts (user_id);
alter table private.departed_hosts enable row level security;

create function private.has_departed(p_event_id uuid, p_user_id text) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return pg_input_is_valid(p_user_id, 'uuid') and (
    exists (select from private.departed_hosts where event_id = p_event_id and user_id = p_user_id::uuid)
    or private.is_blocked((select created_by from public.watch_events where id = p_event_id), p_user_id::uuid));
end $$;

create policy "Members who stepped down or are blocked can't be added again" on public.event_hosts
  as restrictive for insert to authenticated
  with check (not private.has_departed(event_id, user_id::text));

create function private.without_departed_hosts(p_event_id uuid, p_payload jsonb) returns jsonb
language sql stable set search_path = '' as $$
  select case when bool_or(has_left) then p_payload || jsonb_build_object(
      'coHostPeople', coalesce(jsonb_agg(person) filter (where not has_left), '[]'),
      'coHosts', coalesce(jsonb_agg(person -> 'displayName') filter (where not has_left), '[]'))
    else p_payload end
  from jsonb_array_elements(
    case when jsonb_typeof(p_payload -> 'coHostPeople') = 'array' then p_payload -> 'coHostPeople' else '[]' end
  ) as person, private.has_departed(p_event_id, lower(btrim(person ->> 'userId'))) as has_left;
$$;

-- Call this through work_on_event, because another transaction may have locked the event when a co-host leaves.
create function private.drop_departed_hosts(p_event_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' set lock_timeout = '500ms' as $$
begin
  update public.watch_events set source_payload = private.without_departed_hosts(id, source_payload)
  where id = p_event_id;
  return null;
end $$;
revoke execute on function private.drop_departed_hosts from anon, authenticated;

create function private.remember_departed_host() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.departed_hosts (event_id, user_id)
  select id, old.user_id from public.watch_events where id = old.event_id
  on conflict do nothing;
  perform private.work_on_event('drop_departed_hosts', old.event_id);
  return null;
end $$;

create trigger remember_departed after delete on public.event_hosts
  for each row when (old.role = 'host' and old.user_id = auth.uid() and private.is_client_write())
  execute function private.remember_departed_host();

-- Co-hosts can read the address of the creator's home. So a block between a co-host and the creator ends the hosting.
create function private.end_hosting_on_block() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_event_id uuid;
begin
  for v_event_id in
    delete from public.event_hosts h using public.watch_events e
    where e.id = h.event_id and h.user_id <> e.created_by
      and h.user_id in (new.blocker_id, new.blocked_id) and e.created_by in (new.blocker_id, new.blocked_id)
    returning e.id
  loop
    perform private.work_on_event('drop_departed_hosts', v_event_id);
  end loop;
  return null;
end $$;

create trigger end_hosting after insert or update on public.user_blocks
  for each row execute function private.end_hosting_on_block();

-- Makes these members the event's co-hosts, and removes all other co-hosts. Skips members who have closed their
-- account. Also skips those who stepped down or are blocked, because a row-level security policy refuses them.
create function private.list_event_hosts(p_event_id uuid, p_host_ids uuid[]) returns void
language plpgsql set search_path = '' as $$
declare
  v_host_id uuid;
begin
  -- This only keeps the loop short: limit_hosts allows an event ten hosts.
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
      -- These hosts don't get the right to edit the event, so can_edit_details stays false.
      insert into public.event_hosts (event_id, user_id, role, can_manage_guests, can_send_blasts)
      values (p_event_id, v_host_id, 'host', true, true);
    exception when insufficient_privilege or foreign_key_violation or unique_violation then
      null;
    end;
  end loop;
end $$;

-- Reviews -------------------------------------------------------------------------------------

create function private.require_own_event(p_event_id uuid) returns void
language plpgsql stable set search_path = '' as $$
begin
  if not private.created_event(p_event_id) then
    raise exception 'not_event_creator' using errcode = '42501';
  end if;
end $$;

-- Notes from an event's creator to the staff who review it.
create table private.event_review_notes (
  event_id uuid not null references public.watch_events (id) on delete cascade,
  kind text not null check (kind in ('publication', 'verification')),
  note text check (char_length(note) <= 200),
  evidence_url text check (char_length(evidence_url) <= 2000),
  created_at timestamptz not null default now(),
  primary key (event_id, kind)
);
alter table private.event_review_notes enable row level security;
grant select on private.event_review_notes to service_role;

create function private.note_event_review(p_event_id uuid, p_kind text, p_note text, p_evidence_url text) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.require_own_event(p_event_id);
  insert into private.event_review_notes (event_id, kind, note, evidence_url)
  values (p_event_id, p_kind, left(p_note, 200), left(p_evidence_url, 2000))
  on conflict (event_id, kind) do update set
    note = excluded.note, evidence_url = excluded.evidence_url, created_at = now();
end $$;
revoke execute on function private.note_event_review from anon, authenticated;

create function public.enqueue_watch_event_review_system(p_watch_event_id uuid, p_reason text default null) returns void
language sql security definer set search_path = '' as $$
  select private.note_event_review(p_watch_event_id, 'publication', p_reason, null);
$$;

create function public.enqueue_event_verification_review_system(
  p_watch_event_id uuid, p_requested_type text default 'verified_host', p_evidence_url text default null
) returns void
language sql security definer set search_path = '' as $$
  select private.note_event_review(p_watch_event_id, 'verification', p_requested_type, p_evidence_url);
$$;

-- Publishing ----------------------------------------------------------------------------------

create function private.change_event(p_event public.watch_events, p_changes jsonb) returns public.watch_events
language plpgsql stable set search_path = '' as $$
declare
  v_changes jsonb := p_changes;
  v_payload jsonb := coalesce(p_changes -> 'source_payload', '{}') - 'client_publish_id';
  v_new public.watch_events;
begin
  -- With an upload, ignore the picture that the app sent: the event keeps its picture until the upload has been
  -- processed.
  -- If the picture is unchanged, keep its upload too. The upload may be a video, of which the app knows only the
  -- poster.
  if v_changes ->> 'creator_media_asset_id' is not null then
    v_changes := v_changes - '{image_url, image_is_fallback, fallback_image_key}'::text[];
    v_payload := v_payload - '{mediaUrl, coverPosterUrl}'::text[];
  elsif v_changes ->> 'image_url' = p_event.image_url then
    v_changes := v_changes - 'creator_media_asset_id';
    v_payload := v_payload - '{mediaUrl, coverPosterUrl}'::text[];
  end if;

  v_new := jsonb_populate_record(p_event, v_changes - 'source_payload');
  -- Keep null for the place and the notes. The triggers that store notes and hidden places read null as "delete it",
  -- and a missing key as "no change".
  v_new.source_payload := (p_event.source_payload || v_payload) - array(
    select key from jsonb_each(v_payload) where value = 'null' and key not in ('location', 'hostNotes'));
  -- Only the creator changes the status, and publishing doesn't reopen a cancelled or full event.
  if p_event.created_by is distinct from auth.uid()
    or (v_new.status <> 'draft' and p_event.status not in ('draft', 'published', 'pending_review', 'scheduled', 'live'))
  then
    v_new.status := p_event.status;
  end if;
  return v_new;
end $$;

-- Runs as its caller, so that the triggers and row-level security policies for members' writes apply.
-- Each attempt to publish a draft has a higher `p_attempt`. A later attempt updates the event of an earlier one that was
-- withdrawn, so that the event keeps its guests. Without `p_attempt`, as in duplicate_my_event, publishing twice with the
-- same client_publish_id returns the same event.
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
    -- A draft with the same title and start is still the same event. But don't lose other changes of an event that is
    -- only saved as a draft.
    v_sent := private.begin_publication(v_publish_id::uuid, p_attempt, case
      when p_event_id is not null then null
      when p_event ->> 'status' = 'draft' then p_event - 'creator_media_asset_id'
      else jsonb_build_array(p_event -> 'title', p_event -> 'starts_at')
    end);
    if v_sent is not null then
      return v_sent[1];
    end if;
  end if;

  if p_event_id is not null then
    select * into v_old from public.watch_events where id = p_event_id for no key update;
    if not found then
      raise exception 'event_not_editable' using errcode = '42501';
    end if;
  elsif p_attempt is not null then
    perform private.leave_published_events(v_publish_id::uuid);
    select * into v_old from public.watch_events
    where created_by = (select auth.uid()) and source_payload ->> 'client_publish_id' = v_publish_id for no key update;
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

-- The RSVP deadline isn't copied, because it belongs to the old date.
create function public.duplicate_my_event(p_event_id uuid, p_client_publish_id text) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_copy jsonb;
  v_copy_id uuid;
begin
  select to_jsonb(e) || jsonb_build_object(
    'status', 'draft',
    'rsvp_closes_at', null,
    'venue_name', coalesce(exact.venue_name, e.venue_name),
    'source_payload', (e.source_payload - '{client_publish_id, rsvpDeadline}'::text[]) || jsonb_strip_nulls(jsonb_build_object(
      'location', exact.picked_location, 'hostNotes', host.notes, 'client_publish_id', p_client_publish_id)))
  into v_copy
  from public.watch_events e
  left join public.event_exact_locations exact on exact.event_id = e.id
  left join public.event_host_notes host on host.event_id = e.id
  where e.id = p_event_id and e.created_by = (select auth.uid());

  if v_copy is null then
    raise exception 'event_not_found' using errcode = 'P0002';
  end if;
  v_copy_id := public.publish_my_event(v_copy);
  perform private.copy_series(p_event_id, v_copy_id);
  return v_copy_id;
end $$;
