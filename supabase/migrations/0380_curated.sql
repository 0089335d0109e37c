-- Guides to a city, kept by curators.

create table public.curated_lists (
  id uuid primary key default gen_random_uuid(),
  curator_entity_id uuid references public.public_entities (id) on delete cascade,
  title text not null check (btrim(title) <> ''),
  city_key text,
  published_at timestamptz,
  created_at timestamptz not null default now()
);
create index curated_lists_city_idx on public.curated_lists (city_key, published_at desc);
create index curated_lists_curator_idx on public.curated_lists (curator_entity_id);

create table public.curated_list_items (
  list_id uuid not null references public.curated_lists (id) on delete cascade,
  event_id uuid not null references public.watch_events (id) on delete cascade,
  position integer not null default 0,
  primary key (list_id, event_id)
);
create index curated_list_items_event_idx on public.curated_list_items (event_id);

alter table public.curated_lists enable row level security;
alter table public.curated_list_items enable row level security;
revoke all on public.curated_lists, public.curated_list_items from anon, authenticated;
grant select on public.curated_lists, public.curated_list_items to anon, authenticated;

create policy "Anyone reads published lists" on public.curated_lists for select to anon, authenticated
  using (published_at is not null);
create policy "Items show with their list and their event" on public.curated_list_items
  for select to anon, authenticated
  using ((select true from public.curated_lists where id = list_id) and private.can_see_event(event_id));
