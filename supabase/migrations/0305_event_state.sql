-- Triggers that set an event's derived columns: its state, its place and its counts.

create function private.derive_event_state() returns trigger
language plpgsql set search_path = '' as $$
declare
  v_end timestamptz := case when new.ends_at > new.starts_at then new.ends_at else new.starts_at + interval '4 hours' end;
begin
  -- If the audience tags name a visibility, the app shows that one. But access depends on the `visibility` column. So
  -- the column must never be more open than the tags.
  if 'private' = any (new.audience_tags) then
    new.visibility := 'private';
  elsif 'unlisted' = any (new.audience_tags) and new.visibility = 'public' then
    new.visibility := 'event_only';
  end if;

  new.effective_ends_at := case
    when new.is_festival_hub or new.discovery_entity_kind = 'festival' then v_end
    else least(v_end, new.starts_at + interval '24 hours')
  end;
  if new.status in ('ended', 'completed', 'archived') then
    new.effective_ends_at := least(new.effective_ends_at, old.effective_ends_at, now());
  end if;
  if new.status = 'deleted' then
    new.deleted_at := coalesce(new.deleted_at, now());
  end if;
  if old.review_status <> 'approved' and new.review_status = 'approved' then
    new.status := case new.status when 'pending_review' then 'published' else new.status end;
    new.trust_badge := nullif(new.trust_badge, 'pending_review');
  end if;
  new.awaits_change_review := new.awaits_change_review and new.review_status = 'needs_review'
    and new.status not in ('hidden', 'deleted', 'removed');
  if old.is_released and old.starts_at <> new.starts_at then
    new.previous_starts_at := old.starts_at;
  end if;
  if tg_op = 'UPDATE' then
    new.updated_at := now();
  end if;
  return new;
end $$;

-- Copies the hidden address and position back into the row, except for values that this write replaces. place_event
-- then decides again whether to hide them.
create function private.restore_exact_location(p_old public.watch_events, p_new public.watch_events)
returns public.watch_events
language plpgsql set search_path = '' as $$
declare
  v_exact public.event_exact_locations;
begin
  delete from public.event_exact_locations where event_id = p_old.id returning * into v_exact;
  if not found or p_new.watch_place_id is distinct from p_old.watch_place_id then
    return p_new;
  end if;

  if p_new.venue_name is not distinct from p_old.venue_name then
    p_new.venue_name := v_exact.venue_name;
  end if;
  if (p_new.lat, p_new.lng) is not distinct from (p_old.lat, p_old.lng) then
    p_new.lat := v_exact.lat;
    p_new.lng := v_exact.lng;
  end if;
  p_new.venue_address := coalesce(p_new.venue_address, v_exact.venue_address);
  p_new.source_payload :=
    jsonb_strip_nulls(jsonb_build_object('location', v_exact.picked_location)) || p_new.source_payload;
  return p_new;
end $$;

-- The numbers in a text: "123" in "Calle Durango 123B", but none in "5th Street".
create function private.numbers_in(p_text text) returns text[]
language sql immutable set search_path = '' as $$
  select array(select found[1] from regexp_matches(p_text, '\d+(?!\d|st\M|nd\M|rd\M|th\M)', 'gi') as found);
$$;

-- Sets the event's position, then moves a hidden address into event_exact_locations. More people may read the event's
-- row than may know its address.
create function private.place_event() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_picked jsonb;
  v_place public.watch_places;
begin
  if old.is_location_hidden then
    new := private.restore_exact_location(old, new);
  elsif tg_op = 'INSERT' and exists (select from public.watch_events where id = new.id) then
    -- An upsert of an existing event fires the insert trigger first. Skip that: the update trigger follows if the
    -- upsert changes the row.
    return new;
  end if;

  v_picked := new.source_payload -> 'location';
  if jsonb_typeof(v_picked) = 'object' then
    new.venue_address := coalesce(nullif(btrim(v_picked ->> 'venueAddress'), ''), new.venue_address);
    -- In jsonb, only numbers sort between two numbers, so this also rejects other types. A position outside these
    -- ranges would cause an overflow when a search computes distances.
    if v_picked -> 'venueLat' between '-90' and '90' and v_picked -> 'venueLng' between '-180' and '180' then
      new.lat := v_picked -> 'venueLat';
      new.lng := v_picked -> 'venueLng';
    end if;
  end if;
  new.neighborhood := coalesce(nullif(btrim(new.source_payload ->> 'neighborhood'), ''), new.neighborhood);

  select * into v_place from public.watch_places where id = new.watch_place_id;
  if v_place.lat is not null and v_place.lng is not null then
    new.lat := v_place.lat;
    new.lng := v_place.lng;
  end if;
  new.city_key := coalesce(new.city_key, v_place.city_key);
  new.city_name := coalesce(new.city_name, v_place.city_name);

  -- An imported listing's address is already public at its source.
  new.is_location_hidden := new.visibility <> 'public'
    or (new.created_by is not null and private.is_home_address(new.watch_place_id, new.venue_name, new.venue_address));
  if not new.is_location_hidden then
    return new;
  end if;

  insert into public.event_exact_locations (event_id, venue_name, venue_address, lat, lng, picked_location)
  values (new.id, new.venue_name, new.venue_address, new.lat, new.lng, v_picked);

  -- Hide a venue's name if it reveals the address, as "Casa Durango 123" does for "Calle Durango 123B".
  if new.venue_name ~* '(^\s*\d{1,6}\s+\S)|(\m\d{1,6}\s.*\m(st|street|ave|avenue|rd|road|blvd|boulevard|ln|lane|dr|drive|way|pl|place|ct|court)\M)'
    or private.numbers_in(new.venue_name) && private.numbers_in(new.venue_address)
  then
    new.venue_name := null;
  end if;
  new.display_venue_name := null;
  new.source_venue_name := null;
  new.venue_address := null;
  new.source_payload := new.source_payload - 'location';
  -- Two decimals are accurate to about a kilometre. That shows the neighbourhood, but not the building.
  new.lat := round(new.lat::numeric, 2);
  new.lng := round(new.lng::numeric, 2);
  return new;
end $$;

-- Postgres fires triggers in the order of their names. The column lists keep updates of the counts from firing steps 2
-- and 3.
create trigger step_1_restrain before insert or update on public.watch_events
  for each row when (private.is_client_write()) execute function private.correct_event_write();
create trigger step_2_derive
  before insert or update of
    title, description, image_url, starts_at, ends_at, status, review_status, visibility, audience_tags,
    is_festival_hub, discovery_entity_kind, source_payload, watch_place_id, venue_name, venue_address, updated_at
  on public.watch_events for each row execute function private.derive_event_state();
create trigger step_3_place
  before insert or update of
    visibility, audience_tags, watch_place_id, venue_name, display_venue_name, source_venue_name, venue_address,
    lat, lng, source_payload
  on public.watch_events for each row execute function private.place_event();

create function private.move_events_with_place() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.watch_events set lat = new.lat, lng = new.lng where watch_place_id = new.id;
  return null;
end $$;

create trigger move_events after update of lat, lng on public.watch_places
  for each row execute function private.move_events_with_place();

create function private.count_event_rows() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.add_to_count(
    'watch_events', coalesce(new.event_id, old.event_id), tg_argv[0], case tg_op when 'INSERT' then 1 else -1 end);
  return null;
end $$;

create trigger count_saves after insert or delete on public.event_saves
  for each row execute function private.count_event_rows('save_count');

-- Runs a task that changes this event. If another transaction has locked the event, queues the task instead, so that
-- the caller neither waits nor causes a deadlock.
create function private.work_on_event(p_task text, p_event_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  perform from public.watch_events where id = p_event_id for no key update skip locked;
  if found then
    perform private.take_step(p_task, p_event_id, null);
  else
    insert into private.queued_work (task, subject_id) select p_task, id from public.watch_events where id = p_event_id;
  end if;
end $$;
revoke execute on function private.work_on_event from anon, authenticated;
