-- The public catalogue: venues, artists, organizers, teams and scenes that events credit and members follow.

-- Canonical records ---------------------------------------------------------------------------

create table public.organizers (
  id uuid primary key default gen_random_uuid(),
  name text not null check (btrim(name) <> ''),
  city_name text,
  city_key text,
  avatar_url text,
  trust_score double precision check (trust_score between 0 and 1),
  submission_status text not null default 'active'
    check (submission_status in ('pending', 'active', 'merged', 'suspended', 'rejected')),
  merged_into_organizer_id uuid references public.organizers (id) on delete set null,
  created_at timestamptz not null default now()
);
create index organizers_name_idx on public.organizers (name);
create index organizers_merged_into_idx on public.organizers (merged_into_organizer_id);

-- The members who work for an organizer and may act in its name. Only the server writes these rows.
create table public.organizer_memberships (
  id uuid primary key default gen_random_uuid(),
  organizer_id uuid not null references public.organizers (id) on delete cascade,
  user_id uuid not null references auth.users (id) on delete cascade,
  role text not null default 'manager' check (role <> ''),
  status text not null default 'active' check (status in ('active', 'ended')),
  created_at timestamptz not null default now(),
  unique (user_id, organizer_id)
);
create index organizer_memberships_organizer_idx on public.organizer_memberships (organizer_id);

create table public.scenes (
  id uuid primary key default gen_random_uuid(),
  name text not null check (btrim(name) <> ''),
  description text,
  scene_type text,
  city_name text,
  city_key text,
  region text,
  image_url text,
  trust_score double precision check (trust_score between 0 and 1),
  related_team_id uuid references public.teams (id) on delete set null,
  submission_status text not null default 'active'
    check (submission_status in ('pending', 'active', 'merged', 'suspended', 'rejected')),
  merged_into_scene_id uuid references public.scenes (id) on delete set null,
  created_at timestamptz not null default now()
);
create index scenes_related_team_idx on public.scenes (related_team_id);
create index scenes_merged_into_idx on public.scenes (merged_into_scene_id);

-- Public entities -----------------------------------------------------------------------------

create table public.public_entities (
  id uuid primary key default gen_random_uuid(),
  entity_type text not null check (entity_type in (
    'artist', 'organizer', 'promoter', 'event_series', 'team', 'scene', 'venue', 'organization', 'person'
  )),
  name text not null check (char_length(btrim(name)) between 1 and 200),
  slug text,
  avatar_url text,
  cover_url text,
  bio text,
  city_name text,
  region text,
  country_code text,
  categories text[] not null default '{}',
  website_url text,
  instagram_url text,

  opportunity_status text not null default 'unavailable'
    check (opportunity_status in ('open', 'limited', 'unavailable')),
  looking_for text[] not null default '{}' check (looking_for <@ array[
    'venue', 'promoter', 'organizer', 'curator', 'artist', 'dj', 'photographer', 'vendor', 'sponsor', 'creator',
    'community_partner'
  ]),
  opportunity_types text[] not null default '{}' check (opportunity_types <@ array[
    'booking', 'co_host', 'event_submission', 'promotion', 'venue_rental', 'sponsorship', 'content', 'partnership'
  ]),
  opportunity_cities text[] not null default '{}',
  opportunity_description text,

  claimed_by_user_id uuid references auth.users (id) on delete set null,
  is_claimed boolean not null generated always as (claimed_by_user_id is not null) stored,
  is_verified boolean not null default false,
  status text not null default 'active' check (status in ('active', 'inactive', 'merged', 'removed')),
  merged_into_entity_id uuid references public.public_entities (id) on delete set null,

  -- 'member_request' while a member's request is the only source. The entity is then missing from the search and from
  -- other members' lists of follows.
  source_name text,
  external_id text,
  external_id_source text,
  -- Distinguishes entities of the same name, such as two organizers' series.
  affiliation_key text,
  -- Stored because no reader can count the follows: privacy settings hide many of them.
  follower_count integer not null default 0 check (follower_count >= 0),
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),

  unique (entity_type, external_id_source, external_id),
  -- The checks above allow the same value any number of times, so limit the length too.
  constraint public_entities_lists check (
    greatest(cardinality(categories), cardinality(looking_for), cardinality(opportunity_types)) <= 50)
);
create index public_entities_similar_idx on public.public_entities (entity_type, city_name) where status = 'active';
create index public_entities_name_trgm_idx on public.public_entities using gin (name extensions.gin_trgm_ops);
create index public_entities_claimed_by_idx on public.public_entities (claimed_by_user_id);
create index public_entities_merged_into_idx on public.public_entities (merged_into_entity_id);

create table public.entity_aliases (
  entity_id uuid not null references public.public_entities (id) on delete cascade,
  normalized_alias text not null,
  primary key (entity_id, normalized_alias)
);
create index entity_aliases_alias_idx on public.entity_aliases (normalized_alias);

create table public.entity_roles (
  public_entity_id uuid not null references public.public_entities (id) on delete cascade,
  role text not null check (role <> ''),
  is_primary boolean not null default false,
  primary key (public_entity_id, role)
);

create table public.taxonomy_registry (
  category_group text not null,
  category_key text not null,
  display_label text not null,
  status text not null default 'active' check (status in ('active', 'retired')),
  primary key (category_group, category_key)
);

create table public.entity_categories (
  entity_id uuid not null references public.public_entities (id) on delete cascade,
  category_group text not null,
  category_key text not null,
  source text,
  review_status text not null default 'pending' check (review_status in ('pending', 'approved', 'rejected')),
  primary key (entity_id, category_group, category_key)
);

-- The public entity of each canonical record. The table for venues is defined with the places.
create table public.organizer_public_entities (
  organizer_id uuid primary key references public.organizers (id) on delete cascade,
  public_entity_id uuid not null unique references public.public_entities (id) on delete cascade
);

create table public.team_public_entities (
  team_id uuid primary key references public.teams (id) on delete cascade,
  public_entity_id uuid not null unique references public.public_entities (id) on delete cascade
);

create table public.scene_public_entities (
  scene_id uuid primary key references public.scenes (id) on delete cascade,
  public_entity_id uuid not null unique references public.public_entities (id) on delete cascade
);

create table public.entity_follows (
  id uuid primary key default gen_random_uuid(),
  follower_user_id uuid not null references auth.users (id) on delete cascade,
  public_entity_id uuid not null references public.public_entities (id) on delete cascade,
  notification_level text not null default 'new_events'
    check (notification_level in ('all_updates', 'new_events', 'important_only', 'muted')),
  created_at timestamptz not null default now(),
  unique (follower_user_id, public_entity_id)
);
create index entity_follows_entity_idx on public.entity_follows (public_entity_id);

-- A member's claims about an entity that was created at their request. Nobody has checked them, so they are never shown
-- or used to find the entity.
create table private.entity_submissions (
  public_entity_id uuid primary key references public.public_entities (id) on delete cascade,
  submitted_by uuid references auth.users (id) on delete set null,
  claims jsonb not null,
  created_at timestamptz not null default now()
);
create index entity_submissions_submitted_by_idx on private.entity_submissions (submitted_by);
alter table private.entity_submissions enable row level security;
grant select on private.entity_submissions to service_role;

-- Names and follower counts -------------------------------------------------------------------

create function private.normalize_alias(p_name text) returns text
language sql immutable set search_path = '' as $$
  select lower(btrim(regexp_replace(p_name, '\s+', ' ', 'g')));
$$;

create function private.slugify(p_text text) returns text
language sql stable set search_path = '' as $$
  select btrim(regexp_replace(lower(extensions.unaccent('extensions.unaccent', p_text)), '[^a-z0-9]+', '-', 'g'), '-');
$$;

-- Keeps former names as aliases, so that old credits and links still find the entity.
create function private.remember_entity_name() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into public.entity_aliases values (new.id, private.normalize_alias(new.name)) on conflict do nothing;
  return null;
end $$;

create trigger remember_name after insert or update of name on public.public_entities
  for each row execute function private.remember_entity_name();
create trigger set_updated_at before update on public.public_entities
  for each row when (old.follower_count = new.follower_count) execute function private.set_updated_at();

create function private.count_entity_followers() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if old.public_entity_id is distinct from new.public_entity_id then
    perform private.add_to_count('public_entities', old.public_entity_id, 'follower_count', -1);
    perform private.add_to_count('public_entities', new.public_entity_id, 'follower_count', 1);
  end if;
  return null;
end $$;

create trigger count_followers after insert or delete or update of public_entity_id on public.entity_follows
  for each row execute function private.count_entity_followers();

-- Row-level security --------------------------------------------------------------------------

alter table public.organizers enable row level security;
alter table public.organizer_memberships enable row level security;
alter table public.scenes enable row level security;
alter table public.public_entities enable row level security;
alter table public.entity_aliases enable row level security;
alter table public.entity_roles enable row level security;
alter table public.taxonomy_registry enable row level security;
alter table public.entity_categories enable row level security;
alter table public.organizer_public_entities enable row level security;
alter table public.team_public_entities enable row level security;
alter table public.scene_public_entities enable row level security;
alter table public.entity_follows enable row level security;

revoke all on
  public.organizers, public.scenes, public.public_entities, public.entity_aliases, public.entity_roles,
  public.taxonomy_registry, public.entity_categories, public.organizer_public_entities,
  public.team_public_entities, public.scene_public_entities, public.entity_follows
from anon, authenticated;
grant select on
  public.organizers, public.scenes, public.public_entities, public.entity_aliases, public.entity_roles,
  public.taxonomy_registry, public.entity_categories, public.organizer_public_entities,
  public.team_public_entities, public.scene_public_entities, public.entity_follows
to anon, authenticated;
grant
  insert (follower_user_id, public_entity_id, notification_level),
  update (follower_user_id, public_entity_id, notification_level),
  delete
on public.entity_follows to authenticated;
revoke all on public.organizer_memberships from anon, authenticated;
grant select on public.organizer_memberships to authenticated;

create policy "Anyone reads active organizers" on public.organizers for select to anon, authenticated
  using (submission_status = 'active');
create policy "Members read their own memberships" on public.organizer_memberships for select to authenticated
  using (user_id = (select auth.uid()));
create policy "Anyone reads active scenes" on public.scenes for select to anon, authenticated
  using (submission_status = 'active');
-- Inactive and merged entities stay readable, because old links still lead to them.
create policy "Anyone reads the catalogue" on public.public_entities for select to anon, authenticated
  using (status <> 'removed');
create policy "Anyone reads active labels" on public.taxonomy_registry for select to anon, authenticated
  using (status = 'active');
create policy "Anyone reads approved categories" on public.entity_categories for select to anon, authenticated
  using (review_status = 'approved');
create policy "Aliases are visible if their entity is" on public.entity_aliases for select to anon, authenticated
  using ((select true from public.public_entities where id = entity_id));
create policy "Anyone reads roles" on public.entity_roles for select to anon, authenticated using (true);
create policy "Anyone reads links" on public.organizer_public_entities for select to anon, authenticated using (true);
create policy "Anyone reads links" on public.team_public_entities for select to anon, authenticated using (true);
create policy "Anyone reads links" on public.scene_public_entities for select to anon, authenticated using (true);

create policy "Members manage their own follows" on public.entity_follows for all to authenticated
  using (follower_user_id = (select auth.uid())) with check (follower_user_id = (select auth.uid()));
create policy "Follows are visible if the follower's social graph is" on public.entity_follows
  for select to anon, authenticated using (private.can_view_social_graph(follower_user_id));

-- False for an organization that a member has requested, until staff have reviewed it. Nobody may follow it, because
-- lists of follows would show its name.
create function private.is_reviewed_entity(p_entity_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.public_entities
    where id = p_entity_id and (status <> 'inactive' or source_name is distinct from 'organization_request'));
end $$;

create policy "Members follow an organization only once staff have reviewed it" on public.entity_follows
  as restrictive for all to authenticated using (true) with check (private.is_reviewed_entity(public_entity_id));

-- Messages to the owner -----------------------------------------------------------------------

-- A computed column of an entity.
create function public.accepts_messages(p_entity public.public_entities) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  return private.can_message(p_entity.claimed_by_user_id);
end $$;
grant execute on function public.accepts_messages to anon;

-- Finding or creating an entity ---------------------------------------------------------------

create function private.find_canonical_record(
  p_entity_type text, p_canonical_id text, p_name text,
  out id uuid, out name text, out city_name text, out entity_id uuid
)
language plpgsql stable set search_path = '' as $$
declare
  v_id uuid := case when p_canonical_id ~* '^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$' then p_canonical_id::uuid end;
begin
  if p_entity_type in ('organizer', 'promoter') then
    select o.id, o.name, o.city_name, link.public_entity_id into id, name, city_name, entity_id
    from public.organizers o left join public.organizer_public_entities link on link.organizer_id = o.id
    where o.id = v_id and o.submission_status = 'active';
  elsif p_entity_type = 'venue' then
    select p.id, p.name, p.city_name, link.public_entity_id into id, name, city_name, entity_id
    from public.watch_places p left join public.venue_public_entities link on link.watch_place_id = p.id
    where p.id = v_id and p.submission_status = 'active';
  elsif p_entity_type = 'scene' then
    select s.id, s.name, s.city_name, link.public_entity_id into id, name, city_name, entity_id
    from public.scenes s left join public.scene_public_entities link on link.scene_id = s.id
    where s.id = v_id and s.submission_status = 'active';
  elsif p_entity_type = 'team' then
    select t.id, coalesce(t.display_name, t.name), link.public_entity_id into id, name, entity_id
    from public.teams t left join public.team_public_entities link on link.team_id = t.id
    where t.id = v_id or (v_id is null and upper(p_name) in (upper(t.code), upper(t.name)))
    order by upper(t.code) = upper(p_name) desc
    limit 1;
  end if;
end $$;

create function private.link_canonical_record(p_entity_type text, p_record_id uuid, p_entity_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  case p_entity_type
    when 'venue' then insert into public.venue_public_entities values (p_record_id, p_entity_id);
    when 'scene' then insert into public.scene_public_entities values (p_record_id, p_entity_id);
    when 'team' then insert into public.team_public_entities values (p_record_id, p_entity_id);
    else insert into public.organizer_public_entities values (p_record_id, p_entity_id);
  end case;
end $$;

create function private.find_entity_by_name(
  p_entity_type text, p_name text, p_city_name text, p_affiliation_key text
) returns uuid
language sql stable set search_path = '' as $$
  select coalesce(e.merged_into_entity_id, e.id)
  from public.entity_aliases alias
  join public.public_entities e on e.id = alias.entity_id
  cross join lateral (
    select strpos(private.slugify(p_city_name), private.slugify(e.city_name)) = 1
        or strpos(private.slugify(e.city_name), private.slugify(p_city_name)) = 1
  ) as city (matches)
  where alias.normalized_alias = private.normalize_alias(p_name)
    and e.entity_type = p_entity_type
    and (p_affiliation_key is null or e.affiliation_key = p_affiliation_key)
    and (p_entity_type <> 'venue' or city.matches is not false)
  order by e.status = 'active' desc, city.matches desc nulls last, e.is_verified desc, e.created_at
  limit 1;
$$;

create function public.resolve_or_create_public_entity(
  p_entity_type text,
  p_name text,
  p_city_name text default null,
  p_website_url text default null,
  p_external_id text default null,
  p_external_id_source text default null,
  p_source_name text default null,
  p_canonical_id text default null,
  p_affiliation_key text default null
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_name text := btrim(regexp_replace(p_name, '\s+', ' ', 'g'));
  v_city text := nullif(left(btrim(p_city_name), 120), '');
  v_affiliation text := nullif(left(btrim(p_affiliation_key), 200), '');
  v_record record;
  v_entity_id uuid;
begin
  if auth.uid() is null then
    raise exception 'auth_required' using errcode = '42501';
  end if;
  if p_entity_type is null or coalesce(char_length(v_name), 0) not between 1 and 200 then
    raise exception 'invalid_entity' using errcode = '22023';
  end if;

  -- Lock the subject, so that two members who follow it at the same time get the same new entity.
  perform pg_advisory_xact_lock(hashtextextended(
    'entity:' || coalesce(
      (private.find_canonical_record(p_entity_type, p_canonical_id, v_name)).id::text,
      private.normalize_alias(v_name)),
    0));

  select * into v_record from private.find_canonical_record(p_entity_type, p_canonical_id, v_name);
  if v_record.id is not null then
    v_entity_id := v_record.entity_id;
    v_name := left(v_record.name, 200);
    v_city := v_record.city_name;
  else
    v_entity_id := coalesce(
      (
        select coalesce(merged_into_entity_id, id) from public.public_entities
        where entity_type = p_entity_type and external_id_source = p_external_id_source and external_id = p_external_id
      ),
      private.find_entity_by_name(p_entity_type, v_name, v_city, v_affiliation));
  end if;
  -- An id without a record belongs to a deleted page, such as a page of a member who closed their account. Don't create
  -- the page again when somebody opens an old link that still contains its name.
  if v_entity_id is not null or (v_record.id is null and pg_input_is_valid(p_canonical_id, 'uuid')) then
    return v_entity_id;
  end if;

  perform private.enforce_rate_limit('create_public_entity', 60, interval '1 hour');
  if v_record.id is null then
    v_name := private.admit_name(v_name);
    v_city := private.admit_name(v_city);
  end if;
  insert into public.public_entities (entity_type, name, slug, city_name, affiliation_key, source_name)
  values (p_entity_type, v_name, nullif(private.slugify(v_name), ''), v_city, v_affiliation,
    case when v_record.id is null then 'member_request' end)
  returning id into v_entity_id;

  insert into private.entity_submissions (public_entity_id, submitted_by, claims)
  values (v_entity_id, auth.uid(), jsonb_strip_nulls(jsonb_build_object(
    'website_url', left(p_website_url, 500),
    'external_id', left(p_external_id, 200),
    'external_id_source', left(p_external_id_source, 200),
    'source_name', left(p_source_name, 200))));

  if v_record.id is not null then
    perform private.link_canonical_record(p_entity_type, v_record.id, v_entity_id);
  end if;
  return v_entity_id;
end $$;
