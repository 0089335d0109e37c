-- What somebody sends or has collected without end doesn't keep the server busy for seconds.

-- The co-hosts whom the creator lists. Who stepped down is refused and stays away, and who closed their account is gone.
create or replace function private.list_event_hosts(p_event_id uuid, p_host_ids uuid[]) returns void
language plpgsql set search_path = '' as $$
declare
  v_host_id uuid;
begin
  -- An event has ten at most.
  if cardinality(p_host_ids) > 20 then
    raise exception 'too_many_hosts' using errcode = '22023';
  end if;
  delete from public.event_hosts where event_id = p_event_id and role = 'host' and user_id <> all (p_host_ids);
  for v_host_id in
    select id from unnest(p_host_ids) with ordinality as listed (id, place)
    where id <> auth.uid()
      and not exists (select from public.event_hosts where event_id = p_event_id and user_id = listed.id)
    order by place
  loop
    begin
      -- Editing stays with the creator.
      insert into public.event_hosts (event_id, user_id, role, can_manage_guests, can_send_blasts)
      values (p_event_id, v_host_id, 'host', true, true);
    exception when insufficient_privilege or foreign_key_violation or unique_violation then
      null;
    end;
  end loop;
end $$;

-- Null for whoever may not see the member's connections. Counts what the list of follows shows, which names a thousand.
create or replace function public.get_profile_social_counts(p_target_user_id uuid) returns jsonb
language sql stable security definer set search_path = '' as $$
  select jsonb_build_object(
    'followersCount', (select count(distinct user_id) from public.user_follows where followed_user_id = p_target_user_id),
    'followingCount',
      (
        select count(distinct followed_user_id) from public.user_follows where user_id = p_target_user_id
      ) + (
        select count(distinct (case subject_type when 'place' then 'venue' else subject_type end, subject_key))
        from (
          select follow, subject_type, subject_key from public.user_follows follow
          where user_id = p_target_user_id and followed_user_id is null
          order by created_at desc limit 1000
        ) as subject
        where p_target_user_id = auth.uid() or private.shows_to_others(follow)
      ) + (
        select count(*) from public.entity_follows f join public.public_entities e on e.id = f.public_entity_id
        where f.follower_user_id = p_target_user_id and e.status <> 'removed'
          and (p_target_user_id = auth.uid() or e.source_name is distinct from 'member_request')
      )
  )
  where private.can_view_social_graph(p_target_user_id);
$$;
