-- Nobody is at an event that was called off or is over, although their check-ins have yet to run out.
create or replace function private.here_now_count(p_event_id uuid) returns integer
language plpgsql stable security definer set search_path = '' as $$
begin
  return (
    select count(*) from public.event_checkins
    where event_id = p_event_id and status = 'active' and expires_at > now()
      and exists (select from public.watch_events e where e.id = p_event_id and private.is_event_open(e)));
end $$;

create or replace function public.get_people_here_now(p_event_id uuid) returns table (user_id uuid, expires_at timestamptz)
language sql stable security definer set search_path = '' as $$
  with caller as materialized (
    select private.hosts_event(p_event_id, 'guests') as sees_everyone, private.can_see_guest_list(p_event_id) as sees_list
    from public.watch_events e
    where e.id = p_event_id and private.is_event_open(e)
      and auth.uid() is not null and private.can_access_event(p_event_id)
  )
  select here.user_id, here.expires_at
  from caller, (
    select * from public.event_checkins
    where event_id = p_event_id and status = 'active' and expires_at > now() and visibility <> 'private'
    order by checked_in_at desc offset 0
  ) as here
  where here.user_id = auth.uid() or (sees_everyone and not private.is_blocked(here.user_id, auth.uid()))
    or (sees_list and private.shows_among_guests(p_event_id, here.user_id))
  limit 100;
$$;
