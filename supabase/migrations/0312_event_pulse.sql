-- How many people have an RSVP to an event, how many are there now, and the event's pulse score.

-- Zero if the event is over, cancelled or postponed, even while some of its check-ins haven't expired.
create function private.here_now_count(p_event_id uuid) returns integer
language plpgsql stable security definer set search_path = '' as $$
begin
  return (
    select count(*) from public.event_checkins
    where event_id = p_event_id and status = 'active' and expires_at > now()
      and exists (select from public.watch_events e where e.id = p_event_id and private.is_event_open(e)));
end $$;

-- Everyone who may see the event gets the full counts, even if its guest list shows them fewer people.
create view public.watch_event_counts with (security_invoker) as
select
  id as watch_event_id, going_count, maybe_count,
  case when checkin_count > 0 then private.here_now_count(id) else 0 end as here_now_count
from public.watch_events;

revoke all on public.watch_event_counts from anon, authenticated;
grant select on public.watch_event_counts to anon, authenticated;

create function private.event_pulse_score(p_event public.watch_events) returns integer
language plpgsql stable set search_path = '' as $$
declare
  v_here integer := case when p_event.checkin_count > 0 then private.here_now_count(p_event.id) else 0 end;
  v_points integer := 5 * p_event.going_count + 2 * p_event.maybe_count + 20 * v_here
    + 4 * p_event.repost_count + 3 * p_event.commenter_count + p_event.save_count + p_event.view_count;
begin
  if v_points = 0 or not private.is_event_open(p_event) then
    return 0;
  end if;
  return least(100, v_points
    + case when p_event.starts_at > now() and p_event.starts_at <= now() + interval '3 hours' then 10 else 0 end
    + case when p_event.starts_at <= now() or v_here > 0 then 15 else 0 end);
end $$;

create function private.event_pulse_tier(p_score integer) returns text
language sql immutable as $$
  select case when p_score >= 80 then 'hot' when p_score >= 50 then 'trending' when p_score >= 20 then 'active' else 'quiet' end;
$$;

-- Runs with the caller's rights, so it returns no row for an event that the caller may not see.
create function public.get_event_pulse_v1(p_event_ids uuid[])
returns table (event_id uuid, pulse_score integer, pulse_tier text, pulse_score_version text)
language sql stable set search_path = '' as $$
  select e.id, score, private.event_pulse_tier(score), 'v1'
  from public.watch_events e, private.event_pulse_score(e) as score
  where e.id = any (p_event_ids[1:300]);
$$;
grant execute on function public.get_event_pulse_v1 to anon;
