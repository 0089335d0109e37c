-- Who asks again to promote a venue, as after a lost answer, is heard by what they wrote last.
create or replace function public.enqueue_venue_promo_access_request(p_notes text default null) returns uuid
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
