-- Access to venue promotion, and members' requests for it.

create table private.platform_roles (
  user_id uuid not null references auth.users (id) on delete cascade,
  role text not null check (role in ('admin', 'venue_owner', 'promoter')),
  primary key (user_id, role)
);
create table private.venue_promo_requests (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users (id) on delete cascade,
  notes text check (char_length(notes) <= 2000),
  status text not null default 'pending' check (status in ('pending', 'approved', 'rejected')),
  created_at timestamptz not null default now()
);
create index venue_promo_requests_user_idx on private.venue_promo_requests (user_id);
create unique index venue_promo_requests_open_idx on private.venue_promo_requests (user_id) where status <> 'rejected';
alter table private.platform_roles enable row level security;
alter table private.venue_promo_requests enable row level security;
grant select, update on private.venue_promo_requests to service_role;

create function public.get_venue_promo_access_status() returns jsonb
language sql stable security definer set search_path = '' as $$
  select jsonb_build_object(
    'is_authenticated', caller.id is not null,
    'profile_role', (select role from public.profiles where id = caller.id),
    'platform_roles', coalesce((select jsonb_agg(role) from private.platform_roles where user_id = caller.id), '[]'),
    'venue_membership_roles', case when request.status = 'approved' then '["promoter"]'::jsonb else '[]' end,
    'owns_watch_place', venue.is_owner,
    'can_create_venue_promo', venue.is_owner or request.status = 'approved'
      or exists (select from private.platform_roles where user_id = caller.id)
      or exists (select from public.profiles where id = caller.id and role = 'admin'),
    'has_pending_request', coalesce(request.status = 'pending', false))
  from (select auth.uid()) as caller (id)
  cross join lateral (
    select exists (
      select from public.public_entities
      where claimed_by_user_id = caller.id and entity_type = 'venue' and status = 'active')) as venue (is_owner)
  left join private.venue_promo_requests request on request.user_id = caller.id and request.status <> 'rejected';
$$;

create function private.can_promote_venues() returns boolean
language sql stable security definer set search_path = '' as $$
  select coalesce((public.get_venue_promo_access_status() ->> 'can_create_venue_promo')::boolean, false);
$$;

-- A second request with other notes replaces the notes of the pending one. The first response may have got lost, and
-- the member may have edited the notes since.
create function public.enqueue_venue_promo_access_request(p_notes text default null) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_id uuid;
begin
  perform private.require_account();
  if private.can_promote_venues() then
    raise exception 'venue_promo_access_already_granted' using errcode = '22023';
  end if;
  perform private.enforce_rate_limit('venue_promo_access', 5, interval '1 day');
  insert into private.venue_promo_requests as request (user_id, notes) values (auth.uid(), nullif(btrim(p_notes), ''))
  on conflict (user_id) where status <> 'rejected' do update set notes = excluded.notes
    where request.status = 'pending' and excluded.notes <> coalesce(request.notes, '')
  returning id into v_id;
  if v_id is null then
    raise exception 'venue_promo_access_already_pending' using errcode = '22023';
  end if;
  return v_id;
end $$;

create function private.announce_venue_promo_access(p_request private.venue_promo_requests) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.notify_member(
    p_request.user_id, 'venue_promo_access_approved:' || p_request.id, 'system', null, null,
    p_metadata => private.told('venuePromoApproved', null));
end $$;
revoke execute on function private.announce_venue_promo_access from anon, authenticated;

create trigger announce after update of status on private.venue_promo_requests
  for each row when (old.status <> 'approved' and new.status = 'approved')
  execute function private.notify('announce_venue_promo_access');

