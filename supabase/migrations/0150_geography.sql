-- The supported cities, which are the same as in the app's city registry. Everyone may read them.

create table public.discovery_cities (
  city_key text primary key,
  display_name text not null,
  city_scope text not null check (
    city_scope in ('host_city', 'global_fan_city', 'general_city', 'metro_area', 'future_city')
  ),
  parent_city_key text references public.discovery_cities on delete cascade,
  country text not null,
  region text,
  lat double precision not null check (lat between -90 and 90),
  lng double precision not null check (lng between -180 and 180),
  time_zone text not null,
  -- Cities with a lower value are listed first.
  discovery_priority integer not null,
  is_world_cup_host_city boolean not null generated always as (city_scope = 'host_city') stored,
  is_global_fan_city boolean not null generated always as (city_scope = 'global_fan_city') stored
);

create index discovery_cities_parent_city_key_idx on public.discovery_cities (parent_city_key);

alter table public.discovery_cities enable row level security;
revoke all on public.discovery_cities from anon, authenticated;
grant select on public.discovery_cities to anon, authenticated;

create policy "Anyone reads cities" on public.discovery_cities
for select to anon, authenticated using (true);
