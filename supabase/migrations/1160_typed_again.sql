-- Whoever sends a form again after a lost answer may have changed it meanwhile. They get what the first attempt made, in the
-- words that they sent last.

-- Takes back a profile that the caller has just made or asked for, so that it is made anew. It stays once somebody has gone
-- on with it.
create function private.take_back_profile(p_entity_id uuid) returns boolean
language plpgsql set search_path = '' as $$
begin
  delete from public.public_entities entity
  where id = p_entity_id and updated_at = created_at and follower_count = 0
    and case source_name
      when 'organization_request' then status = 'inactive' and private.asked_for_entity(id)
      else claimed_by_user_id = auth.uid() and source_name like 'self\_serve\_%'
    end
    and not exists (select from public.curated_lists where curator_entity_id = entity.id)
    and not exists (select from public.event_entities where public_entity_id = entity.id)
    and not exists (select from public.promoter_updates where entity_id = entity.id);
  if found then
    perform private.enforce_rate_limit('edit_entity', 60, interval '1 hour');
  end if;
  return found;
end $$;
revoke execute on function private.take_back_profile from anon, authenticated;

create or replace function public.claim_my_promoter_entity(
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
  elsif not private.take_back_profile(v_id) then
    return v_id;
  end if;
  perform private.check_words(concat_ws(' ', p_display_name, p_bio));
  insert into public.public_entities (id, entity_type, name, city_name, bio, claimed_by_user_id, source_name)
  values (
    coalesce(v_id, gen_random_uuid()), 'promoter', left(btrim(p_display_name), 200),
    nullif(left(btrim(p_city_name), 120), ''), nullif(left(btrim(p_bio), 2000), ''), auth.uid(),
    'self_serve_promoter_claim')
  returning id into v_id;
  return v_id;
end $$;

create or replace function public.create_my_curator_organization(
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
  elsif not private.take_back_profile(p_entity_id) then
    if exists (select from public.public_entities where id = p_entity_id and claimed_by_user_id = auth.uid()) then
      return p_entity_id;
    end if;
    perform private.enforce_rate_limit('make_profile', 5, interval '1 day');
  end if;

  insert into public.public_entities
    (id, entity_type, name, city_name, categories, website_url, claimed_by_user_id, source_name)
  values (
    p_entity_id, 'organization', private.reserve_profile_name(p_name, '{organization,person}', 'name_already_taken'),
    left(btrim(p_city_name), 120), p_categories, private.check_profile_address(p_website_url), auth.uid(),
    'self_serve_curator_organization');
  insert into public.entity_roles values (p_entity_id, 'curator', true);
  return p_entity_id;
end $$;

create or replace function public.request_new_organization_entity(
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
  -- Staff who are looking at the first claim decide nothing by it then.
  elsif not private.take_back_profile(p_entity_id) then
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
    nullif(left(btrim(p_city_name), 120), ''), private.check_profile_address(p_website_url),
    private.check_profile_address(p_instagram_url), 'inactive', 'organization_request');
  insert into public.entity_claims (public_entity_id, claimant_user_id, proposed_name)
  select id, auth.uid(), name from public.public_entities where id = p_entity_id
  returning id into v_claim_id;
  insert into private.claim_evidence (claim_id, website_url, note)
  values (v_claim_id, nullif(btrim(p_website_url), ''), nullif(btrim(p_evidence_note), ''));
  return p_entity_id;
end $$;

create or replace function public.create_crew(p_name text, p_crew_id uuid default gen_random_uuid()) returns uuid
language plpgsql security definer set search_path = '' as $$
begin
  if char_length(btrim(coalesce(p_name, ''))) not between 3 and 80 then
    raise exception 'invalid_group_name' using errcode = '22023';
  elsif not private.is_in_conversation(p_crew_id) then
    return private.start_group('crew', p_name, p_id => p_crew_id);
  end if;
  perform private.check_words(p_name);
  -- Once others know a crew by its name, it keeps it.
  update public.dm_conversations crew set group_name = btrim(p_name)
  where id = p_crew_id and kind = 'crew'
    and not exists (select from private.crew_invites where conversation_id = crew.id)
    and not exists (
      select from public.dm_conversation_participants where conversation_id = crew.id and user_id <> auth.uid());
  return p_crew_id;
end $$;
