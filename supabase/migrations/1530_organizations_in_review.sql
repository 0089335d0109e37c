-- Nobody learns the name of an organization that a member asked for and staff haven't reviewed yet.

create or replace function private.name_subject(p_type text, p_key text) returns text
language plpgsql stable security definer set search_path = '' as $$
declare
  v_type text := case p_type when 'place' then 'venue' else p_type end;
  v_id uuid := case when pg_input_is_valid(p_key, 'uuid') then p_key end;
begin
  return coalesce(
    (select name from private.find_canonical_record(v_type, p_key, p_key)),
    (
      select name from public.public_entities
      where id = coalesce(v_id, private.find_entity_by_name(v_type, replace(p_key, '-', ' '), null, null))
        and status <> 'removed' and source_name is distinct from 'member_request'
        and (status <> 'inactive' or source_name is distinct from 'organization_request')
    ));
end $$;

-- Lists of follows show the names of what members follow.
create function private.is_reviewed_entity(p_entity_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.public_entities
    where id = p_entity_id and (status <> 'inactive' or source_name is distinct from 'organization_request'));
end $$;
create policy "Members follow an organization only once staff have reviewed it" on public.entity_follows
  as restrictive for all to authenticated using (true) with check (private.is_reviewed_entity(public_entity_id));
delete from public.entity_follows where not private.is_reviewed_entity(public_entity_id);
