-- A profile is only made anew by whoever made it just now, and not with the ticketing that its owner has connected since.
create or replace function private.take_back_profile(p_entity_id uuid) returns boolean
language plpgsql set search_path = '' as $$
begin
  delete from public.public_entities entity
  where id = p_entity_id and created_at > now() - interval '1 hour' and updated_at = created_at and follower_count = 0
    and case source_name
      when 'organization_request' then status = 'inactive' and private.asked_for_entity(id)
      else claimed_by_user_id = auth.uid() and source_name like 'self\_serve\_%'
    end
    and not exists (select from public.curated_lists where curator_entity_id = entity.id)
    and not exists (select from public.event_entities where public_entity_id = entity.id)
    and not exists (select from public.promoter_updates where entity_id = entity.id)
    and not exists (select from private.ticketing_connections where public_entity_id = entity.id);
  if found then
    perform private.enforce_rate_limit('edit_entity', 60, interval '1 hour');
  end if;
  return found;
end $$;
