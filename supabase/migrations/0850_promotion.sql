-- Members' requests to promote their content, and the right to create venue promotions.

create table private.promotion_requests (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users (id) on delete cascade,
  content_type text not null check (content_type in ('event', 'live_session', 'clip', 'post_update')),
  content_id uuid not null,
  city_key text not null references public.discovery_cities (city_key),
  audience text not null check (audience in ('nearby', 'city_wide', 'matching_interests', 'followers', 'world_cup')),
  status text not null default 'pending' check (status in ('pending', 'approved', 'rejected')),
  created_at timestamptz not null default now()
);
create index promotion_requests_user_idx on private.promotion_requests (user_id);
create index promotion_requests_city_idx on private.promotion_requests (city_key);
create unique index promotion_requests_open_idx on private.promotion_requests (content_id) where status = 'pending';
alter table private.promotion_requests enable row level security;
grant select, update on private.promotion_requests to service_role;

create function private.is_promotable(p_user_id uuid, p_content_type text, p_content_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.watch_events
    where p_content_type = 'event' and id = p_content_id and created_by = p_user_id
      and is_listed and effective_ends_at >= now() and not is_full and status <> 'sold_out'
    union all
    select from (
      select id, event_id from public.pulse_live_sessions
      where p_content_type = 'live_session' and created_by = p_user_id and visibility = 'public'
        and status in ('live', 'ended')
      union all
      select id, event_id from public.pulse_clips
      where p_content_type = 'clip' and creator_id = p_user_id and visibility = 'public'
        and status = 'active' and moderation_status = 'active'
      union all
      select id, event_id from public.pulse_posts
      where p_content_type = 'post_update' and creator_id = p_user_id and visibility = 'public'
        and status = 'active' and moderation_status = 'active'
    ) content
    where id = p_content_id and (event_id is null or exists (
      select from public.watch_events event where event.id = content.event_id and is_listed))
  );
$$;
revoke execute on function private.is_promotable from anon, authenticated;

create function public.enqueue_content_promotion_request(
  p_content_type text, p_content_id uuid, p_city_key text default null, p_audience text default null
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_id uuid;
begin
  perform private.require_account();
  if not private.is_promotable(auth.uid(), p_content_type, p_content_id) then
    raise exception 'content_not_promotable' using errcode = '42501';
  elsif not exists (select from public.discovery_cities where city_key = p_city_key) then
    raise exception 'promotion_city_unknown' using errcode = '22023';
  end if;

  select id into v_id from private.promotion_requests where content_id = p_content_id and status = 'pending';
  if v_id is not null then
    return v_id;
  end if;
  perform private.enforce_rate_limit('content_promotion', 20, interval '1 day');
  insert into private.promotion_requests as waiting (user_id, content_type, content_id, city_key, audience)
  values (auth.uid(), p_content_type, p_content_id, p_city_key, p_audience)
  on conflict (content_id) where status = 'pending' do update set status = waiting.status
  returning id into v_id;
  return v_id;
end $$;

create function private.announce_promotion(p_request private.promotion_requests) returns void
language plpgsql set search_path = '' as $$
begin
  -- The member may have deleted the content since the request.
  if private.is_promotable(p_request.user_id, p_request.content_type, p_request.content_id) then
    perform private.notify_member(
      p_request.user_id, 'promotion_approved:' || p_request.id, 'system', null, null,
      case when p_request.content_type = 'event' then 'event' end,
      case when p_request.content_type = 'event' then p_request.content_id::text end,
      private.told('promotionApproved', null) || '{"pipeline_type": "promotion_approved"}');
  end if;
end $$;
revoke execute on function private.announce_promotion from anon, authenticated;

create trigger announce after update of status on private.promotion_requests
  for each row when (old.status <> 'approved' and new.status = 'approved')
  execute function private.notify('announce_promotion');

-- Checks an event only when it becomes a venue promotion. Members who have lost the right since can still edit the
-- event.
create function private.check_venue_promo() returns trigger
language plpgsql set search_path = '' as $$
begin
  if private.is_client_write() and not private.can_promote_venues() then
    raise exception 'venue_promo_access_required' using errcode = '42501';
  end if;
  return new;
end $$;

create trigger step_3_check_venue_promo before insert on public.watch_events
  for each row when (new.event_category = 'world_cup_venue_promo') execute function private.check_venue_promo();
create trigger step_3_check_new_venue_promo before update of event_category on public.watch_events
  for each row
  when (new.event_category = 'world_cup_venue_promo' and old.event_category is distinct from new.event_category)
  execute function private.check_venue_promo();
