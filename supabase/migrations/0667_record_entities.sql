-- Gives each listed place, organizer, team and scene its entity, and shows events on the page of their venue.

-- Gives a new entity a slug that no other entity of its type has. Links to the entity consist of its type and slug.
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

-- Creates the entity as soon as the record is listed. This can't wait until somebody opens the entity's page, because
-- guests can't write. The entity is removed while its record is suspended or rejected.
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

-- Credits an event to its venue, so that the venue's page shows it. Skips hidden locations, so that they stay secret.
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
