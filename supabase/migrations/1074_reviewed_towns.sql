-- What others read as the city of a post, clip or broadcast is a city of the registry, or a town that staff have seen.
create or replace function private.known_city_key(p_city_key text, p_event_id uuid) returns text
language sql stable set search_path = '' as $$
  select coalesce(
    (select city_key from public.discovery_cities where city_key = p_city_key),
    (select city_key from public.watch_events where id = p_event_id and is_released));
$$;

update public.fan_passports set world_cup_teams = world_cup_teams[:200] where cardinality(world_cup_teams) > 200;
alter table public.fan_passports add constraint fan_passports_few_teams check (cardinality(world_cup_teams) <= 200);
