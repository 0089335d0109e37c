-- Professional profiles: how members make them, edit them and credit them at events.

-- An address that the profile already has is accepted as it is.
create function private.check_profile_address(p_address text, p_former text default null) returns text
language plpgsql immutable set search_path = '' as $$
declare
  v_address text := nullif(btrim(p_address), '');
begin
  if v_address is distinct from p_former
    and (v_address !~* '^https://[^\s/]+\.[^\s]+$' or char_length(v_address) > 500) then
    raise exception 'address_not_secure' using errcode = '22023';
  end if;
  return v_address;
end $$;

create index public_entities_plain_name_idx on public.public_entities (private.normalize_alias(name));

-- Locks the name, so that two members can't take it at the same time.
create function private.reserve_profile_name(p_name text, p_types text[], p_refusal text) returns text
language plpgsql set search_path = '' as $$
declare
  v_name text := private.normalize_alias(p_name);
  v_is_unseen boolean;
begin
  perform pg_advisory_xact_lock(hashtextextended('profile-name:' || v_name, 0));
  -- True if only requested organizations that wait for review have this name. Searches don't find these organizations,
  -- so the app shows a different error.
  select bool_and(status = 'inactive' and source_name is not distinct from 'organization_request') into v_is_unseen
  from public.public_entities
  where entity_type = any (p_types) and status <> 'removed' and private.normalize_alias(name) = v_name;
  if v_is_unseen is not null then
    raise exception '%', case when v_is_unseen then 'entity_awaits_review' else p_refusal end using errcode = '22023';
  end if;
  return left(private.admit_name(p_name), 200);
end $$;

-- Deletes a profile that the caller has just made, so that the same form can make it again. The response to the first
-- attempt may have got lost, and the member may have edited the form since.
create function private.delete_new_profile(p_entity_id uuid) returns boolean
language plpgsql set search_path = '' as $$
begin
  delete from public.public_entities entity
  where id = p_entity_id and created_at > now() - interval '1 hour' and updated_at = created_at
    and case source_name
      when 'organization_request' then status = 'inactive' and private.asked_for_entity(id)
      else claimed_by_user_id = auth.uid() and source_name like 'self\_serve\_%'
    end
    and not exists (select from public.entity_follows where public_entity_id = entity.id)
    and not exists (select from public.curated_lists where curator_entity_id = entity.id)
    and not exists (select from public.event_entities where public_entity_id = entity.id)
    and not exists (select from public.promoter_updates where entity_id = entity.id)
    and not exists (select from private.ticketing_connections where public_entity_id = entity.id);
  if found then
    perform private.enforce_rate_limit('edit_entity', 60, interval '1 hour');
  end if;
  return found;
end $$;
revoke execute on function private.delete_new_profile from anon, authenticated;

-- Venues, organizers, scenes and teams get a profile with their own id once they are listed. Members choose the ids of
-- their profiles, so a member could take a venue's id before that, and would then own the venue's page.
create function private.refuse_id_of_record() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if exists (
    select from public.watch_places where id = new.id
    union all select from public.organizers where id = new.id
    union all select from public.scenes where id = new.id
    union all select from public.teams where id = new.id)
  then
    raise exception 'entity_id_taken' using errcode = '22023';
  end if;
  return new;
end $$;
create trigger refuse_id_of_record before insert on public.public_entities
  for each row when (new.source_name like 'self\_serve\_%' or new.source_name = 'organization_request')
  execute function private.refuse_id_of_record();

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

  -- Lock, so that two requests at the same time can't make two profiles for a member.
  perform pg_advisory_xact_lock(hashtextextended('promoter:' || auth.uid(), 0));
  select id, status into v_id, v_status from public.public_entities
  where claimed_by_user_id = auth.uid() and entity_type = 'promoter' and source_name = 'self_serve_promoter_claim';
  if v_status <> 'active' then
    raise exception 'entity_not_active' using errcode = '22023';
  elsif v_id is null then
    perform private.enforce_rate_limit('make_profile', 5, interval '1 day');
  elsif not private.delete_new_profile(v_id) then
    return v_id;
  end if;
  insert into public.public_entities (id, entity_type, name, city_name, bio, claimed_by_user_id, source_name)
  values (
    coalesce(v_id, gen_random_uuid()), 'promoter', left(private.admit_name(p_display_name), 200),
    left(private.admit_name(p_city_name), 120), nullif(left(private.admit_text(btrim(p_bio)), 2000), ''), auth.uid(),
    'self_serve_promoter_claim')
  returning id into v_id;
  return v_id;
end $$;

-- The app chooses the id, here and in the next function, so that it can retry after a lost response.
create function public.create_my_curator_organization(
  p_name text, p_city_name text, p_categories text[], p_website_url text default null,
  p_entity_id uuid default gen_random_uuid()
) returns uuid
language plpgsql security definer set search_path = '' as $$
begin
  perform private.require_account();
  if btrim(coalesce(p_name, '')) = '' then
    raise exception 'name_required' using errcode = '22023';
  elsif btrim(coalesce(p_city_name, '')) = '' then
    raise exception 'city_required' using errcode = '22023';
  elsif coalesce(cardinality(p_categories), 0) = 0 then
    raise exception 'topics_required' using errcode = '22023';
  elsif not p_categories <@ array['nightlife', 'music', 'sports', 'food_drink', 'arts_culture', 'community'] then
    raise exception 'topics_invalid' using errcode = '22023';
  elsif not private.delete_new_profile(p_entity_id) then
    if exists (select from public.public_entities where id = p_entity_id and claimed_by_user_id = auth.uid()) then
      return p_entity_id;
    end if;
    perform private.enforce_rate_limit('make_profile', 5, interval '1 day');
  end if;

  insert into public.public_entities
    (id, entity_type, name, city_name, categories, website_url, claimed_by_user_id, source_name)
  values (
    p_entity_id, 'organization', private.reserve_profile_name(p_name, '{organization,person}', 'name_already_taken'),
    left(private.admit_name(p_city_name), 120), p_categories, private.check_profile_address(p_website_url), auth.uid(),
    'self_serve_curator_organization');
  insert into public.entity_roles values (p_entity_id, 'curator', true);
  return p_entity_id;
end $$;

-- Others see the organization only after staff have approved the claim.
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
  if btrim(coalesce(p_name, '')) = '' then
    raise exception 'entity_name_required' using errcode = '22023';
  -- `delete_new_profile` also deletes the profile's claim. If staff have that claim open, their decision has no effect.
  elsif not private.delete_new_profile(p_entity_id) then
    if private.asked_for_entity(p_entity_id) then
      return p_entity_id;
    end if;
    perform private.enforce_rate_limit('claim_entity', 10, interval '1 hour');
  end if;
  insert into public.public_entities
    (id, entity_type, name, city_name, website_url, instagram_url, status, source_name)
  values (
    p_entity_id, 'organizer',
    private.reserve_profile_name(p_name, '{organizer,promoter,organization}', 'entity_already_exists'),
    left(private.admit_name(p_city_name), 120), private.check_profile_address(p_website_url),
    private.check_profile_address(p_instagram_url), 'inactive', 'organization_request');
  insert into public.entity_claims (public_entity_id, claimant_user_id, proposed_name)
  select id, auth.uid(), name from public.public_entities where id = p_entity_id
  returning id into v_claim_id;
  insert into private.claim_evidence (claim_id, website_url, note)
  values (v_claim_id, nullif(btrim(p_website_url), ''), nullif(btrim(p_evidence_note), ''));
  return p_entity_id;
end $$;

-- Editing -------------------------------------------------------------------------------------

-- A null argument leaves the field as it is. An empty text or list clears the field.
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
  perform private.check_words(variadic p_opportunity_cities);
  update public.public_entities set
    bio = case when p_bio is null then bio else nullif(private.admit_text(btrim(p_bio)), '') end,
    avatar_url = private.check_profile_address(coalesce(p_avatar_url, avatar_url), avatar_url),
    cover_url = private.check_profile_address(coalesce(p_cover_url, cover_url), cover_url),
    website_url = private.check_profile_address(coalesce(p_website_url, website_url), website_url),
    instagram_url = private.check_profile_address(coalesce(p_instagram_url, instagram_url), instagram_url),
    opportunity_status = coalesce(p_opportunity_status, opportunity_status),
    looking_for = coalesce(p_looking_for, looking_for),
    opportunity_types = coalesce(p_opportunity_types, opportunity_types),
    opportunity_cities = coalesce(p_opportunity_cities, opportunity_cities),
    opportunity_description = case
      when p_opportunity_description is null then opportunity_description
      else nullif(private.admit_text(btrim(p_opportunity_description)), '') end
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

-- If `p_entity_id` is null, only removes the former credit.
create function public.link_my_event_to_entity(p_event_id uuid, p_entity_id uuid default null) returns void
language plpgsql security definer set search_path = '' as $$
begin
  if not private.created_event(p_event_id) then
    raise exception 'not_event_creator' using errcode = '42501';
  elsif p_entity_id is not null and not private.manages_entity(p_entity_id) then
    raise exception 'not_authorized' using errcode = '42501';
  end if;
  -- An event names only one of the member's profiles as its organizer, so remove the former credit. This includes the
  -- credit of a profile for which the member no longer works.
  delete from public.event_entities credit
  where event_id = p_event_id and role in ('promoter', 'host', 'organizer')
    and public_entity_id is distinct from p_entity_id
    and (private.manages_entity(public_entity_id) or exists (
      select from public.organizer_public_entities link
      join public.organizer_memberships membership on membership.organizer_id = link.organizer_id
      where link.public_entity_id = credit.public_entity_id and membership.user_id = auth.uid()));
  insert into public.event_entities (event_id, public_entity_id, role)
  select p_event_id, id, case entity_type when 'promoter' then 'promoter' else 'organizer' end
  from public.public_entities where id = p_entity_id
  on conflict do nothing;
  if found and exists (select from public.public_entities own where id = p_entity_id and private.is_made_by_member(own)) then
    perform private.review_new_credit(p_event_id);
  end if;
end $$;
