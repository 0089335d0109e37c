-- Venues that research or a member has suggested and that review has not yet made a watch place.

create table public.candidate_places (
  id uuid primary key default gen_random_uuid(),
  name text not null check (char_length(btrim(name)) between 1 and 200),
  city_key text,
  city_name text,
  address_display text,
  lat double precision check (lat between -90 and 90),
  lng double precision check (lng between -180 and 180),
  review_status text not null default 'user_submitted'
    check (review_status in ('user_submitted', 'pending_review', 'needs_review', 'approved', 'rejected')),
  created_at timestamptz not null default now()
);
create index candidate_places_city_idx on public.candidate_places (city_key, name);

alter table public.candidate_places enable row level security;
revoke all on public.candidate_places from anon, authenticated;
grant select (id, name, city_key, city_name, address_display, lat, lng, review_status)
  on public.candidate_places to anon, authenticated;

create policy "Anyone reads open suggestions" on public.candidate_places for select to anon, authenticated
  using (review_status <> 'rejected');
