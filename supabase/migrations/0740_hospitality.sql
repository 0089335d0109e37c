-- Public listings of venue groups: dinners, brunches, club nights. Only the server writes them.

create table public.hospitality_groups (
  id uuid primary key default gen_random_uuid(),
  name text not null
);

create table public.hospitality_events (
  id uuid primary key default gen_random_uuid(),
  source_group_id uuid not null references public.hospitality_groups (id) on delete cascade,
  is_published boolean not null default false,
  title text not null check (title ~ '\S'),
  summary text,
  starts_at timestamptz not null,
  ends_at timestamptz check (ends_at >= starts_at),
  city_key text not null,
  venue_name text,
  city text,
  state text,
  address text,
  lat double precision check (abs(lat) <= 90),
  lng double precision check (abs(lng) <= 180),
  display_image_url text,
  image_source text not null default 'oravine_fallback'
    check (image_source in ('oravine_fallback', 'official_scrape_unverified', 'licensed')),
  ticket_url text,
  reservation_url text,
  official_source_url text,
  source_attribution text,
  listing_disclaimer text,
  categories text[] not null default '{}',
  price_text text,
  age_restriction text
);
create index hospitality_events_city_idx on public.hospitality_events (city_key, starts_at) where is_published;
create index hospitality_events_group_idx on public.hospitality_events (source_group_id);

create trigger clear_room after delete on public.hospitality_events
  for each row execute function private.clear_event_room();

alter table public.hospitality_groups enable row level security;
alter table public.hospitality_events enable row level security;

revoke all on public.hospitality_groups, public.hospitality_events from anon, authenticated;
grant select on public.hospitality_groups, public.hospitality_events to anon, authenticated;

create policy "Published listings are public" on public.hospitality_events for select to anon, authenticated
  using (is_published);
create policy "Groups are visible if they have a published listing" on public.hospitality_groups
  for select to anon, authenticated
  using ((select true from public.hospitality_events where source_group_id = hospitality_groups.id limit 1));

create view public.hospitality_events_public with (security_invoker) as
  select listing.*, owner.name as group_name
  from public.hospitality_events listing
  join public.hospitality_groups owner on owner.id = listing.source_group_id
  where listing.is_published;
revoke all on public.hospitality_events_public from anon, authenticated;
grant select on public.hospitality_events_public to anon, authenticated;

create function public.get_hospitality_events_for_city_v2(
  p_city_key text, p_limit integer default 40, p_offset integer default 0
) returns setof public.hospitality_events_public
language sql stable set search_path = '' as $$
  select * from public.hospitality_events_public
  where city_key = p_city_key and coalesce(ends_at, starts_at + interval '4 hours') > now()
  order by starts_at, id
  limit least(greatest(p_limit, 1), 100) offset greatest(p_offset, 0);
$$;

create function public.get_hospitality_event_by_id_v2(p_event_id uuid) returns setof public.hospitality_events_public
language sql stable set search_path = '' as $$
  select * from public.hospitality_events_public where id = p_event_id;
$$;

-- The same functions under their older names. The app calls these only on a backend without the names with `_v2`.
create function public.get_hospitality_events_for_city(
  p_city_key text, p_limit integer default 40, p_offset integer default 0
) returns setof public.hospitality_events_public
language sql stable set search_path = '' as $$
  select * from public.get_hospitality_events_for_city_v2(p_city_key, p_limit, p_offset);
$$;

create function public.get_hospitality_event_by_id(p_event_id uuid) returns setof public.hospitality_events_public
language sql stable set search_path = '' as $$
  select * from public.get_hospitality_event_by_id_v2(p_event_id);
$$;

grant execute on function
  public.get_hospitality_events_for_city_v2, public.get_hospitality_event_by_id_v2,
  public.get_hospitality_events_for_city, public.get_hospitality_event_by_id
to anon;
