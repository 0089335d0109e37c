-- Names that consist of signs alone, such as "!!!", have no plain form. So they are no look-alikes of one another.

create or replace function private.find_organizers(p_name text) returns setof public.public_entities
language sql stable set search_path = '' as $$
  select entity.* from public.public_entities entity
  where entity.entity_type in ('organizer', 'promoter', 'organization') and entity.status = 'active' and entity.id in (
    select entity_id from public.entity_aliases
    where private.plain_name(normalized_alias) = nullif(private.plain_name(p_name), ''));
$$;

create or replace function private.is_known_organizer(p_name text, p_owner_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return (
    exists (
      select from public.watch_events
      where private.plain_name(organizer_name) = nullif(private.plain_name(p_name), '')
        and created_by is null and organizer_name is not null)
    or exists (
      select from private.find_organizers(p_name) known
      where not private.is_made_by_member(known) and known.source_name is distinct from 'member_request')
  ) and not exists (
    select from private.find_organizers(p_name) own
    where not private.is_made_by_member(own) and own.claimed_by_user_id = p_owner_id);
end $$;
