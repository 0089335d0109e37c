-- Feeds and searches know who puts an event on by its own columns, which only imports filled. A member's event has them
-- from the profile that it is credited to.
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
    order by credit.role = 'organizer' desc, entity.name limit 1
  ) profile on true
  where known.id = any (p_event_ids) and known.created_by is not null and event.id = known.id
    and (event.organizer_id, event.organizer_name) is distinct from (profile.organizer_id, profile.name);
$$;

create function private.follow_credit() returns trigger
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
  for each row execute function private.follow_credit();

-- Staff rename a profile, or take it away.
create function private.follow_profile() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.name_organizers(array(
    select event_id from public.event_entities
    where public_entity_id = new.id and role in ('organizer', 'promoter', 'host')));
  return null;
end $$;
create trigger name_organizer after update of name, status on public.public_entities
  for each row when ((old.name, old.status) is distinct from (new.name, new.status))
  execute function private.follow_profile();

select private.name_organizers(array(
  select event_id from public.event_entities where role in ('organizer', 'promoter', 'host')));
