-- A profile's figures count the guests who were let in, as the event itself does.
create or replace function private.count_by_status(p_event_ids uuid[], p_since timestamptz) returns jsonb
language sql stable security definer set search_path = '' as $$
  select coalesce(jsonb_object_agg(status, number), '{}') from (
    select status, count(*) as number from public.event_rsvps
    where event_id = any (p_event_ids) and created_at >= p_since and private.is_let_in(approval_status)
    group by status) rsvps;
$$;

-- The hundred nearest to now, so that a full calendar doesn't leave out tonight.
create or replace function public.get_entity_event_analytics(p_entity_id uuid, p_since timestamptz default '-infinity')
returns jsonb
language plpgsql stable security definer set search_path = '' as $$
begin
  perform private.require_entity_manager(p_entity_id);
  return coalesce((
    select jsonb_agg(
      jsonb_build_object(
        'event_id', event_id, 'title', title, 'starts_at', starts_at, 'ends_at', ends_at, 'takes_place', takes_place,
        'attribution', attribution,
        'views', private.count_event_signals(array[event_id], 'view', p_since),
        'saves', (select count(*) from public.event_saves save
          where save.event_id = event.event_id and created_at >= p_since),
        'rsvp_counts', private.count_by_status(array[event_id], p_since),
        'ticket_clicks', private.count_event_signals(array[event_id], 'ticket_click', p_since))
      order by starts_at desc)
    from (
      select * from private.events_of_entity(p_entity_id, p_since)
      order by greatest(starts_at - now(), now() - starts_at) limit 100
    ) event
  ), '[]');
end $$;
