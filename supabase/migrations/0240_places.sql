-- Venues and watch spots. Anyone reads the public ones; only the server writes them.

create table public.watch_places (
  id uuid primary key default gen_random_uuid(),
  name text not null check (btrim(name) <> ''),
  venue_type text,
  place_category text,
  feature_tags text[] not null default '{}',
  audience_tags text[] not null default '{}',
  website_url text,
  phone text,

  address_display text,
  neighborhood text,
  city_name text,
  city_key text,
  admin1_key text,
  borough_key text,
  neighborhood_key text,
  country_code text,
  lat double precision check (lat between -90 and 90),
  lng double precision check (lng between -180 and 180),

  -- Several venues at one address, such as a bar and its rooftop, share a group and a pin.
  same_address_group text,
  venue_role text,
  parent_watch_place_id uuid references public.watch_places (id) on delete set null,

  image_url text,
  hero_image_url text,
  image_is_fallback boolean not null default false,
  image_source text,
  image_source_type text,
  image_provenance text,
  image_status text,

  verification text,
  verification_status text,
  verification_level smallint not null default 0 check (verification_level >= 0),
  trust_score double precision check (trust_score between 0 and 1),
  submission_status text not null default 'active'
    check (submission_status in ('pending', 'approved', 'active', 'merged', 'suspended', 'rejected')),
  -- Set for a venue that is no watch spot. Such a venue is listed only after a reviewer has approved it.
  general_venue_review_status text check (general_venue_review_status in ('pending', 'approved', 'rejected')),
  is_active boolean not null default true,
  merged_into_place_id uuid references public.watch_places (id) on delete set null,
  -- Whether the map, searches and lists contain the place. A venue that waits for its review isn't listed, but its page
  -- and its events are public.
  is_listed boolean not null generated always as (
    is_active and submission_status = 'active' and merged_into_place_id is null
    and coalesce(general_venue_review_status, 'approved') = 'approved'
  ) stored,

  source_name text,
  source_place_id text,
  created_by uuid references auth.users (id) on delete set null,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),

  unique (source_name, source_place_id)
);
create index watch_places_city_idx on public.watch_places (city_key, verification_level desc);
-- Includes the columns by which the map counts and ranks the places of an area, so that it doesn't have to read the
-- table.
create index watch_places_box_idx on public.watch_places (lat, lng)
  include (verification_level, trust_score, id)
  where is_listed;
create index watch_places_name_trgm_idx on public.watch_places using gin (name extensions.gin_trgm_ops);
create index watch_places_address_group_idx on public.watch_places (same_address_group)
  where same_address_group is not null;
create index watch_places_parent_idx on public.watch_places (parent_watch_place_id);
create index watch_places_merged_into_idx on public.watch_places (merged_into_place_id);
create index watch_places_created_by_idx on public.watch_places (created_by);

create trigger set_updated_at before update on public.watch_places
  for each row execute function private.set_updated_at();

create table public.venue_public_entities (
  watch_place_id uuid primary key references public.watch_places (id) on delete cascade,
  public_entity_id uuid not null unique references public.public_entities (id) on delete cascade
);

-- The places where a scene meets, such as the bar of a supporters' club.
create table public.watch_place_affiliations (
  watch_place_id uuid not null references public.watch_places (id) on delete cascade,
  scene_id uuid not null references public.scenes (id) on delete cascade,
  confidence_score double precision check (confidence_score between 0 and 1),
  primary key (watch_place_id, scene_id)
);
create index watch_place_affiliations_scene_idx on public.watch_place_affiliations (scene_id);

alter table public.watch_places enable row level security;
alter table public.venue_public_entities enable row level security;
alter table public.watch_place_affiliations enable row level security;

revoke all on public.watch_places, public.venue_public_entities, public.watch_place_affiliations
  from anon, authenticated;
grant select on public.watch_places, public.venue_public_entities, public.watch_place_affiliations
  to anon, authenticated;

create policy "Anyone reads public places" on public.watch_places for select to anon, authenticated
  using (submission_status = 'active');
create policy "Anyone reads links" on public.venue_public_entities for select to anon, authenticated using (true);
create policy "Anyone reads affiliations" on public.watch_place_affiliations for select to anon, authenticated
  using (true);
