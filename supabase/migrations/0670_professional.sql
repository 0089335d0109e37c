-- Professional profiles: who asks for one and who runs it, what it tells its followers, and its figures.

-- An entity for every record ------------------------------------------------------------------

-- Whoever shares a profile names it by its type and slug.
create function private.give_slug() returns trigger
language plpgsql set search_path = '' as $$
declare
  v_name text := coalesce(nullif(private.slugify(coalesce(new.slug, new.name)), ''), left(new.id::text, 8));
begin
  select slug into new.slug
  from unnest(array[
    v_name,
    v_name || '-' || nullif(private.slugify(new.city_name), ''),
    v_name || '-' || left(new.id::text, 8),
    v_name || '-' || new.id
  ]) with ordinality as candidate (slug, position)
  where slug is not null and not exists (
    select from public.public_entities entity
    where entity.entity_type = new.entity_type and entity.slug = candidate.slug and entity.id <> new.id)
  order by position limit 1;
  return new;
end $$;

create unique index public_entities_slug_idx on public.public_entities (entity_type, slug);
create trigger give_slug before insert on public.public_entities
  for each row execute function private.give_slug();

create function private.entity_of_record(p_entity_type text, p_record_id uuid) returns uuid
language sql stable set search_path = '' as $$
  select public_entity_id from public.venue_public_entities where p_entity_type = 'venue' and watch_place_id = p_record_id
  union all
  select public_entity_id from public.organizer_public_entities
  where p_entity_type = 'organizer' and organizer_id = p_record_id
  union all
  select public_entity_id from public.scene_public_entities where p_entity_type = 'scene' and scene_id = p_record_id;
$$;

-- A listed place, organizer, team or scene has an entity from the start, which guests could not make. It bears the
-- record's own id. While staff suspend the record, it has no page either. Argument: the entity's type.
create function private.give_entity() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_record jsonb := to_jsonb(new);
  v_is_withdrawn boolean := v_record ->> 'submission_status' in ('suspended', 'rejected');
begin
  if v_is_withdrawn <> (to_jsonb(old) ->> 'submission_status' in ('suspended', 'rejected')) then
    update public.public_entities set status = case when v_is_withdrawn then 'removed' else 'active' end
    where id = private.entity_of_record(tg_argv[0], new.id)
      and status = case when v_is_withdrawn then 'active' else 'removed' end;
  end if;
  if coalesce(v_record ->> 'submission_status', 'active') <> 'active'
    or (private.find_canonical_record(tg_argv[0], new.id::text, '')).entity_id is not null then
    return null;
  end if;
  insert into public.public_entities (id, entity_type, name, city_name, country_code)
  values (
    new.id, tg_argv[0], left(btrim(coalesce(v_record ->> 'display_name', v_record ->> 'name')), 200),
    v_record ->> 'city_name', v_record ->> 'country_code')
  on conflict (id) do nothing;
  perform private.link_canonical_record(tg_argv[0], new.id, new.id);
  return null;
end $$;

create trigger give_entity after insert or update of submission_status on public.watch_places
  for each row execute function private.give_entity('venue');
create trigger give_entity after insert or update of submission_status on public.organizers
  for each row execute function private.give_entity('organizer');
create trigger give_entity after insert or update of submission_status on public.scenes
  for each row execute function private.give_entity('scene');
create trigger give_entity after insert on public.teams
  for each row execute function private.give_entity('team');

-- An event stands on its venue's page, unless its place is hidden.
create function private.credit_venue() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if tg_op = 'UPDATE' then
    delete from public.event_entities credit using public.venue_public_entities venue
    where credit.event_id = new.id and credit.role = 'venue'
      and credit.public_entity_id = venue.public_entity_id and venue.watch_place_id = old.watch_place_id;
  end if;
  insert into public.event_entities (event_id, public_entity_id, role)
  select new.id, public_entity_id, 'venue' from public.venue_public_entities
  where watch_place_id = new.watch_place_id and not new.is_location_hidden
  on conflict do nothing;
  return null;
end $$;

create trigger credit_venue after insert on public.watch_events
  for each row when (new.watch_place_id is not null) execute function private.credit_venue();
create trigger credit_new_venue after update on public.watch_events
  for each row when (
    old.watch_place_id is distinct from new.watch_place_id or old.is_location_hidden <> new.is_location_hidden)
  execute function private.credit_venue();

-- Entitlements --------------------------------------------------------------------------------

-- Pilots that staff let a member into. 'promoter_organizer_beta' opens the tools of promoters and organizers.
create table public.pilot_entitlements (
  user_id uuid not null references auth.users (id) on delete cascade,
  flag_key text not null check (flag_key <> ''),
  created_at timestamptz not null default now(),
  primary key (user_id, flag_key)
);
alter table public.pilot_entitlements enable row level security;
revoke all on public.pilot_entitlements from anon, authenticated;
grant select on public.pilot_entitlements to authenticated;
create policy "Members read their own entitlements" on public.pilot_entitlements for select to authenticated
  using (user_id = (select auth.uid()));

create function private.is_entitled(p_flag_key text) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.pilot_entitlements where user_id = (select auth.uid()) and flag_key = p_flag_key);
$$;

-- Claims --------------------------------------------------------------------------------------

-- Nobody owns a profile on their own word: staff set the status, and approval hands the profile over.
create table public.entity_claims (
  id uuid primary key default gen_random_uuid(),
  public_entity_id uuid not null references public.public_entities (id) on delete cascade,
  claimant_user_id uuid not null references auth.users (id) on delete cascade,
  -- A curator's claim also brings the role of one.
  as_curator boolean not null default false,
  status text not null default 'pending' check (status in ('pending', 'verified', 'approved', 'rejected')),
  created_at timestamptz not null default now()
);
create unique index entity_claims_open_idx on public.entity_claims (public_entity_id, claimant_user_id)
  where status = 'pending';
create index entity_claims_entity_idx on public.entity_claims (public_entity_id);
create index entity_claims_claimant_idx on public.entity_claims (claimant_user_id, created_at desc);

-- How staff can reach the claimant and what speaks for the claim. No client reads it.
create table private.claim_evidence (
  claim_id uuid primary key references public.entity_claims (id) on delete cascade,
  business_email text check (char_length(business_email) <= 320),
  business_phone text check (char_length(business_phone) <= 60),
  website_url text check (char_length(website_url) <= 500),
  note text check (char_length(note) <= 2000)
);
alter table private.claim_evidence enable row level security;

alter table public.entity_claims enable row level security;
revoke all on public.entity_claims from anon, authenticated;
grant select on public.entity_claims to authenticated;
create policy "Members read their own claims" on public.entity_claims for select to authenticated
  using (claimant_user_id = (select auth.uid()));

create function private.asked_for_entity(p_entity_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.entity_claims where public_entity_id = p_entity_id and claimant_user_id = (select auth.uid()));
end $$;
create policy "Until staff approve a new organization, only who asked for it reads it" on public.public_entities
  as restrictive for select to anon, authenticated
  using (
    source_name is distinct from 'organization_request' or status <> 'inactive' or private.asked_for_entity(id));

create view public.venue_claims with (security_invoker) as
select claim.id, claim.status, venue.watch_place_id, claim.created_at
from public.entity_claims claim
join public.venue_public_entities venue on venue.public_entity_id = claim.public_entity_id;
revoke all on public.venue_claims from anon, authenticated;
grant select on public.venue_claims to authenticated;

-- Work for an organizer that somebody runs already. Approval makes a manager.
create table public.organizer_claims (
  id uuid primary key default gen_random_uuid(),
  organizer_id uuid not null references public.organizers (id) on delete cascade,
  claimant_user_id uuid not null default auth.uid() references auth.users (id) on delete cascade,
  status text not null default 'pending' check (status in ('pending', 'approved', 'rejected')),
  -- Only on its way in: a trigger puts it where staff alone read it.
  evidence_note text check (char_length(evidence_note) <= 2000),
  created_at timestamptz not null default now()
);
create table private.organizer_claim_notes (
  -- Deferred, because the row is written just before its claim.
  claim_id uuid primary key references public.organizer_claims (id) on delete cascade deferrable initially deferred,
  note text not null check (char_length(note) <= 2000)
);
alter table private.organizer_claim_notes enable row level security;
create unique index organizer_claims_open_idx on public.organizer_claims (organizer_id, claimant_user_id)
  where status = 'pending';
create index organizer_claims_organizer_idx on public.organizer_claims (organizer_id);
create index organizer_claims_claimant_idx on public.organizer_claims (claimant_user_id, created_at desc);

create function private.hide_claim_note() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.organizer_claim_notes values (new.id, new.evidence_note);
  new.evidence_note := null;
  return new;
end $$;

create trigger hide_note before insert on public.organizer_claims
  for each row when (new.evidence_note is not null) execute function private.hide_claim_note();
create trigger limit_rate before insert on public.organizer_claims
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('claim_entity', 10);

alter table public.organizer_claims enable row level security;
revoke all on public.organizer_claims from anon, authenticated;
grant select, insert (organizer_id, claimant_user_id, evidence_note) on public.organizer_claims to authenticated;
create policy "Members read their own requests" on public.organizer_claims for select to authenticated
  using (claimant_user_id = (select auth.uid()));
create policy "Members ask for themselves" on public.organizer_claims for insert to authenticated
  with check (claimant_user_id = (select auth.uid()));

-- The organizer behind an entity. One is made for an entity that has none, since memberships hang on it.
create function private.organizer_of(p_entity public.public_entities) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_id uuid := (select organizer_id from public.organizer_public_entities where public_entity_id = p_entity.id);
begin
  if v_id is null then
    -- Not listed while it is inserted, or it would get an entity of its own.
    insert into public.organizers (id, name, city_name, submission_status)
    values (p_entity.id, p_entity.name, p_entity.city_name, 'pending')
    returning id into v_id;
    insert into public.organizer_public_entities values (v_id, p_entity.id);
    update public.organizers set submission_status = 'active' where id = v_id;
  end if;
  return v_id;
end $$;

create function private.decide_entity_claim() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_entity public.public_entities;
begin
  select * into v_entity from public.public_entities where id = new.public_entity_id for update;
  if new.status = 'rejected' then
    -- A profile that was only asked for goes with its claim.
    update public.public_entities set status = 'removed'
    where id = v_entity.id and status = 'inactive' and source_name = 'organization_request';
    return null;
  end if;
  if v_entity.claimed_by_user_id <> new.claimant_user_id then
    raise exception 'entity_already_claimed' using errcode = '22023';
  end if;

  update public.public_entities
  set claimed_by_user_id = new.claimant_user_id,
    status = case source_name when 'organization_request' then 'active' else status end,
    source_name = nullif(source_name, 'member_request')
  where id = v_entity.id;
  update public.entity_claims set status = 'rejected' where public_entity_id = v_entity.id and status = 'pending';
  if new.as_curator then
    insert into public.entity_roles (public_entity_id, role) values (v_entity.id, 'curator') on conflict do nothing;
  elsif v_entity.entity_type in ('organizer', 'promoter', 'organization') then
    insert into public.organizer_memberships (organizer_id, user_id, role)
    values (private.organizer_of(v_entity), new.claimant_user_id, 'owner')
    on conflict (user_id, organizer_id) do update set role = 'owner', status = 'active';
  end if;
  return null;
end $$;

create trigger decide after update of status on public.entity_claims
  for each row when (old.status = 'pending' and new.status <> 'pending') execute function private.decide_entity_claim();

-- Whoever loses a profile no longer runs the organizer behind it either.
create function private.end_ownership() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.organizer_memberships set status = 'ended'
  where user_id = old.claimed_by_user_id and role = 'owner'
    and organizer_id = (select organizer_id from public.organizer_public_entities where public_entity_id = new.id);
  return null;
end $$;

create trigger end_ownership after update of claimed_by_user_id on public.public_entities
  for each row when (old.claimed_by_user_id is distinct from new.claimed_by_user_id) execute function private.end_ownership();

create function private.decide_organizer_claim() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into public.organizer_memberships (organizer_id, user_id, role)
  values (new.organizer_id, new.claimant_user_id, 'manager')
  on conflict (user_id, organizer_id) do update set status = 'active';
  return null;
end $$;

create trigger decide after update of status on public.organizer_claims
  for each row when (old.status <> 'approved' and new.status = 'approved')
  execute function private.decide_organizer_claim();

create function private.require_account() returns void
language plpgsql set search_path = '' as $$
begin
  if auth.uid() is null then
    raise exception 'not_authenticated' using errcode = '42501';
  end if;
end $$;

-- A second claim of the same profile answers the one that waits.
create function private.file_entity_claim(p_entity_id uuid, p_types text[], p_as_curator boolean default false)
returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_entity public.public_entities;
  v_id uuid;
begin
  perform private.require_account();
  select * into v_entity from public.public_entities where id = p_entity_id and status <> 'removed';
  if v_entity.id is null then
    raise exception 'entity_not_found' using errcode = 'P0002';
  elsif v_entity.entity_type <> all (p_types) then
    raise exception 'entity_type_not_claimable' using errcode = '22023';
  elsif v_entity.status <> 'active' then
    raise exception 'entity_not_active' using errcode = '22023';
  elsif v_entity.is_claimed or exists (
    select from public.organizer_public_entities link
    join public.organizer_memberships membership on membership.organizer_id = link.organizer_id
    where link.public_entity_id = v_entity.id and membership.role = 'owner' and membership.status = 'active'
  ) then
    raise exception 'entity_already_claimed' using errcode = '22023';
  end if;

  perform private.enforce_rate_limit('claim_entity', 10, interval '1 hour');
  insert into public.entity_claims (public_entity_id, claimant_user_id, as_curator)
  values (p_entity_id, auth.uid(), p_as_curator)
  on conflict (public_entity_id, claimant_user_id) where status = 'pending' do update set as_curator = p_as_curator
  returning id into v_id;
  return v_id;
end $$;
revoke execute on function private.file_entity_claim, private.organizer_of from anon, authenticated;

create function public.request_venue_claim(
  p_entity_id uuid,
  p_business_email text default null,
  p_business_phone text default null,
  p_website_url text default null,
  p_evidence_note text default null
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_id uuid;
begin
  perform private.require_account();
  if not exists (select from public.venue_public_entities where public_entity_id = p_entity_id)
    and exists (select from public.public_entities where id = p_entity_id and entity_type = 'venue') then
    raise exception 'venue_not_linked' using errcode = '22023';
  end if;
  v_id := private.file_entity_claim(p_entity_id, '{venue}');
  insert into private.claim_evidence
  values (
    v_id, nullif(btrim(p_business_email), ''), nullif(btrim(p_business_phone), ''), nullif(btrim(p_website_url), ''),
    nullif(btrim(p_evidence_note), ''))
  on conflict (claim_id) do update set
    business_email = excluded.business_email, business_phone = excluded.business_phone,
    website_url = excluded.website_url, note = excluded.note;
  return v_id;
end $$;

create function public.claim_artist_entity(p_entity_id uuid) returns uuid
language plpgsql security definer set search_path = '' as $$
begin
  perform private.file_entity_claim(p_entity_id, '{artist}');
  return p_entity_id;
end $$;

create function public.claim_organizer_entity(p_entity_id uuid) returns uuid
language plpgsql security definer set search_path = '' as $$
begin
  perform private.file_entity_claim(p_entity_id, '{organizer,promoter,organization}');
  return p_entity_id;
end $$;

create function public.claim_curator_entity(p_entity_id uuid) returns uuid
language plpgsql security definer set search_path = '' as $$
begin
  perform private.file_entity_claim(p_entity_id, '{organization,person}', true);
  return p_entity_id;
end $$;

-- New profiles --------------------------------------------------------------------------------

-- An address that outsiders will open. What stands in the profile already may stay.
create function private.check_profile_address(p_address text, p_former text default null) returns text
language plpgsql immutable set search_path = '' as $$
declare
  v_address text := nullif(btrim(p_address), '');
begin
  if v_address is distinct from p_former and (v_address !~* '^https://[^\s/]+\.[^\s]+$' or char_length(v_address) > 500) then
    raise exception 'address_not_secure' using errcode = '22023';
  end if;
  return v_address;
end $$;

-- Two members who want one name at once must not both get it.
create function private.reserve_profile_name(p_name text, p_types text[], p_refusal text) returns text
language plpgsql set search_path = '' as $$
declare
  v_name text := private.normalize_alias(p_name);
  v_is_unseen boolean;
begin
  perform pg_advisory_xact_lock(hashtextextended('profile-name:' || v_name, 0));
  -- No search finds one that somebody has only asked for.
  select bool_and(status = 'inactive' and source_name is not distinct from 'organization_request') into v_is_unseen
  from public.public_entities
  where entity_type = any (p_types) and status <> 'removed' and private.normalize_alias(name) = v_name;
  if v_is_unseen is not null then
    raise exception '%', case when v_is_unseen then 'entity_awaits_review' else p_refusal end using errcode = '22023';
  end if;
  perform private.check_words(p_name);
  return left(btrim(regexp_replace(p_name, '\s+', ' ', 'g')), 200);
end $$;

create index public_entities_plain_name_idx on public.public_entities (private.normalize_alias(name));

create function public.claim_my_promoter_entity(
  p_display_name text, p_city_name text default null, p_bio text default null
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_id uuid;
  v_status text;
begin
  perform private.require_account();
  if btrim(coalesce(p_display_name, '')) = '' then
    raise exception 'display_name_required' using errcode = '22023';
  elsif not private.is_entitled('promoter_organizer_beta') then
    raise exception 'not_entitled' using errcode = '42501';
  end if;

  -- Each member has one, also when two requests arrive at once.
  perform pg_advisory_xact_lock(hashtextextended('promoter:' || auth.uid(), 0));
  select id, status into v_id, v_status from public.public_entities
  where claimed_by_user_id = auth.uid() and entity_type = 'promoter' and source_name = 'self_serve_promoter_claim';
  if v_status <> 'active' then
    raise exception 'entity_not_active' using errcode = '22023';
  elsif v_id is null then
    perform private.enforce_rate_limit('make_profile', 5, interval '1 day');
    perform private.check_words(concat_ws(' ', p_display_name, p_bio));
    insert into public.public_entities (entity_type, name, city_name, bio, claimed_by_user_id, source_name)
    values (
      'promoter', left(btrim(p_display_name), 200), nullif(left(btrim(p_city_name), 120), ''),
      nullif(left(btrim(p_bio), 2000), ''), auth.uid(), 'self_serve_promoter_claim')
    returning id into v_id;
  end if;
  return v_id;
end $$;

-- The app makes the id, here and below, so that a request whose answer got lost can be sent again.
create function public.create_my_curator_organization(
  p_name text, p_city_name text, p_categories text[], p_website_url text default null,
  p_entity_id uuid default gen_random_uuid()
) returns uuid
language plpgsql security definer set search_path = '' as $$
begin
  perform private.require_account();
  if exists (select from public.public_entities where id = p_entity_id and claimed_by_user_id = auth.uid()) then
    return p_entity_id;
  elsif btrim(coalesce(p_name, '')) = '' then
    raise exception 'name_required' using errcode = '22023';
  elsif btrim(coalesce(p_city_name, '')) = '' then
    raise exception 'city_required' using errcode = '22023';
  elsif coalesce(cardinality(p_categories), 0) = 0 then
    raise exception 'topics_required' using errcode = '22023';
  elsif not p_categories <@ array['nightlife', 'music', 'sports', 'food_drink', 'arts_culture', 'community'] then
    raise exception 'topics_invalid' using errcode = '22023';
  end if;

  perform private.enforce_rate_limit('make_profile', 5, interval '1 day');
  insert into public.public_entities
    (id, entity_type, name, city_name, categories, website_url, claimed_by_user_id, source_name)
  values (
    p_entity_id, 'organization', private.reserve_profile_name(p_name, '{organization,person}', 'name_already_taken'),
    left(btrim(p_city_name), 120), p_categories, private.check_profile_address(p_website_url), auth.uid(),
    'self_serve_curator_organization');
  insert into public.entity_roles values (p_entity_id, 'curator', true);
  return p_entity_id;
end $$;

-- An organization that the catalogue lacks. It shows once staff have approved its claim.
create function public.request_new_organization_entity(
  p_name text,
  p_city_name text default null,
  p_website_url text default null,
  p_instagram_url text default null,
  p_evidence_note text default null,
  p_entity_id uuid default gen_random_uuid()
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_claim_id uuid;
begin
  perform private.require_account();
  if exists (select from public.entity_claims where public_entity_id = p_entity_id and claimant_user_id = auth.uid()) then
    return p_entity_id;
  elsif btrim(coalesce(p_name, '')) = '' then
    raise exception 'entity_name_required' using errcode = '22023';
  end if;
  perform private.enforce_rate_limit('claim_entity', 10, interval '1 hour');
  insert into public.public_entities
    (id, entity_type, name, city_name, website_url, instagram_url, status, source_name)
  values (
    p_entity_id, 'organizer',
    private.reserve_profile_name(p_name, '{organizer,promoter,organization}', 'entity_already_exists'),
    nullif(left(btrim(p_city_name), 120), ''), private.check_profile_address(p_website_url),
    private.check_profile_address(p_instagram_url), 'inactive', 'organization_request');
  insert into public.entity_claims (public_entity_id, claimant_user_id) values (p_entity_id, auth.uid())
  returning id into v_claim_id;
  insert into private.claim_evidence (claim_id, website_url, note)
  values (v_claim_id, nullif(btrim(p_website_url), ''), nullif(btrim(p_evidence_note), ''));
  return p_entity_id;
end $$;

-- Editing -------------------------------------------------------------------------------------

-- What is null stays as it is stored, and an empty text or list clears.
create function public.update_my_entity_collaboration_profile(
  p_entity_id uuid,
  p_bio text default null,
  p_avatar_url text default null,
  p_cover_url text default null,
  p_website_url text default null,
  p_instagram_url text default null,
  p_opportunity_status text default null,
  p_looking_for text[] default null,
  p_opportunity_types text[] default null,
  p_opportunity_cities text[] default null,
  p_opportunity_description text default null
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_entity public.public_entities;
begin
  perform private.require_account();
  select * into v_entity from public.public_entities where id = p_entity_id and status <> 'removed';
  if v_entity.id is null then
    raise exception 'entity_not_found' using errcode = 'P0002';
  elsif v_entity.claimed_by_user_id is distinct from auth.uid() then
    raise exception 'not_entity_owner' using errcode = '42501';
  elsif v_entity.status <> 'active' then
    raise exception 'entity_not_active' using errcode = '22023';
  elsif greatest(char_length(p_bio), char_length(p_opportunity_description)) > 2000
    or cardinality(p_opportunity_cities) > 30
    or exists (select from unnest(p_opportunity_cities) as city where char_length(city) > 120) then
    raise exception 'profile_too_long' using errcode = '22023';
  end if;

  perform private.enforce_rate_limit('edit_entity', 60, interval '1 hour');
  perform private.check_words(concat_ws(' ', p_bio, p_opportunity_description, array_to_string(p_opportunity_cities, ' ')));
  update public.public_entities set
    bio = nullif(btrim(coalesce(p_bio, bio)), ''),
    avatar_url = private.check_profile_address(coalesce(p_avatar_url, avatar_url), avatar_url),
    cover_url = private.check_profile_address(coalesce(p_cover_url, cover_url), cover_url),
    website_url = private.check_profile_address(coalesce(p_website_url, website_url), website_url),
    instagram_url = private.check_profile_address(coalesce(p_instagram_url, instagram_url), instagram_url),
    opportunity_status = coalesce(p_opportunity_status, opportunity_status),
    looking_for = coalesce(p_looking_for, looking_for),
    opportunity_types = coalesce(p_opportunity_types, opportunity_types),
    opportunity_cities = coalesce(p_opportunity_cities, opportunity_cities),
    opportunity_description = nullif(btrim(coalesce(p_opportunity_description, opportunity_description)), '')
  where id = p_entity_id;
  return p_entity_id;
end $$;

create function public.update_my_venue_profile(
  p_entity_id uuid,
  p_bio text default null,
  p_avatar_url text default null,
  p_cover_url text default null,
  p_website_url text default null,
  p_instagram_url text default null
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_entity public.public_entities;
begin
  perform private.require_account();
  select * into v_entity from public.public_entities where id = p_entity_id and entity_type = 'venue';
  if v_entity.claimed_by_user_id is distinct from auth.uid() then
    raise exception 'not_venue_owner' using errcode = '42501';
  end if;
  return public.update_my_entity_collaboration_profile(
    p_entity_id, p_bio, p_avatar_url, p_cover_url, p_website_url, p_instagram_url);
end $$;

-- Crediting events ----------------------------------------------------------------------------

-- Without a profile, it takes the credit back.
create function public.link_my_event_to_entity(p_event_id uuid, p_entity_id uuid default null) returns void
language plpgsql security definer set search_path = '' as $$
begin
  if not private.created_event(p_event_id) then
    raise exception 'not_event_creator' using errcode = '42501';
  elsif p_entity_id is not null and not private.manages_entity(p_entity_id) then
    raise exception 'not_authorized' using errcode = '42501';
  end if;
  perform private.enforce_rate_limit('link_event', 240, interval '1 hour');
  -- One profile of the member's puts the event on. Choosing another replaces it.
  delete from public.event_entities
  where event_id = p_event_id and role in ('promoter', 'host', 'organizer')
    and public_entity_id is distinct from p_entity_id and private.manages_entity(public_entity_id);
  insert into public.event_entities (event_id, public_entity_id, role)
  select p_event_id, id, case entity_type when 'promoter' then 'promoter' else 'organizer' end
  from public.public_entities where id = p_entity_id
  on conflict do nothing;
end $$;

-- Updates to followers ------------------------------------------------------------------------

create table public.promoter_updates (
  id uuid primary key default gen_random_uuid(),
  entity_id uuid not null references public.public_entities (id) on delete cascade,
  author_user_id uuid references auth.users (id) on delete set null,
  body text not null check (char_length(btrim(body)) between 1 and 2000),
  published_at timestamptz default now(),
  created_at timestamptz not null default now()
);
create index promoter_updates_entity_idx on public.promoter_updates (entity_id, published_at desc);
create index promoter_updates_author_idx on public.promoter_updates (author_user_id);

create table public.promoter_update_events (
  update_id uuid not null references public.promoter_updates (id) on delete cascade,
  event_id uuid not null references public.watch_events (id) on delete cascade,
  primary key (update_id, event_id)
);
create index promoter_update_events_event_idx on public.promoter_update_events (event_id);

alter table public.promoter_updates enable row level security;
alter table public.promoter_update_events enable row level security;
revoke all on public.promoter_updates, public.promoter_update_events from anon, authenticated;
grant select on public.promoter_updates, public.promoter_update_events to anon, authenticated;
create policy "Anyone reads what was published" on public.promoter_updates for select to anon, authenticated
  using (
    published_at <= now()
    and (select status <> 'removed' from public.public_entities where id = entity_id));
create policy "Events show to those who may see them" on public.promoter_update_events
  for select to anon, authenticated using (private.can_see_event(event_id));

create function public.publish_promoter_update(
  p_entity_id uuid, p_body text, p_event_ids uuid[] default '{}',
  p_publication_id uuid default gen_random_uuid(), p_attempt bigint default 1
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_events uuid[] := coalesce((select array_agg(distinct id order by id) from unnest(p_event_ids) as id), '{}');
  v_sent uuid[];
  v_id uuid;
begin
  if not private.manages_entity(p_entity_id) then
    raise exception 'not_authorized' using errcode = '42501';
  elsif cardinality(v_events) > 20 or exists (
    select from unnest(v_events) as attached (event_id)
    where not exists (
      select from public.event_entities credit join public.watch_events event on event.id = credit.event_id
      where credit.event_id = attached.event_id and credit.public_entity_id = p_entity_id and event.is_released)
  ) then
    raise exception 'event_not_linked_to_entity' using errcode = '22023';
  end if;

  v_sent := private.begin_publication(p_publication_id, p_attempt);
  if v_sent is not null then
    return v_sent[1];
  end if;

  perform private.enforce_rate_limit('publish_promoter_update', 20, interval '1 hour');
  perform private.check_words(p_body);
  insert into public.promoter_updates (entity_id, author_user_id, body) values (p_entity_id, auth.uid(), btrim(p_body))
  returning id into v_id;
  insert into public.promoter_update_events select v_id, id from unnest(v_events) as id;
  perform private.keep_publication(p_publication_id, array[v_id]);
  return v_id;
end $$;

-- Figures -------------------------------------------------------------------------------------

-- How many there were on a day, and not who. An update's view counts for the profile that published it.
create table private.entity_audience_signals (
  entity_id uuid not null references public.public_entities (id) on delete cascade,
  kind text not null check (kind in ('profile_view', 'update_view')),
  day date not null default current_date,
  number integer not null default 1,
  primary key (entity_id, kind, day)
);
alter table private.entity_audience_signals enable row level security;

-- Counts a caller once an hour, and whoever runs the profile never.
create function private.record_entity_signal(p_entity_id uuid, p_kind text, p_subject_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  if exists (select from public.public_entities where id = p_entity_id and status = 'active')
    and not private.manages_entity(p_entity_id)
    and private.consume_rate_limit(p_kind || ':' || p_subject_id, 1, interval '1 hour') then
    insert into private.entity_audience_signals as known (entity_id, kind) values (p_entity_id, p_kind)
    on conflict (entity_id, kind, day) do update set number = known.number + 1;
  end if;
end $$;

create function public.record_entity_profile_view(p_entity_id uuid) returns void
language sql security definer set search_path = '' as $$
  select private.record_entity_signal(p_entity_id, 'profile_view', p_entity_id);
$$;

create function public.record_promoter_update_view(p_update_id uuid) returns void
language sql security definer set search_path = '' as $$
  select private.record_entity_signal(entity_id, 'update_view', id) from public.promoter_updates where id = p_update_id;
$$;
grant execute on function public.record_entity_profile_view, public.record_promoter_update_view to anon;

-- The events that an entity puts on or is credited with, as far as the caller may see them.
create function private.events_of_entity(p_entity_id uuid, p_since timestamptz)
returns table (
  event_id uuid, title text, starts_at timestamptz, ends_at timestamptz, takes_place boolean, attribution text
)
language sql stable security definer set search_path = '' as $$
  select event.id, event.title, event.starts_at, event.effective_ends_at, event.takes_place,
    case when bool_and(tie.credited) then 'event_entities' when bool_or(tie.credited) then 'both' else 'organizer' end
  from (
    select credit.event_id, true as credited from public.event_entities credit
    where credit.public_entity_id = p_entity_id and credit.role <> 'curator'
    union all
    select run.id, false from public.watch_events run
    where run.organizer_id = (select organizer_id from public.organizer_public_entities where public_entity_id = p_entity_id)
  ) tie
  join public.watch_events event on event.id = tie.event_id
  where event.effective_ends_at >= p_since and event.duplicate_of_event_id is null
    and (event.is_public or (event.is_released and private.can_see_event(event.id)))
  group by event.id;
$$;

create function private.count_by_status(p_event_ids uuid[], p_since timestamptz) returns jsonb
language sql stable security definer set search_path = '' as $$
  select coalesce(jsonb_object_agg(status, number), '{}') from (
    select status, count(*) as number from public.event_rsvps
    where event_id = any (p_event_ids) and created_at >= p_since group by status) rsvps;
$$;

create function private.count_event_signals(p_event_ids uuid[], p_kind text, p_since timestamptz) returns bigint
language sql stable set search_path = '' as $$
  select coalesce(sum(number), 0) from private.event_audience_signals
  where event_id = any (p_event_ids) and kind = p_kind and day >= p_since::date;
$$;

create function private.count_entity_signals(p_entity_id uuid, p_kind text, p_since timestamptz) returns bigint
language sql stable set search_path = '' as $$
  select coalesce(sum(number), 0) from private.entity_audience_signals
  where entity_id = p_entity_id and kind = p_kind and day >= p_since::date;
$$;
revoke execute on function
  private.record_entity_signal, private.events_of_entity, private.count_by_status, private.count_event_signals,
  private.count_entity_signals
from anon, authenticated;

create function private.require_entity_manager(p_entity_id uuid) returns void
language plpgsql stable set search_path = '' as $$
begin
  if not private.manages_entity(p_entity_id) then
    raise exception 'not_authorized' using errcode = '42501';
  end if;
end $$;

create function public.get_entity_analytics(p_entity_id uuid, p_since timestamptz default '-infinity') returns jsonb
language plpgsql stable security definer set search_path = '' as $$
declare
  v_events uuid[];
begin
  perform private.require_entity_manager(p_entity_id);
  v_events := array(select event_id from private.events_of_entity(p_entity_id, p_since));
  return jsonb_build_object(
    'profile_views', private.count_entity_signals(p_entity_id, 'profile_view', p_since),
    'follower_count', (select follower_count from public.public_entities where id = p_entity_id),
    'new_followers', (select count(*) from public.entity_follows
      where public_entity_id = p_entity_id and created_at >= p_since),
    'event_views', private.count_event_signals(v_events, 'view', p_since),
    'saves', (select count(*) from public.event_saves where event_id = any (v_events) and created_at >= p_since),
    'rsvp_counts', private.count_by_status(v_events, p_since),
    'ticket_clicks', private.count_event_signals(v_events, 'ticket_click', p_since),
    'promoter_updates_published', (select count(*) from public.promoter_updates
      where entity_id = p_entity_id and published_at >= p_since),
    'promoter_update_views', private.count_entity_signals(p_entity_id, 'update_view', p_since));
end $$;

-- The latest hundred.
create function public.get_entity_event_analytics(p_entity_id uuid, p_since timestamptz default '-infinity')
returns jsonb
language plpgsql stable security definer set search_path = '' as $$
begin
  perform private.require_entity_manager(p_entity_id);
  return coalesce((
    select jsonb_agg(
      jsonb_build_object(
        'event_id', event_id, 'title', title, 'starts_at', starts_at, 'ends_at', ends_at, 'takes_place', takes_place,
        'attribution', attribution,
        'views', private.count_event_signals(array[event_id], 'view', p_since),
        'saves', (select count(*) from public.event_saves save
          where save.event_id = event.event_id and created_at >= p_since),
        'rsvp_counts', private.count_by_status(array[event_id], p_since),
        'ticket_clicks', private.count_event_signals(array[event_id], 'ticket_click', p_since))
      order by starts_at desc)
    from (select * from private.events_of_entity(p_entity_id, p_since) order by starts_at desc limit 100) event
  ), '[]');
end $$;

-- Venue promotion -----------------------------------------------------------------------------

create table private.platform_roles (
  user_id uuid not null references auth.users (id) on delete cascade,
  role text not null check (role in ('admin', 'venue_owner', 'promoter')),
  primary key (user_id, role)
);
create table private.venue_promo_requests (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users (id) on delete cascade,
  notes text check (char_length(notes) <= 2000),
  status text not null default 'pending' check (status in ('pending', 'approved', 'rejected')),
  created_at timestamptz not null default now()
);
create index venue_promo_requests_user_idx on private.venue_promo_requests (user_id);
create unique index venue_promo_requests_open_idx on private.venue_promo_requests (user_id) where status <> 'rejected';
alter table private.platform_roles enable row level security;
alter table private.venue_promo_requests enable row level security;

-- An approved request counts as a promoter's membership.
create function public.get_venue_promo_access_status() returns jsonb
language sql stable security definer set search_path = '' as $$
  select jsonb_build_object(
    'is_authenticated', caller.id is not null,
    'profile_role', (select role from public.profiles where id = caller.id),
    'platform_roles', coalesce((select jsonb_agg(role) from private.platform_roles where user_id = caller.id), '[]'),
    'venue_membership_roles', case when request.status = 'approved' then '["promoter"]'::jsonb else '[]' end,
    'owns_watch_place', venue.is_owner,
    'can_create_venue_promo', venue.is_owner or request.status = 'approved'
      or exists (select from private.platform_roles where user_id = caller.id)
      or exists (select from public.profiles where id = caller.id and role = 'admin'),
    'has_pending_request', coalesce(request.status = 'pending', false))
  from (select auth.uid()) as caller (id)
  cross join lateral (
    select exists (
      select from public.public_entities
      where claimed_by_user_id = caller.id and entity_type = 'venue' and status = 'active')) as venue (is_owner)
  left join private.venue_promo_requests request on request.user_id = caller.id and request.status <> 'rejected';
$$;

create function private.can_promote_venues() returns boolean
language sql stable security definer set search_path = '' as $$
  select coalesce((public.get_venue_promo_access_status() ->> 'can_create_venue_promo')::boolean, false);
$$;

create function public.enqueue_venue_promo_access_request(p_notes text default null) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_id uuid;
begin
  perform private.require_account();
  if private.can_promote_venues() then
    raise exception 'venue_promo_access_already_granted' using errcode = '22023';
  end if;
  perform private.enforce_rate_limit('venue_promo_access', 5, interval '1 day');
  insert into private.venue_promo_requests (user_id, notes) values (auth.uid(), nullif(btrim(p_notes), ''))
  on conflict (user_id) where status <> 'rejected' do nothing
  returning id into v_id;
  if v_id is null then
    raise exception 'venue_promo_access_already_pending' using errcode = '22023';
  end if;
  return v_id;
end $$;

create function private.announce_venue_promo_access() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify_member(
    new.user_id, 'venue_promo_access_approved:' || new.id, 'system', null, null,
    p_metadata => private.told('venuePromoApproved', null));
  return null;
end $$;

create trigger announce after update of status on private.venue_promo_requests
  for each row when (old.status <> 'approved' and new.status = 'approved')
  execute function private.announce_venue_promo_access();

-- For staff.
grant select on private.claim_evidence, private.organizer_claim_notes to service_role;
grant select, update on private.venue_promo_requests to service_role;
