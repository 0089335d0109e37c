-- The names of organizers in members' events, and rules against using the name of a known organizer.

-- Returns two plain forms of a new name, because a capital "I" looks like a small "l", and a Greek capital eta like an
-- "H". Stored aliases are in lower case, so they need only one form. A name without letters and digits has no plain
-- form, so it matches no other name.
create function private.read_name(p_name text) returns text[]
language sql immutable set search_path = '' as $$
  select array_remove(array[private.plain_name(p_name), private.plain_name(translate(p_name, 'IΗ', 'lH'))], '');
$$;

create index entity_aliases_plain_name_idx on public.entity_aliases (private.plain_name(normalized_alias));
create index watch_events_imported_organizer_idx on public.watch_events (private.plain_name(organizer_name))
  where created_by is null and organizer_name is not null;

create function private.find_organizers(p_name text) returns setof public.public_entities
language sql stable set search_path = '' as $$
  select entity.* from public.public_entities entity
  where entity.entity_type in ('organizer', 'promoter', 'organization') and entity.status = 'active' and entity.id in (
    select entity_id from public.entity_aliases
    where private.plain_name(normalized_alias) = any (private.read_name(p_name)));
$$;

create function private.is_made_by_member(p_entity public.public_entities) returns boolean
language sql immutable as $$
  select coalesce(p_entity.source_name like 'self\_serve\_%' and not p_entity.is_verified, false);
$$;

-- Whether the name belongs to a known organizer whose profile the given member doesn't own. An organizer is known if an
-- imported event names it, or if it has a profile that is verified or that no member made. Profiles that exist only
-- because members followed or typed their name don't count.
create function private.is_known_organizer(p_name text, p_owner_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return (
    exists (
      select from public.watch_events
      where private.plain_name(organizer_name) = any (private.read_name(p_name))
        and created_by is null and organizer_name is not null)
    or exists (
      select from private.find_organizers(p_name) known
      where not private.is_made_by_member(known) and known.source_name is distinct from 'member_request')
  ) and not exists (
    select from private.find_organizers(p_name) own
    where not private.is_made_by_member(own) and own.claimed_by_user_id = p_owner_id);
end $$;

create function private.has_borrowed_name(p_entity public.public_entities) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return private.is_made_by_member(p_entity) and (
    private.is_known_organizer(p_entity.name, p_entity.claimed_by_user_id)
    or exists (
      select from private.find_organizers(p_entity.name) older
      where private.is_made_by_member(older) and older.created_at < p_entity.created_at
        and older.claimed_by_user_id is distinct from p_entity.claimed_by_user_id));
end $$;

-- Promoters may share a name with each other, as people do, but not with a known organizer.
create function private.refuse_borrowed_name() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if private.is_known_organizer(new.name, new.claimed_by_user_id)
    or (new.entity_type <> 'promoter' and private.has_borrowed_name(new))
  then
    raise exception 'name_already_taken' using errcode = '22023';
  end if;
  return new;
end $$;
create trigger refuse_borrowed_name before insert on public.public_entities
  for each row when (new.source_name like 'self\_serve\_%') execute function private.refuse_borrowed_name();

-- Copies the organizer of members' events from the credits into columns of the events, because feeds and searches read
-- these columns. Feeds find a followed organizer's events by name, so profiles with a borrowed name are skipped.
create function private.name_organizers(p_event_ids uuid[]) returns void
language sql set search_path = '' as $$
  update public.watch_events event set organizer_id = profile.organizer_id, organizer_name = profile.name
  from public.watch_events known
  left join lateral (
    select link.organizer_id, entity.name
    from public.event_entities credit
    join public.public_entities entity on entity.id = credit.public_entity_id and entity.status = 'active'
    left join public.organizer_public_entities link on link.public_entity_id = entity.id and credit.role = 'organizer'
    where credit.event_id = known.id and credit.role in ('organizer', 'promoter', 'host')
      and not private.has_borrowed_name(entity)
    order by credit.role = 'organizer' desc, entity.name limit 1
  ) profile on true
  where known.id = any (p_event_ids) and known.created_by is not null and event.id = known.id
    and (event.organizer_id, event.organizer_name) is distinct from (profile.organizer_id, profile.name);
$$;

create function private.name_organizers_on_credit() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_credit public.event_entities := coalesce(new, old);
begin
  if v_credit.role in ('organizer', 'promoter', 'host') then
    perform private.name_organizers(array[v_credit.event_id]);
  end if;
  return null;
end $$;
create trigger name_organizer after insert or delete on public.event_entities
  for each row execute function private.name_organizers_on_credit();

create function private.name_events_of_profile(p_entity_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_events uuid[] := array(
    select distinct event_id from public.event_entities
    where public_entity_id = p_entity_id and event_id > p_after and role in ('organizer', 'promoter', 'host')
    order by event_id limit 100);
begin
  perform private.name_organizers(v_events);
  return v_events[100];
end $$;

-- If two profiles have the same name, a change to one profile can decide whether the other has borrowed the name. So
-- the events of profiles with the same name are updated too.
create function private.name_organizers_on_profile_change() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.start_work('name_events_of_profile', id)
  from (
    select new.id
    union select id from private.find_organizers(new.name) namesake where private.is_made_by_member(namesake)
    union select id from private.find_organizers(old.name) namesake where private.is_made_by_member(namesake)
  ) as profile;
  return null;
end $$;
create trigger name_organizer after update of name, status, is_verified, source_name on public.public_entities
  for each row when (
    (old.name, old.status, old.is_verified, old.source_name)
    is distinct from (new.name, new.status, new.is_verified, new.source_name))
  execute function private.name_organizers_on_profile_change();
-- Triggers run in the order of their names. This one needs the alias that `remember_name` stores.
create trigger update_organizer_names after insert on public.public_entities
  for each row when (new.entity_type in ('organizer', 'promoter', 'organization') and not private.is_made_by_member(new))
  execute function private.name_organizers_on_profile_change();

revoke execute on function
  private.find_organizers, private.name_events_of_profile, private.is_known_organizer, private.has_borrowed_name
from anon, authenticated;
