-- A venue that is no place of the app is known by its name alone. Its page has the events whose hosts call theirs that.
create index watch_events_named_venue_idx on public.watch_events (lower(city_name), lower(venue_name))
  where is_listed and watch_place_id is null;

create function private.events_at_named_venue(p_entity_id uuid) returns setof uuid
language sql stable security definer set search_path = '' rows 10 as $$
  select e.id from public.public_entities venue
  join public.watch_events e on lower(e.city_name) = lower(venue.city_name) and lower(e.venue_name) = lower(venue.name)
  where venue.id = p_entity_id and venue.entity_type = 'venue' and e.is_listed and e.watch_place_id is null
    and not exists (select from public.venue_public_entities where public_entity_id = p_entity_id);
$$;

create or replace function public.get_entity_events(p_entity_id uuid) returns setof public.watch_events
language sql stable set search_path = '' as $$
  select * from public.watch_events
  where is_listed and id in (
    select event_id from public.event_entities where public_entity_id = p_entity_id
    union
    select private.events_at_named_venue(p_entity_id));
$$;
