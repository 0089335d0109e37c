-- Professional profiles: who asks for one, who runs it, and what they may change.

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

-- For staff.
grant select on private.claim_evidence, private.organizer_claim_notes to service_role;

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
