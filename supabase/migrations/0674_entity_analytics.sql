-- Statistics of professional profiles, for the members who run them.

-- Daily numbers of views, of both the profile and the updates that it has published.
create table private.entity_audience_signals (
  entity_id uuid not null references public.public_entities (id) on delete cascade,
  kind text not null check (kind in ('profile_view', 'update_view')),
  day date not null default current_date,
  number integer not null default 1,
  primary key (entity_id, kind, day)
);
alter table private.entity_audience_signals enable row level security;

create function private.record_entity_signal(p_entity_id uuid, p_kind text, p_subject_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  if exists (select from public.public_entities where id = p_entity_id and status = 'active')
    and not private.manages_entity(p_entity_id)
    and private.consume_rate_limit(p_kind || ':' || p_subject_id, 1, interval '1 hour') then
    insert into private.entity_audience_signals as known (entity_id, kind) values (p_entity_id, p_kind)
    on conflict (entity_id, kind, day) do update set number = known.number + 1;
  end if;
end $$;

create function public.record_entity_profile_view(p_entity_id uuid) returns void
language sql security definer set search_path = '' as $$
  select private.record_entity_signal(p_entity_id, 'profile_view', p_entity_id);
$$;

create function public.record_promoter_update_view(p_update_id uuid) returns void
language sql security definer set search_path = '' as $$
  select private.record_entity_signal(entity_id, 'update_view', id) from public.promoter_updates where id = p_update_id;
$$;
grant execute on function public.record_entity_profile_view, public.record_promoter_update_view to anon;

create function private.events_of_entity(p_entity_id uuid, p_since timestamptz)
returns table (
  event_id uuid, title text, starts_at timestamptz, ends_at timestamptz, takes_place boolean, attribution text
)
language sql stable security definer set search_path = '' as $$
  select event.id, event.title, event.starts_at, event.effective_ends_at, event.takes_place,
    case when bool_and(tie.credited) then 'event_entities' when bool_or(tie.credited) then 'both' else 'organizer' end
  from (
    select credit.event_id, true as credited from public.event_entities credit
    where credit.public_entity_id = p_entity_id and credit.role <> 'curator'
    union all
    select run.id, false from public.watch_events run
    where run.organizer_id = (select organizer_id from public.organizer_public_entities where public_entity_id = p_entity_id)
  ) tie
  join public.watch_events event on event.id = tie.event_id
  where event.effective_ends_at >= p_since and event.duplicate_of_event_id is null
    and (event.is_public or (event.is_released and private.can_see_event(event.id)))
  group by event.id;
$$;

create function private.count_by_status(p_event_ids uuid[], p_since timestamptz) returns jsonb
language sql stable security definer set search_path = '' as $$
  select coalesce(jsonb_object_agg(status, number), '{}') from (
    select status, count(*) as number from public.event_rsvps
    where event_id = any (p_event_ids) and created_at >= p_since and private.is_let_in(approval_status)
    group by status) rsvps;
$$;

create function private.count_event_signals(p_event_ids uuid[], p_kind text, p_since timestamptz) returns bigint
language sql stable set search_path = '' as $$
  select coalesce(sum(number), 0) from private.event_audience_signals
  where event_id = any (p_event_ids) and kind = p_kind and day >= p_since::date;
$$;

create function private.count_entity_signals(p_entity_id uuid, p_kind text, p_since timestamptz) returns bigint
language sql stable set search_path = '' as $$
  select coalesce(sum(number), 0) from private.entity_audience_signals
  where entity_id = p_entity_id and kind = p_kind and day >= p_since::date;
$$;
revoke execute on function
  private.record_entity_signal, private.events_of_entity, private.count_by_status, private.count_event_signals,
  private.count_entity_signals
from anon, authenticated;

create function private.require_entity_manager(p_entity_id uuid) returns void
language plpgsql stable set search_path = '' as $$
begin
  if not private.manages_entity(p_entity_id) then
    raise exception 'not_authorized' using errcode = '42501';
  end if;
end $$;

create function public.get_entity_analytics(p_entity_id uuid, p_since timestamptz default '-infinity') returns jsonb
language plpgsql stable security definer set search_path = '' as $$
declare
  v_events uuid[];
begin
  perform private.require_entity_manager(p_entity_id);
  v_events := array(select event_id from private.events_of_entity(p_entity_id, p_since));
  return jsonb_build_object(
    'profile_views', private.count_entity_signals(p_entity_id, 'profile_view', p_since),
    'follower_count', (select follower_count from public.public_entities where id = p_entity_id),
    'new_followers', (select count(*) from public.entity_follows
      where public_entity_id = p_entity_id and created_at >= p_since),
    'event_count', cardinality(v_events),
    'event_views', private.count_event_signals(v_events, 'view', p_since),
    'saves', (select count(*) from public.event_saves where event_id = any (v_events) and created_at >= p_since),
    'rsvp_counts', private.count_by_status(v_events, p_since),
    'ticket_clicks', private.count_event_signals(v_events, 'ticket_click', p_since),
    'promoter_updates_published', (select count(*) from public.promoter_updates
      where entity_id = p_entity_id and published_at >= p_since),
    'promoter_update_views', private.count_entity_signals(p_entity_id, 'update_view', p_since));
end $$;

-- Returns the 100 events closest to now, so that a full calendar doesn't leave out tonight.
create function public.get_entity_event_analytics(p_entity_id uuid, p_since timestamptz default '-infinity')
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
