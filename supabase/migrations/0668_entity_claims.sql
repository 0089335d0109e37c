-- Access to professional profiles: pilot programmes for chosen members, and claims on which staff decide.

-- The pilot programmes in which a member takes part. 'promoter_organizer_beta' lets them make a promoter's profile.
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

-- Claims of a profile -------------------------------------------------------------------------

-- Members' requests to own a profile. Staff set the status. 'verified' and 'approved' both make the claimant the owner.
create table public.entity_claims (
  id uuid primary key default gen_random_uuid(),
  public_entity_id uuid not null references public.public_entities (id) on delete cascade,
  claimant_user_id uuid not null references auth.users (id) on delete cascade,
  -- Approval of a curator's claim gives the profile the role of curator.
  as_curator boolean not null default false,
  -- The name of a requested organization. The app shows it after a refusal, which hides the organization itself.
  proposed_name text,
  status text not null default 'pending' check (status in ('pending', 'verified', 'approved', 'rejected')),
  created_at timestamptz not null default now()
);
create unique index entity_claims_open_idx on public.entity_claims (public_entity_id, claimant_user_id)
  where status = 'pending';
create index entity_claims_entity_idx on public.entity_claims (public_entity_id);
create index entity_claims_claimant_idx on public.entity_claims (claimant_user_id, created_at desc);

create table private.claim_evidence (
  claim_id uuid primary key references public.entity_claims (id) on delete cascade,
  business_email text check (char_length(business_email) <= 320),
  business_phone text check (char_length(business_phone) <= 60),
  website_url text check (char_length(website_url) <= 500),
  note text check (char_length(note) <= 2000)
);
alter table private.claim_evidence enable row level security;
grant select on private.claim_evidence to service_role;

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
create policy "Only its requester reads an organization until staff approve" on public.public_entities
  as restrictive for select to anon, authenticated
  using (
    source_name is distinct from 'organization_request' or status <> 'inactive' or private.asked_for_entity(id));

create view public.venue_claims with (security_invoker) as
select claim.id, claim.status, venue.watch_place_id, claim.created_at
from public.entity_claims claim
join public.venue_public_entities venue on venue.public_entity_id = claim.public_entity_id;
revoke all on public.venue_claims from anon, authenticated;
grant select on public.venue_claims to authenticated;

-- Creates the organizer if there is none, because memberships refer to an organizer.
create function private.organizer_of(p_entity public.public_entities) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_id uuid := (select organizer_id from public.organizer_public_entities where public_entity_id = p_entity.id);
begin
  if v_id is null then
    -- Insert the organizer as pending. The `give_entity` trigger would create a second entity for an active one.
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
    -- Remove the profile too if it was created only for this claim.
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
  for each row when (old.status in ('pending', 'rejected') and new.status not in ('pending', old.status))
  execute function private.decide_entity_claim();

-- Ends the ownership when staff reject a claim that they had approved.
create function private.revoke_entity_claim() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.public_entities set claimed_by_user_id = null
  where id = new.public_entity_id and claimed_by_user_id = new.claimant_user_id;
  return null;
end $$;

create trigger revoke after update of status on public.entity_claims
  for each row when (old.status in ('verified', 'approved') and new.status = 'rejected')
  execute function private.revoke_entity_claim();

-- Ends the former owner's membership of the organizer. Also deletes their drafts of lists, and the lists that staff
-- have rejected. Only the former owner could see these lists, so the next owner must not get them.
create function private.end_ownership() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.organizer_memberships set status = 'ended'
  where user_id = old.claimed_by_user_id and role = 'owner'
    and organizer_id = (select organizer_id from public.organizer_public_entities where public_entity_id = new.id);
  delete from public.curated_lists
  where curator_entity_id = new.id and old.claimed_by_user_id is not null
    and (published_at is null or editorial_status = 'rejected');
  return null;
end $$;

create trigger end_ownership after update of claimed_by_user_id on public.public_entities
  for each row when (old.claimed_by_user_id is distinct from new.claimed_by_user_id)
  execute function private.end_ownership();

create function private.require_account() returns void
language plpgsql set search_path = '' as $$
begin
  if auth.uid() is null then
    raise exception 'not_authenticated' using errcode = '42501';
  end if;
end $$;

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

-- Requests to work for an organizer -----------------------------------------------------------

-- Members' requests to work for an organizer that already has an owner. Approval makes the member a manager.
create table public.organizer_claims (
  id uuid primary key default gen_random_uuid(),
  organizer_id uuid not null references public.organizers (id) on delete cascade,
  claimant_user_id uuid not null default auth.uid() references auth.users (id) on delete cascade,
  status text not null default 'pending' check (status in ('pending', 'approved', 'rejected')),
  -- Null in each stored row. The `hide_note` trigger moves the note to `organizer_claim_notes`, which only staff read.
  evidence_note text check (char_length(evidence_note) <= 2000),
  created_at timestamptz not null default now()
);
create table private.organizer_claim_notes (
  -- Deferred, because the `hide_note` trigger inserts the note just before the claim.
  claim_id uuid primary key references public.organizer_claims (id) on delete cascade deferrable initially deferred,
  note text not null check (char_length(note) <= 2000)
);
alter table private.organizer_claim_notes enable row level security;
grant select on private.organizer_claim_notes to service_role;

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

-- A second request to work for the same organizer replaces the first, for example after a lost response. If staff are
-- just deciding on the first request, their decision has no effect.
create function private.replace_open_claim() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.organizer_claims
  where organizer_id = new.organizer_id and claimant_user_id = new.claimant_user_id and status = 'pending';
  return new;
end $$;

create trigger ask_again before insert on public.organizer_claims
  for each row when (new.claimant_user_id = auth.uid()) execute function private.replace_open_claim();
create trigger hide_note before insert on public.organizer_claims
  for each row when (new.evidence_note is not null) execute function private.hide_claim_note();
create trigger limit_rate before insert on public.organizer_claims
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('claim_entity', 10);

alter table public.organizer_claims enable row level security;
revoke all on public.organizer_claims from anon, authenticated;
grant select, insert (organizer_id, claimant_user_id, evidence_note) on public.organizer_claims to authenticated;
create policy "Members read their own requests" on public.organizer_claims for select to authenticated
  using (claimant_user_id = (select auth.uid()));
create policy "Members request access in their own name" on public.organizer_claims for insert to authenticated
  with check (claimant_user_id = (select auth.uid()));

create function private.decide_organizer_claim() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if new.status = 'approved' then
    insert into public.organizer_memberships (organizer_id, user_id, role)
    values (new.organizer_id, new.claimant_user_id, 'manager')
    on conflict (user_id, organizer_id) do update set status = 'active';
  else
    update public.organizer_memberships set status = 'ended'
    where organizer_id = new.organizer_id and user_id = new.claimant_user_id and role = 'manager';
  end if;
  return null;
end $$;

create trigger decide after update of status on public.organizer_claims
  for each row when ((old.status = 'approved') <> (new.status = 'approved'))
  execute function private.decide_organizer_claim();
