-- Ticketing: connects a profile to the ticketing partner, and copies the profile's events from there.

-- The partner's API token is stored only in the Vault. `secret_id` refers to it.
create table private.ticketing_connections (
  id uuid primary key default gen_random_uuid(),
  public_entity_id uuid not null unique references public.public_entities (id) on delete cascade,
  partner_organizer_id text not null check (partner_organizer_id ~ '^[\w.-]{1,100}$'),
  -- Null if the owner has disconnected the profile.
  secret_id uuid unique,
  -- 'refused' means that the partner rejected the token.
  permission_status text not null default 'active' check (permission_status in ('active', 'refused', 'revoked')),
  connected_at timestamptz not null default now(),
  revoked_at timestamptz,
  last_successful_sync_at timestamptz,
  last_error_at timestamptz,
  last_error_code text check (last_error_code in ('partner_refused', 'partner_unavailable', 'answer_unreadable')),
  next_sync_at timestamptz not null default now()
);
create index ticketing_connections_due_idx on private.ticketing_connections (next_sync_at)
  where permission_status = 'active';
alter table private.ticketing_connections enable row level security;

create table private.ticketing_events (
  public_entity_id uuid not null references public.public_entities (id) on delete cascade,
  partner_event_id text not null,
  event_id uuid not null references public.watch_events (id) on delete cascade,
  -- The partner's data at the last sync. A sync updates the event only if these data have changed. Until then, the
  -- owner's edits stay.
  version jsonb not null,
  primary key (public_entity_id, partner_event_id)
);
create index ticketing_events_event_idx on private.ticketing_events (event_id);
alter table private.ticketing_events enable row level security;

create function private.erase_ticketing_token() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from vault.secrets where id = old.secret_id;
  return null;
end $$;

create trigger erase_token after delete on private.ticketing_connections
  for each row execute function private.erase_ticketing_token();
create trigger erase_former_token after update of secret_id on private.ticketing_connections
  for each row when (old.secret_id is distinct from new.secret_id) execute function private.erase_ticketing_token();

-- Deletes the connection when the profile is deactivated or gets another owner, so that nobody inherits it. A profile
-- also loses its owner when they delete their account.
create function private.end_ticketing() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from private.ticketing_connections where public_entity_id = new.id;
  return null;
end $$;

create trigger end_ticketing after update of claimed_by_user_id, status on public.public_entities
  for each row when (old.claimed_by_user_id is distinct from new.claimed_by_user_id or new.status <> 'active')
  execute function private.end_ticketing();

create function private.require_entity_owner(p_entity_id uuid) returns void
language plpgsql stable security definer set search_path = '' as $$
begin
  perform private.require_account();
  if not exists (
    select from public.public_entities
    where id = p_entity_id and claimed_by_user_id = auth.uid() and status = 'active')
  then
    raise exception 'not_entity_owner' using errcode = '42501';
  end if;
end $$;

-- Connecting a profile ------------------------------------------------------------------------

create function public.connect_shotgun_organizer(
  p_public_entity_id uuid, p_shotgun_organizer_id text, p_api_token text
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_id uuid;
begin
  perform private.require_entity_owner(p_public_entity_id);
  if btrim(coalesce(p_shotgun_organizer_id, '')) !~ '^[\w.-]{1,100}$' then
    raise exception 'shotgun_organizer_id_required' using errcode = '22023';
  elsif char_length(btrim(coalesce(p_api_token, ''))) not between 1 and 4000 then
    raise exception 'api_token_required' using errcode = '22023';
  end if;
  perform private.enforce_rate_limit('connect_ticketing', 20, interval '1 hour');

  insert into private.ticketing_connections as connection (public_entity_id, partner_organizer_id, secret_id)
  values (
    p_public_entity_id, btrim(p_shotgun_organizer_id),
    vault.create_secret(btrim(p_api_token), 'ticketing:' || gen_random_uuid()))
  on conflict (public_entity_id) do update set
    partner_organizer_id = excluded.partner_organizer_id, secret_id = excluded.secret_id,
    permission_status = 'active', connected_at = now(), revoked_at = null, last_error_at = null, last_error_code = null,
    next_sync_at = now(),
    last_successful_sync_at = case connection.partner_organizer_id
      when excluded.partner_organizer_id then connection.last_successful_sync_at end
  returning id into v_id;
  -- Sync right away: the owner is waiting to see whether the partner accepts the token.
  perform private.invoke_function('sync-ticketing');
  return v_id;
end $$;

create function public.disconnect_shotgun_organizer(p_public_entity_id uuid) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_id uuid;
begin
  perform private.require_entity_owner(p_public_entity_id);
  -- The response to an earlier call may have got lost, so this also succeeds if the connection was already revoked.
  update private.ticketing_connections set
    permission_status = 'revoked', revoked_at = coalesce(revoked_at, now()), secret_id = null
  where public_entity_id = p_public_entity_id
  returning id into v_id;
  if v_id is null then
    raise exception 'connection_not_found' using errcode = 'P0002';
  end if;
  return v_id;
end $$;

create function public.get_shotgun_connection_status(p_public_entity_id uuid)
returns table (
  connection_id uuid, shotgun_organizer_id text, permission_status text, connected_at timestamptz,
  revoked_at timestamptz, last_successful_sync_at timestamptz, last_error_at timestamptz, last_error_code text)
language plpgsql stable security definer set search_path = '' as $$
begin
  perform private.require_entity_owner(p_public_entity_id);
  return query
    select own.id, own.partner_organizer_id, own.permission_status, own.connected_at, own.revoked_at,
      own.last_successful_sync_at, own.last_error_at, own.last_error_code
    from private.ticketing_connections own where own.public_entity_id = p_public_entity_id;
end $$;

-- Syncing events ------------------------------------------------------------------------------

-- `sync_id` is the token's id. Disconnecting deletes the token, so a sync that is still running can't store events any
-- more.
create function public.claim_ticketing_syncs() returns table (sync_id uuid, organizer_id text, token text)
language sql security definer set search_path = '' as $$
  with due as (
    select id from private.ticketing_connections
    where permission_status = 'active' and next_sync_at <= now()
    order by next_sync_at limit 10 for update skip locked
  ), claimed as (
    update private.ticketing_connections connection set next_sync_at = now() + interval '1 hour'
    from due where connection.id = due.id
    returning connection.secret_id, connection.partner_organizer_id)
  select claimed.secret_id, claimed.partner_organizer_id, secret.decrypted_secret
  from claimed join vault.decrypted_secrets secret on secret.id = claimed.secret_id;
$$;

create function private.find_discovery_city(p_name text, p_lat double precision, p_lng double precision)
returns public.discovery_cities
language sql stable set search_path = '' as $$
  select city from public.discovery_cities city
  where lower(city.display_name) = lower(btrim(p_name)) or (abs(city.lat - p_lat) < 0.5 and abs(city.lng - p_lng) < 0.5)
  order by abs(city.lat - p_lat) + abs(city.lng - p_lng), city.discovery_priority limit 1;
$$;

-- The event is reviewed like one that the profile's owner publishes or edits.
create function private.keep_ticketing_event(p_entity public.public_entities, p_sent jsonb) returns void
language plpgsql set search_path = '' as $$
declare
  v_known private.ticketing_events;
  v_old public.watch_events;
  v_new public.watch_events;
  v_city public.discovery_cities;
  v_is_cancelled boolean := coalesce((p_sent ->> 'is_cancelled')::boolean, false);
begin
  select * into v_known from private.ticketing_events
  where public_entity_id = p_entity.id and partner_event_id = p_sent ->> 'id';
  if v_known.version = p_sent or (
    v_known.event_id is null and (v_is_cancelled or (p_sent ->> 'starts_at')::timestamptz <= now()))
  then
    return;
  end if;

  select * into v_old from public.watch_events where id = v_known.event_id for update;
  -- Don't restore an event that its owner or staff removed.
  if v_old.deleted_at is not null or v_old.status in ('hidden', 'deleted', 'removed') then
    return;
  end if;
  v_city := private.find_discovery_city(
    p_sent ->> 'city', (p_sent ->> 'lat')::double precision, (p_sent ->> 'lng')::double precision);
  v_new := v_old;
  v_new.created_by := p_entity.claimed_by_user_id;
  v_new.title := p_sent ->> 'title';
  v_new.description := p_sent ->> 'description';
  v_new.starts_at := p_sent ->> 'starts_at';
  v_new.ends_at := p_sent ->> 'ends_at';
  v_new.timezone := coalesce(p_sent ->> 'timezone', v_city.time_zone);
  v_new.venue_name := p_sent ->> 'venue_name';
  v_new.venue_address := p_sent ->> 'address';
  v_new.lat := p_sent ->> 'lat';
  v_new.lng := p_sent ->> 'lng';
  v_new.city_key := coalesce(v_city.parent_city_key, v_city.city_key);
  v_new.city_name := coalesce(p_sent ->> 'city', v_city.display_name, p_entity.city_name);
  v_new.ticket_url := p_sent ->> 'ticket_url';
  v_new.image_url := p_sent ->> 'image_url';
  v_new.source_payload := coalesce(v_old.source_payload, '{}');
  v_new.status := case when v_is_cancelled then 'cancelled' else coalesce(nullif(v_old.status, 'cancelled'), 'published') end;

  if v_old.id is null then
    v_new := private.decide_publication(v_new, false);
    insert into public.watch_events (
      created_by, title, description, starts_at, ends_at, timezone, venue_name, venue_address, lat, lng, city_key,
      city_name, ticket_url, image_url, source_payload, status, review_status, verification_status, trust_badge,
      official_source, source, source_name)
    values (
      v_new.created_by, v_new.title, v_new.description, v_new.starts_at, v_new.ends_at, v_new.timezone,
      v_new.venue_name, v_new.venue_address, v_new.lat, v_new.lng, v_new.city_key, v_new.city_name, v_new.ticket_url,
      v_new.image_url, v_new.source_payload, v_new.status, v_new.review_status, v_new.verification_status,
      v_new.trust_badge, v_new.official_source, 'user_created', 'Shotgun')
    returning id into v_new.id;
  else
    if v_old.review_status = 'approved' and (
      private.reviewed_content(v_old) <> private.reviewed_content(v_new)
      or v_old.ticket_url is distinct from v_new.ticket_url)
    then
      v_new := private.decide_publication(v_new, false);
      v_new.awaits_change_review := v_old.is_released or v_old.awaits_change_review;
    end if;
    update public.watch_events set
      title = v_new.title, description = v_new.description, starts_at = v_new.starts_at, ends_at = v_new.ends_at,
      timezone = v_new.timezone, venue_name = v_new.venue_name, venue_address = v_new.venue_address, lat = v_new.lat,
      lng = v_new.lng, city_key = v_new.city_key, city_name = v_new.city_name, ticket_url = v_new.ticket_url,
      image_url = v_new.image_url, source_payload = v_new.source_payload, status = v_new.status,
      review_status = v_new.review_status, verification_status = v_new.verification_status,
      trust_badge = v_new.trust_badge, official_source = v_new.official_source,
      awaits_change_review = v_new.awaits_change_review
    where id = v_old.id;
  end if;

  insert into private.ticketing_events values (p_entity.id, p_sent ->> 'id', v_new.id, p_sent)
  on conflict (public_entity_id, partner_event_id) do update set version = excluded.version;
  insert into public.event_entities (event_id, public_entity_id, role)
  values (v_new.id, p_entity.id, case
    when p_entity.entity_type in ('promoter', 'artist', 'venue') then p_entity.entity_type else 'organizer' end)
  on conflict do nothing;
end $$;

-- Skips an invalid event, so that the others are still stored.
create function public.keep_ticketing_events(p_sync_id uuid, p_events jsonb) returns integer
language plpgsql security definer set search_path = '' as $$
declare
  v_entity public.public_entities;
  v_event jsonb;
  v_kept integer := 0;
begin
  update private.ticketing_connections set last_successful_sync_at = now(), last_error_at = null, last_error_code = null
  where secret_id = p_sync_id and permission_status = 'active';
  if not found then
    return 0;
  end if;
  select entity.* into v_entity from public.public_entities entity
  join private.ticketing_connections connection on connection.public_entity_id = entity.id
  where connection.secret_id = p_sync_id;

  for v_event in select * from jsonb_array_elements(p_events) loop
    begin
      perform private.keep_ticketing_event(v_entity, v_event);
      v_kept := v_kept + 1;
    exception when data_exception or integrity_constraint_violation then
      raise warning 'An event of the ticketing partner was left out: %', sqlerrm;
    end;
  end loop;
  return v_kept;
end $$;

-- Later syncs retry, except after a refused token: then the owner has to connect again.
create function public.fail_ticketing_sync(p_sync_id uuid, p_code text) returns void
language sql security definer set search_path = '' as $$
  update private.ticketing_connections set
    last_error_at = now(), last_error_code = p_code,
    permission_status = case p_code when 'partner_refused' then 'refused' else permission_status end
  where secret_id = p_sync_id;
$$;

revoke execute on function public.claim_ticketing_syncs, public.keep_ticketing_events, public.fail_ticketing_sync
from authenticated;

select cron.schedule('sync-ticketing', '*/5 * * * *', $$
  select private.invoke_function('sync-ticketing')
  where exists (select from private.ticketing_connections where permission_status = 'active' and next_sync_at <= now())
$$);
