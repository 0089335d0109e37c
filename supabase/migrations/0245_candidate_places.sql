-- Places suggested by research or by members, and members' requests about places. Reviewers decide about all of them.

create table public.candidate_places (
  id uuid primary key default gen_random_uuid(),
  name text not null check (char_length(btrim(name)) between 1 and 200),
  city_key text check (char_length(city_key) <= 120),
  city_name text check (char_length(city_name) <= 200),
  city_scope text,
  country text,
  continent text,
  address_display text check (char_length(address_display) <= 500),
  lat double precision check (lat between -90 and 90),
  lng double precision check (lng between -180 and 180),
  category text,
  venue_type text,
  has_watch_party_signal boolean not null default false,
  has_tv_signal boolean not null default false,
  has_world_cup_signal boolean not null default false,

  source text,
  source_name text,
  source_place_id text,
  external_place_id text,
  source_candidate_key text check (char_length(source_candidate_key) <= 500),
  source_confidence double precision check (source_confidence between 0 and 1),
  discovery_reason text,
  -- False for a request that only reviewers and its author may read.
  is_suggestion boolean not null generated always as (
    coalesce(discovery_reason, '') not in ('event_place_request', 'correction_request', 'report_issue')
  ) stored,

  review_status text not null default 'user_submitted'
    check (review_status in ('user_submitted', 'pending_review', 'needs_review', 'approved', 'rejected')),
  promotion_status text not null default 'candidate',
  verification_status text not null default 'candidate_place',
  should_show_publicly boolean not null default false,
  should_prioritize boolean not null default false,

  notes text check (char_length(notes) <= 2000),
  -- A reviewer's text about the place, which everyone can read.
  public_caption text check (char_length(public_caption) <= 300),
  raw_payload jsonb not null default '{}' check (octet_length(raw_payload::text) <= 32768),
  created_by uuid references auth.users (id) on delete set null,
  created_at timestamptz not null default now(),

  constraint candidate_places_size check (
    octet_length(concat_ws('', city_scope, country, continent, category, venue_type, source, source_name, source_place_id,
      external_place_id, discovery_reason, promotion_status, verification_status)) <= 4000)
);
create index candidate_places_city_idx on public.candidate_places (city_key, name);
create index candidate_places_name_trgm_idx on public.candidate_places using gin (name extensions.gin_trgm_ops);
create index candidate_places_source_place_idx on public.candidate_places (source_place_id);
create index candidate_places_created_by_idx on public.candidate_places (created_by);

-- True for a key that identifies a place, so that all members' suggestions of this place have the same key. Any other
-- key is unique only among the suggestions of one author.
create function private.is_shared_candidate_key(p_key text) returns boolean
language sql immutable set search_path = '' as $$
  select p_key ~ '^(mapbox|geo):'
$$;

-- Rejected suggestions are left out of the unique keys, so that a rejected place can be suggested again.
create unique index candidate_places_shared_key_idx on public.candidate_places (source_candidate_key)
  where review_status <> 'rejected' and is_suggestion and private.is_shared_candidate_key(source_candidate_key);
create unique index candidate_places_own_key_idx on public.candidate_places (source_candidate_key, created_by)
  where review_status <> 'rejected';

-- Resets the columns that only reviewers may set.
create function private.guard_candidate_place() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.enforce_rate_limit('candidate_place', 30, interval '1 hour');
  new.promotion_status := 'candidate';
  new.verification_status := 'candidate_place';
  new.should_show_publicly := false;
  new.should_prioritize := coalesce(new.source = 'mapbox', false);
  new.public_caption := null;
  new.created_at := now();
  return new;
end;
$$;

create trigger guard_member_request before insert on public.candidate_places
  for each row when (current_user = 'authenticated') execute function private.guard_candidate_place();

-- Suggestions are public before any review, so check their words.
create function private.filter_candidate_place() returns trigger
language plpgsql set search_path = '' as $$
begin
  perform private.check_words(new.name, new.city_name, new.address_display, new.category, new.venue_type);
  return new;
end $$;
create trigger filter_words before insert on public.candidate_places
  for each row when (private.is_client_write()) execute function private.filter_candidate_place();

alter table public.candidate_places enable row level security;
revoke all on public.candidate_places from anon, authenticated;
-- The other columns are private: notes, payloads and keys would tell who asked for the place, and why.
grant select (
  id, name, city_key, city_name, address_display, lat, lng, category, venue_type, source_place_id,
  has_watch_party_signal, has_world_cup_signal, is_suggestion, review_status, promotion_status,
  public_caption
) on public.candidate_places to anon, authenticated;
grant insert on public.candidate_places to authenticated;

create policy "Anyone reads open suggestions" on public.candidate_places for select to anon, authenticated
  using (review_status <> 'rejected' and (is_suggestion or created_by = (select auth.uid())));
create policy "Members suggest places in their own name" on public.candidate_places for insert to authenticated
  with check (created_by = (select auth.uid()) and review_status = 'user_submitted');

-- Approved places where people can watch sports. These places have no page of their own yet.
create view public.watch_party_candidates with (security_invoker) as
  select id, name, address_display, city_name, city_key, lat, lng, venue_type, public_caption
  from public.candidate_places
  where review_status = 'approved' and promotion_status = 'candidate' and is_suggestion
    and (has_watch_party_signal or has_world_cup_signal);
revoke all on public.watch_party_candidates from anon, authenticated;
grant select on public.watch_party_candidates to anon, authenticated;

create function public.find_open_candidate_place(p_candidate_key text) returns uuid
language sql stable security definer set search_path = '' as $$
  select id from public.candidate_places
  where source_candidate_key = p_candidate_key
    and review_status <> 'rejected'
    and (created_by = auth.uid() or (is_suggestion and private.is_shared_candidate_key(source_candidate_key)))
  limit 1
$$;

-- One row for each request, so that reviewers see the reasons of every member who asked for the place.
create table public.candidate_place_review_queue (
  id bigint generated always as identity primary key,
  candidate_place_id uuid not null references public.candidate_places (id) on delete cascade,
  reason text not null,
  requested_by uuid references auth.users (id) on delete set null,
  created_at timestamptz not null default now()
);
create index candidate_place_review_queue_candidate_idx on public.candidate_place_review_queue (candidate_place_id);
create index candidate_place_review_queue_requester_idx on public.candidate_place_review_queue (requested_by);

alter table public.candidate_place_review_queue enable row level security;
revoke all on public.candidate_place_review_queue from anon, authenticated;

create function public.enqueue_candidate_place_review_system(p_candidate_place_id uuid, p_reason text) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.enforce_rate_limit('candidate_place_review', 60, interval '1 hour');

  insert into public.candidate_place_review_queue (candidate_place_id, reason, requested_by)
  select id, left(coalesce(p_reason, ''), 2500), auth.uid()
  from public.candidate_places
  where id = p_candidate_place_id and review_status <> 'rejected' and (is_suggestion or created_by = auth.uid());

  if not found then
    raise exception 'candidate_place_not_found' using errcode = 'P0002';
  end if;
end;
$$;
