-- The view `public_event_cards`, some functions that read events, and the row-level security of the event tables.

alter table public.watch_events enable row level security;
alter table public.event_exact_locations enable row level security;
alter table public.event_hosts enable row level security;
alter table public.event_entities enable row level security;
alter table public.event_saves enable row level security;

revoke all on public.watch_events, public.event_exact_locations, public.event_hosts, public.event_entities,
  public.event_saves from anon, authenticated;
grant select on public.watch_events, public.event_exact_locations, public.event_hosts, public.event_entities
  to anon, authenticated;

-- Members can't delete rows of `watch_events`. An event that its host deletes keeps its row, and gets `deleted_at`.
grant
  insert (
    created_by, title, description, starts_at, ends_at, timezone, status, visibility, audience_tags, vibe_tags,
    watch_place_id, venue_name, city_name, city_key, event_category, is_world_cup_event, is_general_event, match_id,
    image_url, image_is_fallback, fallback_image_key, creator_media_asset_id, source, source_payload,
    review_status, verification_status, trust_badge, official_source,
    listed_capacity, rsvp_closes_at, plus_ones_allowed, guest_approval_required, hide_guest_list
  ),
  update (
    title, description, starts_at, ends_at, timezone, status, visibility, audience_tags, vibe_tags,
    watch_place_id, venue_name, city_name, city_key, event_category, is_world_cup_event, is_general_event, match_id,
    image_url, image_is_fallback, fallback_image_key, creator_media_asset_id, source, source_payload,
    review_status, verification_status, trust_badge, official_source,
    listed_capacity, rsvp_closes_at, plus_ones_allowed, guest_approval_required, hide_guest_list,
    hidden_reason, verification_requested_at, updated_at
  )
on public.watch_events to authenticated;

grant
  insert (event_id, user_id, role, can_edit_details, can_manage_guests, can_send_blasts),
  update (can_edit_details, can_manage_guests, can_send_blasts),
  delete
on public.event_hosts to authenticated;

grant select, insert (user_id, event_id), delete on public.event_saves to authenticated;

create policy "Guests read public events" on public.watch_events for select to anon using (is_public);
create policy "Members read public events, their own and those open to them" on public.watch_events
  for select to authenticated using (is_public or created_by = (select auth.uid()) or private.can_see_event(id));
create policy "Members create events as themselves" on public.watch_events for insert to authenticated
  with check (created_by = (select auth.uid()));
create policy "Creators and editors change an event" on public.watch_events for update to authenticated
  using (private.hosts_event(id, 'edit')) with check (private.hosts_event(id, 'edit'));

create policy "Only members who may know an exact location read it" on public.event_exact_locations
  for select to authenticated
  using (private.can_view_exact_location(event_id));

create policy "Hosts are visible if their event is" on public.event_hosts for select to anon, authenticated
  using (user_id = (select auth.uid()) or private.can_see_event(event_id));
-- Creators name hosts without asking them, also after the review. A host who has opened the event can step down.
create policy "Others see a host only once the host has opened the event" on public.event_hosts
  as restrictive for select to anon, authenticated
  using (has_opened or user_id = (select auth.uid()) or role = 'owner' or private.hosts_event(event_id));
create policy "Only the creator adds hosts" on public.event_hosts for insert to authenticated
  with check (
    private.created_event(event_id) and (role = 'owner') = (user_id = (select auth.uid())));
create policy "Only the creator changes the rights of hosts" on public.event_hosts for update to authenticated
  using (private.created_event(event_id)) with check (private.created_event(event_id));
create policy "The creator removes a host, or the host steps down" on public.event_hosts for delete to authenticated
  using (user_id = (select auth.uid()) or private.created_event(event_id));

create policy "Credits are visible if their event is" on public.event_entities for select to anon, authenticated
  using (private.can_see_event(event_id));

create policy "Members manage their own saves" on public.event_saves for all to authenticated
  using (user_id = (select auth.uid()))
  with check (user_id = (select auth.uid()) and private.can_see_event(event_id));

-- Lists of events -----------------------------------------------------------------------------

create view public.public_event_cards with (security_invoker) as
select
  id, created_by, title, display_title, description,
  starts_at, ends_at, previous_starts_at, effective_ends_at, timezone,
  is_listed, status, review_status, visibility, deleted_at, duplicate_of_event_id, dedupe_status,
  watch_place_id, venue_name, display_venue_name, source_venue_name, venue_address, neighborhood, city_name, city_key,
  country_code, metro_key, admin1_key, borough_key, neighborhood_key, lat, lng, location_source, location_confidence,
  is_location_hidden,
  event_category, event_subcategory, vibe_tags, feature_tags, audience_tags, is_world_cup_event, is_general_event,
  match_id, is_festival_hub, discovery_entity_kind, parent_festival_event_id,
  source, source_name, source_url, source_event_id, external_event_id, source_payload, organizer_id, organizer_name,
  ticket_url, ticket_required, ticket_price_text,
  image_url, image_is_fallback, image_source, image_status, fallback_image_key,
  verification_status, trust_badge, official_source, community_confirmed_at, official_verified_at, venue_verified_at,
  local_pick, curator_pick, trust_score,
  listed_capacity, rsvp_closes_at, plus_ones_allowed, guest_approval_required, hide_guest_list,
  going_count, maybe_count, checkin_count, save_count, like_count, comment_count, repost_count, view_count,
  created_at, updated_at
from public.watch_events e
where is_public and duplicate_of_event_id is null and dedupe_status = 'active'
  -- A scalar subquery makes the planner look up one place for each row, instead of hashing all places.
  and (watch_place_id is null
    or (select p.submission_status = 'active' from public.watch_places p where p.id = e.watch_place_id));

revoke all on public.public_event_cards from anon, authenticated;
grant select on public.public_event_cards to anon, authenticated;

create index watch_events_named_venue_idx on public.watch_events (lower(city_name), lower(venue_name))
  where is_listed and watch_place_id is null;

-- Finds the events of a venue by its name. Only for a venue that has a profile but isn't linked to a place.
create function private.events_at_named_venue(p_entity_id uuid) returns setof uuid
language sql stable security definer set search_path = '' rows 10 as $$
  select e.id from public.public_entities venue
  join public.watch_events e on lower(e.city_name) = lower(venue.city_name) and lower(e.venue_name) = lower(venue.name)
  where venue.id = p_entity_id and venue.entity_type = 'venue' and e.is_listed and e.watch_place_id is null
    and not exists (select from public.venue_public_entities where public_entity_id = p_entity_id);
$$;

-- The events of a profile. A busy venue has more of them than a URL can list as ids, so the app reads them in pages
-- from here.
create function public.get_entity_events(p_entity_id uuid) returns setof public.watch_events
language sql stable set search_path = '' as $$
  select * from public.watch_events
  where is_listed and id in (
    select event_id from public.event_entities where public_entity_id = p_entity_id
    union
    select private.events_at_named_venue(p_entity_id));
$$;
grant execute on function public.get_entity_events to anon;

-- The next events of a city that the app knows only by name. Runs as its owner, because row level security keeps the
-- planner from using the index on lower(city_name).
create function public.get_next_events_in_city(p_city_name text) returns setof public.public_event_cards
language sql stable security definer set search_path = '' as $$
  select * from public.public_event_cards
  where is_listed and lower(city_name) = lower(btrim(p_city_name)) and starts_at >= now()
  order by starts_at limit 60;
$$;
