-- Editorial entries in the World Cup's lists, and labels of places. Only the server writes these.

create table public.world_cup_hub_cache (
  id uuid primary key default gen_random_uuid(),
  -- Null if the entry is for every city.
  city_key text,
  section text not null check (section in ('country_hub', 'match_watch', 'hot_scene', 'hero_alert')),
  match_id text check (match_id ~ '^wc2026-\d{3}$'),
  team_code text check (team_code = upper(btrim(team_code))),
  place_id uuid references public.watch_places on delete cascade,
  event_id uuid references public.watch_events on delete cascade,
  title text,
  subtitle text,
  score double precision,
  reason text,
  energy_label text,
  rank smallint check (rank > 0),
  admin_boost double precision,
  is_active boolean not null default true
);
create index world_cup_hub_cache_city_idx on public.world_cup_hub_cache (city_key, score desc nulls last)
  where is_active;
create index world_cup_hub_cache_place_idx on public.world_cup_hub_cache (place_id);
create index world_cup_hub_cache_event_idx on public.world_cup_hub_cache (event_id);

-- Labels of a place, such as the team whose supporters meet there.
create table public.watch_place_labels (
  place_id uuid not null references public.watch_places on delete cascade,
  label_type text not null,
  label_value text not null,
  label_display text,
  primary key (place_id, label_type, label_value)
);

alter table public.world_cup_hub_cache enable row level security;
alter table public.watch_place_labels enable row level security;
revoke all on public.world_cup_hub_cache, public.watch_place_labels from anon, authenticated;
grant select on public.world_cup_hub_cache, public.watch_place_labels to anon, authenticated;
grant all on public.world_cup_hub_cache, public.watch_place_labels to service_role;

create policy "Rows are visible while their event and their place are public" on public.world_cup_hub_cache
  for select to anon, authenticated
  using (
    is_active
    and (event_id is null
      or (select is_listed and effective_ends_at >= now() from public.watch_events where id = event_id))
    and (place_id is null or (select true from public.public_place_cards where id = place_id))
  );
create policy "Labels are visible if their place is public" on public.watch_place_labels
  for select to anon, authenticated
  using ((select true from public.public_place_cards where id = place_id));
