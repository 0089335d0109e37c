-- The profiles and series to which events are credited.

-- Once an event credits an entity, the entity no longer counts as a member's unconfirmed request. Members can't confirm
-- their own requests in this way, because their events can't credit an unconfirmed entity.
create function private.confirm_entity() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.public_entities set source_name = null
  where id = new.public_entity_id and source_name = 'member_request';
  return null;
end $$;
create trigger update_entity after insert on public.event_entities
  for each row execute function private.confirm_entity();

-- Call this after a member has put a name of their own on an event, such as that of a series. If the event was already
-- approved, staff haven't seen it under this name, so it is reviewed again.
create function private.review_new_credit(p_event_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_event public.watch_events;
begin
  select (private.decide_publication(event, false)).* into v_event
  from public.watch_events event where id = p_event_id and is_released;
  update public.watch_events set
    status = v_event.status, review_status = v_event.review_status, verification_status = v_event.verification_status,
    trust_badge = v_event.trust_badge, official_source = v_event.official_source, awaits_change_review = true
  where id = v_event.id and v_event.review_status <> 'approved';
end $$;
revoke execute on function private.review_new_credit from anon, authenticated;

create function private.manages_entity(p_entity_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.public_entities entity
    where entity.id = p_entity_id and entity.status = 'active' and (
      entity.claimed_by_user_id = (select auth.uid())
      or exists (
        select from public.organizer_public_entities link
        join public.organizer_memberships membership on membership.organizer_id = link.organizer_id
        where link.public_entity_id = entity.id and membership.user_id = (select auth.uid())
          and membership.status = 'active' and membership.role in ('owner', 'manager'))));
end $$;

create function public.link_published_event_to_my_professional_entity(p_event_id uuid) returns jsonb
language plpgsql security definer set search_path = '' as $$
declare
  v_entities public.public_entities[];
begin
  perform private.require_own_event(p_event_id);
  select array_agg(entity) into v_entities from public.public_entities entity
  where entity_type in ('organizer', 'promoter', 'organization') and private.manages_entity(id)
    and id in (
      select own.id from public.public_entities own where own.claimed_by_user_id = auth.uid()
      union
      select link.public_entity_id from public.organizer_memberships membership
      join public.organizer_public_entities link on link.organizer_id = membership.organizer_id
      where membership.user_id = auth.uid());

  if cardinality(v_entities) > 1 then
    return '{"status": "multiple_claimed_entities"}';
  elsif v_entities is null then
    return '{"status": "no_claimed_entity"}';
  end if;
  insert into public.event_entities (event_id, public_entity_id, role)
  values (p_event_id, v_entities[1].id, case v_entities[1].entity_type when 'promoter' then 'promoter' else 'organizer' end)
  on conflict do nothing;
  if found and private.is_made_by_member(v_entities[1]) then
    perform private.review_new_credit(p_event_id);
  end if;
  return '{"status": "linked"}';
end $$;

-- The owner of each series. This isn't stored in public_entities, because everyone who can see a series can read all
-- columns of its row there.
create table private.member_series (
  public_entity_id uuid primary key references public.public_entities (id) on delete cascade,
  owner_id uuid not null references auth.users (id) on delete cascade
);
create index member_series_owner_idx on private.member_series (owner_id);
alter table private.member_series enable row level security;

create policy "A member's series is visible only if one of its events is" on public.public_entities
  as restrictive for select to anon, authenticated
  using (
    source_name is distinct from 'member_series'
    or (select true from public.event_entities credit where credit.public_entity_id = public_entities.id limit 1));

-- Adds the copy of an event to the series of the original event, because most copies are made to plan the next event of
-- a series.
create function private.copy_series(p_event_id uuid, p_copy_id uuid) returns void
language sql security definer set search_path = '' as $$
  insert into public.event_entities (event_id, public_entity_id, role)
  select p_copy_id, public_entity_id, role from public.event_entities where event_id = p_event_id and role = 'series'
  on conflict do nothing;
$$;

-- Each member has series of their own, so nobody can add events to another member's series of the same name.
create function public.link_event_to_series(p_event_id uuid, p_series_name text, p_city_name text default null)
returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_name text := btrim(regexp_replace(p_series_name, '\s+', ' ', 'g'));
  v_series_id uuid;
  v_former_id uuid;
begin
  perform private.require_own_event(p_event_id);
  delete from public.event_entities where event_id = p_event_id and role = 'series'
    and public_entity_id in (select public_entity_id from private.member_series where owner_id = auth.uid())
  returning public_entity_id into v_former_id;
  -- An empty name takes the event out of its series. Only a public event can be added to a series.
  if coalesce(char_length(v_name), 0) not between 1 and 80
    or (select visibility <> 'public' from public.watch_events where id = p_event_id)
  then
    return null;
  end if;

  -- Lock the member's series, so that two events published at the same time end up in one series.
  perform pg_advisory_xact_lock(hashtextextended('series:' || auth.uid(), 0));
  select coalesce(series.merged_into_entity_id, series.id) into v_series_id
  from private.member_series own
  join public.public_entities series on series.id = own.public_entity_id
  join public.entity_aliases alias on alias.entity_id = series.id
  where own.owner_id = auth.uid() and alias.normalized_alias = private.normalize_alias(v_name)
  limit 1;
  if v_series_id is null then
    perform private.enforce_rate_limit('create_public_entity', 60, interval '1 hour');
    v_name := private.admit_name(v_name);
    insert into public.public_entities (entity_type, name, slug, city_name, source_name)
    values (
      'event_series', v_name, nullif(private.slugify(v_name), ''), left(private.admit_name(p_city_name), 120),
      'member_series')
    returning id into v_series_id;
    insert into private.member_series values (v_series_id, auth.uid());
  end if;
  insert into public.event_entities (event_id, public_entity_id, role) values (p_event_id, v_series_id, 'series');

  if v_series_id is distinct from v_former_id then
    perform private.review_new_credit(p_event_id);
  end if;
  return v_series_id;
end $$;
